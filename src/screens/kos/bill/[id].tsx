/*
 * Shows a single bill and lets the user change its lines, take a payment, send a reminder or void
 * it. KosBillScreen loads the detail together with a timestamp, and BillPage spreads both over the
 * head, the lines and the kuitansi. One `open` value decides which panel is unfolded, so the
 * charge, discount and pay forms can't stand open together. The parts that write get the same
 * `reload`, which reads the bill again, and isEditable and payableOf then decide anew which
 * buttons remain.
 */
import { useState } from 'react'
import { untilLock } from '../../../core/access/until-lock'
import type { Statements } from '../../../core/database/database'
import { useDatabase } from '../../../core/database/database-context'
import { useFocusLoad } from '../../../core/database/use-focus-load'
import { formatRupiah } from '../../../core/format/money'
import { useRecordId } from '../../../core/routes/navigate'
import { useAppStore } from '../../../core/shop/app-store'
import { openChatAfterWork } from '../../../customers/open-chat'
import { isEditable, payableOf } from '../../../editions/kos/billing/bill-state'
import { billReminderMessage } from '../../../editions/kos/bills/bill-reminder'
import { getPayee } from '../../../editions/kos/bills/bill-reminder-store'
import { getBill, markBillReminded, voidBill } from '../../../editions/kos/bills/bill-store'
import type { BillMethod, KosBillDetail } from '../../../editions/kos/bills/bill-types'
import { KOS_REFUSALS } from '../../../editions/kos/kos-error'
import { usePanels } from '../../../editions/kos/use-panels'
import { useT } from '../../../i18n/use-t'
import { Button } from '../../../ui/controls/button'
import { ButtonRow } from '../../../ui/controls/button-row'
import { DeleteButton } from '../../../ui/overlays/delete-button'
import { LoadedPage } from '../../../ui/page/loaded-page'
import { Screen } from '../../../ui/page/screen'
import { BillHead, BillLines } from './_bill/bill-cards'
import { LinePanel, PayPanel } from './_bill/bill-panels'
import { KuitansiSection } from './_bill/kuitansi-section'

/**
 * The two capitalised values go to LinePanel unchanged as its `kind`, so they must keep matching
 * that prop; 'pay' opens PayPanel instead.
 */
type Panel = 'CHARGE' | 'DISCOUNT' | 'pay'

/** One month's rent: its extra charges, its payments, the reminder and the kuitansi. */
export function KosBillScreen() {
  const t = useT()
  const bill = useFocusLoad(loadBill, useRecordId())
  return (
    <LoadedPage load={bill} skeleton={[120, 160]} notFound={t('kos.notFound')}>
      {(data) => <BillPage {...data} reload={bill.reload} />}
    </LoadedPage>
  )
}

async function loadBill(db: Statements, id: string | null) {
  const detail = id === null ? null : await getBill(db, id)
  // The time is taken once, next to the data, so the head, the lines and the kuitansi judge the
  // bill at the same moment. A missing id or an unknown bill gives null here, which leads to the
  // notFound text.
  return detail && { detail, now: Date.now() }
}

interface BillPageProps {
  detail: KosBillDetail
  now: number
  reload: () => Promise<void>
}

function BillPage({ detail, now, reload }: BillPageProps) {
  const t = useT()
  const db = useDatabase()
  const shopName = useAppStore(({ settings }) => settings.shopName)
  const panels = usePanels<Panel>()
  const [method, setMethod] = useState<BillMethod>('CASH')
  const { open, toggle } = panels
  const owner = { reload, onClose: panels.close }
  const { bill } = detail
  // Zero hides the pay button, the pay panel and the reminder together, since all three hang on
  // `payable > 0`.
  const payable = payableOf(bill)

  // The payee has to be read first because the message names it. The mark stores the due date and
  // not just a yes: the button says "remind again" only while `remindedFor` equals `dueAt`, so a
  // mark made for another due date doesn't count. The reload at the end is what changes that
  // label.
  async function remind() {
    const payee = await untilLock(getPayee(db, shopName))
    await untilLock(markBillReminded(db, bill.id, bill.dueAt))
    await openChatAfterWork(bill.tenantPhone, billReminderMessage(detail, payee, Date.now()))
    await reload()
  }

  return (
    <Screen scroll edges={['bottom']}>
      <BillHead detail={detail} now={now} />
      <BillLines detail={detail} now={now} reload={reload} />
      {isEditable(bill) && (
        <ButtonRow>
          <Button label={t('kos.bill.addCharge')} icon="add" variant="secondary" onPress={toggle('CHARGE')} />
          <Button
            label={t('kos.bill.addDiscount')}
            icon="remove"
            variant="secondary"
            onPress={toggle('DISCOUNT')}
          />
        </ButtonRow>
      )}
      {open &&
        open !== 'pay' &&
        panels.frame(<LinePanel key={open} kind={open} billId={bill.id} {...owner} />)}
      {payable > 0 && (
        <>
          {open === 'pay' ? (
            panels.frame(
              <PayPanel
                billId={bill.id}
                payable={payable}
                method={method}
                onMethodChange={setMethod}
                {...owner}
              />,
            )
          ) : (
            <Button
              label={t('kos.bill.pay', { amount: formatRupiah(payable) })}
              icon="cash-outline"
              onPress={toggle('pay')}
            />
          )}
          <Button
            label={t(bill.remindedFor === bill.dueAt ? 'kos.bill.remindAgain' : 'kos.bill.remind')}
            icon="logo-whatsapp"
            variant="secondary"
            onPress={panels.leaving(remind)}
          />
        </>
      )}
      <KuitansiSection detail={detail} now={now} />
      {isEditable(bill) && (
        <DeleteButton
          label={t('kos.bill.void')}
          title={t('kos.bill.voidTitle')}
          message={t('kos.bill.voidBody')}
          confirmLabel={t('kos.bill.void')}
          refusals={[KOS_REFUSALS]}
          onDelete={() => voidBill(db, bill.id).then(owner.onClose).finally(reload)}
        />
      )}
    </Screen>
  )
}
