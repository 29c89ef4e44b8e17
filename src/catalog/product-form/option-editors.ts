/*
 * Turns variant and unit rows into the text of an editor, and that text back into a list.
 * variantFieldsOf and unitFieldsOf fill the fields from a row, or with blanks for a new one.
 * submitVariant and submitUnit parse them and return either a new list with the row put in or
 * marks on the fields that failed; the list passed in stays unchanged.
 */
import { parseRupiah } from '../../core/format/money'
import { plainBarcode } from '../codes/barcodes'
import type { UnitDraft, VariantDraft } from '../options/option-types'
import { normalizeDefaults, parseUnitFields, type UnitFields } from '../options/unit-drafts'
import { parseQty } from '../products/quantities'

/** One row of a list while it is typed. */
export interface Editor<Fields> {
  /** Null for a new row. */
  row: number | null
  fields: Fields
}

/** The list with what the editor holds, or the fields that cannot be read. */
type Submitted<Row, Fields> =
  { ok: true; rows: Row[] } | { ok: false; marks: Partial<Record<keyof Fields, boolean>> }

export type VariantFields = Record<Exclude<keyof VariantDraft, 'id'>, string>

/**
 * Stock is blank even for an existing row, because submitVariant keeps the stock that the row
 * already has.
 */
export function variantFieldsOf(variant?: VariantDraft): VariantFields {
  return {
    name: variant?.name ?? '',
    price: textOf(variant?.price),
    costPrice: textOf(variant?.costPrice),
    sku: variant?.sku ?? '',
    barcode: variant?.barcode ?? '',
    reorderPoint: textOf(variant?.reorderPoint),
    stock: '',
  }
}

/** Without `trackStock` the two quantities are out of sight, and so stop nothing. */
export function submitVariant(
  variants: readonly VariantDraft[],
  { row, fields }: Editor<VariantFields>,
  trackStock: boolean,
): Submitted<VariantDraft, VariantFields> {
  const initial = row === null ? undefined : variants[row]
  const name = fields.name.trim()
  const [price, costPrice] = [parseRupiah(fields.price), parseRupiah(fields.costPrice)]
  const [stock, reorderPoint] = [parseQty(fields.stock), parseQty(fields.reorderPoint)]
  // Tells an optional field left blank, which is fine, from one with text that gives no number: ''
  // passes and 'abc' is marked.
  const isUnread = (text: string, value: number | null) => text.trim() !== '' && value === null
  const marks = {
    name: !name,
    price: price === null,
    costPrice: isUnread(fields.costPrice, costPrice),
    stock: trackStock && isUnread(fields.stock, stock),
    reorderPoint: trackStock && isUnread(fields.reorderPoint, reorderPoint),
  }
  // A null price is already among the marks; testing it here as well narrows its type to a number
  // for the row below.
  if (price === null || Object.values(marks).includes(true)) return { ok: false, marks }
  // The stock of a row already in the list wins over the field. Typed stock counts for a new row,
  // with 0 when there is none.
  const variant = {
    id: initial?.id ?? null,
    name,
    sku: fields.sku.trim(),
    barcode: plainBarcode(fields.barcode),
    price,
    costPrice,
    stock: initial?.stock ?? stock ?? 0,
    reorderPoint,
  }
  return { ok: true, rows: placed(variants, row, variant) }
}

/**
 * The factor gets a decimal comma, so 0.1 is shown as 0,1. One replacement is enough, since the
 * text of a number has at most one point.
 */
export function unitFieldsOf(unit?: UnitDraft): UnitFields {
  return {
    name: unit?.name ?? '',
    factor: textOf(unit?.factor).replace('.', ','),
    price: textOf(unit?.price),
    barcode: unit?.barcode ?? '',
    allowDecimal: unit?.allowDecimal ?? false,
    isDefault: unit?.isDefault ?? false,
  }
}

export function submitUnit(
  units: readonly UnitDraft[],
  { row, fields }: Editor<UnitFields>,
): Submitted<UnitDraft, UnitFields> {
  const parsed = parseUnitFields(fields, row === null ? null : (units[row]?.id ?? null), parseRupiah)
  if (!parsed.ok) return { ok: false, marks: parsed.errors }
  // The other marks are cleared before the new row goes in, so that row keeps its own.
  const others = parsed.value.isDefault ? units.map((unit) => ({ ...unit, isDefault: false })) : units
  return { ok: true, rows: normalizeDefaults(placed(others, row, parsed.value)) }
}

/** A number as a field holds it. */
export const textOf = (value: number | null | undefined) => String(value ?? '')

/**
 * `with` copies the list and throws a RangeError for an index outside it, so an editor's row must
 * still exist in the list given.
 */
const placed = <Row>(rows: readonly Row[], row: number | null, value: Row) =>
  row === null ? [...rows, value] : rows.with(row, value)
