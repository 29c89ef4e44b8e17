import { addonLabel } from '../../cashier/add-sheets/addon-selection'
import type { Statements } from '../../core/database/database'
import { pointsBalance } from '../../customers/membership/point-ledger-store'
import { asOrderType } from '../../editions/fnb/sale/order-types'
import { listOrderAddons, listSplitPayments } from '../orders/order-parts'
import { loadReceiptBlocks, type ReceiptBlocks } from './receipt-blocks'
import type { ReceiptData, ReceiptItem, ReceiptShop } from './receipt-data'

/** Everything that the receipt of a sale says; null for an order that was not sold. */
export async function getReceiptData(
  db: Statements,
  orderId: string,
  shop: ReceiptShop,
): Promise<ReceiptData | null> {
  const order = await db.getFirst<ReceiptRow>(RECEIPT_SQL, [orderId])
  if (!order) return null
  const { customerId, status, couponCode, discountSource, isSplit, ...fields } = order
  const payments = isSplit === 1 ? await listSplitPayments(db, orderId) : []
  const movedPoints = order.pointsEarned > 0 || order.pointsRedeemed > 0
  const discountLabel = labelOf(discountSource, couponCode)
  return {
    ...fields,
    shop,
    orderType: asOrderType(order.orderType),
    isCanceled: status === 'CANCELED',
    taxInclusive: order.taxInclusive === 1,
    items: await listReceiptItems(db, orderId),
    ...(discountLabel && { discountLabel }),
    ...(payments.length > 1 && { payments }),
    ...(await loadReceiptBlocks(db, orderId)),
    ...(customerId && movedPoints && { pointsBalance: await pointsBalance(db, customerId) }),
  }
}

/** Named as the receipt names them, so that most of the record is the row itself. */
interface ReceiptRow
  extends Omit<
    ReceiptData,
    | 'shop'
    | 'isCanceled'
    | 'items'
    | 'payments'
    | 'orderType'
    | 'taxInclusive'
    | 'discountLabel'
    | keyof ReceiptBlocks
  > {
  status: string
  customerId: string | null
  orderType: string | null
  taxInclusive: number
  isSplit: number
  discountSource: string | null
  couponCode: string | null
}

const RECEIPT_SQL = `
  SELECT o.number, o.status, COALESCE(o.paid_at, o.created_at) AS paidAt, u.name AS cashierName,
    o.staff_name AS staffName, c.name AS customerName, o.table_label AS tableLabel,
    o.order_type AS orderType, o.queue_no AS queueNo, o.subtotal, o.discount,
    o.points_redeemed AS pointsRedeemed, o.points_discount AS pointsDiscount,
    o.points_earned AS pointsEarned, o.service_charge AS serviceCharge,
    o.service_charge_rate AS serviceChargeRate, o.tax, o.tax_rate AS taxRate,
    o.tax_inclusive AS taxInclusive, o.rounding, o.grand_total AS grandTotal, o.payment_method AS method,
    o.cash_received AS cashReceived, o.change_amount AS change, o.balance_due AS balanceDue, o.note,
    o.customer_id AS customerId, o.is_split AS isSplit, o.discount_source AS discountSource,
    o.coupon_code AS couponCode
  FROM orders o LEFT JOIN users u ON u.id = o.user_id LEFT JOIN customers c ON c.id = o.customer_id
  WHERE o.id = ? AND o.status <> 'HELD'`

async function listReceiptItems(db: Statements, orderId: string): Promise<ReceiptItem[]> {
  const [items, addons] = await Promise.all([
    db.getAll<Omit<ReceiptItem, 'addons'> & { id: string }>(
      `SELECT id, name_snapshot AS name, qty, COALESCE(unit_snapshot, 'pcs') AS unit,
         price_snapshot AS unitPrice, total, line_discount AS discount, notes AS note
       FROM order_items WHERE order_id = ? ORDER BY rowid`,
      [orderId],
    ),
    listOrderAddons(db, orderId),
  ])
  return items.map(({ id, ...item }) => ({
    ...item,
    addons: addons.filter((addon) => addon.itemId === id).map(addonLabel),
  }))
}

/** On paper, and so the same in both languages. */
function labelOf(source: string | null, couponCode: string | null): string | undefined {
  if (source === 'COUPON' && couponCode) return `Kupon ${couponCode}`
  return source === 'MEMBER' ? 'Diskon member' : undefined
}
