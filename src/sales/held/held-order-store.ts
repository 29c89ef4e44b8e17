import { cartDiscount, cartTotals, staffNameOf } from '../../cashier/cart/cart-figures'
import type { Cart } from '../../cashier/cart/cart-types'
import { updateColumns } from '../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import { joinPresent } from '../../core/format/words'
import type { TaxConfig } from '../../core/shop/settings-store'
import { besideRecord } from '../../editions/booking/sale/beside-record'
import { sharesLeftOf } from '../../editions/fnb/sale/equal-shares'
import { TableBillError } from '../../editions/fnb/sale/table-bill-error'
import { tablesOverlap } from '../../editions/fnb/sale/table-labels'
import {
  deleteHeldWithin,
  insertItems,
  insertOrder,
  moveTicketsWithin,
  restaurantFields,
} from '../checkout/order-rows'
import { SaleError } from '../checkout/sale-error'
import { checkLines } from '../checkout/sale-figures'

/** A parked cart. Those with a table are open bills and live on the tables' own screens. */
export interface HeldOrderSummary {
  id: string
  customerName: string | null
  note: string | null
  grandTotal: number
  itemCount: number
  createdAt: number
}

export interface HoldInput {
  cart: Cart
  tax: TaxConfig
  userId: string | null
  /** The held order that the cart came from and now replaces. */
  replaceId?: string | null
  /** Tells on the held order that the booking which its goods were rung up with is still to be paid. */
  besideNote?: string
}

/** Parks a cart and gives the id of its held order, a new one each time. */
export async function holdOrder(db: ShopDatabase, input: HoldInput): Promise<string> {
  const { tax, userId, replaceId = null } = input
  // A booking is paid from its own page: held with the goods beside it, it would be charged twice.
  const beside = besideRecord(input.cart)
  const cart = beside ?? input.cart
  if (cart.lines.length === 0) throw new SaleError('empty')
  checkLines(cart)
  const { tableLabel, orderType } = restaurantFields(cart)
  const id = newId()
  const at = Date.now()

  return inTransaction(db, async (tx) => {
    if (tableLabel) await checkTablesFree(tx, tableLabel, replaceId)
    if (replaceId && !(await deleteHeldWithin(tx, replaceId))) throw new SaleError('held-gone')
    await insertOrder(tx, {
      id,
      status: 'HELD',
      ...heldFields(cart, tax),
      // An order knows stored customers only; a player's name is just written down.
      note:
        joinPresent([!cart.customerId && cart.customerName, beside && input.besideNote, cart.note.trim()]) ||
        null,
      user_id: userId,
      created_at: at,
      updated_at: at,
      table_label: tableLabel,
      order_type: orderType,
      staff_name: staffNameOf(cart),
    })
    await insertItems(tx, id, cart.lines)
    if (replaceId) await moveTicketsWithin(tx, replaceId, id)
    return id
  })
}

/** Gives a held order the lines and figures of another cart; its id and its kitchen tickets stay. */
export async function rewriteHeldWithin(
  tx: Statements,
  orderId: string,
  cart: Cart,
  tax: TaxConfig,
): Promise<void> {
  const held = {
    ...heldFields(cart, tax),
    table_label: restaurantFields(cart).tableLabel,
    updated_at: Date.now(),
  }
  const { changes } = await updateColumns(tx, 'orders', { id: orderId, status: 'HELD' }, held)
  if (changes === 0) throw new TableBillError('not-found')
  await tx.run(
    'DELETE FROM order_item_addons WHERE order_item_id IN (SELECT id FROM order_items WHERE order_id = ?)',
    [orderId],
  )
  await tx.run('DELETE FROM order_items WHERE order_id = ?', [orderId])
  await insertItems(tx, orderId, cart.lines)
}

export function listHeldOrders(db: Statements): Promise<HeldOrderSummary[]> {
  return db.getAll<HeldOrderSummary>(
    `SELECT o.id, c.name AS customerName, o.note, o.grand_total AS grandTotal, o.created_at AS createdAt,
       (SELECT ROUND(COALESCE(SUM(i.qty), 0), 3) FROM order_items i WHERE i.order_id = o.id) AS itemCount
     FROM orders o LEFT JOIN customers c ON c.id = o.customer_id
     WHERE ${SAVED_ORDERS} ORDER BY o.created_at DESC, o.rowid DESC`,
  )
}

export async function countHeldOrders(db: Statements): Promise<number> {
  const row = await db.getFirst<{ count: number }>(
    `SELECT COUNT(*) AS count FROM orders o WHERE ${SAVED_ORDERS}`,
  )
  return row?.count ?? 0
}

export async function isHeld(db: Statements, orderId: string): Promise<boolean> {
  const order = await db.getFirst(
    "SELECT 1 FROM orders WHERE id = ? AND status = 'HELD' AND deleted_at IS NULL",
    [orderId],
  )
  return order !== null
}

/** Whether nobody has paid, changed or deleted it since then. */
export async function isHeldAsBefore(db: Statements, orderId: string, since: number): Promise<boolean> {
  const order = await db.getFirst(
    "SELECT 1 FROM orders WHERE id = ? AND status = 'HELD' AND deleted_at IS NULL AND updated_at <= ?",
    [orderId, since],
  )
  return order !== null
}

export async function deleteHeldOrder(db: ShopDatabase, orderId: string): Promise<void> {
  await inTransaction(db, async (tx) => {
    // The tickets of an order that was paid meanwhile belong to its sale by now.
    await deleteHeldWithin(tx, orderId)
    await tx.run('DELETE FROM kitchen_tickets WHERE order_id = ?', [orderId])
  })
}

const SAVED_ORDERS = "o.status = 'HELD' AND o.table_label IS NULL AND o.deleted_at IS NULL"

async function checkTablesFree(tx: Statements, label: string, ownId: string | null): Promise<void> {
  const others = await tx.getAll<{ table_label: string }>(
    `SELECT table_label FROM orders
     WHERE status = 'HELD' AND table_label IS NOT NULL AND deleted_at IS NULL AND id IS NOT ?`,
    [ownId],
  )
  if (others.some((other) => tablesOverlap(other.table_label, label))) throw new SaleError('table-taken')
}

function heldFields(cart: Cart, tax: TaxConfig) {
  const { subtotal, discount, grandTotal } = cartTotals(cart, tax)
  return {
    customer_id: cart.customerId,
    subtotal,
    discount_type: cart.discount?.type ?? null,
    discount_value: cart.discount?.value ?? null,
    discount,
    coupon_id: cart.coupon?.id ?? null,
    coupon_code: cart.coupon?.code ?? null,
    discount_source: cartDiscount(cart).source,
    points_redeemed: cart.redeemPoints,
    grand_total: grandTotal,
    shares_left: sharesLeftOf(cart),
    note: cart.note.trim() || null,
  }
}
