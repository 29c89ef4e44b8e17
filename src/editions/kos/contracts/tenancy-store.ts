/*
 * Opens tenancies and later changes their rate or room, keeping the bills already made in step.
 * Each exported call does its writing in one transaction. A change first reads the active contract
 * there, then writes the contract or its rates, and last goes over the bills that are still
 * editable from the chosen day. A move renames those bills and, when an amount is given, goes on
 * through the same steps as a rate change.
 */
import { insertColumns, updateColumns } from '../../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { HALF_DAY, startOfDay } from '../../../core/format/day'
import { recordDrawerCash } from '../../../sales/shifts/shift-store'
import { generateBillsWithin } from '../billing/bill-generation-store'
import { isEditable } from '../billing/bill-state'
import { anchorOf, autoHorizon, isLongStay } from '../billing/calendar'
import { rentLineName } from '../billing/periods'
import { contractBills, refreshTotalWithin } from '../bills/bill-store'
import type { BillMethod, KosBill } from '../bills/bill-types'
import { checkedAmount, KosError } from '../kos-error'
import { vacantRoomWithin } from '../rooms/room-store'
import { activeContract, type KosContract } from './contract-store'

export interface CheckInInput {
  roomId: string
  customerId: string
  /** Any time of the first day. */
  startDate: number
  monthly: number
  billingDay: number
  /**
   * Days from the start of a period to its due date: 29 turns 1 March into 30 March. Rounded when
   * stored, and never below 0.
   */
  dueDays: number
  prorateFirst: boolean
  deposit: number
  depositMethod: BillMethod
  idNumber: string
  emergencyContact: string
  note: string
  userId: string | null
}

/** Opens a contract with its rate, its deposit and the bills that are due, and gives its id. */
export async function checkIn(db: ShopDatabase, input: CheckInInput, at = Date.now()): Promise<string> {
  const { roomId, customerId, billingDay, depositMethod: method, userId } = input
  const [monthly, deposit] = [checkedAmount(input.monthly), checkedAmount(input.deposit)]
  // Written as a negated range so that NaN, which fails both comparisons, is refused too.
  if (!(billingDay >= 1 && billingDay <= 31)) throw new KosError('invalid')
  const id = newId()
  const start = startOfDay(input.startDate)

  await inTransaction(db, async (tx) => {
    // Checked in the same transaction as the insert, so the room cannot be let to someone else in
    // between.
    const { name } = await vacantRoomWithin(tx, roomId)
    await insertColumns(tx, 'contracts', {
      id,
      customer_id: customerId,
      room_id: roomId,
      subject_name: name,
      start_date: start,
      billing_day: billingDay,
      due_days: Math.max(Math.round(input.dueDays), 0),
      prorate_first: Number(input.prorateFirst),
      deposit_amount: deposit,
      deposit_method: deposit > 0 ? method : null,
      id_number: input.idNumber.trim() || null,
      emergency_contact: input.emergencyContact.trim() || null,
      note: input.note.trim() || null,
      user_id: userId,
      created_at: at,
      updated_at: at,
    })
    await insertRate(tx, id, { effectiveFrom: start, amount: monthly }, at)
    // The deposit of a tenant who moved in long ago stays on the contract but is not booked as
    // cash taken today, which would put money in the drawer count that nobody handed over now.
    if (!isLongStay(start, at)) {
      await recordDrawerCash(tx, {
        direction: 'IN',
        kind: 'deposit',
        source: 'TENANCY',
        amount: deposit,
        method,
        userId,
        at,
      })
    }
    // Comes last, when the contract and its first rate are already written for the new bills to
    // build on.
    await generateBillsWithin(tx, autoHorizon(at), at)
  })
  return id
}

export function changeRate(
  db: ShopDatabase,
  { contractId, amount, from }: { contractId: string; amount: number; from: number },
  now = Date.now(),
): Promise<void> {
  return inTransaction(db, async (tx) => {
    await setRateWithin(tx, await activeContract(tx, contractId), amount, from, now)
    await tx.run('UPDATE contracts SET updated_at = ? WHERE id = ?', [now, contractId])
  })
}

interface Move {
  contractId: string
  roomId: string
  /** Null keeps the rates. */
  amount: number | null
  from: number
}

/** The old room is free at once. Unpaid bills from that day on take the name of the new one. */
export function moveRoom(db: ShopDatabase, { contractId, roomId, amount, from }: Move, now = Date.now()) {
  return inTransaction(db, async (tx) => {
    const contract = await activeContract(tx, contractId)
    const { name } = await vacantRoomWithin(tx, roomId)
    await updateColumns(tx, 'contracts', contractId, { room_id: roomId, subject_name: name, updated_at: now })
    for (const bill of await editableBills(tx, contractId, startOfDay(from)))
      await renameBillWithin(tx, bill, name, now)
    // A refused amount is only found here, after the contract and its bills were rewritten, so the
    // shared transaction is what undoes them.
    if (amount !== null) await setRateWithin(tx, contract, amount, from, now)
  })
}

/** The rate holds from its day until a later one begins; the unpaid bills of that time follow it. */
async function setRateWithin(
  tx: Statements,
  contract: KosContract,
  typed: number,
  from: number,
  now: number,
) {
  const { id, startDate, billingDay, prorateFirst, rates } = contract
  const amount = checkedAmount(typed)
  // Dated before the start, it would give way to the first rate and never be in force.
  const day = Math.max(startOfDay(from), startDate)
  // Takes the first later rate it meets, which is the next one only while the rates are in
  // ascending order. Without a later rate there is no end.
  const until =
    rates.find(({ effectiveFrom }) => effectiveFrom > day)?.effectiveFrom ?? Number.POSITIVE_INFINITY
  // Set only when the first period is really cut short. A start on the 15th with billing day 1 is;
  // a start on the 1st is a whole month and is repriced like the others, even with prorating on.
  const proratedStart = prorateFirst && startDate !== anchorOf(startDate, billingDay) ? startDate : null

  // One day keeps one rate. Midnight differs between time zones, so a rate within half a day
  // counts as the same day: midnight in Jakarta is 02:00 in Jayapura.
  await tx.run('DELETE FROM contract_rates WHERE contract_id = ? AND ABS(effective_from - ?) < ?', [
    id,
    day,
    HALF_DAY,
  ])
  await insertRate(tx, id, { effectiveFrom: day, amount }, now)
  for (const bill of await editableBills(tx, id, day)) {
    if (bill.periodStart >= until || bill.periodStart === proratedStart) continue
    await tx.run(REPRICE_RENT_SQL, [amount, bill.id])
    await refreshTotalWithin(tx, bill.id, now)
  }
}

/** The rent line is named anew as a whole: a room called "1" is also in "Sewa 1 (17 hari)". */
async function renameBillWithin(tx: Statements, bill: KosBill, name: string, now: number): Promise<void> {
  const span = { start: bill.periodStart, end: bill.periodEnd }
  await tx.run('UPDATE bills SET subject_name = ?, updated_at = ? WHERE id = ?', [name, now, bill.id])
  // Gives the old and the new name as a pair, first for a whole month and then for a prorated one,
  // in the order the CASE takes its parameters. The old name comes from the bill as it was read
  // before the update.
  const names = (isProrated: boolean) =>
    [bill.subject, name].map((room) => rentLineName(room, span, isProrated))
  await tx.run(RENAME_RENT_SQL, [...names(false), ...names(true), bill.id])
}

async function editableBills(tx: Statements, contractId: string, from: number): Promise<KosBill[]> {
  // A period that began before the day is left out even if it contains it: from 20 March, the bill
  // of 1 March stays and that of 1 April follows.
  return (await contractBills(tx, contractId)).filter((bill) => isEditable(bill) && bill.periodStart >= from)
}

function insertRate(
  tx: Statements,
  contractId: string,
  { effectiveFrom, amount }: { effectiveFrom: number; amount: number },
  at: number,
): Promise<void> {
  const row = { id: newId(), contract_id: contractId, effective_from: effectiveFrom, amount, created_at: at }
  return insertColumns(tx, 'contract_rates', row)
}

/**
 * Touches the rent line alone, so charges and discounts stay. The total of the bill is not changed
 * here and has to be refreshed afterwards.
 */
const REPRICE_RENT_SQL =
  "UPDATE bill_lines SET price = ?1, amount = ?1, qty = 1 WHERE bill_id = ?2 AND kind = 'RENT'"

/**
 * A rent line that carries neither of the expected names keeps its own.
 */
const RENAME_RENT_SQL = `
  UPDATE bill_lines SET name = CASE name WHEN ? THEN ? WHEN ? THEN ? ELSE name END
  WHERE bill_id = ? AND kind = 'RENT'`
