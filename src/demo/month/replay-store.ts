/*
 * Turns demo events into rows for orders, payments, refunds and stock movements. Events must be
 * played one at a time in order of time: a sale is remembered under its key, and a later cancel,
 * refund or repayment finds its order there or is skipped. Each change of stock writes a movement
 * at once and adds to a running total. `finish` comes last, as only then do the totals reach
 * `products` and the counters `sequences`.
 */
import { roundQty } from '../../catalog/products/quantities'
import { addMovementWithin, type NewMovement } from '../../catalog/stock/movement-store'
import { updateColumns } from '../../core/database/columns'
import type { Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import { formatOrderNumber, refundNumber, sequenceName } from '../../sales/checkout/document-numbers'
import { insertRow } from '../demo-rows-store'
import { insertPaidSale } from '../demo-sale-store'
import { needOf } from '../seed-frame'
import type { CancelEvent, DemoEvent, DemoSale, KasbonEvent, RefundEvent } from './demo-events'

export const need = needOf('Demo data')

/**
 * `itemIds` runs parallel to `lines`, so one index finds both.
 */
interface WrittenSale extends DemoSale {
  orderId: string
  number: string
  itemIds: string[]
}

/** Writes the events of a month as the cashier would have. Stock and counters stay in memory until `finish`. */
export class Replay {
  /**
   * By product id. It starts empty instead of reading the table, because the opening stock arrives
   * as restock events.
   */
  private readonly stock = new Map<string, number>()
  private readonly counters = new Map<string, number>()
  private readonly sales = new Map<string, WrittenSale>()

  constructor(
    private readonly tx: Statements,
    private readonly userId: string | null,
    private readonly productIds: ReadonlyMap<string, string>,
    private readonly customerIds: ReadonlyMap<string, string>,
  ) {}

  play(event: DemoEvent): Promise<void> {
    switch (event.type) {
      case 'restock':
        return this.moveStock(event.productKey, event.qty, { type: 'IN', at: event.at, note: event.note })
      case 'sale':
        return this.sell(event.sale)
      case 'cancel':
        return this.cancel(event)
      case 'refund':
        return this.refund(event)
      case 'kasbon':
        return this.repay(event)
    }
  }

  /** Gives the number of sales. */
  async finish(): Promise<number> {
    for (const [id, stock] of this.stock)
      await this.tx.run('UPDATE products SET stock = ? WHERE id = ?', [stock, id])
    // An entry of the map is a name and value pair, just what the two parameters take.
    for (const counter of this.counters)
      await this.tx.run('INSERT OR REPLACE INTO sequences (name, value) VALUES (?, ?)', counter)
    // Canceled sales count too, as nothing is removed from the map.
    return this.sales.size
  }

  private async sell(sale: DemoSale) {
    const { at, customerKey } = sale
    // The sale's own date picks the counter, not the time of seeding. The first sale under a
    // counter gets 1.
    const counter = sequenceName(new Date(at))
    const count = (this.counters.get(counter) ?? 0) + 1
    this.counters.set(counter, count)
    const number = formatOrderNumber(new Date(at), count)
    const itemIds: string[] = []
    // The spread comes first, so that `lines` with product ids and `discount` as a plain amount
    // replace the fields of the same name.
    const orderId = await insertPaidSale(
      this.tx,
      {
        ...sale,
        number,
        userId: this.userId,
        customerId: customerKey === null ? null : need(this.customerIds, customerKey),
        lines: sale.lines.map((line) => ({ ...line, productId: need(this.productIds, line.productKey) })),
        discount: sale.discountAmount,
        columns: { note: sale.note },
      },
      (line, ids) => {
        // `refund` looks these up by `lineIndex`, so they must be added in the order of the lines.
        itemIds.push(ids.orderItemId)
        return this.moveStock(line.productKey, -line.qty, {
          type: 'SALE',
          at,
          refId: ids.orderId,
          note: number,
        })
      },
    )
    // Kept only once the order is written, when its id and item ids are known.
    this.sales.set(sale.key, { ...sale, orderId, number, itemIds })
  }

  private async cancel({ saleKey, at, reason }: CancelEvent) {
    const sale = this.sales.get(saleKey)
    if (!sale) return
    // Clears the balance as well, so that a canceled order leaves nothing owed.
    await updateColumns(this.tx, 'orders', sale.orderId, {
      status: 'CANCELED',
      canceled_at: at,
      cancel_reason: reason,
      balance_due: 0,
      updated_at: at,
    })
    for (const { productKey, qty } of sale.lines) {
      await this.moveStock(productKey, qty, { type: 'CANCEL', at, refId: sale.orderId, note: sale.number })
    }
  }

  private async refund({ saleKey, at, lineIndex, qty, amount, reason }: RefundEvent) {
    const { tx } = this
    const sale = this.sales.get(saleKey)
    const line = sale?.lines[lineIndex]
    const itemId = sale?.itemIds[lineIndex]
    if (!sale || !line || !itemId) return
    const number = refundNumber(sale.number, new Date(at))
    // Shared by the refund row and the payment row, so both carry the same amount and time. The
    // money goes back in cash whatever the sale was paid with.
    const paidBack = { order_id: sale.orderId, method: 'CASH', amount, user_id: this.userId, created_at: at }

    const refundId = await insertRow(tx, 'refunds', { ...paidBack, number, restock: 1, reason })
    await insertRow(tx, 'refund_items', { refund_id: refundId, order_item_id: itemId, qty, amount })
    // Sets the quantity instead of adding to it, which holds because the dataset refunds a sale at
    // most once. The same goes for `refunded_amount` below.
    await tx.run('UPDATE order_items SET refunded_qty = ? WHERE id = ?', [qty, itemId])
    // Of a sale of 37,000, a refund of 5000 is `PARTIAL`; it is `FULL` once the amount reaches the
    // grand total.
    await updateColumns(tx, 'orders', sale.orderId, {
      refunded_amount: amount,
      refund_status: amount >= sale.grandTotal ? 'FULL' : 'PARTIAL',
      updated_at: at,
    })
    await insertRow(tx, 'payments', { ...paidBack, type: 'REFUND', note: number })
    await this.moveStock(line.productKey, qty, { type: 'REFUND', at, refId: sale.orderId, note: number })
  }

  private async repay({ customerKey, at, method, allocations }: KasbonEvent) {
    const customerId = need(this.customerIds, customerKey)
    for (const { saleKey, amount } of allocations) {
      const sale = this.sales.get(saleKey)
      // Bought later on the same day: it stays owed.
      if (!sale) continue
      // Adds and subtracts in the database, so that several repayments of one order add up. One
      // payment over two sales becomes two payment rows.
      await this.tx.run(
        'UPDATE orders SET balance_due = balance_due - ?, paid_amount = paid_amount + ?, updated_at = ? WHERE id = ?',
        [amount, amount, at, sale.orderId],
      )
      await insertRow(this.tx, 'payments', {
        type: 'KASBON_PAYMENT',
        method,
        amount,
        order_id: sale.orderId,
        customer_id: customerId,
        user_id: this.userId,
        created_at: at,
      })
    }
  }

  /**
   * Takes a signed quantity: negative for a sale, positive for goods that come in or back. The
   * total is rounded as in the dataset, so that both should end on the same stock.
   */
  private async moveStock(
    productKey: string,
    qtyDelta: number,
    movement: Pick<NewMovement, 'type' | 'at' | 'refId' | 'note'>,
  ) {
    const productId = need(this.productIds, productKey)
    this.stock.set(productId, roundQty((this.stock.get(productId) ?? 0) + qtyDelta))
    await addMovementWithin(this.tx, { ...movement, id: newId(), productId, qtyDelta, userId: this.userId })
  }
}
