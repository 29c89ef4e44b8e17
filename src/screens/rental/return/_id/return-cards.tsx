/*
 * Draws the two read-only blocks of the return page: the header with the lateness verdict, and the
 * bill with the deposit. Neither block settles anything itself. The figures arrive finished from
 * the form, which works them out anew on each render, so both blocks follow the damage as it is
 * typed.
 */
import { formatReceiptDate } from '../../../../core/format/clock'
import { formatRupiah } from '../../../../core/format/money'
import { joinPresent } from '../../../../core/format/words'
import { useAppStore } from '../../../../core/shop/app-store'
import { givenBackLabel } from '../../../../editions/booking/deposits/given-back'
import { type RentalRecord, rentalTitle } from '../../../../editions/rental/rentals/rental-record'
import type { ReturnSettlement } from '../../../../editions/rental/settling/return-settlement'
import { useT } from '../../../../i18n/use-t'
import { Card } from '../../../../ui/cards/card'
import { KeyValueRow } from '../../../../ui/cards/key-value-row'
import { StatusChip } from '../../../../ui/feedback/status-chip'
import { AppText } from '../../../../ui/text/app-text'

/**
 * unitsLate counts in rental.unit and is the verdict on lateness. The two times are not enough to
 * judge by, because a return after endAt can still count zero units.
 */
interface ReturnHeaderProps {
  rental: RentalRecord
  returnedAt: number
  unitsLate: number
}

/** What came back, and whether in time. */
export function ReturnHeader({ rental, returnedAt, unitsLate }: ReturnHeaderProps) {
  const t = useT()
  // Used only in the grace caption. Whether the grace applied shows from unitsLate being 0 while
  // returnedAt is past endAt: due 10:00, back 10:10 and 0 units late gives the green chip plus the
  // caption.
  const minutes = useAppStore(({ settings }) => settings.rentalGraceMinutes)
  // Worked out for on-time returns too, with a count of 0, but shown only in the late chip.
  const duration = t(`rental.duration.${rental.unit}`, { count: unitsLate })
  return (
    <Card outline={unitsLate > 0 && 'danger'}>
      <AppText as="h2" variant="heading">
        {joinPresent([rentalTitle(rental), rental.customerName])}
      </AppText>
      {unitsLate > 0 ? (
        <StatusChip label={t('rental.lateBy', { duration })} tone="danger" icon="alert-circle" />
      ) : (
        <StatusChip label={t('rental.onTime')} tone="success" icon="checkmark-circle" />
      )}
      <KeyValueRow label={t('rental.end')} value={formatReceiptDate(rental.endAt)} />
      <KeyValueRow label={t('rental.returnedAt')} value={formatReceiptDate(returnedAt)} />
      {unitsLate === 0 && returnedAt > rental.endAt && (
        <AppText variant="caption" tone="secondary">
          {t('rental.graceApplied', { minutes })}
        </AppText>
      )}
    </Card>
  )
}

/**
 * grandTotal comes beside the settlement because the cart totals, not the settlement, bring in the
 * tax.
 */
interface ReturnBillProps {
  rental: RentalRecord
  settlement: ReturnSettlement
  grandTotal: number
}

/** What is charged, and what becomes of the deposit. */
export function ReturnBill({ rental, settlement, grandTotal }: ReturnBillProps) {
  const t = useT()
  // bill is the sum before cart tax. With a bill of 100,000 and a grandTotal of 111,000 the tax
  // row reads 11,000, and when the two are equal the row is left out. fromDeposit is a positive
  // amount, so its minus sign is put in by hand where it is shown.
  const { rent, lateFee, damage, bill, deposit, fromDeposit, depositRefund } = settlement
  // The booked duration, not the time the item was really away; lateness has its own row.
  const length = t(`rental.duration.${rental.unit}`, { count: rental.duration })
  return (
    <>
      <Card>
        <KeyValueRow label={`${t('rental.rent')} · ${length}`} value={formatRupiah(rent)} />
        <KeyValueRow
          label={t('rental.lateFee')}
          value={formatRupiah(lateFee)}
          tone={lateFee > 0 ? 'danger' : undefined}
        />
        {damage > 0 && <KeyValueRow label={t('rental.damage')} value={formatRupiah(damage)} />}
        {grandTotal !== bill && (
          <KeyValueRow label={t('rental.taxIncluded')} value={formatRupiah(grandTotal - bill)} />
        )}
        <KeyValueRow strong label={t('rental.total')} value={formatRupiah(grandTotal)} />
      </Card>
      <Card>
        <KeyValueRow label={t('rental.deposit')} value={formatRupiah(deposit)} />
        {fromDeposit > 0 && (
          <KeyValueRow label={t('rental.fromDeposit')} value={`-${formatRupiah(fromDeposit)}`} />
        )}
        <KeyValueRow
          strong
          label={givenBackLabel(t('rental.depositRefund'), depositRefund, rental.depositMethod, t)}
          value={formatRupiah(depositRefund)}
        />
      </Card>
    </>
  )
}
