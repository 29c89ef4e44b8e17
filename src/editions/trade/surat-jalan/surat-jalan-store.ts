/*
 * Keeps the delivery note of a sale: issues it once under a number of its day, takes edits to
 * driver, plate and note, records the first print and gathers what paper and chat need. Issuing
 * and reading go by the id of the sale, but editing and marking a print go by the id of the note,
 * so a note is issued or read before it can be changed. Each read here passes over notes with
 * `deleted_at` set.
 */
import { insertColumns, updateColumns } from '../../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { nextSequence } from '../../../core/database/sequences'
import type { Letterhead } from '../../../print/receipt/slip'
import {
  cleanDetails,
  deliveryNoteItems,
  deliveryNoteSequenceName,
  formatDeliveryNoteNumber,
  type SoldLine,
  type SuratJalanData,
  type SuratJalanDetails,
} from './surat-jalan-rules'

export interface SuratJalanNote {
  id: string
  number: string
  orderId: string
  driver: string | null
  vehiclePlate: string | null
  note: string | null
  issuedAt: number
  /** Of the first print. */
  printedAt: number | null
}

/** The note of a sale, numbered the first time that it is asked for. Null for a sale that is not delivered. */
export function issueDeliveryNote(
  db: ShopDatabase,
  orderId: string,
  userId: string | null,
  issuedAt = Date.now(),
): Promise<SuratJalanNote | null> {
  // Look-up, count and insert share one transaction, so a second tap on the same sale finds the
  // first note instead of drawing another number.
  return inTransaction(db, async (tx) => {
    // This comes before the sale is checked: a sale canceled since then would fail the query
    // below, yet still gets back the note it has.
    const issued = await getDeliveryNote(tx, orderId)
    if (issued) return issued
    const sale = await tx.getFirst<{ courier: string | null }>(
      `SELECT delivery_courier AS courier FROM orders
       WHERE id = ? AND status = 'PAID' AND deleted_at IS NULL AND delivery_status IS NOT NULL`,
      [orderId],
    )
    // Leaving before the number is drawn keeps the sequence of the day without gaps from refused
    // sales.
    if (!sale) return null
    // The courier of the sale is only the first value for the driver; `updateDeliveryNote` may
    // replace it. `issuedAt` sets both the day in the number and the stored times, so they cannot
    // disagree.
    await insertColumns(tx, 'delivery_notes', {
      id: newId(),
      number: await nextDeliveryNoteNumber(tx, new Date(issuedAt)),
      order_id: orderId,
      driver: sale.courier,
      user_id: userId,
      issued_at: issuedAt,
      created_at: issuedAt,
      updated_at: issuedAt,
    })
    return getDeliveryNote(tx, orderId)
  })
}

/**
 * The name of the sequence holds the day, so the count starts again with each date. Call it in the
 * transaction that stores the note, or a failed insert uses up a number.
 */
export async function nextDeliveryNoteNumber(tx: Statements, date: Date): Promise<string> {
  return formatDeliveryNoteNumber(date, await nextSequence(tx, deliveryNoteSequenceName(date)))
}

export function getDeliveryNote(db: Statements, orderId: string): Promise<SuratJalanNote | null> {
  return db.getFirst<SuratJalanNote>(
    `SELECT id, number, order_id AS orderId, driver, vehicle_plate AS vehiclePlate, note, issued_at AS issuedAt,
       printed_at AS printedAt
     FROM delivery_notes WHERE order_id = ? AND deleted_at IS NULL`,
    [orderId],
  )
}

/** By the id of the sale, for those that have a note. */
export async function deliveryNoteNumbers(
  db: Statements,
  orderIds: readonly string[],
): Promise<Map<string, string>> {
  if (orderIds.length === 0) return new Map()
  // The ids travel as one JSON text that `json_each` unfolds, so the statement has a single
  // placeholder however many sales are asked for.
  const rows = await db.getAll<{ orderId: string; number: string }>(
    `SELECT order_id AS orderId, number FROM delivery_notes
     WHERE deleted_at IS NULL AND order_id IN (SELECT value FROM json_each(?))`,
    [JSON.stringify(orderIds)],
  )
  return new Map(rows.map(({ orderId, number }) => [orderId, number]))
}

export async function updateDeliveryNote(
  db: Statements,
  noteId: string,
  details: SuratJalanDetails,
  now = Date.now(),
): Promise<void> {
  // All three columns are written each time, so a field left blank on the page clears what was
  // stored before.
  const { driver, vehiclePlate, note } = cleanDetails(details)
  await updateColumns(db, 'delivery_notes', noteId, {
    driver,
    vehicle_plate: vehiclePlate,
    note,
    updated_at: now,
  })
}

/**
 * COALESCE keeps the time of the first print through later ones, while `updated_at` moves each
 * time. Call it only once a print went through, since a set `printed_at` turns the next paper into
 * a reprint.
 */
export async function markDeliveryNotePrinted(
  db: Statements,
  noteId: string,
  at = Date.now(),
): Promise<void> {
  await db.run(
    'UPDATE delivery_notes SET printed_at = COALESCE(printed_at, ?1), updated_at = ?1 WHERE id = ?2',
    [at, noteId],
  )
}

/** Also of a sale that was canceled after its note was issued. */
export async function loadSuratJalanData(
  db: Statements,
  orderId: string,
  shop: Letterhead,
): Promise<SuratJalanData | null> {
  // The LEFT JOIN keeps a sale without a customer, whose name and phone are then null. SQLite
  // gives the IS NOT NULL test as 0 or 1, hence the number type of `isPrinted`.
  const row = await db.getFirst<
    Omit<SuratJalanData, 'shop' | 'items' | 'reprint' | 'isCanceled'> & { isPrinted: number; status: string }
  >(
    `SELECT n.number, n.issued_at AS issuedAt, o.number AS orderNumber, c.name AS customerName,
       c.phone AS customerPhone, COALESCE(o.delivery_address, '') AS address, n.driver,
       n.vehicle_plate AS vehiclePlate, o.note AS project, n.note, n.printed_at IS NOT NULL AS isPrinted, o.status
     FROM delivery_notes n JOIN orders o ON o.id = n.order_id LEFT JOIN customers c ON c.id = o.customer_id
     WHERE n.order_id = ? AND n.deleted_at IS NULL`,
    [orderId],
  )
  if (!row) return null
  const { isPrinted, status, ...head } = row
  // Items are read from the sale at each load and not copied into the note, so a refund after
  // issuing lowers what the next print lists.
  const lines = await db.getAll<SoldLine>(
    `SELECT name_snapshot AS name, qty, refunded_qty AS refundedQty, unit_snapshot AS unit, product_id AS productId
     FROM order_items WHERE order_id = ? ORDER BY rowid`,
    [orderId],
  )
  return {
    ...head,
    shop,
    items: deliveryNoteItems(lines),
    reprint: isPrinted === 1,
    isCanceled: status === 'CANCELED',
  }
}
