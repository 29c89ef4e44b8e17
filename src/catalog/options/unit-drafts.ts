/*
 * Turns form fields and CSV cells into unit drafts, and checks a product's whole list of drafts.
 * Form fields go through parseUnitFields and a cell through parseUnitsCell; both clean names,
 * factors and barcodes with the same helpers, so either source yields the same stored form.
 * Neither compares one unit with another: the count, duplicates and a clash with the base unit are
 * left to unitDraftsError, which sees the complete list. Bad input is reported through return
 * values, as an errors object, a reason or null.
 */
import { withComma } from '../../core/format/numbers'
import { plainBarcode } from '../codes/barcodes'
import { parseDecimal } from '../products/quantities'
import type { ProductUnit, UnitDraft } from './option-types'

const MAX_UNITS = 8
/**
 * The limit is inclusive: 100000 passes and 100000,1 does not.
 */
const MAX_FACTOR = 100_000
const MAX_UNIT_NAME = 20

export type UnitReason =
  'too-many' | 'name' | 'same-as-base' | 'duplicate-name' | 'factor' | 'price' | 'duplicate-code'

export interface UnitFields {
  name: string
  factor: string
  price: string
  barcode: string
  allowDecimal: boolean
  isDefault: boolean
}

/**
 * On failure, errors holds a key for each field at fault and leaves the good ones out.
 */
type UnitFieldsResult =
  { ok: true; value: UnitDraft } | { ok: false; errors: { name?: true; factor?: true; price?: true } }

/** The form in which unit names are stored. The marks that part the units of a CSV cell become blanks. */
export function cleanUnitName(text: string): string {
  const name = text
    .replace(/[\s:;]+/g, ' ')
    .trim()
    .toLowerCase()
  // The cut can fall right after a blank, hence the second trim: "abcdefghijklmnopqrs tuvwx" is
  // cut to 19 letters and a blank, and ends as the 19 letters.
  return name.slice(0, MAX_UNIT_NAME).trim()
}

export function toUnitDraft({ productId: _, barcode, ...unit }: ProductUnit): UnitDraft {
  return { ...unit, barcode: barcode ?? '' }
}

/** At most one unit stays the default: the first. */
export function normalizeDefaults(drafts: readonly UnitDraft[]): UnitDraft[] {
  // Without a default the index is -1, but then no draft has the flag and all pass through
  // unchanged.
  const first = drafts.findIndex((draft) => draft.isDefault)
  return drafts.map((draft, index) =>
    draft.isDefault && index !== first ? { ...draft, isDefault: false } : draft,
  )
}

function roundFactor(factor: number): number {
  return Math.round(factor * 1_000_000) / 1_000_000
}

/** A comma or a point is the decimal mark; six decimals are kept. */
export function parseFactor(text: string): number | null {
  const typed = parseDecimal(text)
  // Unreadable text becomes 0, so it fails the same range test as a real zero. Rounding comes
  // first, so 0,0000004 turns into 0 and is refused too.
  const factor = typed === null ? 0 : roundFactor(typed)
  return factor > 0 && factor <= MAX_FACTOR ? factor : null
}

export function parseUnitFields(
  fields: UnitFields,
  id: string | null,
  parseMoney: (text: string) => number | null,
): UnitFieldsResult {
  const name = cleanUnitName(fields.name)
  const factor = parseFactor(fields.factor)
  const price = parseMoney(fields.price)
  if (!name || factor === null || price === null || price < 0) {
    // Spreading false adds nothing, so just the failed fields get a key. A price of 0 is accepted.
    return {
      ok: false,
      errors: {
        ...(!name && { name: true }),
        ...(factor === null && { factor: true }),
        ...((price === null || price < 0) && { price: true }),
      },
    }
  }
  const { allowDecimal, isDefault } = fields
  return {
    ok: true,
    value: { id, name, factor, price, barcode: plainBarcode(fields.barcode), allowDecimal, isDefault },
  }
}

/** The first fault of a product's list of units. */
export function unitDraftsError(baseUnit: string, drafts: readonly UnitDraft[]): UnitReason | null {
  if (drafts.length > MAX_UNITS) return 'too-many'
  const names = new Set<string>()
  const barcodes = new Set<string>()
  for (const { name: typedName, factor, price, barcode: typedBarcode } of drafts) {
    const name = cleanUnitName(typedName)
    const barcode = typedBarcode.trim().toLowerCase()
    if (!name) return 'name'
    if (name === cleanUnitName(baseUnit)) return 'same-as-base'
    if (names.has(name)) return 'duplicate-name'
    // The negated form also refuses NaN, which a plain "factor <= 0" would let through.
    if (!(factor > 0 && factor <= MAX_FACTOR)) return 'factor'
    if (!Number.isInteger(price) || price < 0) return 'price'
    // Blank barcodes are exempt, so several units may go without one.
    if (barcode && barcodes.has(barcode)) return 'duplicate-code'
    names.add(name)
    barcodes.add(barcode)
  }
  return null
}

/** Points only group thousands: 54000.00 must not become 5,400,000. */
const WHOLE_RUPIAH = /^\d+(\.\d{3})*$/

/** Beside such a price, a ton of 1.000 kg is no ton of one. */
const THOUSANDS = /^[1-9]\d{0,2}(\.\d{3}|,\d\d0)$/

/** Units as one CSV cell: "sak:40:52000; ons:0,1:1500:8991234". Null when an entry is malformed. */
export function parseUnitsCell(text: string): UnitDraft[] | null {
  // Blank entries are dropped, so a trailing semicolon does no harm and " ; " gives an empty list,
  // not null.
  const entries = text.split(';').filter((entry) => entry.trim())
  const drafts: UnitDraft[] = []
  for (const entry of entries) {
    // Whatever follows the third colon is joined again below, so a barcode may itself contain
    // colons.
    const [name = '', factorText = '', price = '', ...barcodeParts] = entry.split(':')
    const factor = parseFactor(factorText)
    // "1.000" would parse as 1 where a thousand may be meant, so the whole cell is refused;
    // "0,125" starts with a zero and passes.
    if (!cleanUnitName(name) || factor === null || THOUSANDS.test(factorText.trim())) return null
    if (!WHOLE_RUPIAH.test(price.trim())) return null
    // The cell has no place for the two flags: a factor below one is taken to allow decimals, and
    // no unit becomes the default.
    drafts.push({
      id: null,
      name: cleanUnitName(name),
      factor,
      price: Number(price.replaceAll('.', '')),
      barcode: plainBarcode(barcodeParts.join(':')),
      allowDecimal: factor < 1,
      isDefault: false,
    })
  }
  return drafts
}

export function formatUnitsCell(
  units: readonly { name: string; factor: number; price: number; barcode: string | null }[],
): string {
  return units
    .map(({ name, factor, price, barcode }) => {
      const parts = [name, withComma(factor), String(price)]
      return [...parts, ...(barcode?.trim() ? [barcode.trim()] : [])].join(':')
    })
    .join('; ')
}
