/*
 * Settles and ends a tenancy, using the held deposit for arrears first and damage second. A plan
 * is made from the stored bills and contract, then each bill in it is paid through a sale, new or
 * existing, and a closing step voids or trims future bills, ends the contract and books the
 * refund. Every payment from the deposit lowers the contract's balance in the same transaction,
 * through one guarded update. That guard matters because the plan is read before those
 * transactions begin.
 */
import { addCustomItem } from '../../../cashier/cart/cart'
import { EMPTY_CART } from '../../../cashier/cart/cart-types'
import { NO_TAX } from '../../../cashier/pricing/pricing'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { HALF_DAY, startOfDay } from '../../../core/format/day'
import { getCustomer } from '../../../customers/customer-store'
import { createSale } from '../../../sales/checkout/create-sale'
import { SaleError } from '../../../sales/checkout/sale-error'
import { recordDrawerCash } from '../../../sales/shifts/shift-store'
import { isLocked, payableOf } from '../billing/bill-state'
import { payOnOrderWithin, sellBill } from '../bills/bill-payment-store'
import {
  contractBills,
  getBill,
  IS_EDITABLE_SQL,
  insertBillLine,
  refreshTotalWithin,
} from '../bills/bill-store'
import type { BillMethod, KosBill } from '../bills/bill-types'
import { assertChanged, checkedAmount, KosError } from '../kos-error'
import { DEPOSIT_NOTE } from '../sale/deposit-payments'
import { activeContract, type KosContract } from './contract-store'
import {
  arrearsAtCheckOut,
  type DepositSettlement,
  depositHeld,
  paidAhead,
  settleDeposit,
} from './deposit-settlement'

const DAMAGE_LINE = 'Potongan jaminan: kerusakan'
const NOT_LIVED_IN_LINE = 'Tidak ditempati'

interface CheckOutInput {
  contractId: string
  damage: number
  note: string
  userId: string | null
  now?: number
}

/**
 * Ends a tenancy. Each bill is paid from the deposit in a transaction of its own; the damage, the bills that
 * fall away and the refund come together in the last one. So a check-out that broke off has only paid what
 * was owed anyway, and can be repeated or given up.
 */
export async function checkOut(
  db: ShopDatabase,
  { now = Date.now(), ...input }: CheckOutInput,
): Promise<Pick<DepositSettlement, 'refund' | 'arrearsLeft' | 'damageOwed'>> {
  const { contractId, userId } = input
  const damage = checkedAmount(input.damage)
  const contract = await activeContract(db, contractId)
  const arrears = arrearsAtCheckOut(await contractBills(db, contractId), now)
  const plan = settleDeposit(depositHeld(contract), arrears, damage)
  // The sale would refuse it too, but only after a part of the deposit is spent.
  if (opensKasbon(plan, arrears) && !(await getCustomer(db, contract.customerId)))
    throw new SaleError('kasbon-needs-customer')

  // One after the other, in the plan's order. Each payment lowers the same deposit, and whatever
  // is paid stays paid if a later step fails.
  for (const { id, amount } of plan.toBills) await billFromDeposit(db, contract, id, amount, userId)

  let refund = 0
  // The damage must be spent before closeWithin reads what is still held, or it would be refunded
  // as well. With 1,000,000 held and 300,000 damage, the refund comes to 700,000. An amount of 0
  // passes too, as long as the contract is active.
  const close = async (tx: Statements) => {
    await spendDepositWithin(tx, contractId, plan.damageFromDeposit, now)
    refund = await closeWithin(tx, { ...input, damage, now })
  }
  if (damage === 0) await inTransaction(db, close)
  else {
    const { customerId, tenantName: customerName, subject: note } = contract
    const method = depositPayMethod(contract)
    // The closing step runs as afterSave, so a failure in it also undoes the damage sale. If the
    // deposit falls short, the sale is kasbon with the deposit as part payment: 100,000 held
    // against 300,000 damage leaves 200,000 owed.
    await createSale(db, {
      cart: addCustomItem(
        { ...EMPTY_CART, customerId, customerName, note },
        { name: DAMAGE_LINE, price: damage, qty: 1, cost: 0 },
        newId(),
      ),
      tax: NO_TAX,
      method: plan.damageOwed > 0 ? 'KASBON' : method,
      userId,
      fromDeposit: { amount: plan.damageFromDeposit, method, note: DEPOSIT_NOTE },
      afterSave: close,
    })
  }
  return { refund, arrearsLeft: plan.arrearsLeft, damageOwed: plan.damageOwed }
}

/**
 * Kasbon is new only where a new sale is not fully paid. A locked bill already has its sale, and a
 * bill that receives nothing from the deposit is not sold here at all.
 */
function opensKasbon({ toBills, damageOwed }: DepositSettlement, arrears: readonly KosBill[]): boolean {
  const isSoldInPart = (bill: KosBill) =>
    !isLocked(bill) && toBills.some(({ id, amount }) => id === bill.id && amount < bill.total)
  return damageOwed > 0 || arrears.some(isSoldInPart)
}

async function billFromDeposit(
  db: ShopDatabase,
  contract: KosContract,
  billId: string,
  amount: number,
  userId: string | null,
): Promise<void> {
  // Read again, because the bill may have changed since the plan was made.
  const detail = await getBill(db, billId)
  // The sale takes no more than its total, and the deposit must fall by just what it took.
  if (!detail || detail.bill.total < amount) throw new KosError('changed')
  const { orderId, customerId, total } = detail.bill
  const money = { amount, method: depositPayMethod(contract), note: DEPOSIT_NOTE }

  // A locked bill takes the money on the order it already has. It is kept out of the drawer, where
  // the deposit was counted when it came in.
  if (orderId && isLocked(detail.bill)) {
    const at = Date.now()
    return inTransaction(db, async (tx) => {
      await payOnOrderWithin(tx, { ...money, orderId, customerId, userId, at, inDrawer: false })
      await spendDepositWithin(tx, contract.id, amount, at)
    })
  }
  // The bill has no running sale yet, so one is made for its full total. If the deposit covers
  // only 300,000 of 1,000,000, it becomes kasbon with 700,000 open.
  await sellBill(db, detail, {
    method: amount < total ? 'KASBON' : money.method,
    userId,
    fromDeposit: money,
    afterSave: (tx, { at }) => spendDepositWithin(tx, contract.id, amount, at),
  })
}

/**
 * The update matches no row when the contract has ended or holds less than the amount, and
 * assertChanged guards against that, so the payment made in the same transaction does not stand
 * alone.
 */
async function spendDepositWithin(tx: Statements, contractId: string, amount: number, at: number) {
  assertChanged(await tx.run(SPEND_DEPOSIT_SQL, [amount, at, contractId]))
}

/** Gives the refund: what is left by the stored figures, whatever the plan foresaw. */
async function closeWithin(tx: Statements, input: Required<CheckOutInput>): Promise<number> {
  const { contractId, damage, note, userId, now } = input
  const contract = await activeContract(tx, contractId)
  const refund = depositHeld(contract)
  // Voiding comes first, so the bills read next show the voided ones as no longer open, and
  // paidAhead passes over them.
  await tx.run(VOID_FUTURE_SQL, [now, contractId, startOfDay(now) + HALF_DAY])
  for (const bill of paidAhead(await contractBills(tx, contractId), now)) await dropRestWithin(tx, bill, now)
  await tx.run(END_CONTRACT_SQL, [now, refund, damage, note.trim() || null, contractId])
  await recordDrawerCash(tx, {
    direction: 'OUT',
    kind: 'refund',
    source: 'TENANCY',
    amount: refund,
    method: contract.depositMethod,
    userId,
    at: now,
  })
  return refund
}

/** What was paid ahead stays paid; the rest is owed neither on the bill nor on its sale. */
async function dropRestWithin(tx: Statements, bill: KosBill, now: number): Promise<void> {
  const rest = payableOf(bill)
  // A month paid ahead in full has nothing to drop and keeps its lines as they are.
  if (rest === 0) return
  const line = { kind: 'DISCOUNT', name: NOT_LIVED_IN_LINE, qty: 1, unit: null, price: rest } as const
  // The line goes in before the total is refreshed. With 100,000 paid on 1,000,000 it takes off
  // 900,000, and the bill then totals 100,000.
  await insertBillLine(tx, bill.id, line)
  await refreshTotalWithin(tx, bill.id, now)
  await tx.run(DROP_DEBT_SQL, [rest, now, bill.orderId])
}

/**
 * The contract's method can be null, while a payment needs one.
 */
const depositPayMethod = ({ depositMethod }: KosContract): BillMethod => depositMethod ?? 'CASH'

/**
 * The balance is checked inside the update itself, so no other write can come between check and
 * spending. It may fall to exactly 0 but not below.
 */
const SPEND_DEPOSIT_SQL = `
  UPDATE contracts SET deposit_used = deposit_used + ?1, updated_at = ?2
  WHERE id = ?3 AND status = 'ACTIVE' AND MAX(deposit_amount - deposit_used - deposit_refunded, 0) >= ?1`

/**
 * A start up to noon of today counts as begun, so the month that starts today is kept. Bills that
 * are no longer editable are left for dropRestWithin.
 */
const VOID_FUTURE_SQL = `
  UPDATE bills SET status = 'VOID', updated_at = ?
  WHERE contract_id = ? AND period_start > ? AND ${IS_EDITABLE_SQL}`

/**
 * Discount, total and balance move by the same amount, so what was paid still equals the total
 * less the balance.
 */
const DROP_DEBT_SQL = `
  UPDATE orders SET discount = discount + ?1, grand_total = grand_total - ?1, balance_due = balance_due - ?1,
    updated_at = ?2
  WHERE id = ?3`

/**
 * Adding the refund brings the held deposit to 0: 2,000,000 less 1,300,000 used less 700,000
 * refunded.
 */
const END_CONTRACT_SQL = `
  UPDATE contracts SET status = 'ENDED', ended_at = ?1, updated_at = ?1, deposit_refunded = deposit_refunded + ?2,
    damage_amount = ?3, checkout_note = ?4
  WHERE id = ?5`
