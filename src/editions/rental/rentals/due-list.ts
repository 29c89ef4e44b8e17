import { addDays } from '../../../core/format/dates'
import { isBlocking } from '../sale/booked-ranges'
import { endHasPassed } from '../sale/rental-periods'
import type { RentalRecord, RentalStatus } from './rental-record'

type Timed = Pick<RentalRecord, 'status' | 'endAt'>

/** In the order in which they need attention. */
const DUE_KINDS = ['late', 'noshow', 'today'] as const
type DueKind = (typeof DUE_KINDS)[number]

/** Whether the customer has the item. */
export const isOut = (status: RentalStatus): boolean => status === 'PICKED_UP' || status === 'LATE'

/** The status to show. The shop's grace waives the fee, not the lateness. */
export function effectiveStatus({ status, endAt }: Timed, now: number): RentalStatus {
  return isOut(status) && endHasPassed(endAt, now) ? 'LATE' : status
}

export function notPickedUp({ status, endAt }: Timed, now: number): boolean {
  return status === 'RESERVED' && endHasPassed(endAt, now)
}

/** The open rentals that need attention today, the most pressing first. */
export function dueList<Rental extends Timed>(
  rentals: readonly Rental[],
  now: number,
): (Rental & { due: DueKind })[] {
  return rentals
    .flatMap((rental) => {
      const due = dueKind(rental, now)
      return due ? [{ ...rental, due }] : []
    })
    .sort((a, b) => DUE_KINDS.indexOf(a.due) - DUE_KINDS.indexOf(b.due) || a.endAt - b.endAt)
}

function dueKind(rental: Timed, now: number): DueKind | null {
  if (!isBlocking(rental.status)) return null
  if (effectiveStatus(rental, now) === 'LATE') return 'late'
  if (notPickedUp(rental, now)) return 'noshow'
  return rental.endAt < addDays(now, 1) ? 'today' : null
}
