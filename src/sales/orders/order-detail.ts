import type { Statements } from '../../core/database/database'
import { asOrderType, type OrderType } from '../../editions/fnb/sale/order-types'
import type { ContainerMode } from '../../editions/trade/sale/container-types'
import { type CleanPart, normalizeParts, type SplitPart } from '../payment/tendering'
import type { OrderStatus, RefundStatus } from './order-store'
import { getSaleShares, type SaleShares } from './sale-shares'

/** A finished order without its goods. */
export interface SoldOrder extends SaleShares {
  id: string
  number: string
  status: OrderStatus
  paidAt: number
  canceledAt: number | null
  cancelReason: string | null
  customerId: string | null
  customerName: string | null
  customerPhone: string | null
  cashierName: string | null
  staffName: string | null
  subtotal: number
  /** The part paid with points included. */
  discount: number
  discountSource: 'MANUAL' | 'COUPON' | 'MEMBER' | null
  couponCode: string | null
  pointsRedeemed: number
  pointsDiscount: number
  pointsEarned: number
  tax: number
  /** Percent. */
  taxRate: number
  serviceCharge: number
  /** Percent. */
  serviceChargeRate: number
  /** Both are in the prices already. */
  taxInclusive: boolean
  grandTotal: number
  rounding: number
  /**
   * Only of a split sale, the largest first: what it took at the till, with the deposit for lent containers and
   * without what a deposit or old gold had paid before.
   */
  payments: CleanPart[]
  paymentMethod: string
  cashReceived: number | null
  changeAmount: number
  balanceDue: number
  refundedAmount: number
  refundStatus: RefundStatus | null
  /** What was paid off its debt. */
  kasbonPaid: number
  note: string | null
  tableLabel: string | null
  orderType: OrderType | null
  queueNo: number | null
}

/** All that is stored of a sale: its pages and its receipt take it from here. */
export interface OrderDetail extends SoldOrder {
  items: OrderDetailItem[]
  refunds: OrderRefund[]
  /** What was paid off its debt, the first one first. */
  debtPayments: DebtPayment[]
}

export interface DebtPayment {
  amount: number
  method: string
  /** The deposit that paid it, or null. */
  note: string | null
  at: number
}

export interface OrderDetailItem {
  id: string
  productId: string | null
  variantId: string | null
  name: string
  unit: string
  /** How many of the product's own unit are in the one sold; null for its own. */
  unitFactor: number | null
  unitPrice: number
  /** In the unit sold. */
  qty: number
  total: number
  refundedQty: number
  /** Whether a part of that unit can come back. */
  allowDecimal: boolean
  lineDiscount: number
  containerMode: ContainerMode | null
  note: string | null
  addons: SoldAddon[]
}

interface SoldAddon {
  name: string
  price: number
  qty: number
}

interface OrderRefund {
  number: string
  amount: number
  method: string
  reason: string | null
  createdAt: number
}

/** Null for an order that does not exist or is still held. */
export async function getOrderDetail(db: Statements, orderId: string): Promise<OrderDetail | null> {
  const order = await getSoldOrder(db, orderId)
  if (!order) return null
  const [items, refunds, debtPayments] = await Promise.all([
    listItems(db, orderId),
    order.refundStatus ? listRefunds(db, orderId) : [],
    order.kasbonPaid > 0 ? listDebtPayments(db, orderId) : [],
  ])
  return { ...order, items, refunds, debtPayments }
}

/** Null as above. */
export async function getSoldOrder(db: Statements, orderId: string): Promise<SoldOrder | null> {
  const [row, shares] = await Promise.all([
    db.getFirst<OrderRow>(ORDER_SQL, [orderId]),
    getSaleShares(db, orderId),
  ])
  if (!row) return null
  const { isSplit, taxInclusive, ...order } = row
  return {
    ...order,
    ...shares,
    taxInclusive: taxInclusive === 1,
    orderType: asOrderType(order.orderType),
    payments: isSplit === 1 ? await listTillPayments(db, orderId, shares) : [],
  }
}

async function listTillPayments(
  db: Statements,
  orderId: string,
  { containers }: SaleShares,
): Promise<CleanPart[]> {
  const paid = await db.getAll<SplitPart>(
    "SELECT method, amount FROM payments WHERE order_id = ? AND type = 'SALE' AND note IS NULL",
    [orderId],
  )
  return normalizeParts([...paid, ...(containers?.depositPaidBy ?? [])]).sort(
    (a, b) => b.amount - a.amount || a.method.localeCompare(b.method),
  )
}

type OrderRow = Omit<SoldOrder, keyof SaleShares | 'payments' | 'taxInclusive'> & {
  isSplit: number
  taxInclusive: number
}

const ORDER_SQL = `
  SELECT o.id, o.number, o.status, COALESCE(o.paid_at, o.created_at) AS paidAt, o.canceled_at AS canceledAt,
    o.cancel_reason AS cancelReason, o.customer_id AS customerId, c.name AS customerName,
    c.phone AS customerPhone, u.name AS cashierName, o.staff_name AS staffName, o.subtotal, o.discount,
    o.discount_source AS discountSource, o.coupon_code AS couponCode, o.points_redeemed AS pointsRedeemed,
    o.points_discount AS pointsDiscount, o.points_earned AS pointsEarned, o.tax,
    o.tax_rate AS taxRate, o.tax_inclusive AS taxInclusive, o.service_charge AS serviceCharge,
    o.service_charge_rate AS serviceChargeRate, o.grand_total AS grandTotal, o.rounding,
    o.payment_method AS paymentMethod, o.cash_received AS cashReceived, o.change_amount AS changeAmount,
    o.balance_due AS balanceDue, o.refunded_amount AS refundedAmount, o.refund_status AS refundStatus,
    o.note, o.table_label AS tableLabel, o.order_type AS orderType, o.queue_no AS queueNo,
    o.is_split AS isSplit,
    (SELECT COALESCE(SUM(amount), 0) FROM payments WHERE order_id = o.id AND type = 'KASBON_PAYMENT')
      AS kasbonPaid
  FROM orders o LEFT JOIN customers c ON c.id = o.customer_id LEFT JOIN users u ON u.id = o.user_id
  WHERE o.id = ? AND o.status <> 'HELD'`

type ItemRow = Omit<OrderDetailItem, 'addons' | 'allowDecimal'> & {
  addons: string
  unitId: string | null
  unitDecimal: number | null
  isPiece: number
}

function listRefunds(db: Statements, orderId: string): Promise<OrderRefund[]> {
  return db.getAll<OrderRefund>(
    `SELECT number, amount, method, reason, created_at AS createdAt FROM refunds
     WHERE order_id = ? ORDER BY created_at, rowid`,
    [orderId],
  )
}

function listDebtPayments(db: Statements, orderId: string): Promise<DebtPayment[]> {
  return db.getAll<DebtPayment>(
    `SELECT amount, method, note, created_at AS at FROM payments
     WHERE order_id = ? AND type = 'KASBON_PAYMENT' ORDER BY created_at, rowid`,
    [orderId],
  )
}

async function listItems(db: Statements, orderId: string): Promise<OrderDetailItem[]> {
  const rows = await db.getAll<ItemRow>(
    `SELECT i.id, i.product_id AS productId, i.variant_id AS variantId, i.name_snapshot AS name,
       COALESCE(i.unit_snapshot, 'pcs') AS unit, i.price_snapshot AS unitPrice, i.qty, i.total,
       i.refunded_qty AS refundedQty, i.line_discount AS lineDiscount, i.notes AS note,
       i.container_mode AS containerMode,
       i.unit_id AS unitId, i.unit_factor AS unitFactor, u.allow_decimal AS unitDecimal,
       i.container_mode IS NOT NULL OR g.order_item_id IS NOT NULL AS isPiece,
       (SELECT json_group_array(
          json_object('name', name_snapshot, 'price', price_snapshot, 'qty', qty) ORDER BY rowid
        ) FROM order_item_addons WHERE order_item_id = i.id) AS addons
     FROM order_items i LEFT JOIN product_units u ON u.id = i.unit_id
       LEFT JOIN gold_sale_lines g ON g.order_item_id = i.id
     WHERE i.order_id = ? ORDER BY i.rowid`,
    [orderId],
  )
  return rows.map(({ unitId, unitDecimal, isPiece, addons, ...item }) => ({
    ...item,
    // A lent container or a piece of gold comes back whole. A unit may have left the catalogue.
    allowDecimal:
      !isPiece && (!unitId || (unitDecimal === null ? (item.unitFactor ?? 1) === 1 : unitDecimal === 1)),
    addons: JSON.parse(addons),
  }))
}
