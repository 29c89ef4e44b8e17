/*
 * Reads and writes the vehicles table, and keeps two live vehicles from sharing a plate. Reads go
 * through listWhere, which leaves out deleted rows and repairs the kind and the day values.
 * Creating and updating check the plate and write within one transaction, and build their columns
 * with vehicleColumns. The next service, the odometer and deletion have narrower writes of their
 * own, so the form cannot overwrite a service date.
 */
import { insertColumns, updateColumns } from '../../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { searchPattern } from '../../../core/database/search-pattern'
import type { DateRange } from '../../../core/format/dates'
import { HALF_DAY, storedDay } from '../../../core/format/day'
import { Refusal } from '../../../core/support/refusal'
import { beginsAsSearched, matchesCustomer } from '../../../customers/customer-search'
import type { SqlValue } from '../../../platform/sqlite/statement'
import type { NextService } from './next-service'
import {
  normalizePlate,
  plateKey,
  resolveVehicleKind,
  type Vehicle,
  type VehicleInput,
} from './vehicle-rules'

export class VehicleError extends Refusal<'plate-taken' | 'not-found'> {
  override name = 'VehicleError'
}

export type DueVehicle = Vehicle & { nextServiceAt: number }

/**
 * A type guard: after it, nextServiceAt counts as a number for the compiler too.
 */
export const hasServiceDate = (vehicle: Vehicle): vehicle is DueVehicle => vehicle.nextServiceAt !== null

/** By plate or owner, those that are due soonest ahead. */
export function listVehicles(db: Statements, query = ''): Promise<Vehicle[]> {
  return searchVehicles(db, query, VEHICLE_ORDER)
}

/** The same for a picker: at most 200, and first those whose plate or owner begins with the text. */
export function findVehicles(db: Statements, query: string): Promise<Vehicle[]> {
  // ?1 is the plate pattern of searchVehicles, such as %B9%. Cutting its first character gives
  // B9%, which matches only at the start of the key.
  const begins = `v.plate_key LIKE SUBSTR(?1, 2) OR ${beginsAsSearched('c.name', '?2')}`
  // The condition sorts as 1 before 0, and ties fall back to the usual order. The limit can ride
  // along because this text ends the statement.
  return searchVehicles(db, query, `(${begins}) DESC, ${VEHICLE_ORDER} LIMIT 200`)
}

export function listCustomerVehicles(db: Statements, customerId: string): Promise<Vehicle[]> {
  // The rowid keeps the order of entry for vehicles created in the same millisecond.
  return listWhere(db, 'v.customer_id = ? ORDER BY v.created_at, v.rowid', [customerId])
}

/** Those whose next service lies in the span, the earliest first. */
export async function listDueVehicles(db: Statements, { from, to }: DateRange): Promise<DueVehicle[]> {
  // The end is exclusive, so adjoining spans do not list a vehicle twice. A null date fails both
  // comparisons and drops out.
  const where = 'v.next_service_at >= ? AND v.next_service_at < ? ORDER BY v.next_service_at, v.plate_key'
  // Both bounds move back by HALF_DAY, as a stored midnight can fall a little before the local one
  // after a change of time zone. A span from 31 March 00:00 then starts on 30 March 12:00 and
  // still catches a day stored as 30 March 23:00. The filter narrows the type.
  return (await listWhere(db, where, [from - HALF_DAY, to - HALF_DAY])).filter(hasServiceDate)
}

export async function getVehicle(db: Statements, id: string): Promise<Vehicle | null> {
  // A deleted vehicle gives null, just like an unknown id.
  return (await listWhere(db, 'v.id = ?', [id]))[0] ?? null
}

async function findVehicleByPlate(db: Statements, plate: string): Promise<Vehicle | null> {
  return (await listWhere(db, 'v.plate_key = ?', [plateKey(plate)]))[0] ?? null
}

export function createVehicle(db: ShopDatabase, input: VehicleInput, now = Date.now()): Promise<Vehicle> {
  return inTransaction(db, (tx) => createVehicleWithin(tx, input, now))
}

/**
 * For callers that already hold a transaction, such as one that stores more than the vehicle. It
 * must run inside one, or another write could take the plate between the check and the insert.
 */
export async function createVehicleWithin(
  tx: Statements,
  input: VehicleInput,
  now: number,
): Promise<Vehicle> {
  // Made before the check, which needs an id to compare; no stored vehicle has this one, so any
  // holder of the plate leads to a refusal.
  const id = newId()
  await refuseTakenPlate(tx, id, input.plate)
  await insertColumns(tx, 'vehicles', { id, ...vehicleColumns(input), created_at: now, updated_at: now })
  // Read back instead of built from the input, because the customer's name and phone come from the
  // join.
  const vehicle = await getVehicle(tx, id)
  if (!vehicle) throw new VehicleError('not-found')
  return vehicle
}

/** An odometer that is given is taken, also a lower one; one that is left out stays, as the next service does. */
export function updateVehicle(
  db: ShopDatabase,
  id: string,
  input: Omit<VehicleInput, 'odometerKm'> & Partial<VehicleInput>,
  now = Date.now(),
): Promise<void> {
  return inTransaction(db, async (tx) => {
    await refuseTakenPlate(tx, id, input.plate)
    const stored = await getVehicle(tx, id)
    // An unknown or deleted vehicle is passed over without an error, though a plate held by
    // another one is refused before that.
    if (!stored) return
    // The input lies over the stored values: without odometerKm the stored reading stays, with
    // null it is cleared. vehicleColumns picks only its own columns, so the next service and the
    // reminder mark in the stored row are not written.
    await updateColumns(tx, 'vehicles', id, { ...vehicleColumns({ ...stored, ...input }), updated_at: now })
  })
}

/** The owner is to be reminded anew, also of the same date. */
export async function setNextService(
  db: Statements,
  id: string,
  { at, km }: NextService,
  now = Date.now(),
): Promise<void> {
  // Date and distance are replaced together, and a null clears its value. Emptying reminded_for is
  // what lets the reminder show as not yet sent.
  const next = { next_service_at: at, next_service_km: km, reminded_for: null, updated_at: now }
  await updateColumns(db, 'vehicles', id, next)
}

/** A reading at the intake never lowers the stored one. */
export async function raiseOdometer(
  db: Statements,
  id: string,
  km: number | null,
  now: number,
): Promise<void> {
  // Without a reading nothing is written, not even updated_at.
  if (km !== null) await db.run(BUMP_ODOMETER_SQL, [km, now, id])
}

/** Its work orders go on naming it; its plate is free again. */
export async function deleteVehicle(db: Statements, id: string, now = Date.now()): Promise<void> {
  // Marks the row instead of removing it. The check on deleted_at keeps the first moment of
  // deletion if this is called again.
  await db.run('UPDATE vehicles SET deleted_at = ?1, updated_at = ?1 WHERE id = ?2 AND deleted_at IS NULL', [
    now,
    id,
  ])
}

/**
 * The aliases have to equal the field names of Vehicle, since rows are handed on as they are read.
 * The left join keeps a vehicle whose customer row is not found, with null for name and phone.
 * lastServisAt is null without a work order that counts.
 */
const VEHICLE_SELECT_SQL = `
  SELECT v.id, v.customer_id AS customerId, c.name AS customerName, c.phone AS customerPhone, v.plate, v.kind,
    v.brand, v.model, v.year, v.odometer_km AS odometerKm, v.next_service_at AS nextServiceAt,
    v.next_service_km AS nextServiceKm, v.reminded_for AS remindedFor, v.note, v.created_at AS createdAt,
    (SELECT MAX(w.created_at) FROM work_orders w
      WHERE w.vehicle_id = v.id AND w.deleted_at IS NULL AND w.status <> 'CANCELED') AS lastServisAt
  FROM vehicles v LEFT JOIN customers c ON c.id = v.customer_id`

/**
 * The outer brackets are needed: listWhere puts the check for deleted rows in front with AND, and
 * a bare OR would let deleted vehicles through.
 */
const VEHICLE_SEARCH_WHERE = `(v.plate_key LIKE ?1 OR ${matchesCustomer('c', '?2')})`
/**
 * SQLite puts nulls first when ascending, which would list vehicles without a service date ahead
 * of the due ones.
 */
const VEHICLE_ORDER = 'v.next_service_at NULLS LAST, v.plate_key'

/**
 * With two values SQLite's MAX gives null as soon as one is null, so a missing reading counts as
 * 0: null and 900 give 900, 12500 and 900 stay 12500.
 */
const BUMP_ODOMETER_SQL = `
  UPDATE vehicles SET odometer_km = MAX(COALESCE(odometer_km, 0), ?), updated_at = ? WHERE id = ?`

function searchVehicles(db: Statements, query: string, order: string): Promise<Vehicle[]> {
  // "b 12" becomes B12. Since only letters and digits remain, a typed % or _ cannot act as a
  // wildcard in the plate pattern.
  const key = plateKey(query)
  // A text without letters or digits matches no plate.
  const platePattern = query.trim() && !key ? null : `%${key}%`
  // A null pattern makes the plate comparison null, which leaves the match to the customer alone.
  return listWhere(db, `${VEHICLE_SEARCH_WHERE} ORDER BY ${order}`, [platePattern, searchPattern(query)])
}

/**
 * The condition is joined on with AND and may carry its own ORDER BY and LIMIT; one with OR has to
 * bring its own brackets.
 */
async function listWhere(db: Statements, where: string, params: SqlValue[]): Promise<Vehicle[]> {
  const rows = await db.getAll<Vehicle>(
    `${VEHICLE_SELECT_SQL} WHERE v.deleted_at IS NULL AND ${where}`,
    params,
  )
  // Both dates pass through storedDay, so that they can still be compared with each other after
  // the phone has changed its time zone.
  return rows.map((row) => ({
    ...row,
    kind: resolveVehicleKind(row.kind),
    nextServiceAt: storedDay(row.nextServiceAt),
    remindedFor: storedDay(row.remindedFor),
  }))
}

async function refuseTakenPlate(tx: Statements, id: string, plate: string): Promise<void> {
  const holder = await findVehicleByPlate(tx, plate)
  // The vehicle itself may hold the plate, which lets an update keep it.
  if (holder && holder.id !== id) throw new VehicleError('plate-taken')
}

/**
 * Shown plate and key are made from the same text and so cannot drift apart. Texts are trimmed
 * here too, for callers that do not come from the form.
 */
function vehicleColumns({ customerId, plate, kind, brand, model, year, odometerKm, note }: VehicleInput) {
  return {
    customer_id: customerId,
    plate: normalizePlate(plate),
    plate_key: plateKey(plate),
    kind,
    brand: brand?.trim() || null,
    model: model?.trim() || null,
    year,
    odometer_km: odometerKm,
    note: note?.trim() || null,
  }
}
