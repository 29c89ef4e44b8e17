import { moveStock } from '../catalog/batches/batch-ledger-store'
import { addMovementWithin, type NewMovement } from '../catalog/stock/movement-store'
import type { Columns } from '../core/database/columns'
import type { Statements } from '../core/database/database'
import { newId } from '../core/database/ids'
import type { PaymentMethod } from '../core/shop/payment-methods'
import { insertRow, madeAt } from './demo-rows-store'

interface DemoSaleRows<Line> {
  number: string
  at: number
  userId: string | null
  customerId?: string | null
  method: PaymentMethod
  lines: readonly Line[]
  /** Taken off the whole sale, in rupiah. */
  discount?: number
  /** A part that is paid otherwise, such as by old gold; the method pays the rest. */
  firstPayment?: { method: PaymentMethod | 'OTHER'; amount: number; note: string } | undefined
  /** Of a cash sale; the exact total when absent. */
  cashReceived?: number | null
  /** Further columns of the order. */
  columns?: Columns
}

interface DemoSaleLine {
  productId: string | null
  name: string
  unit: string
  unitPrice: number
  costPrice: number | null
  qty: number
  /** Taken off this line, in rupiah. */
  discount?: number
  /** Further columns of the order item. */
  columns?: Columns
}

/**
 * Writes a sale without tax or shift: its order, its items and its payment, which a kasbon sale does not have.
 * The stock is the caller's: `onItem` runs after each item.
 */
export async function insertPaidSale<Line extends DemoSaleLine>(
  tx: Statements,
  sale: DemoSaleRows<Line>,
  onItem?: (line: Line, ids: { orderId: string; orderItemId: string }) => Promise<void>,
): Promise<string> {
  const { number, at, userId, customerId = null, method, lines, discount = 0, firstPayment } = sale
  const subtotal = lines.reduce((sum, line) => sum + totalOf(line), 0)
  const total = subtotal - discount
  const due = total - (firstPayment?.amount ?? 0)
  const owed = method === 'KASBON' ? due : 0
  const cash = method === 'CASH' ? (sale.cashReceived ?? due) : null
  const people = { customer_id: customerId, user_id: userId }

  const orderId = await insertRow(tx, 'orders', {
    number,
    status: 'PAID',
    ...people,
    subtotal,
    discount_type: discount > 0 ? 'AMOUNT' : null,
    discount_value: discount > 0 ? discount : null,
    discount,
    grand_total: total,
    payment_method: method,
    paid_amount: total - owed,
    balance_due: owed,
    cash_received: cash,
    change_amount: cash === null ? 0 : cash - due,
    paid_at: at,
    ...madeAt(at),
    ...sale.columns,
  })
  for (const line of lines) {
    const orderItemId = await insertRow(tx, 'order_items', {
      order_id: orderId,
      product_id: line.productId,
      name_snapshot: line.name,
      unit_snapshot: line.unit,
      price_snapshot: line.unitPrice,
      cost_snapshot: line.costPrice,
      qty: line.qty,
      line_discount: line.discount ?? 0,
      total: totalOf(line),
      ...line.columns,
    })
    await onItem?.(line, { orderId, orderItemId })
  }
  const payment = { type: 'SALE', order_id: orderId, ...people, created_at: at }
  if (firstPayment) await insertRow(tx, 'payments', { ...payment, ...firstPayment })
  if (method !== 'KASBON') await insertRow(tx, 'payments', { ...payment, method, amount: due })
  return orderId
}

/** Changes a stock and writes its movement, whose id it gives. */
export async function bookStock(tx: Statements, movement: Omit<NewMovement, 'id'>): Promise<string> {
  const id = newId()
  await moveStock(tx, movement.productId, movement.variantId ?? null, movement.qtyDelta, movement.at)
  await addMovementWithin(tx, { ...movement, id })
  return id
}

const totalOf = ({ qty, unitPrice, discount = 0 }: DemoSaleLine) => Math.round(qty * unitPrice) - discount

export function bookOpeningStock(tx: Statements, goods: Omit<NewMovement, 'id' | 'type' | 'note'>) {
  return bookStock(tx, { ...goods, type: 'IN', note: 'Stok awal' })
}
