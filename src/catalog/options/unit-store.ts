/*
 * Reads and writes the product_units table. Reads turn rows into ProductUnit objects through
 * toUnit and skip rows with a deletion time. A save normalizes and checks the drafts, looks for
 * barcode clashes in the shop, and only then removes, updates and inserts rows. It throws
 * UnitError on the first fault and opens no transaction of its own, so undoing the product's row
 * is up to the caller's transaction.
 */
import { type Columns, insertColumns, updateColumns } from '../../core/database/columns'
import type { Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import { Refusal } from '../../core/support/refusal'
import { refusalTexts } from '../../i18n/refusal-texts'
import { productHoldsCode, unitHoldsCode, variantHoldsCode } from '../codes/code-clash-store'
import type { ProductUnit, UnitDraft } from './option-types'
import { normalizeDefaults, type UnitReason, unitDraftsError } from './unit-drafts'

export class UnitError extends Refusal<UnitReason> {
  override name = 'UnitError'
}

export const UNIT_REFUSALS = refusalTexts(UnitError, {
  'too-many': 'bgn.units.error.too-many',
  name: 'bgn.units.error.name',
  'same-as-base': 'bgn.units.error.same-as-base',
  'duplicate-name': 'bgn.units.error.duplicate-name',
  factor: 'bgn.units.error.factor',
  price: 'bgn.units.error.price',
  'duplicate-code': 'bgn.units.error.duplicate-code',
})

/**
 * Every query that uses this list must name the table u.
 */
const UNIT_COLUMNS = `u.id, u.product_id AS productId, u.name, u.factor, u.price, u.barcode,
  u.allow_decimal AS allowDecimal, u.is_default AS isDefault`

/**
 * A row as the database returns it, with both flags as numbers; toUnit makes them booleans.
 */
type UnitRow = Omit<ProductUnit, 'allowDecimal' | 'isDefault'> & { allowDecimal: number; isDefault: number }

export async function listUnits(db: Statements, productId: string): Promise<ProductUnit[]> {
  const rows = await db.getAll<UnitRow>(
    `SELECT ${UNIT_COLUMNS} FROM product_units u
     WHERE u.product_id = ? AND u.deleted_at IS NULL ORDER BY u.sort, u.rowid`,
    [productId],
  )
  return rows.map(toUnit)
}

/** The units of the whole shop by product; a product without units has no entry. */
export async function unitsByProduct(db: Statements): Promise<Map<string, ProductUnit[]>> {
  const rows = await db.getAll<UnitRow>(
    `SELECT ${UNIT_COLUMNS} FROM product_units u
     WHERE u.deleted_at IS NULL ORDER BY u.product_id, u.sort, u.rowid`,
  )
  // The rows arrive sorted by product and position, so each list fills up in the order that
  // listUnits gives.
  const units = new Map<string, ProductUnit[]>()
  for (const unit of rows.map(toUnit)) {
    const own = units.get(unit.productId)
    if (own) own.push(unit)
    else units.set(unit.productId, [unit])
  }
  return units
}

export async function findUnitByCode(db: Statements, code: string): Promise<ProductUnit | null> {
  const text = code.trim()
  // A blank code is answered without a query.
  if (!text) return null
  // Case is ignored. The join drops units whose product is deleted or has a status other than 1,
  // so a unit can exist and still not be found here.
  const row = await db.getFirst<UnitRow>(
    `SELECT ${UNIT_COLUMNS}
     FROM product_units u JOIN products p ON p.id = u.product_id AND p.deleted_at IS NULL AND p.status = 1
     WHERE u.barcode = ? COLLATE NOCASE AND u.deleted_at IS NULL LIMIT 1`,
    [text],
  )
  return row && toUnit(row)
}

/** Makes the product's units match the drafts. Runs after the product's own row is written. */
export async function saveUnitsWithin(
  tx: Statements,
  productId: string,
  baseUnit: string,
  drafts: readonly UnitDraft[],
): Promise<void> {
  // Normalizing first means that two defaults are corrected silently, never refused.
  const units = normalizeDefaults(drafts)
  const reason = unitDraftsError(baseUnit, units)
  if (reason) throw new UnitError(reason)
  // unitDraftsError has compared the drafts with each other; this loop compares them with what the
  // shop already holds. Both run before the first write to the units.
  for (const { barcode } of units) {
    if (barcode.trim()) await refuseTakenCode(tx, barcode.trim(), productId)
  }

  const now = Date.now()
  const liveIds = (await listUnits(tx, productId)).map((unit) => unit.id)
  for (const id of liveIds) {
    if (units.some((unit) => unit.id === id)) continue
    // The row stays in the table with a deletion time, and its id is not used again by a later
    // save.
    await tx.run('UPDATE product_units SET deleted_at = ?, updated_at = ? WHERE id = ?', [now, now, id])
  }
  for (const [position, unit] of units.entries()) {
    const columns = unitColumns(unit, position, now)
    // A draft whose id is no longer live, say because the unit was removed while a form was open,
    // is inserted under a new id. Updating it would leave it deleted.
    if (unit.id !== null && liveIds.includes(unit.id)) {
      await updateColumns(tx, 'product_units', unit.id, columns)
    } else await insertColumns(tx, 'product_units', newUnitColumns(productId, unit, position, now))
  }
}

/**
 * The spread brings updated_at with the same time, so a new row starts with equal timestamps.
 */
export function newUnitColumns(productId: string, unit: UnitDraft, position: number, now: number): Columns {
  return { id: newId(), product_id: productId, ...unitColumns(unit, position, now), created_at: now }
}

/**
 * Shared by insert and update, so it leaves out the id, the product and the creation time. The
 * position in the list becomes the sort value, and a blank barcode is stored as null.
 */
function unitColumns(unit: UnitDraft, position: number, now: number): Columns {
  return {
    name: unit.name,
    factor: unit.factor,
    price: unit.price,
    barcode: unit.barcode.trim() || null,
    allow_decimal: unit.allowDecimal ? 1 : 0,
    is_default: unit.isDefault ? 1 : 0,
    sort: position,
    updated_at: now,
  }
}

/**
 * The product's own SKU and its variants' codes count as taken too. Just the units get the
 * product's id, since its current units are the ones being replaced: without that, saving an
 * unchanged unit would clash with itself.
 */
async function refuseTakenCode(tx: Statements, code: string, productId: string) {
  const isTaken =
    (await productHoldsCode(tx, code, null)) ||
    (await variantHoldsCode(tx, code, null)) ||
    (await unitHoldsCode(tx, code, productId))
  if (isTaken) throw new UnitError('duplicate-code')
}

function toUnit(row: UnitRow): ProductUnit {
  return { ...row, allowDecimal: row.allowDecimal === 1, isDefault: row.isDefault === 1 }
}
