/*
 * Creates work orders and vehicles for tests through the app's own store functions, and shapes the
 * lines and service details that go into them. Defaults are spread first and the test's fields
 * last, so a given value wins, even null.
 */
import type { ShopDatabase } from '../../../core/database/database'
import { addCustomer } from '../../../customers/testing/customer-fixtures'
import type { WorkOrderItem } from '../orders/work-lines'
import type { WorkOrder } from '../orders/work-order-rules'
import {
  advanceWorkOrder,
  createWorkOrder,
  getWorkOrder,
  type WorkOrderInput,
} from '../orders/work-order-store'
import type { Vehicle, VehicleInput } from '../vehicles/vehicle-rules'
import { createVehicle } from '../vehicles/vehicle-store'

/** Fixtures for tests: they save as the app does and fill in what a test does not care about. */

export function workLine(fields: Partial<WorkOrderItem> = {}): WorkOrderItem {
  // By default the line belongs to no listed product and tracks no stock. A field passed as
  // undefined also replaces its default.
  const unlisted = { productId: null, variantId: null, costPrice: null, trackStock: false, stock: 0 }
  return { ...unlisted, name: 'Cuci kering', unit: 'kg', qty: 5, price: 10_000, note: null, ...fields }
}

/** Left out, it is five kilos of laundry for 50,000, without a deposit. */
export async function addWorkOrder(
  db: ShopDatabase,
  fields: Partial<WorkOrderInput> = {},
  at = Date.now(),
): Promise<string> {
  // Given items replace the default line as a whole; they are not added to it.
  const nobody = { customerId: null, staffName: null, userId: null }
  const plain = { promisedAt: null, deposit: 0, depositMethod: 'CASH', note: null, servis: null } as const
  return (await createWorkOrder(db, { ...nobody, ...plain, items: [workLine()], ...fields }, at)).id
}

/**
 * Throws on an unknown id, so tests get an order without checking for null.
 */
export async function readWorkOrder(db: ShopDatabase, id: string): Promise<WorkOrder> {
  const order = await getWorkOrder(db, id)
  if (!order) throw new Error(`No work order ${id}`)
  return order
}

/**
 * Each step names the status it starts from, so the order has to be newly received.
 */
export async function makeReady(db: ShopDatabase, id: string, at = Date.now()): Promise<void> {
  await advanceWorkOrder(db, id, 'RECEIVED', 'IN_PROGRESS', at)
  await advanceWorkOrder(db, id, 'IN_PROGRESS', 'READY', at)
}

/**
 * Adds a customer only when none is given. The default plate is fixed, so a second vehicle in the
 * same shop should bring its own.
 */
export async function addVehicle(db: ShopDatabase, fields: Partial<VehicleInput> = {}): Promise<Vehicle> {
  const customerId = fields.customerId ?? (await addCustomer(db)).id
  const unknown = { brand: null, model: null, year: null, odometerKm: null, note: null }
  return createVehicle(db, { plate: 'B 1234 XYZ', kind: 'MOTOR', ...unknown, customerId, ...fields })
}

export const servisOf = ({ id }: Vehicle, odometerKm: number | null = null) => ({
  vehicleId: id,
  complaint: null,
  odometerKm,
})
