/*
 * Builds the rental rows of the overview: a summary that mixes figures of this moment with those
 * of the period, and a card of fees. Both take the period's figures from `loadRentalFees`, while
 * the counts of what is out or late and the deposits held are read straight from the running
 * rentals.
 */
import { startOfMinute } from '../../../core/format/day'
import type {
  EditionBlock,
  EditionSummaryRow,
  SummaryContext,
} from '../../../reports/overview/overview-slots'
import { readFigure, summaryRows } from '../../../reports/overview/summary-rows'
import { loadRentalFees } from './rental-fees-store'

/** What is out and late now, and what came back in the period. */
export async function rentalSummary({ db, range, now, t }: SummaryContext): Promise<EditionSummaryRow[]> {
  const row = summaryRows(t)
  const { returned, lateFees } = await loadRentalFees(db, range.from, range.to)
  return [
    row.countNow(
      'polish.rental.out',
      await readFigure(db, `SELECT COUNT(*) ${RUNNING} AND status <> 'RESERVED'`),
    ),
    row.countNow(
      'polish.rental.late',
      await readFigure(db, `SELECT COUNT(*) ${RUNNING} AND end_at < ?`, [startOfMinute(now)]),
    ),
    row.count('polish.rental.returned', returned),
    row.money('polish.rental.lateFees', lateFees),
    row.held(
      'polish.rental.depositHeld',
      await readFigure(db, `SELECT SUM(deposit_amount - deposit_refunded) ${RUNNING}`),
    ),
  ]
}

/** What the returns of the period were charged; no rows when none was. */
export async function rentalFeesCard({ db, range, t }: SummaryContext): Promise<EditionBlock> {
  const row = summaryRows(t)
  // The fees are picked by the period; what runs now plays no part here.
  const { lateCount, lateFees, damageCount, damage, documented, debt, debtCount } = await loadRentalFees(
    db,
    range.from,
    range.to,
  )
  const rows = [
    row.money('rental.fees.late', lateFees, t('rental.fees.lateNote', { count: lateCount })),
    row.money('rental.fees.damage', damage, t('rental.fees.damageNote', { count: damageCount, documented })),
    ...(debtCount > 0
      ? [row.held('rental.fees.debt', debt, t('rental.fees.debtNote', { count: debtCount }))]
      : []),
  ]
  // The counts decide, not the amounts. With all three at zero the rows built above are dropped
  // and the title goes out alone.
  return { title: t('rental.fees.title'), rows: lateCount + damageCount + debtCount > 0 ? rows : [] }
}

/**
 * It ends inside the WHERE clause, so that a query can add its own `AND`. Reservations are in it:
 * the count of what is out takes them off again, and the other two keep them.
 */
const RUNNING = "FROM rentals WHERE deleted_at IS NULL AND status IN ('RESERVED', 'PICKED_UP', 'LATE')"
