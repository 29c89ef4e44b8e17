/*
 * Lays out what is known of a rental: who has it, its period and money, then notes and a damage
 * photo. Lateness and the running fee are worked out at `now`, which the caller took when it
 * loaded the rental, so they stand still until the next load. Rows that do not apply are left out,
 * and nothing here writes.
 */
import { formatReceiptDate } from '../../../core/format/clock'
import { formatRupiah } from '../../../core/format/money'
import { joinPresent } from '../../../core/format/words'
import { useAppStore } from '../../../core/shop/app-store'
import { givenBackLabel } from '../../../editions/booking/deposits/given-back'
import { EXTENSION_LINE } from '../../../editions/rental/extension/extension-plan'
import { effectiveStatus } from '../../../editions/rental/rentals/due-list'
import { RentalStatusChip } from '../../../editions/rental/rentals/rental-chips'
import { calculateLateFee } from '../../../editions/rental/rentals/rental-prices'
import { type RentalRecord, rentalTitle } from '../../../editions/rental/rentals/rental-record'
import { unitsOverdue } from '../../../editions/rental/sale/rental-periods'
import { useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { Card } from '../../../ui/cards/card'
import { KeyValueRow } from '../../../ui/cards/key-value-row'
import { classNameOf } from '../../../ui/layout/class-name'
import { AppText } from '../../../ui/text/app-text'

export function RentalFacts({ rental, now }: { rental: RentalRecord; now: number }) {
  const t = useT()
  // Minutes of grace from the shop's settings. The fee and the overdue periods both take them, so
  // the two rows rest on the same allowance.
  const graceMinutes = useAppStore(({ settings }) => settings.rentalGraceMinutes)
  const { endAt, returnedAt, unit, depositMethod, debt, damageNote, damagePhoto, note } = rental
  // Decides the red outline and both late rows together.
  const isLate = effectiveStatus(rental, now) === 'LATE'
  // The fee as if the item came back at this moment. `returnedAt: now` stands after the spread and
  // so replaces the rental's own value; moved before it, a rental still out would pass its null
  // instead. The fee is worked out for any rental but shown only for a late one.
  const { lateFee } = calculateLateFee({ ...rental, endDate: endAt, returnedAt: now, graceMinutes })
  const periods = (count: number) => t(`rental.duration.${unit}`, { count })
  // Extension entries are stored inside the note in a fixed form and put into the user's language
  // only here. The first captured group is the count: a captured "2" becomes the number 2 and
  // reads as the duration of two periods. Without a note the result is undefined and its row is
  // left out.
  const notes = note?.replace(EXTENSION_LINE, (_, count) =>
    t('rental.extended', { duration: periods(Number(count)) }),
  )
  // Name and phone in one line; if that comes out empty, the line is not drawn.
  const customer = joinPresent([rental.customerName, rental.customerPhone])
  // A returned rental shows its refund even when it is 0, so that a deposit kept in full is
  // visible. With any other status the row needs an amount above 0.
  return (
    <>
      <Card outline={isLate && 'danger'}>
        <AppText as="h2" variant="heading">
          {rentalTitle(rental)}
        </AppText>
        <RentalStatusChip rental={rental} now={now} />
        {customer && (
          <AppText selectable tone="secondary">
            {customer}
          </AppText>
        )}
      </Card>
      <Card>
        <KeyValueRow label={t('rental.start')} value={formatReceiptDate(rental.startAt)} />
        <KeyValueRow label={t('rental.end')} value={formatReceiptDate(endAt)} />
        {returnedAt !== null && (
          <KeyValueRow label={t('rental.returnedAt')} value={formatReceiptDate(returnedAt)} />
        )}
        <KeyValueRow label={t('rental.length')} value={periods(rental.duration)} />
        <KeyValueRow label={t('rental.rent')} value={formatRupiah(rental.rentAmount)} />
        <KeyValueRow
          label={t('rental.deposit')}
          value={joinPresent([formatRupiah(rental.deposit), depositMethod && t(`payment.${depositMethod}`)])}
        />
        {isLate && (
          <>
            <KeyValueRow
              tone="danger"
              label={t('rental.status.LATE')}
              value={periods(unitsOverdue(endAt, now, unit, graceMinutes))}
            />
            <KeyValueRow tone="danger" label={t('rental.lateFeeSoFar')} value={formatRupiah(lateFee)} />
          </>
        )}
        {(rental.status === 'RETURNED' || rental.depositRefunded > 0) && (
          <KeyValueRow
            label={givenBackLabel(t('rental.depositRefund'), rental.depositRefunded, depositMethod, t)}
            value={formatRupiah(rental.depositRefunded)}
          />
        )}
        {debt > 0 && <KeyValueRow tone="danger" label={t('rental.debtRow')} value={formatRupiah(debt)} />}
        {damageNote && <KeyValueRow label={t('rental.damageNote')} value={damageNote} />}
        {notes && <KeyValueRow label={t('rental.note')} value={notes} />}
      </Card>
      {damagePhoto && (
        <Card title={t('rental.damagePhoto')}>
          <img src={damagePhoto} alt={t('rental.damagePhoto')} className={classNameOf(PHOTO)} />
        </Card>
      )}
    </>
  )
}

/**
 * A fixed square: `cover` crops a photo of another shape instead of stretching it.
 */
const PHOTO: Style = { width: 200, height: 200, objectFit: 'cover', borderRadius: 12 }
