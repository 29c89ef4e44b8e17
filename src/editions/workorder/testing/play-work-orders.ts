/*
 * Lets a randomly played shop take work in, advance it, cancel it and hand it over, and states in
 * SQL what must then hold in its books. The moves share two records: the orders as they were read
 * at intake, and the ids that were ever advanced. Each move calls the store first and touches the
 * purse or those records afterwards, so a move that throws leaves them as they were.
 */
import { DEPOSIT_METHODS } from '../../../core/shop/payment-methods'
import { membershipNow, taxNow } from '../../../sales/testing/play-sale'
import type { EditionPlay } from '../../../sales/testing/play-shop'
import type { PlayedShop } from '../../../sales/testing/played-shop'
import { keptOnWorkCancel, NO_SHOW_POLICIES, refundFor } from '../../booking/deposits/deposit-rules'
import { checkOut, tellCart } from '../../booking/testing/check-out'
import { priceWorkOrders, toldTotal } from '../orders/work-order-bill'
import { isOpenWorkOrder, nextStatus, type WorkOrder } from '../orders/work-order-rules'
import { advanceWorkOrder, cancelWorkOrder, finishServis, workOrderCart } from '../orders/work-order-store'
import { addVehicle, addWorkOrder, readWorkOrder, servisOf, workLine } from './work-order-fixtures'

/** Work orders in the played shop, acted on also from a screen that has gone stale. */
export async function playWorkOrders(shop: PlayedShop): Promise<EditionPlay> {
  const { db, random, userId, purse } = shop
  const vehicle = await addVehicle(db, { customerId: random.pick(shop.customers).id })
  // These readings are not renewed when an order moves on, which is what lets them serve as stale
  // screens later.
  const seen: WorkOrder[] = []
  // Ids that were advanced with success. Cancelling asks this set, since the order it holds may
  // carry an old status.
  const begun = new Set<string>()

  // Quantities in thousandths make line values that are not whole: 1.234 at 7,333 is 9,048.922, so
  // the rounding of bills gets exercised too.
  async function takeIn() {
    const id = await addWorkOrder(db, {
      customerId: random.pick(shop.customers).id,
      items: [workLine({ qty: random.int(1, 9999) / 1000, price: 7333 }), workLine({ qty: 1 })],
      deposit: random.chance(0.2) ? 0 : random.int(1, 120_000),
      depositMethod: random.pick(DEPOSIT_METHODS),
      servis: random.chance(0.5) ? servisOf(vehicle, random.int(0, 90_000)) : null,
      userId,
    })
    const order = await readWorkOrder(db, id)
    seen.push(order)
    purse.take(order.deposit, order.depositMethod)
  }

  // Picks one of the two latest orders, and in about one of five moves passes it on as it was at
  // intake instead of reading it anew. Before any work was taken in, the move does nothing.
  const onRecent = (move: (order: WorkOrder) => Promise<void>) => async () => {
    if (seen.length === 0) return
    const earlier = random.pick(seen.slice(-2))
    await move(random.chance(0.2) ? earlier : await readWorkOrder(db, earlier.id))
  }

  // Work on a vehicle leaves IN_PROGRESS through finishServis, all other steps through the plain
  // advance. An order with no next status still asks for READY, so the store is faced with that
  // request as well.
  async function step({ id, status, servis }: WorkOrder) {
    if (servis && status === 'IN_PROGRESS')
      await finishServis(db, { id, status, vehicleId: servis.vehicleId }, { at: Date.now(), km: null })
    else await advanceWorkOrder(db, id, status, nextStatus(status) ?? 'READY')
    begun.add(id)
  }

  async function cancel(order: WorkOrder) {
    const rule = { policy: random.pick(NO_SHOW_POLICIES), percent: 35 }
    await cancelWorkOrder(db, order.id, { rule, userId })
    // What is kept depends on whether work had begun. A stale order may still say RECEIVED after
    // it was advanced, so the status is derived from the set instead.
    const kept = keptOnWorkCancel(order.deposit, rule, begun.has(order.id) ? 'IN_PROGRESS' : 'RECEIVED')
    purse.give(refundFor(order.deposit, kept), order.depositMethod)
    await tellCart(shop, 'WORK_ORDER', order.id, null)
  }

  async function handOver(order: WorkOrder) {
    const [priced] = await priceWorkOrders(db, [order], membershipNow())
    // A total is told beforehand only for an order that was priced and looks open; otherwise
    // checkOut gets undefined.
    const told = priced && isOpenWorkOrder(order.status) ? toldTotal(priced, taxNow()) : undefined
    await checkOut(shop, workOrderCart(order), told)
  }

  return {
    moves: [
      ['take work in', 8, takeIn],
      ['advance work', 24, onRecent(step)],
      ['cancel work', 4, onRecent(cancel)],
      ['hand work over', 10, onRecent(handOver)],
    ],
    claims: WORK_ORDER_CLAIMS,
  }
}

/**
 * Each query selects what breaks its claim, so an empty result means that the claim holds.
 */
export const WORK_ORDER_CLAIMS: EditionPlay['claims'] = [
  {
    claim: 'what was kept of deposits is what the fee sales brought',
    // A SELECT without FROM gives one row when its condition is true. TOTAL gives 0 where SUM
    // would give NULL, so the comparison also works before anything was canceled.
    sql: () => `
      SELECT 'fees' AS id
      WHERE (SELECT TOTAL(deposit - deposit_refunded) FROM work_orders WHERE status = 'CANCELED')
        <> (SELECT TOTAL(amount) FROM payments WHERE note = 'DP ditahan')`,
  },
  {
    claim: 'a work order has a sale exactly when it was picked up',
    // Both sides are 0 or 1, so the query finds a sale without a pickup as well as a pickup
    // without a sale.
    sql: () => `
      SELECT id FROM work_orders WHERE (order_id IS NOT NULL) <> (status = 'PICKED_UP')`,
  },
  {
    claim: 'no odometer stands below a reading that was taken',
    // Where either reading is NULL the comparison is NULL too, and the row is not reported.
    sql: () => `
      SELECT w.id FROM work_orders w JOIN vehicles v ON v.id = w.vehicle_id WHERE v.odometer_km < w.odometer_km`,
  },
]
