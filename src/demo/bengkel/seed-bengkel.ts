/*
 * Fills a workshop's books from fixed records: first the catalogue with its opening stock, then
 * customers and their vehicles, then the services. The two maps built first, items by key and
 * vehicles by plate, are what the services are looked up in, so the order matters. A service is
 * taken through its states until it reaches the one in its record, and one that was picked up also
 * gets a paid sale that takes its parts from stock. All times are counted from the frame's `now`.
 */
import { updateColumns } from '../../core/database/columns'
import type { ShopDatabase, Statements } from '../../core/database/database'
import { DAY, HOUR } from '../../core/format/day'
import type { WorkOrderItem } from '../../editions/workorder/orders/work-lines'
import { advanceWorkOrder, insertWorkOrderWithin } from '../../editions/workorder/orders/work-order-store'
import type { Vehicle } from '../../editions/workorder/vehicles/vehicle-rules'
import { createVehicleWithin, setNextService } from '../../editions/workorder/vehicles/vehicle-store'
import { nextOrderNumber } from '../../sales/checkout/document-numbers'
import { insertCategories, insertCustomers, insertRow, productColumns } from '../demo-rows-store'
import { bookOpeningStock, bookStock, insertPaidSale } from '../demo-sale-store'
import { type DemoSeedOptions, needOf, seedInFrame, timeDaysAgo } from '../seed-frame'
import {
  BENGKEL_DEMO_CATEGORIES,
  BENGKEL_DEMO_CUSTOMERS,
  BENGKEL_DEMO_ITEMS,
  BENGKEL_DEMO_SERVIS,
  BENGKEL_DEMO_VEHICLES,
  type DemoServis,
} from './bengkel-data'

const need = needOf('Bengkel demo')

/** Two services of two months ago, whose vehicles are due again, and three of today at each open step. */
export function seedBengkelDemoData(db: ShopDatabase, userId: string | null, options: DemoSeedOptions = {}) {
  return seedInFrame(db, options, async (tx, now) => {
    // Goods, customers and vehicles have to be older than the oldest service, which lies about two
    // months back.
    const openedAt = now - 90 * DAY
    const lines = await writeCatalogue(tx, userId, openedAt)
    const vehicles = await writeVehicles(tx, now, openedAt)
    for (const record of BENGKEL_DEMO_SERVIS) {
      const items = record.items.map((key) => need(lines, key))
      await writeServis(tx, record, { vehicle: need(vehicles, record.plate), items, userId, now })
    }
    return { products: lines.size, vehicles: vehicles.size, records: BENGKEL_DEMO_SERVIS.length }
  })
}

/**
 * The product id is a plain string here, as a stock movement needs one.
 */
type Line = WorkOrderItem & { productId: string }

/** Gives one of each item as the line of a work order. */
async function writeCatalogue(tx: Statements, userId: string | null, at: number): Promise<Map<string, Line>> {
  const categoryIds = await insertCategories(tx, BENGKEL_DEMO_CATEGORIES, at)
  const lines = new Map<string, Line>()
  for (const { key, category, stock, ...item } of BENGKEL_DEMO_ITEMS) {
    // Null marks an item without stock, such as labour; a stock of 0 would still be tracked.
    const trackStock = stock !== null
    const goods = { ...item, trackStock, reorderPoint: trackStock ? 3 : null }
    // The product row starts at stock 0 and the opening movement below raises it. Writing the
    // stock here as well would count it twice.
    const columns = productColumns(goods, need(categoryIds, category), at)
    const productId = await insertRow(tx, 'products', columns)
    if (trackStock)
      await bookOpeningStock(tx, { productId, qtyDelta: stock, unitCost: item.costPrice, userId, at })
    // The stock in the line is the opening one and is not lowered as services sell from it.
    lines.set(key, { ...item, productId, variantId: null, qty: 1, note: null, trackStock, stock: stock ?? 0 })
  }
  return lines
}

/** By their plates. */
async function writeVehicles(tx: Statements, now: number, at: number): Promise<Map<string, Vehicle>> {
  const customerIds = await insertCustomers(tx, BENGKEL_DEMO_CUSTOMERS, at)
  const vehicles = new Map<string, Vehicle>()
  for (const { owner, next, ...facts } of BENGKEL_DEMO_VEHICLES) {
    const vehicle = await createVehicleWithin(
      tx,
      { ...facts, customerId: need(customerIds, owner), kind: 'MOTOR', note: null },
      at,
    )
    // A negative number of days ago lies ahead: `inDays` 1 asks for -1 days ago, which is
    // tomorrow, and -3 gives a date three days past. A vehicle without `next` gets null for both
    // date and distance.
    const due = { at: next ? timeDaysAgo(now, -next.inDays) : null, km: next?.km ?? null }
    await setNextService(tx, vehicle.id, due, at)
    // The vehicle was created before its due service was set, so the due values are merged in;
    // `writeServis` copies them to the work order.
    vehicles.set(facts.plate, { ...vehicle, nextServiceAt: due.at, nextServiceKm: due.km })
  }
  return vehicles
}

/**
 * What a service needs besides its record, with plate and item keys already resolved; `writeSale`
 * takes the same.
 */
interface Job {
  vehicle: Vehicle
  items: Line[]
  userId: string | null
  now: number
}

/**
 * Writes a service and moves it on step by step, returning as soon as the record's status is
 * reached. With a start at 8:00 it is promised for 16:00, ready at 11:00 and paid at 13:00.
 */
async function writeServis(tx: Statements, record: DemoServis, job: Job) {
  const { status, mechanic, complaint, deposit = 0 } = record
  const { vehicle, items, userId, now } = job
  const start = timeDaysAgo(now, record.daysAgo, record.hour)
  const { id } = await insertWorkOrderWithin(
    tx,
    {
      customerId: vehicle.customerId,
      items,
      promisedAt: start + 8 * HOUR,
      deposit,
      depositMethod: 'CASH',
      staffName: mechanic,
      note: null,
      userId,
      servis: { vehicleId: vehicle.id, complaint, odometerKm: vehicle.odometerKm },
    },
    start,
  )
  if (status === 'RECEIVED') return
  await advanceWorkOrder(tx, id, 'RECEIVED', 'IN_PROGRESS', start)
  if (status === 'IN_PROGRESS') return
  await advanceWorkOrder(tx, id, 'IN_PROGRESS', 'READY', start + 3 * HOUR)
  // The next service is noted once the work is ready, so orders still received or in progress have
  // none.
  const next = { next_service_at: vehicle.nextServiceAt, next_service_km: vehicle.nextServiceKm }
  await updateColumns(tx, 'work_orders', id, next)
  if (status === 'READY') return
  const paidAt = start + 5 * HOUR
  // The sale is written while these values are gathered, before the order is updated, as the order
  // keeps the sale's id.
  await updateColumns(tx, 'work_orders', id, {
    status: 'PICKED_UP',
    order_id: await writeSale(tx, job, mechanic, paidAt),
    picked_up_at: paidAt,
    updated_at: paidAt,
  })
}

/**
 * Sells the service's items for cash, with the plate as the note and the mechanic as staff. The
 * number is drawn for the day of the sale, not for today.
 */
async function writeSale(tx: Statements, { vehicle, items, userId }: Job, mechanic: string, at: number) {
  const number = await nextOrderNumber(tx, new Date(at))
  // A sale line reads `unitPrice`, while a work order item calls it `price`.
  const lines = items.map((item) => ({ ...item, unitPrice: item.price }))
  const columns = { note: vehicle.plate, staff_name: mechanic }
  const sale = { number, at, userId, customerId: vehicle.customerId, method: 'CASH', lines, columns } as const
  // Runs after each item's row is written, when the order id that the movement refers to is known.
  // Labour moves no stock.
  return insertPaidSale(tx, sale, async ({ productId, qty, trackStock }, { orderId }) => {
    if (trackStock)
      await bookStock(tx, {
        productId,
        type: 'SALE',
        qtyDelta: -qty,
        refId: orderId,
        note: number,
        userId,
        at,
      })
  })
}
