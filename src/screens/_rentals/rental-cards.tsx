/*
 * Draws the list rows of rentals: one for a rental that is running or late, one for a rental that
 * is lost. Both fill a RecordRow and open the rental's own page when pressed. The caller passes
 * the current time to the first, so that its status, its chip and the overdue count are all judged
 * by the same moment.
 */
import type { ReactNode } from 'react'
import { formatReceiptDate } from '../../core/format/clock'
import { joinPresent } from '../../core/format/words'
import { useNavigate } from '../../core/routes/navigate'
import { useAppStore } from '../../core/shop/app-store'
import { effectiveStatus } from '../../editions/rental/rentals/due-list'
import { RentalStatusChip } from '../../editions/rental/rentals/rental-chips'
import { type RentalRecord, rentalTitle } from '../../editions/rental/rentals/rental-record'
import { unitsOverdue } from '../../editions/rental/sale/rental-periods'
import { useT } from '../../i18n/use-t'
import { StatusChip } from '../../ui/feedback/status-chip'
import { RecordRow } from '../../ui/lists/record-row'
import { AppText } from '../../ui/text/app-text'

interface RentalCardProps {
  rental: RentalRecord
  now: number
  /** The button of a rental that is due. */
  children?: ReactNode
}

export function RentalCard({ rental, now, children }: RentalCardProps) {
  const t = useT()
  const { push } = useNavigate()
  // Picks the one setting it needs, so other changes in the store do not redraw the card.
  const graceMinutes = useAppStore(({ settings }) => settings.rentalGraceMinutes)
  const { id, name, customerName, endAt, unit } = rental
  // Worked out from the rental and now, so a row can turn late as time passes, without a change to
  // the record. A late row gets the danger outline, and its chip takes the place of both the
  // status chip and the due date.
  const isLate = effectiveStatus(rental, now) === 'LATE'
  // Counted in the rental's own unit, which also selects the text key. The shop's grace minutes go
  // into the count. It is shown only when the rental is late.
  const duration = t(`rental.duration.${unit}`, { count: unitsOverdue(endAt, now, unit, graceMinutes) })
  return (
    <RecordRow
      title={rentalTitle(rental)}
      subtitle={customerName}
      label={joinPresent([name, customerName])}
      outline={isLate && 'danger'}
      chips={
        isLate ? (
          <StatusChip tone="danger" label={t('rental.lateBy', { duration })} />
        ) : (
          <>
            <RentalStatusChip rental={rental} now={now} />
            <AppText variant="caption" tone="secondary">
              {t('rental.dueAt', { date: formatReceiptDate(endAt) })}
            </AppText>
          </>
        )
      }
      onPress={() => push('rental/[id]', { id })}
    >
      {children}
    </RecordRow>
  )
}

/**
 * Takes no current time, as nothing here depends on it. The date shown is returnedAt, or endAt
 * when no return was noted.
 */
export function LostRentalCard({ rental }: { rental: RentalRecord }) {
  const t = useT()
  const { push } = useNavigate()
  const { id, name, customerName, returnedAt, endAt } = rental
  return (
    <RecordRow
      title={rentalTitle(rental)}
      subtitle={customerName}
      label={`${name} · ${t('rental.status.LOST')}`}
      chips={
        <>
          <StatusChip label={t('rental.status.LOST')} tone="danger" />
          <AppText variant="caption" tone="secondary">
            {t('rental.lostOn', { date: formatReceiptDate(returnedAt ?? endAt) })}
          </AppText>
        </>
      }
      onPress={() => push('rental/[id]', { id })}
    />
  )
}
