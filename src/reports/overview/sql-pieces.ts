import { DAY, HOUR } from '../../core/format/day'
/**
 * The wording that all money figures of a period share. `o` is the order, `i` its line; a window takes two
 * parameters, from and to.
 */
export const PAID_IN_WINDOW =
  "o.status = 'PAID' AND o.deleted_at IS NULL AND o.paid_at >= ? AND o.paid_at < ?"

/** A fully refunded order was not sold. */
export const SOLD_IN_WINDOW = `${PAID_IN_WINDOW} AND o.grand_total - o.refunded_amount > 0`

/**
 * The payments `p` of orders `o` that were made with money or gold held before the sale. A shop that never held
 * any reads no order for it.
 */
export const HELD_PAYMENTS = `(SELECT 1 FROM payments WHERE type = 'SALE' AND note IS NOT NULL LIMIT 1)
  CROSS JOIN orders o CROSS JOIN payments p ON p.order_id = o.id AND p.type = 'SALE' AND p.note IS NOT NULL`

/** What is left of an order's total after refunds. */
export const NET_TOTAL = '(o.grand_total - o.refunded_amount)'

/** An amount of a sold order, lowered by its refunds as its total is. */
export const keptOf = (amount: string) => `(${amount} * 1.0 * ${NET_TOTAL} / o.grand_total)`

/** What is counted as one product: all its variants in one unit, or the custom items of one name. */
export const PRODUCT_KEY = `CASE WHEN i.product_id IS NULL THEN 'custom:' || i.name_snapshot
  WHEN i.unit_id IS NULL THEN i.product_id ELSE i.product_id || '@' || i.unit_id END`

/** The lines of the orders paid in a window; by the cross join, those of one order follow each other. */
export const PAID_LINES = `orders o CROSS JOIN order_items i ON i.order_id = o.id WHERE ${PAID_IN_WINDOW}`

/** Of `PAID_LINES`: how many were sold without a known cost. */
export const UNCOSTED_LINES = 'COUNT(*) FILTER (WHERE i.cost_snapshot IS NULL AND i.qty - i.refunded_qty > 0)'

// Ratios of whole numbers: without the reals they would come out as 0 or 1.
export const REMAINING_LINE_VALUE = '(i.total * (i.qty - i.refunded_qty) * 1.0 / i.qty)'

/** With its share of the order's discount taken off. */
export const NET_LINE_VALUE = `(${REMAINING_LINE_VALUE} *
  CASE WHEN o.subtotal > 0 THEN (o.subtotal - o.discount) * 1.0 / o.subtotal ELSE 1 END)`

export const HAS_TAX_INSIDE = 'o.tax_inclusive = 1 AND o.tax > 0 AND o.subtotal > o.discount'

/** The tax that is in the price of a line. */
export const TAX_INSIDE = `IIF(${HAS_TAX_INSIDE}, ${NET_LINE_VALUE} * o.tax / (o.subtotal - o.discount), 0)`

/** How much of a line came back into stock. Only the few refunded lines are looked up. */
const RESTOCKED_QTY = `CASE WHEN i.refunded_qty > 0 THEN (
  SELECT TOTAL(ri.qty) FROM refund_items ri JOIN refunds f ON f.id = ri.refund_id AND f.restock = 1
  WHERE ri.order_item_id = i.id) ELSE 0 END`

/** A line without a known cost adds nothing. */
export const LINE_COST = `(i.cost_snapshot * (i.qty - ${RESTOCKED_QTY}))`

/** The number of the local day that holds a time; its parameter is the offset of the time zone. */
export const localDay = (time: string) => `CAST((${time} + ?) / ${DAY} AS INTEGER)`

/** The local hour of a time, with the same parameter. */
export const localHour = (time: string) => `CAST((${time} + ?) / ${HOUR} AS INTEGER) % 24`

/** Of payments, with their order joined as `o`. */
export const NOT_CANCELED = "o.status IS NOT 'CANCELED'"
