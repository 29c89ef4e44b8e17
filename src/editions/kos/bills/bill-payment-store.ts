import { NO_TAX } from '../../../cashier/pricing/pricing'
import { insertColumns } from '../../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { openShiftId } from '../../../core/shop/open-shift-store'
import { createSale } from '../../../sales/checkout/create-sale'
import type { SaleInput } from '../../../sales/checkout/sale-input'
import { isLocked, payableOf, planBillPayment } from '../billing/bill-state'
import { assertChanged, KosError } from '../kos-error'
import { billCart } from './bill-lines'
import { getBill, IS_EDITABLE_SQL } from './bill-store'
import type { BillMethod, KosBillDetail } from './bill-types'

interface Payment {
  amount: number
  method: BillMethod
  userId: string | null
}

interface OrderPayment extends Payment {
  orderId: string
  customerId: string | null
  at: number
  /** False for money that the shop already holds. */
  inDrawer: boolean
  note?: string
}

/**
 * The first payment sells the bill: for a part of it on kasbon, with that part paid at once. Every later
 * one is a payment on that sale.
 */
export async function payBill(
  db: ShopDatabase,
  { billId, ...offered }: Payment & { billId: string },
): Promise<{ orderId: string; settled: boolean }> {
  const detail = await getBill(db, billId)
  if (detail?.bill.status !== 'OPEN') throw new KosError('not-found')
  const { bill } = detail
  const plan = planBillPayment(offered.amount, payableOf(bill))
  if (!plan.ok) throw new KosError(plan.reason === 'zero' ? 'bad-amount' : 'paid')
  const payment = { ...offered, amount: plan.amount, customerId: bill.customerId, inDrawer: true }

  const { orderId } = bill
  if (orderId && isLocked(bill)) {
    await inTransaction(db, (tx) => payOnOrderWithin(tx, { ...payment, orderId, at: Date.now() }))
    return { orderId, settled: plan.settles }
  }
  const soldAs = await sellBill(db, detail, {
    method: plan.settles ? payment.method : 'KASBON',
    userId: payment.userId,
    afterSave: async (tx, { id, at }) => {
      if (!plan.settles) await payOnOrderWithin(tx, { ...payment, orderId: id, at })
    },
  })
  return { orderId: soldAs, settled: plan.settles }
}

/** Sells a bill as it was read, and gives its order. What stays owed falls due with the bill. */
export async function sellBill(
  db: ShopDatabase,
  detail: KosBillDetail,
  terms: Pick<SaleInput, 'method' | 'userId' | 'fromDeposit' | 'afterSave'>,
): Promise<string> {
  const { id: billId, total, dueAt } = detail.bill
  const { id } = await createSale(db, {
    ...terms,
    cart: billCart(detail),
    tax: NO_TAX,
    afterSave: async (tx, sale) => {
      assertChanged(await tx.run(LINK_ORDER_SQL, [sale.id, sale.at, billId, total]))
      if (terms.method === 'KASBON')
        await tx.run('UPDATE orders SET due_at = ? WHERE id = ?', [dueAt, sale.id])
      await terms.afterSave?.(tx, sale)
    },
  })
  return id
}

export async function payOnOrderWithin(tx: Statements, payment: OrderPayment): Promise<void> {
  const { orderId, customerId, amount, method, userId, at, inDrawer, note = null } = payment
  assertChanged(await tx.run(LOWER_BALANCE_SQL, [amount, at, orderId]))
  const shiftId = inDrawer ? await openShiftId(tx) : null
  await insertColumns(tx, 'payments', {
    id: newId(),
    type: 'KASBON_PAYMENT',
    method,
    amount,
    order_id: orderId,
    customer_id: customerId,
    shift_id: shiftId,
    user_id: userId,
    note,
    created_at: at,
  })
}

// The bill and its lines are read one after the other, so the sale must come to the same total as well.
const LINK_ORDER_SQL = `
  UPDATE bills SET order_id = ?1, updated_at = ?2
  WHERE id = ?3 AND total = ?4 AND total = (SELECT grand_total FROM orders WHERE id = ?1) AND ${IS_EDITABLE_SQL}`

const LOWER_BALANCE_SQL = `
  UPDATE orders SET balance_due = balance_due - ?1, paid_amount = paid_amount + ?1, updated_at = ?2
  WHERE id = ?3 AND status = 'PAID' AND balance_due >= ?1`
