/*
 * Takes a cart from the cashier to a saved order with its items, stock, points and payments, in
 * one database transaction. saleFigures works out the amounts and refuses impossible input before
 * the transaction opens. Inside it, the held order is replaced, the numbers are drawn, and the
 * cart and its terms are compared with the database; only then are the sale's own rows written,
 * and the caller's afterSave step comes last. One id and one moment run through all of these rows.
 * A refusal is thrown as a SaleError, which also rolls back what was already done.
 */
import { cartTotals, staffNameOf } from '../../cashier/cart/cart-figures'
import type { Cart } from '../../cashier/cart/cart-types'
import { currentCart } from '../../cashier/cart/current-cart'
import { inTransaction, type ShopDatabase, type Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import { isSameValue } from '../../core/database/same-value'
import { nextSequence } from '../../core/database/sequences'
import { openShiftId } from '../../core/shop/open-shift-store'
import { checkCoupon } from '../../customers/coupons/coupon-store'
import { getCustomer } from '../../customers/customer-store'
import { dueDateFor } from '../../customers/kasbon/credit-rules'
import { kasbonCreditCheck } from '../../customers/kasbon/kasbon-store'
import { addPointsWithin } from '../../customers/membership/point-entry-store'
import { pointsBalance } from '../../customers/membership/point-ledger-store'
import { nextOrderNumber, queueSequenceName } from './document-numbers'
import { deleteHeldWithin, insertItems, insertOrder, moveTicketsWithin, restaurantFields } from './order-rows'
import { SaleError } from './sale-error'
import { type SaleFigures, saleFigures } from './sale-figures'
import type { SaleInput, SaleResult, SavedSale } from './sale-input'
import { insertSalePayments } from './sale-payments'
import { takeSoldStock } from './sold-stock'

/** Turns a cart into a paid order. Either everything is written or nothing is, the number included. */
export async function createSale(db: ShopDatabase, input: SaleInput): Promise<SaleResult> {
  const { cart, userId, heldOrderId, afterSave } = input
  const { customerId } = cart
  // Throws before the transaction opens, so an empty cart or too little cash costs no database
  // work.
  const figures = saleFigures(input)
  // One moment serves the order number, the queue counter, the coupon check and the timestamps, so
  // a sale at midnight cannot fall under two dates.
  const now = new Date()
  const at = now.getTime()
  const fnb = restaurantFields(cart)
  const id = newId()

  return inTransaction(db, async (tx) => {
    // Awaited alone and first: if the held order is gone, the sale ends here, before a number is
    // drawn.
    if (heldOrderId) await replaceHeldWithin(tx, heldOrderId, id)
    // A ticket number the customer already has is kept, and only null or undefined counts as none.
    // With ticket 12 in the input, queue_no is 12, the counter does not move and pickup_status is
    // null; without one, an order that takes a number draws the next and starts as WAITING.
    const drawsQueueNo = fnb.takesQueueNo && (input.queueNo ?? null) === null
    // Statements that need not wait for each other go out together: most of a sale is waiting for answers.
    const [number, queueNo, shiftId, lines] = await Promise.all([
      nextOrderNumber(tx, now),
      drawsQueueNo ? nextSequence(tx, queueSequenceName(now)) : (input.queueNo ?? null),
      openShiftId(tx),
      currentLines(tx, input),
      checkTerms(tx, input, figures, at),
    ])
    // Reached only once checkTerms has resolved as well. Its result is not picked up above because
    // it answers by throwing.
    const sale: SavedSale = { id, number, at }
    const order = {
      ...paidOrder(input, figures, sale),
      shift_id: shiftId,
      table_label: fnb.tableLabel,
      order_type: fnb.orderType,
      queue_no: queueNo,
      pickup_status: drawsQueueNo ? 'WAITING' : null,
    }
    // Taking stock waits for insertItems because it needs the new item ids, which come back in the
    // order of the lines. The other writes need nothing from each other.
    await Promise.all([
      insertOrder(tx, order),
      insertItems(tx, id, lines).then((itemIds) => takeSoldStock(tx, { ...sale, userId }, lines, itemIds)),
      insertPoints(tx, input, figures, sale),
      insertSalePayments(tx, { ...sale, customerId, userId, shiftId }, figures, input.fromDeposit),
    ])
    // The order's row exists by now, so the step can read it, as closeService does for the grand
    // total.
    await afterSave?.(tx, sale)

    // balanceDue is what stays owed, so it is 0 unless the sale is on credit. A KASBON sale of
    // 100000 with 30000 already held gives 70000; the same sale paid in cash gives 0.
    return {
      id,
      number,
      grandTotal: figures.grandTotal,
      rounding: figures.rounding,
      changeAmount: figures.change,
      balanceDue: figures.method === 'KASBON' ? figures.dueNow : 0,
      method: figures.method,
      queueNo,
      pointsEarned: figures.pointsEarned,
      pointsRedeemed: figures.pointsRedeemed,
    }
  })
}

/** The sale takes the place of the held order it pays, for the kitchen too. */
async function replaceHeldWithin(tx: Statements, heldOrderId: string, saleId: string): Promise<void> {
  // False means that no order with this id is still held, so a bill that was settled meanwhile is
  // not paid a second time.
  if (!(await deleteHeldWithin(tx, heldOrderId))) throw new SaleError('held-gone')
  await moveTicketsWithin(tx, heldOrderId, saleId)
}

/** The lines as the shop stands now. A cart that would cost other than the cashier was shown is refused. */
async function currentLines(tx: Statements, { cart, tax, membership }: SaleInput): Promise<Cart['lines']> {
  const current = await currentCart(tx, cart, membership)
  if (current.needsGoldRate) throw new SaleError('gold-rate-missing')
  // Compares identity, not content: when the very same object comes back, there is nothing to
  // compare.
  if (current === cart) return cart.lines
  // These three decide whether the sale is refused: the total before cash rounding, the gold
  // traded in, and the gold of each line. A total shown as 50000 that is now 52000 stops the sale;
  // a difference in another line field does not, as long as these stay equal.
  const toPay = (shown: Cart) => [
    cartTotals(shown, tax).grandTotal,
    shown.goldTrade,
    shown.lines.map(({ gold }) => gold),
  ]
  if (!isSameValue(toPay(current), toPay(cart))) throw new SaleError('cart-changed')
  // The fresh lines are written although the figures came from the shown cart; the comparison
  // above keeps the amount to pay the same for both.
  return current.lines
}

/** What may have changed since the cart was built: coupon, points, customer, credit. */
async function checkTerms(
  tx: Statements,
  { cart, kasbon }: SaleInput,
  { method, totals, resolution, dueNow, pointsRedeemed }: SaleFigures,
  now: number,
): Promise<void> {
  const { coupon, customerId } = cart
  // A coupon that lies in the cart but did not give the discount is not checked and cannot stop
  // the sale.
  if (resolution.source === 'COUPON' && coupon) {
    const use = { subtotal: totals.subtotal, customerId, now }
    const check = await checkCoupon(tx, { id: coupon.id }, use)
    if (!check.ok) throw new SaleError('coupon-invalid')
  }
  if (resolution.pointsUsed > 0) {
    // Points used while pointsRedeemed is 0 mean that membership is off or no customer is chosen,
    // so the balance counts as 0 and the sale is refused. A member who uses 50 points with a
    // balance of 40 is refused too.
    const balance = pointsRedeemed > 0 && customerId ? await pointsBalance(tx, customerId) : 0
    if (balance < resolution.pointsUsed) throw new SaleError('points-short')
  }
  // saleFigures has already refused KASBON without a customer; the second test narrows the type
  // for the calls below.
  if (method !== 'KASBON' || !customerId) return
  // The debt of a customer who was deleted meanwhile would be in no list.
  if (!(await getCustomer(tx, customerId))) throw new SaleError('kasbon-needs-customer')
  // Only BLOCK can stop a sale here; OFF and WARN pass without a query. The check gets dueNow, the
  // part that held money does not cover.
  if (kasbon?.creditMode === 'BLOCK') {
    const { state } = await kasbonCreditCheck(tx, customerId, dueNow, 'BLOCK')
    if (state === 'block') throw new SaleError('credit-limit')
  }
}

/**
 * Lays the figures out by column of the orders table. The status is PAID for a credit sale too,
 * and the debt stands in balance_due: a KASBON total of 100000 with 30000 held is saved as
 * paid_amount 30000 and balance_due 70000. Other methods record the whole grand total as paid.
 */
function paidOrder(
  { cart, tax, userId, kasbon }: SaleInput,
  figures: SaleFigures,
  { id, number, at }: SavedSale,
) {
  const { method, totals, resolution, discount, grandTotal, dueNow } = figures
  const isKasbon = method === 'KASBON'
  // Kept only when it gave the discount, so that the coupon columns agree with discount_source.
  const coupon = resolution.source === 'COUPON' ? cart.coupon : null
  return {
    id,
    number,
    status: 'PAID',
    customer_id: cart.customerId,
    user_id: userId,
    subtotal: totals.subtotal,
    discount_type: discount?.type ?? null,
    discount_value: discount?.value ?? null,
    discount: totals.discount,
    coupon_id: coupon?.id ?? null,
    coupon_code: coupon?.code ?? null,
    discount_source: resolution.source,
    points_redeemed: figures.pointsRedeemed,
    points_discount: figures.pointsRedeemed > 0 ? resolution.pointsDiscount : 0,
    points_earned: figures.pointsEarned,
    tax_rate: tax.taxRate,
    service_charge_rate: tax.serviceChargeRate,
    tax_inclusive: Number(tax.taxInclusive),
    service_charge_taxable: Number(tax.serviceChargeTaxable),
    tax: totals.tax.taxAmount,
    service_charge: totals.tax.serviceChargeAmount,
    grand_total: grandTotal,
    payment_method: method,
    paid_amount: isKasbon ? figures.fromDeposit : grandTotal,
    balance_due: isKasbon ? dueNow : 0,
    cash_received: figures.cashReceived,
    change_amount: figures.change,
    note: cart.note.trim() || null,
    paid_at: at,
    due_at: isKasbon && kasbon ? dueDateFor(at, kasbon.dueDays) : null,
    created_at: at,
    updated_at: at,
    staff_name: staffNameOf(cart),
    rounding: figures.rounding,
    is_split: Number(figures.parts !== null),
  }
}

/**
 * Books redeemed and earned points as two entries on the same order, the first negative and the
 * second positive, one after the other. A sale without a customer has no balance to change.
 */
async function insertPoints(
  tx: Statements,
  { cart: { customerId }, userId }: SaleInput,
  { pointsRedeemed, pointsEarned }: SaleFigures,
  { id, number, at }: SavedSale,
): Promise<void> {
  if (!customerId) return
  const entry = { customerId, orderId: id, note: number, userId, at }
  await addPointsWithin(tx, { ...entry, type: 'REDEEM', points: -pointsRedeemed })
  await addPointsWithin(tx, { ...entry, type: 'EARN', points: pointsEarned })
}
