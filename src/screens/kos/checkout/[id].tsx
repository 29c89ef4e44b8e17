/*
 * Ends a tenancy after showing how the deposit would be divided. The screen loads the tenancy and
 * opens the form only for an active contract; an ended or missing one gets the "done" text. Each
 * change to the damage field runs the settlement again on the loaded bills, so the figures follow
 * the typing without a database call. Confirming sends only the damage and the note, not the
 * figures on display.
 */
import { useDatabase } from '../../../core/database/database-context'
import { useFocusLoad } from '../../../core/database/use-focus-load'
import { formatRupiah, parseRupiah } from '../../../core/format/money'
import { useNavigate, useRecordId } from '../../../core/routes/navigate'
import { useUserId } from '../../../core/shop/app-store'
import { givenBackLabel } from '../../../editions/booking/deposits/given-back'
import { payableOf } from '../../../editions/kos/billing/bill-state'
import { BillRow } from '../../../editions/kos/bills/bill-row'
import { checkOut } from '../../../editions/kos/contracts/check-out-store'
import {
  arrearsAtCheckOut,
  depositHeld,
  paidAhead,
  settleDeposit,
} from '../../../editions/kos/contracts/deposit-settlement'
import { loadTenancy, type Tenancy } from '../../../editions/kos/contracts/load-tenancy'
import { KOS_REFUSALS } from '../../../editions/kos/kos-error'
import { useT } from '../../../i18n/use-t'
import { SALE_REFUSALS } from '../../../sales/checkout/sale-error'
import { Card } from '../../../ui/cards/card'
import { HeroCard } from '../../../ui/cards/hero-card'
import { KeyValueRow } from '../../../ui/cards/key-value-row'
import { SectionTitle } from '../../../ui/cards/section-title'
import { Button } from '../../../ui/controls/button'
import { EmptyState } from '../../../ui/feedback/empty-state'
import { Notice } from '../../../ui/feedback/notice'
import { MoneyField } from '../../../ui/fields/money-field'
import { TextField } from '../../../ui/fields/text-field'
import { useForm } from '../../../ui/fields/use-form'
import { LoadedPage } from '../../../ui/page/loaded-page'
import { Screen } from '../../../ui/page/screen'
import { AppText } from '../../../ui/text/app-text'

// Nobody can be chosen here: the text names the way out.
const DELETED_TENANT = SALE_REFUSALS.with({ 'kasbon-needs-customer': 'kos.checkout.tenantDeleted' })

/** Ends a tenancy, and shows beforehand what becomes of the deposit. */
export function KosCheckOutScreen() {
  const t = useT()
  const tenancy = useFocusLoad(loadTenancy, useRecordId())
  return (
    <LoadedPage load={tenancy} skeleton={[120]} notFound={t('kos.checkout.done')}>
      {(data) =>
        data.contract.status === 'ACTIVE' ? (
          <CheckOutForm {...data} reload={tenancy.reload} />
        ) : (
          <Screen edges={['bottom']}>
            <EmptyState art="done" icon="checkmark-done-outline" title={t('kos.checkout.done')} />
          </Screen>
        )
      }
    </LoadedPage>
  )
}

/**
 * `now` comes with the loaded bills, so which of them count as arrears doesn't shift while the
 * form is being filled in.
 */
function CheckOutForm({ contract, bills, now, reload }: Tenancy & { reload: () => Promise<void> }) {
  const t = useT()
  const db = useDatabase()
  const navigate = useNavigate()
  const userId = useUserId()
  const { form, save } = useForm({
    start: { damage: '', note: '' },
    refusals: [KOS_REFUSALS, DELETED_TENANT],
    onSave: async ({ damage, note }) => {
      try {
        // An empty or unreadable damage field is saved as 0, the same reading the preview below
        // uses, so a check-out without damage needs no input.
        await checkOut(db, { contractId: contract.id, damage: parseRupiah(damage) ?? 0, note, userId })
        // The form is replaced by the contract, so going back doesn't return to a check-out that
        // is already done.
        navigate.replace('kos/contract/[id]', { id: contract.id })
      } catch (error) {
        // A refusal can mean that the tenancy changed after it was loaded, so it is read again
        // before the error is passed on. If the contract has ended meanwhile, its status is no
        // longer ACTIVE and the form gives way to the "done" state.
        await reload()
        // Without this the form would treat the failed check-out as saved and show no refusal.
        throw error
      }
    },
  })

  const arrears = arrearsAtCheckOut(bills, now)
  // Adds up what is still payable, not the full totals: a bill of 500,000 with 200,000 left to pay
  // adds 200,000. It is kept apart from `arrearsLeft` because the card shows their difference as
  // the part the deposit covers.
  const arrearsTotal = arrears.reduce((sum, bill) => sum + payableOf(bill), 0)
  // The sum of what was already paid on bills that paidAhead picks out. It feeds only the notice
  // and takes no part in the settlement below.
  const ahead = paidAhead(bills, now).reduce((sum, bill) => sum + bill.paid, 0)
  const damage = parseRupiah(form.draft.damage) ?? 0
  const held = depositHeld(contract)
  // Suppose the arrears are 700,000 and the settlement leaves 200,000 of them open: the card then
  // shows 500,000 going from the deposit to the arrears. If 100,000 of damage is uncovered too,
  // `stillOwed` comes to 300,000 and its row appears in red. The refund goes to the card at the
  // bottom and is passed to its label as well.
  const { arrearsLeft, damageFromDeposit, damageOwed, refund } = settleDeposit(held, arrears, damage)
  // Unpaid rent and uncovered damage are shown as one debt; at zero both the row and its note stay
  // away.
  const stillOwed = arrearsLeft + damageOwed

  return (
    <Screen
      scroll
      edges={['bottom']}
      footer={<Button label={t('kos.checkout.confirm')} variant="danger" action={save} />}
    >
      <AppText as="h2" variant="title">{`${contract.tenantName ?? '-'} · ${contract.subject}`}</AppText>
      <SectionTitle
        title={t('kos.checkout.arrears')}
        body={t(arrears.length > 0 ? 'kos.checkout.payFirst' : 'kos.checkout.noArrears')}
      />
      {arrears.map((bill) => (
        <BillRow key={bill.id} bill={bill} now={now} showTenant={false} />
      ))}
      {ahead > 0 && <Notice text={t('kos.checkout.paidAhead', { amount: formatRupiah(ahead) })} />}
      <MoneyField
        label={t('kos.checkout.damage')}
        hint={t('kos.checkout.damageHint')}
        {...form.money('damage')}
      />
      <TextField
        label={t('kos.checkout.note')}
        hint={t('kos.checkout.noteHint')}
        multiline
        {...form.text('note')}
      />
      <Card>
        <KeyValueRow label={t('kos.contract.depositHeld')} value={formatRupiah(held)} />
        <KeyValueRow
          label={t('kos.checkout.toArrears', { amount: formatRupiah(arrearsTotal) })}
          value={`-${formatRupiah(arrearsTotal - arrearsLeft)}`}
        />
        {damage > 0 && (
          <KeyValueRow label={t('kos.checkout.toDamage')} value={`-${formatRupiah(damageFromDeposit)}`} />
        )}
        {stillOwed > 0 && (
          <>
            <KeyValueRow label={t('kos.checkout.stillOwed')} value={formatRupiah(stillOwed)} tone="danger" />
            <AppText variant="caption" tone="secondary">
              {t('kos.checkout.owedNote')}
            </AppText>
          </>
        )}
      </Card>
      <HeroCard
        label={givenBackLabel(t('kos.checkout.refund'), refund, contract.depositMethod, t)}
        value={formatRupiah(refund)}
      />
    </Screen>
  )
}
