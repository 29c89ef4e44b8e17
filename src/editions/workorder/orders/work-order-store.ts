/*
 * Keeps work orders in the shop's database, from their numbered creation through each status step
 * to cancellation, and turns one into a cart for the cashier. Whole orders are read by listWhere,
 * which fetches the order rows and then their items, and toWorkOrder folds the two together.
 * Writes that reach beyond the work order's own rows, such as the odometer, the deposit or the
 * next service, share one transaction with them. A status step names the status that the caller
 * saw, so a stale screen cannot move an order twice.
 */
import type { Cart } from '../../../cashier/cart/cart-types'
import { insertColumns, updateColumns } from '../../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { nextSequence } from '../../../core/database/sequences'
import { storedDay } from '../../../core/format/day'
import { joinPresent } from '../../../core/format/words'
import type { DepositMethod } from '../../../core/shop/payment-methods'
import { groupRows } from '../../../reports/frame/row-sums'
import { type DepositRule, keptOnWorkCancel, REFUND_RULE } from '../../booking/deposits/deposit-rules'
import { closeBooking, settleDepositWithin } from '../../booking/deposits/deposit-store'
import { serviceCart } from '../../booking/services/service-cart'
import type { NextService } from '../vehicles/next-service'
import { vehicleName } from '../vehicles/vehicle-rules'
import { raiseOdometer, setNextService } from '../vehicles/vehicle-store'
import { pickupLines, type WorkOrderItem, workOrderTotal } from './work-lines'
import {
  canCancel,
  formatWorkOrderNumber,
  isNextStep,
  type Servis,
  sortWorkOrders,
  type WorkOrder,
  WorkOrderError,
  type WorkOrderStatus,
  workOrderSequenceName,
} from './work-order-rules'

export interface WorkOrderInput {
  customerId: string | null
  /**
   * The stock fields are left out because they are not stored with the line: ITEMS_SQL looks them
   * up from the product at each read.
   */
  items: readonly Omit<WorkOrderItem, 'trackStock' | 'stock'>[]
  promisedAt: number | null
  deposit: number
  depositMethod: DepositMethod
  staffName: string | null
  note: string | null
  userId: string | null
  servis: Pick<Servis, 'vehicleId' | 'complaint' | 'odometerKm'> | null
}

/**
 * Null for an unknown id and also for a row with deleted_at set, since the shared SELECT filters
 * those out.
 */
export async function getWorkOrder(db: Statements, id: string): Promise<WorkOrder | null> {
  return (await listWhere(db, 'w.id = ?', [id]))[0] ?? null
}

export async function listOpenWorkOrders(db: Statements): Promise<WorkOrder[]> {
  // The SQL asks for no order here, so the sequence of the list is up to sortWorkOrders alone.
  return sortWorkOrders(await listWhere(db, "w.status IN ('RECEIVED', 'IN_PROGRESS', 'READY')", []))
}

/** The newest first, canceled ones included. */
export function listVehicleWorkOrders(db: Statements, vehicleId: string): Promise<WorkOrder[]> {
  // The ORDER BY may ride along in the condition because listWhere puts this text at the very end
  // of the statement.
  return listWhere(db, 'w.vehicle_id = ? ORDER BY w.created_at DESC', [vehicleId])
}

export async function countReady(db: Statements): Promise<number> {
  const sql = "SELECT COUNT(*) AS count FROM work_orders WHERE status = 'READY' AND deleted_at IS NULL"
  return (await db.getFirst<{ count: number }>(sql))?.count ?? 0
}

export async function createWorkOrder(
  db: ShopDatabase,
  input: WorkOrderInput,
  at = Date.now(),
): Promise<{ id: string; number: string }> {
  // Refused before the transaction starts, so an empty order uses up no number.
  if (input.items.length === 0) throw new WorkOrderError('empty')
  return inTransaction(db, async (tx) => {
    const { servis, userId } = input
    const created = await insertWorkOrderWithin(tx, input, at)
    if (servis) await raiseOdometer(tx, servis.vehicleId, servis.odometerKm, at)
    // Settled in the same transaction as the inserts: if this throws, the order, its number and
    // the odometer reading are not kept either.
    await settleDepositWithin(tx, null, input, { source: 'WORK_ORDER', userId, at })
    return created
  })
}

/** Numbers it and writes its rows. Neither the drawer nor the vehicle hears of it. */
export async function insertWorkOrderWithin(
  tx: Statements,
  { customerId, items, promisedAt, deposit, depositMethod, staffName, note, userId, servis }: WorkOrderInput,
  at: number,
): Promise<{ id: string; number: string }> {
  const [id, date] = [newId(), new Date(at)]
  // Both the sequence and the formatted number follow `at`, not the clock, so an order entered for
  // another time is numbered by that time. Drawing the number through `tx` ties it to the rows
  // that use it.
  const number = formatWorkOrderNumber(date, await nextSequence(tx, workOrderSequenceName(date)))
  // Notes and complaints that are blank after trimming are stored as null. The deposit method is
  // null too when the deposit is 0, whatever method the input names.
  await insertColumns(tx, 'work_orders', {
    id,
    number,
    status: 'RECEIVED',
    customer_id: customerId,
    promised_at: promisedAt,
    deposit,
    deposit_method: deposit > 0 ? depositMethod : null,
    note: note?.trim() || null,
    staff_name: staffName,
    vehicle_id: servis?.vehicleId ?? null,
    complaint: servis?.complaint?.trim() || null,
    odometer_km: servis?.odometerKm ?? null,
    user_id: userId,
    created_at: at,
    updated_at: at,
  })
  // Name, unit, price and cost are copied into the line, so a later change to the product does not
  // alter what was agreed. The index is stored as `sort`, which is how ITEMS_SQL gives the lines
  // back in the order they were entered.
  for (const [sort, { productId, variantId, name, unit, price, costPrice, qty, note }] of items.entries()) {
    await insertColumns(tx, 'work_order_items', {
      id: newId(),
      work_order_id: id,
      product_id: productId,
      variant_id: variantId,
      name_snapshot: name,
      unit_snapshot: unit,
      price,
      cost_snapshot: costPrice,
      qty,
      note: note?.trim() || null,
      sort,
    })
  }
  return { id, number }
}

/** One step forward from the status that the caller saw. */
export async function advanceWorkOrder(
  db: Statements,
  id: string,
  from: WorkOrderStatus,
  to: WorkOrderStatus,
  at = Date.now(),
): Promise<void> {
  // This judges only the pair that the caller passed; whether the order still stands at `from` is
  // left to the WHERE of the update.
  if (!isNextStep(from, to)) throw new WorkOrderError('bad-status')
  const { changes } = await db.run(ADVANCE_WORK_ORDER_SQL, [to, at, id, from])
  // If two callers both saw RECEIVED, the first changes one row and the second changes 0 and is
  // refused. An unknown or deleted id ends in the same error.
  if (changes !== 1) throw new WorkOrderError('bad-status')
}

/** A workshop's last step: it also tells the vehicle when to come back, or that it need not. */
export function finishServis(
  db: ShopDatabase,
  { id, status, vehicleId }: { id: string; status: WorkOrderStatus; vehicleId: string },
  next: NextService,
  now = Date.now(),
): Promise<void> {
  return inTransaction(db, async (tx) => {
    // Goes first because it throws on a stale status, and then neither the order nor the vehicle
    // gets a next service.
    await advanceWorkOrder(tx, id, status, 'READY', now)
    // Written in two places: the work order keeps what was advised on this visit, while the
    // vehicle's own record can be overwritten by a later one.
    await updateColumns(tx, 'work_orders', id, { next_service_at: next.at, next_service_km: next.km })
    await setNextService(tx, vehicleId, next, now)
  })
}

export async function markWorkOrderNotified(
  db: Statements,
  id: string,
  kind: 'ready' | 'unclaimed',
  at = Date.now(),
): Promise<void> {
  // A column name cannot be a bound parameter, so it is put into the text, chosen from these two
  // literals and not taken from the caller.
  const column = kind === 'ready' ? 'ready_notified_at' : 'unclaimed_notified_at'
  await db.run(`UPDATE work_orders SET ${column} = ? WHERE id = ? AND deleted_at IS NULL`, [at, id])
}

/** What is kept of the deposit goes by the status that is stored now. */
export function cancelWorkOrder(
  db: ShopDatabase,
  id: string,
  {
    now = Date.now(),
    rule = REFUND_RULE,
    userId = null,
  }: { now?: number; rule?: DepositRule; userId?: string | null } = {},
): Promise<void> {
  // The steps of closing are closeBooking's; this call supplies what is particular to work orders:
  // how to read one, what is kept, the final status and the error.
  return closeBooking(db, {
    kind: 'WORK_ORDER',
    source: 'WORK_ORDER',
    userId,
    at: now,
    // Reads through the handle that it is given and not through `db`, so that the status belongs
    // to the same piece of work as the closing. A missing order and one past canceling both give
    // null.
    async readOpen(from) {
      const order = await getWorkOrder(from, id)
      return order && canCancel(order.status) ? order : null
    },
    // The status comes from the order that readOpen returned, so a screen that still shows an
    // earlier step has no say in the amount.
    keptOf: ({ deposit, status }) => keptOnWorkCancel(deposit, rule, status),
    table: 'work_orders',
    endsAs: 'CANCELED',
    refusal: () => new WorkOrderError('bad-status'),
  })
}

/** The work order is picked up when this cart is paid. */
export function workOrderCart(order: WorkOrder): Cart {
  const { id, number, customerId, customerName, staffName, deposit, depositMethod } = order
  // Ties the cart to the work order by id and carries the deposit along with the method it was
  // paid by.
  const link = { kind: 'WORK_ORDER', id, label: number, queueNo: null, deposit, depositMethod } as const
  // The plate comes before the order's own note; without a vehicle there is only the note to pass
  // on.
  const note = joinPresent([order.servis?.plate, order.note])
  return serviceCart(
    { lines: pickupLines(order.items), customerId, customerName, staffName, note, link },
    newId,
  )
}

/**
 * The parameters are numbered because status and time are each used twice. ready_at changes only
 * on the step to READY; on any other step IIF writes back the value that was there.
 */
const ADVANCE_WORK_ORDER_SQL = `
  UPDATE work_orders SET status = ?1, ready_at = IIF(?1 = 'READY', ?2, ready_at), updated_at = ?2
  WHERE id = ?3 AND status = ?4 AND deleted_at IS NULL`

// A customer, a vehicle or a product that was deleted since is still named.
const SELECT_WORK_ORDERS = `
  SELECT w.id, w.number, w.status, w.customer_id AS customerId, c.name AS customerName, c.phone AS customerPhone,
    w.promised_at AS promisedAt, w.deposit, w.deposit_method AS depositMethod,
    w.deposit_refunded AS depositRefunded, w.note, IIF(o.id IS NULL, w.staff_name, o.staff_name) AS staffName,
    w.order_id AS orderId, o.grand_total AS saleTotal,
    w.created_at AS createdAt, w.ready_at AS readyAt, w.ready_notified_at AS readyNotifiedAt,
    w.unclaimed_notified_at AS unclaimedNotifiedAt, w.vehicle_id AS vehicleId, COALESCE(v.plate, '') AS plate,
    v.brand, v.model, w.odometer_km AS odometerKm, w.complaint, w.next_service_at AS nextServiceAt,
    w.next_service_km AS nextServiceKm
  FROM work_orders w LEFT JOIN customers c ON c.id = w.customer_id LEFT JOIN vehicles v ON v.id = w.vehicle_id
    LEFT JOIN orders o ON o.id = w.order_id
  WHERE w.deleted_at IS NULL`

// Of a work order what was agreed on, of a sale what was sold.
const ITEMS_SQL = `
  WITH items AS (
    SELECT work_order_id AS owner, product_id, variant_id, name_snapshot, unit_snapshot, qty, price, note,
      cost_snapshot, sort, rowid AS place
    FROM work_order_items WHERE work_order_id IN (SELECT value FROM json_each(?1))
    UNION ALL
    SELECT order_id, product_id, variant_id, name_snapshot, unit_snapshot, qty, price_snapshot, notes,
      cost_snapshot, 0, rowid
    FROM order_items WHERE order_id IN (SELECT value FROM json_each(?1))
  )
  SELECT i.owner, i.product_id AS productId, i.variant_id AS variantId, i.name_snapshot AS name,
    COALESCE(i.unit_snapshot, 'pcs') AS unit, i.qty, i.price, i.note, i.cost_snapshot AS costPrice,
    COALESCE(p.track_stock, 0) AS trackStock, COALESCE(v.stock, p.stock, 0) AS stock
  FROM items i
    LEFT JOIN products p ON p.id = i.product_id LEFT JOIN product_variants v ON v.id = i.variant_id
  ORDER BY i.sort, i.place`

/**
 * One flat row of the SELECT. The vehicle columns are null when no vehicle is joined, except the
 * plate, which the SQL turns into an empty string.
 */
type WorkOrderRow = Omit<WorkOrder, 'items' | 'total' | 'servis'> &
  Omit<Servis, 'vehicleId' | 'vehicle'> &
  Record<'vehicleId' | 'brand' | 'model', string | null>

/**
 * SQLite has no boolean, so trackStock arrives as a number. `owner` is the id of a work order or
 * of a sale, whichever the line was read from.
 */
type ItemRow = Omit<WorkOrderItem, 'trackStock'> & { owner: string; trackStock: number }

/** Two statements, however many there are. */
async function listWhere(db: Statements, where: string, params: string[]): Promise<WorkOrder[]> {
  // `where` follows an AND, so a condition with OR in it needs its own brackets, or it would let
  // deleted rows through.
  const rows = await db.getAll<WorkOrderRow>(`${SELECT_WORK_ORDERS} AND ${where}`, params)
  if (rows.length === 0) return []
  // Once a sale is linked, the lines are looked up under the sale's id. Work order W1 with sale S7
  // is looked up as S7, and W2 without a sale as W2.
  const ownerOf = ({ id, orderId }: WorkOrderRow) => orderId ?? id
  // All owners travel as one JSON array, such as ["S7","W2"], which json_each unfolds. The
  // statement therefore needs one parameter however long the list is.
  const itemRows = await db.getAll<ItemRow>(ITEMS_SQL, [JSON.stringify(rows.map(ownerOf))])
  const itemsOf = new Map(groupRows(itemRows, ({ owner }) => owner))
  // Mapping over `rows` keeps the order that the first statement gave. An order without lines gets
  // an empty list.
  return rows.map((row) => toWorkOrder(row, (itemsOf.get(ownerOf(row)) ?? []).map(workItemFromRow)))
}

function toWorkOrder(row: WorkOrderRow, items: WorkOrderItem[]): WorkOrder {
  const { vehicleId, plate, brand, model, odometerKm, complaint, nextServiceAt, nextServiceKm, ...order } =
    row
  const vehicle = vehicleName({ brand, model })
  // Hangs on the vehicle id stored with the work order, not on the joined row, so it does not
  // depend on the vehicle having a name or a plate.
  const servis = vehicleId
    ? {
        vehicleId,
        plate,
        vehicle,
        odometerKm,
        complaint,
        nextServiceAt: storedDay(nextServiceAt),
        nextServiceKm,
      }
    : null
  // The total is added up from the lines just loaded, so for an order that was sold it reflects
  // the sold lines and not the agreed ones.
  return { ...order, items, total: workOrderTotal(items), servis }
}

/**
 * `owner` served only for grouping and is dropped. A line without a product has 0 from the
 * COALESCE, and so false.
 */
function workItemFromRow({ owner: _owner, trackStock, ...item }: ItemRow): WorkOrderItem {
  return { ...item, trackStock: trackStock === 1 }
}
