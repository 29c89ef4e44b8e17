import { followUntouched } from '../../core/database/same-value'
import type { UnitDraft, VariantDraft } from '../options/option-types'
import type { UnitFields } from '../options/unit-drafts'
import type { ObatFields, Product } from '../products/product-types'
import type { ContainerDraft } from './container-draft'
import { type Editor, textOf, unitFieldsOf, type VariantFields, variantFieldsOf } from './option-editors'
import type { ProductDraft } from './product-draft'
import type { RentalDraft } from './rental-draft'

/** Everything that the product form holds until it is saved. */
export interface FormDraft extends ProductDraft {
  photo: string | null
  variants: readonly VariantDraft[]
  variantEditor: Editor<VariantFields> | null
  units: readonly UnitDraft[]
  unitEditor: Editor<UnitFields> | null
  addonGroupIds: readonly string[]
  rental: RentalDraft
  container: ContainerDraft
  obat: ObatFields
  duration: string
  seats: string
  scheduleDays: readonly number[]
  scheduleTimes: string
  /** The draft of each plugged section, which only that section can read. */
  sections: readonly unknown[]
}

export const EMPTY_OBAT_FIELDS: ObatFields = {
  drugClass: null,
  bpomNo: null,
  ingredients: null,
  trackExpiry: false,
}

/** The stock stays empty: that of a stored product is shown, not edited. */
export function draftFrom(product: Product): ProductDraft {
  return {
    name: product.name,
    price: textOf(product.price),
    costPrice: textOf(product.costPrice),
    unit: product.unit,
    categoryId: product.categoryId,
    trackStock: product.trackStock,
    stock: '',
    reorderPoint: textOf(product.reorderPoint),
    sku: product.sku ?? '',
    barcode: product.barcode ?? '',
    discountPrice: textOf(product.discountPrice),
    grosirPrice: textOf(product.grosirPrice),
    grosirMinQty: textOf(product.grosirMinQty),
    notes: product.notes ?? '',
  }
}

/**
 * The draft after the product has changed under it, from `before` to `now`: a stock-in has booked a cost, or
 * the labels page has made a barcode. Every field that the user has left alone follows.
 */
export function refreshDraft(draft: FormDraft, before: FormDraft, now: FormDraft): FormDraft {
  const variants = followRows(draft.variants, before.variants, now.variants)
  const units = followRows(draft.units, before.units, now.units)
  return {
    ...followUntouched(draft, before, now),
    variants,
    variantEditor: followEditor(draft.variantEditor, draft.variants, variants, variantFieldsOf),
    units,
    unitEditor: followEditor(draft.unitEditor, draft.units, units, unitFieldsOf),
    rental: followUntouched(draft.rental, before.rental, now.rental),
    container: followUntouched(draft.container, before.container, now.container),
    sections: draft.sections,
  }
}

/** Rows keep their places, by which an open editor knows its own; one stored meanwhile goes last. */
function followRows<Row extends { id: string | null }>(
  typed: readonly Row[],
  before: readonly Row[],
  now: readonly Row[],
): Row[] {
  const among = (rows: readonly Row[], { id }: Row) => rows.find((row) => row.id === id)
  const followed = typed.map((row) => {
    const [old, fresh] = [among(before, row), among(now, row)]
    return old && fresh ? followUntouched(row, old, fresh) : row
  })
  return [...followed, ...now.filter((row) => !among(before, row) && !among(typed, row))]
}

function followEditor<Row, Fields extends object>(
  editor: Editor<Fields> | null,
  before: readonly Row[],
  now: readonly Row[],
  fieldsOf: (row?: Row) => Fields,
): Editor<Fields> | null {
  if (editor === null || editor.row === null) return editor
  return {
    ...editor,
    fields: followUntouched(editor.fields, fieldsOf(before[editor.row]), fieldsOf(now[editor.row])),
  }
}
