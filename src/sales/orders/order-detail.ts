import type { Statements } from '../../core/database/database'
import { IS_BOUGHT_BACK_SQL, isGoldTraded } from '../../editions/emas/sale/buyback-store'
import { asOrderType, type OrderType } from '../../editions/fnb/sale/order-types'
import { DEPOSIT_PARTS_SQL, ORDER_CONTAINERS_SQL } from '../../editions/trade/sale/container-statements'
import type { ContainerMode } from '../../editions/trade/sale/container-types'
import type { ReceiptPayment } from '../receipt/receipt-data'
import { type AppliedDeposit, getAppliedDeposit } from './applied-deposit'
import { listOrderAddons, listSplitPayments, type SoldAddon } from './order-parts'
import type { OrderStatus, RefundStatus } from './order-store'
import { IS_PIECE_SQL } from './refund-line-store'
import { soldUnitAllowsDecimal } from './refund-rules'

/** A finished order with everything that its own screen shows. */
export interface OrderDetail {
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
  subtotal: number
  /** The part paid with points included. */
  discount: number
  discountSource: 'MANUAL' | 'COUPON' | 'MEMBER' | null
  couponCode: string | null
  pointsRedeemed: number
  pointsDiscount: number
  pointsEarned: number
  tax: number
  serviceCharge: number
  /** Both are in the prices already. */
  taxInclusive: boolean
  grandTotal: number
  rounding: number
  /** Only of a split sale. */
  payments: ReceiptPayment[]
  paymentMethod: string
  cashReceived: number | null
  changeAmount: number
  balanceDue: number
  refundedAmount: number
  refundStatus: RefundStatus | null
  /** What was paid off its debt. */
  kasbonPaid: number
  /** What old gold paid of it. */
  tradeIn: number
  deposit: AppliedDeposit | null
  /** Old gold paid for it, or a piece of it was bought back. */
  isGoldTraded: boolean
  /** Deposits for containers lent with the sale. */
  jaminan: number
  /** How much of that was paid in cash, and goes back so. */
  jaminanCash: number
  containersReturned: number
  containersLost: number
  note: string | null
  tableLabel: string | null
  orderType: OrderType | null
  queueNo: number | null
  items: OrderDetailItem[]
  refunds: OrderRefund[]
}

export interface OrderDetailItem {
  id: string
  productId: string | null
  name: string
  unit: string
  unitPrice: number
  /** In the unit sold. */
  qty: number
  total: number
  refundedQty: number
  allowDecimal: boolean
  lineDiscount: number
  containerMode: ContainerMode | null
  /** A piece of gold that the shop has bought back since. */
  isBoughtBack: boolean
  note: string | null
  addons: Omit<SoldAddon, 'itemId'>[]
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
  const row = await db.getFirst<DetailRow>(DETAIL_SQL, [orderId])
  if (!row) return null
  const { isSplit, taxInclusive, ...order } = row
  const [items, refunds, containers, payments, deposit, isTraded] = await Promise.all([
    listItems(db, orderId),
    db.getAll<OrderRefund>(
      `SELECT number, amount, method, reason, created_at AS createdAt FROM refunds
       WHERE order_id = ? ORDER BY created_at, rowid`,
      [orderId],
    ),
    db.getFirst<{ jaminan: number; returned: number }>(ORDER_CONTAINERS_SQL, [orderId]),
    isSplit === 1 ? listSplitPayments(db, orderId) : [],
    getAppliedDeposit(db, orderId),
    isGoldTraded(db, orderId),
  ])
  return {
    ...order,
    taxInclusive: taxInclusive === 1,
    orderType: asOrderType(order.orderType),
    jaminan: containers?.jaminan ?? 0,
    containersReturned: containers?.returned ?? 0,
    payments,
    deposit,
    isGoldTraded: isTraded,
    items,
    refunds,
  }
}

type DetailRow = Omit<
  OrderDetail,
  | 'payments'
  | 'deposit'
  | 'isGoldTraded'
  | 'items'
  | 'refunds'
  | 'jaminan'
  | 'containersReturned'
  | 'taxInclusive'
> & {
  isSplit: number
  taxInclusive: number
}

const DETAIL_SQL = `
  SELECT o.id, o.number, o.status, o.paid_at AS paidAt, o.canceled_at AS canceledAt,
    o.cancel_reason AS cancelReason, o.customer_id AS customerId, c.name AS customerName,
    c.phone AS customerPhone, u.name AS cashierName, o.subtotal, o.discount,
    o.discount_source AS discountSource, o.coupon_code AS couponCode, o.points_redeemed AS pointsRedeemed,
    o.points_discount AS pointsDiscount, o.points_earned AS pointsEarned, o.tax,
    o.tax_inclusive AS taxInclusive, o.service_charge AS serviceCharge, o.grand_total AS grandTotal, o.rounding,
    o.payment_method AS paymentMethod, o.cash_received AS cashReceived, o.change_amount AS changeAmount,
    o.balance_due AS balanceDue, o.refunded_amount AS refundedAmount, o.refund_status AS refundStatus,
    o.note, o.table_label AS tableLabel, o.order_type AS orderType, o.queue_no AS queueNo,
    o.is_split AS isSplit,
    (SELECT COALESCE(SUM(amount), 0) FROM payments WHERE order_id = o.id AND type = 'KASBON_PAYMENT')
      AS kasbonPaid,
    (SELECT COALESCE(SUM(amount), 0) FROM payments WHERE order_id = o.id AND type = 'SALE' AND method = 'OTHER')
      AS tradeIn,
    (SELECT COALESCE(SUM(p.value), 0) FROM container_loans l, json_each(${DEPOSIT_PARTS_SQL}) p
      WHERE l.order_id = o.id AND p.key = 'CASH') AS jaminanCash,
    (SELECT COALESCE(SUM(lost_qty), 0) FROM container_loans WHERE order_id = o.id) AS containersLost
  FROM orders o LEFT JOIN customers c ON c.id = o.customer_id LEFT JOIN users u ON u.id = o.user_id
  WHERE o.id = ? AND o.status <> 'HELD'`

type ItemRow = Omit<OrderDetailItem, 'addons' | 'allowDecimal' | 'isBoughtBack'> & {
  unitId: string | null
  unitFactor: number | null
  unitDecimal: number | null
  isPiece: number
  isBoughtBack: number
}

async function listItems(db: Statements, orderId: string): Promise<OrderDetailItem[]> {
  const [rows, addons] = await Promise.all([
    db.getAll<ItemRow>(
      `SELECT i.id, i.product_id AS productId, i.name_snapshot AS name,
         COALESCE(i.unit_snapshot, 'pcs') AS unit, i.price_snapshot AS unitPrice, i.qty, i.total,
         i.refunded_qty AS refundedQty, i.line_discount AS lineDiscount, i.notes AS note,
         i.container_mode AS containerMode,
         i.unit_id AS unitId, i.unit_factor AS unitFactor, u.allow_decimal AS unitDecimal,
         ${IS_PIECE_SQL} AS isPiece, ${IS_BOUGHT_BACK_SQL} AS isBoughtBack
       FROM order_items i LEFT JOIN product_units u ON u.id = i.unit_id
       WHERE i.order_id = ? ORDER BY i.rowid`,
      [orderId],
    ),
    listOrderAddons(db, orderId),
  ])
  return rows.map(({ unitId, unitFactor, unitDecimal, isPiece, isBoughtBack, ...item }) => ({
    ...item,
    isBoughtBack: isBoughtBack === 1,
    allowDecimal: !isPiece && soldUnitAllowsDecimal(unitId, unitFactor, unitDecimal),
    addons: addons
      .filter((addon) => addon.itemId === item.id)
      .map(({ name, price, qty }) => ({ name, price, qty })),
  }))
}
