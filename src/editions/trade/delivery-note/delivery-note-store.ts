/*
 * Reads a paid order with its buyer and goods in the shape a delivery note is built from, and
 * writes the typed vehicle plate and driver back to the order. The same cleaning serves the write
 * and the unsaved preview, so both show the same text.
 */
import { updateColumns } from '../../../core/database/columns'
import type { Statements } from '../../../core/database/database'
import type { Letterhead } from '../../../print/receipt/slip'
import type { ShippedItem } from '../shipping-paper'
import type { OrderDeliveryNote } from './build-delivery-note'

/** What is typed on the page of a delivery note. */
export type Dispatch = Record<'vehiclePlate' | 'driver', string>

/** As it is stored and printed. */
export function cleanDispatch({ vehiclePlate, driver }: Dispatch): Pick<OrderDeliveryNote, keyof Dispatch> {
  // Blank text ends as null through `||`: ' be 8123 yu ' becomes 'BE 8123 YU', and a driver of ' '
  // becomes null.
  return { vehiclePlate: vehiclePlate.trim().toUpperCase() || null, driver: driver.trim() || null }
}

/** Null unless the sale is paid. */
export async function getDeliveryNote(
  db: Statements,
  orderId: string,
  shop: Letterhead,
): Promise<OrderDeliveryNote | null> {
  const row = await db.getFirst<
    Omit<OrderDeliveryNote, 'shop' | 'buyer' | 'items'> & OrderDeliveryNote['buyer']
  >(
    `SELECT o.number, COALESCE(o.paid_at, o.created_at) AS at, o.note, o.vehicle_plate AS vehiclePlate,
       o.driver_name AS driver, c.name, c.address, c.phone
     FROM orders o LEFT JOIN customers c ON c.id = o.customer_id
     WHERE o.id = ? AND o.status = 'PAID' AND o.deleted_at IS NULL`,
    [orderId],
  )
  // The order is unknown, deleted or not paid. A sale without a customer does get here, since the
  // LEFT JOIN keeps it with a null name, address and phone.
  if (!row) return null
  const { name, address, phone, ...sale } = row
  // Only goods still with the buyer: 3 sold and 1 refunded gives 2, while 1 sold and 1 refunded
  // drops the line. Lines without a product are left out.
  const items = await db.getAll<ShippedItem>(
    `SELECT name_snapshot AS name, qty - refunded_qty AS qty, COALESCE(unit_snapshot, '') AS unit FROM order_items
     WHERE order_id = ? AND product_id IS NOT NULL AND qty > refunded_qty ORDER BY rowid`,
    [orderId],
  )
  return { ...sale, shop, buyer: { name, address, phone }, items }
}

/**
 * Both columns are written at each save, so a field left blank clears what was stored.
 */
export async function saveDispatch(db: Statements, orderId: string, dispatch: Dispatch): Promise<void> {
  const { vehiclePlate, driver } = cleanDispatch(dispatch)
  await updateColumns(db, 'orders', orderId, {
    vehicle_plate: vehiclePlate,
    driver_name: driver,
    updated_at: Date.now(),
  })
}
