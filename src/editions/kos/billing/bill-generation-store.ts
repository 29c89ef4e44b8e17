/*
 * Creates the rent bills that active contracts still lack up to a given day. `listUnbilled`
 * compares the periods due under each contract with the period keys already billed, and
 * `generateBillsWithin` writes a bill and its rent line for every gap. Because missing periods are
 * worked out from what is stored, running it again makes no second bill for the same period.
 * `generateBillsWithin` can also join a transaction that the caller has already opened.
 */
import { insertColumns } from '../../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { storedDay } from '../../../core/format/day'
import { insertBillLine } from '../bills/bill-store'
import { listRates } from '../contracts/contract-store'
import { autoHorizon, dueDateOf } from './calendar'
import { periodRent, periodsUntil, rateFor, rentLineName } from './periods'

/** Makes the bills that are missing up to a day and counts them. When none is, nothing is written. */
export async function generateDueBills(
  db: ShopDatabase,
  now = Date.now(),
  until = autoHorizon(now),
): Promise<number> {
  // A plain read that spares the transaction when there is nothing to do. The list is read again
  // inside the transaction, so the writes rest on what is stored then, not on this result.
  if ((await listUnbilled(db, until)).length === 0) return 0
  return inTransaction(db, (tx) => generateBillsWithin(tx, until, now))
}

export async function generateBillsWithin(tx: Statements, until: number, now: number): Promise<number> {
  let count = 0
  for (const { contract, periods } of await listUnbilled(tx, until)) {
    const { id, customerId, subject, billingDay, dueDays, prorateFirst } = contract
    const rates = await listRates(tx, id)
    for (const period of periods) {
      const { key, start, end } = period
      // Both must hold: the period is partial and the contract asks for proration, stored as 1.
      const isProrated = period.partial && prorateFirst === 1
      // The rate is looked up by the period's start day, so each missing period is priced
      // separately even when several are made in one run.
      const rent = periodRent(rateFor(rates, start), period, billingDay, isProrated)
      const name = rentLineName(subject, period, isProrated)
      const billId = newId()
      const dueAt = dueDateOf(start, dueDays)
      // The bill's total must equal the sum of its lines; here that is one line, quantity 1 at the
      // rent.
      await Promise.all([
        insertColumns(tx, 'bills', {
          id: billId,
          contract_id: id,
          customer_id: customerId,
          subject_name: subject,
          period_key: key,
          period_start: start,
          period_end: end,
          due_at: dueAt,
          total: rent,
          created_at: now,
          updated_at: now,
        }),
        insertBillLine(tx, billId, { kind: 'RENT', name, qty: 1, unit: null, price: rent }),
      ])
      count++
    }
  }
  return count
}

interface BilledContract {
  id: string
  customerId: string
  subject: string
  startDate: number
  billingDay: number
  dueDays: number
  prorateFirst: number
  /** Joined by commas. A period whose bill was voided counts as billed. */
  billedKeys: string | null
}

async function listUnbilled(db: Statements, until: number) {
  const contracts = await db.getAll<BilledContract>(ACTIVE_CONTRACTS_SQL)
  return contracts.flatMap((contract) => {
    // A contract without bills has null here, which gives an empty set, so all its periods count
    // as missing.
    const billed = new Set(contract.billedKeys?.split(','))
    const terms = { startDate: storedDay(contract.startDate), billingDay: contract.billingDay }
    const periods = periodsUntil(terms, until).filter(({ key }) => !billed.has(key))
    // An empty array makes `flatMap` drop the contract, so a result of length 0 means that no bill
    // is missing.
    return periods.length > 0 ? [{ contract, periods }] : []
  })
}

const ACTIVE_CONTRACTS_SQL = `
  SELECT k.id, k.customer_id AS customerId, k.subject_name AS subject, k.start_date AS startDate,
    k.billing_day AS billingDay, k.due_days AS dueDays, k.prorate_first AS prorateFirst,
    (SELECT group_concat(period_key) FROM bills WHERE contract_id = k.id) AS billedKeys
  FROM contracts k WHERE k.status = 'ACTIVE' AND k.deleted_at IS NULL`
