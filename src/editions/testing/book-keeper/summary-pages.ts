/*
 * Pairs amounts told by the summaries of dining, services, rental and containers with SQL that
 * works out the same amounts from the books. Each reader names a feature to `having` and hands
 * `readSummary` a summary function with one query per row key. `readSummary` runs the summary,
 * turns the text of each named row back into a number and sets it beside its query. The queries
 * are only passed on here as text, not run.
 */
import type { Statements } from '../../../core/database/database'
import { hasFeature } from '../../../core/edition/features'
import { type Translator, translate } from '../../../i18n/translate'
import type { EditionSummaryRow, SummaryContext } from '../../../reports/overview/overview-slots'
import { servicesSummary } from '../../booking/reports/services-summary'
import { diningSummary } from '../../fnb/reports/dining-summary'
import { rentalSummary } from '../../rental/reports/rental-summary'
import { containersSummary } from '../../trade/reports/trade-summaries'
import { having, type Pages, type Period } from './figures'
import { DELIVERY_FEES } from './trade-pages'

const indonesian: Translator = (key, values) => translate('id', key, values)

/** The rows that a trade adds to the reports tab come as texts. */
async function readSummary(
  db: Statements,
  { offsetMs, ...range }: Period,
  summary: (context: SummaryContext) => Promise<EditionSummaryRow[]>,
  sentences: Readonly<Record<string, string>>,
): Promise<Pages> {
  // The offset travels apart from the range, because the summary takes them as separate fields.
  // Translator and locale must name the same language.
  const rows = await summary({ db, range, offsetMs, now: Date.now(), t: indonesian, locale: 'id' })
  // Drops all but digits and minus signs, so "Rp 45.000" becomes 45000. This works for whole
  // amounts only: the digits after a decimal comma would join the number. A row that is missing,
  // or one without digits, counts as 0.
  const told = (label: string) =>
    Number(rows.find(({ key }) => key === label)?.value.replaceAll(/[^\d-]/g, '') ?? 0)
  return {
    'summary of the trade': Object.fromEntries(
      Object.entries(sentences).map(([label, sql]) => [label, [told(label), sql]]),
    ),
  }
}

/**
 * `order_type IS NULL` has a row of its own, since a comparison with 'DINE_IN' is not true for
 * NULL.
 */
export const readDiningSummary = having('tables', (db, period) =>
  readSummary(db, period, diningSummary, {
    'fnb.orderType.DINE_IN': "SELECT SUM(kept) FROM sold WHERE order_type = 'DINE_IN'",
    'polish.fnb.noType': 'SELECT SUM(kept) FROM sold WHERE order_type IS NULL',
  }),
)

export const readServicesSummary = having('services', (db, period) => {
  const booked = "SELECT deposit - deposit_refunded FROM appointments WHERE status = 'BOOKED'"
  const open =
    "SELECT deposit - deposit_refunded FROM work_orders WHERE status NOT IN ('PICKED_UP', 'CANCELED')"
  // By its booking mode a shop has one of them or both.
  const held = [...(hasFeature('appointments') ? [booked] : []), ...(hasFeature('workOrders') ? [open] : [])]
  // The leading `SELECT 0 AS held` names the column for the outer SUM and keeps the query valid
  // when neither feature is on. With one booked deposit of 50,000 and one open work order holding
  // 20,000 the sum is 0 + 50,000 + 20,000 = 70,000.
  return readSummary(db, period, servicesSummary, {
    'polish.booking.depositHeld': `SELECT SUM(held) FROM (${['SELECT 0 AS held', ...held].join(' UNION ALL ')})`,
  })
})

/**
 * Late fees are goods lines found by the start of their name, and count only once the rental is
 * RETURNED. Deposits count in the three states listed, whatever the period.
 */
export const readRentalSummary = having('rentals', (db, period) =>
  readSummary(db, period, rentalSummary, {
    'polish.rental.lateFees': `SELECT SUM(gross) FROM goods
      WHERE name_snapshot LIKE 'Denda telat%' AND order_id IN (SELECT order_id FROM rentals WHERE status = 'RETURNED')`,
    'polish.rental.depositHeld': `SELECT SUM(deposit_amount - deposit_refunded) FROM rentals
      WHERE status IN ('RESERVED', 'PICKED_UP', 'LATE')`,
  }),
)

/**
 * The loan queries have no bound in time: they tell what is out now. A closed loan adds no
 * containers, as returned and lost ones make up what went out.
 */
export const readContainerSummary = having('containers', (db, period) =>
  readSummary(db, period, containersSummary, {
    'polish.agen.containersOut': `SELECT SUM(qty_out - qty_returned - lost_qty) FROM container_loans
      WHERE deleted_at IS NULL`,
    'polish.agen.depositHeld': `SELECT SUM(deposit_amount - deposit_refunded - deposit_forfeited) FROM container_loans
      WHERE deleted_at IS NULL`,
    'polish.agen.fees': DELIVERY_FEES,
  }),
)
