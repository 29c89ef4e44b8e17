/*
 * Lists the cashiers with their commission and opens a form to add or change one. A single piece
 * of state decides which of the two is on screen: a draft shows the form, null the list. The form
 * is handed the list's reload for after a write, and each load also tells the app store whether
 * there are cashiers.
 */
import { useState } from 'react'
import { rateText } from '../../core/access/commission-rate'
import { listCashiers, type StaffMember } from '../../core/access/user-store'
import type { Statements } from '../../core/database/database'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { useAppStore } from '../../core/shop/app-store'
import { useLocale, useT } from '../../i18n/use-t'
import { type CashierDraft, cashierDraftOf, NEW_CASHIER } from '../../settings/staff/cashier-draft'
import { Button } from '../../ui/controls/button'
import { RecordRow } from '../../ui/lists/record-row'
import { ListPage } from '../../ui/page/list-page'
import { AppText } from '../../ui/text/app-text'
import { CashierForm } from './_staff/cashier-form'

/** The cashiers' accounts. The form of one takes the place of the list. */
export function StaffScreen() {
  const t = useT()
  const locale = useLocale()
  const cashiers = useFocusLoad(loadCashiers)
  const [start, setStart] = useState<CashierDraft | null>(null)
  // A rate of 0 reads as no commission, whatever basis is stored with it.
  const commissionOf = ({ commissionRate, commissionBasis }: StaffMember) =>
    commissionRate > 0
      ? t('staff.rateLine', {
          rate: rateText(commissionRate, locale),
          basis: t(`staff.basis.${commissionBasis}`),
        })
      : t('staff.noCommission')

  // The hooks above run in either case, so the loaded list is kept while the form stands in its
  // place and can be reloaded from there.
  if (start) return <CashierForm start={start} onWritten={cashiers.reload} onClose={() => setStart(null)} />
  return (
    <ListPage
      load={cashiers}
      maxColumns={1}
      renderRow={(cashier) => (
        <RecordRow
          icon="person-outline"
          title={cashier.name}
          subtitle={[t('staff.cashier'), commissionOf(cashier)]}
          onPress={() => setStart(cashierDraftOf(cashier, locale))}
        />
      )}
      empty={{ art: 'customers', title: t('staff.emptyTitle'), body: t('staff.emptyBody') }}
      below={() => (
        <AppText variant="caption" tone="secondary">
          {t('staff.limitedNote')}
        </AppText>
      )}
      footer={<Button label={t('staff.add')} onPress={() => setStart(NEW_CASHIER)} />}
    />
  )
}

/** The lock screen and the reports ask the app store whether there are any. */
async function loadCashiers(db: Statements) {
  const cashiers = await listCashiers(db)
  // Set on each load and not just when a cashier is added, so the flag also goes back to false
  // when the list comes back empty.
  useAppStore.getState().setHasStaff(cashiers.length > 0)
  return cashiers
}
