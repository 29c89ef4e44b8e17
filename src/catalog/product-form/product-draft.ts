import { parseRupiah } from '../../core/format/money'
import { plainBarcode } from '../codes/barcodes'
import type { ProductFields, ProductInput } from '../products/product-types'
import { parseQty } from '../products/quantities'

type TypedField = Exclude<keyof ProductInput, 'categoryId' | 'trackStock' | 'initialStock'> | 'stock'

/** Those that are stored as they are typed. */
type TextField = {
  [Field in keyof ProductFields]: string extends ProductFields[Field] ? Field : never
}[Exclude<keyof ProductFields, 'unit' | 'categoryId'>]

/** A product as the user typed it. */
export interface ProductDraft extends Record<TypedField, string> {
  categoryId: string | null
  trackStock: boolean
}

export const EMPTY_DRAFT: ProductDraft = {
  name: '',
  price: '',
  costPrice: '',
  unit: 'pcs',
  categoryId: null,
  trackStock: false,
  stock: '',
  reorderPoint: '',
  sku: '',
  barcode: '',
  discountPrice: '',
  grosirPrice: '',
  grosirMinQty: '',
  notes: '',
}

/** Every field of free text has its limit; money and quantities have rules of their own. */
const MAX_LENGTH: Readonly<Record<TextField, number>> = { name: 120, sku: 40, barcode: 64, notes: 500 }

const MAX_PRICE = 999_999_999

/** The base units that the form offers. */
export const UNITS: readonly string[] = [
  'pcs',
  'kg',
  'gram',
  'liter',
  'bungkus',
  'botol',
  'porsi',
  'pak',
  'dus',
]

export type DraftField = keyof ProductDraft
type DraftError = 'required' | 'tooLong' | 'invalid' | 'promoTooHigh' | 'grosirNeedsQty'
type DraftWarning = 'priceZero' | 'costAbovePrice'
export type DraftErrors = Partial<Record<DraftField, DraftError>>
export type DraftWarnings = Partial<Record<DraftField, DraftWarning>>

type DraftResult =
  { ok: false; errors: DraftErrors } | { ok: true; warnings: DraftWarnings; value: ProductInput }

interface DraftOptions {
  /** The price comes from elsewhere (variants, gold), so a price of 0 draws no warning. */
  priceOptional?: boolean
  /**
   * Fields that the form does not show. The user could not mend them, so they never stop a save: what
   * they hold is kept when it is sound and dropped when it is not.
   */
  hidden?: readonly DraftField[]
}

export function validateProductDraft(
  draft: ProductDraft,
  { priceOptional = false, hidden = [] }: DraftOptions = {},
): DraftResult {
  const errors: DraftErrors = {}
  const fail = (field: DraftField, error: DraftError) => {
    if (!hidden.includes(field)) errors[field] = error
  }

  const name = draft.name.trim()
  if (!name) fail('name', 'required')
  for (const field of longerThan<TextField>(MAX_LENGTH, draft)) fail(field, 'tooLong')

  const readMoney = (field: 'price' | 'costPrice' | 'discountPrice' | 'grosirPrice') => {
    if (!draft[field].trim()) return null
    const amount = parseRupiah(draft[field])
    if (amount === null || amount > MAX_PRICE) fail(field, 'invalid')
    return amount
  }
  if (!draft.price.trim()) fail('price', 'required')
  const price = readMoney('price')
  const costPrice = readMoney('costPrice')
  const promo = readMoney('discountPrice')
  const grosirPrice = readMoney('grosirPrice')
  const isPromoTooHigh = price !== null && promo !== null && promo > 0 && promo >= price
  if (isPromoTooHigh) fail('discountPrice', 'promoTooHigh')

  const readQty = (field: 'stock' | 'reorderPoint' | 'grosirMinQty') => {
    const qty = parseQty(draft[field])
    if (qty === null && draft[field].trim()) fail(field, 'invalid')
    return qty
  }
  const stock = draft.trackStock ? readQty('stock') : null
  const reorderPoint = draft.trackStock ? readQty('reorderPoint') : null
  const grosirMinQty = readQty('grosirMinQty')
  const hasGrosir = grosirPrice !== null && grosirPrice > 0
  if (hasGrosir && !grosirMinQty && !errors.grosirMinQty) fail('grosirMinQty', 'grosirNeedsQty')
  if (Object.keys(errors).length > 0) return { ok: false, errors }

  // A hidden price is worked out, not typed, and knows no limit: a kilogram of gold costs more.
  const sellingPrice = price ?? 0
  const cost = withinLimit(costPrice)
  const keepsGrosir = hasGrosir && grosirPrice <= MAX_PRICE && Boolean(grosirMinQty)
  const isFree = sellingPrice === 0 && !priceOptional
  // A price that is still to come, as of gold without a rate, says nothing about a loss.
  const isUnpriced = sellingPrice === 0 && hidden.includes('price')
  const losesMoney = cost !== null && cost > sellingPrice && !isUnpriced
  return {
    ok: true,
    warnings: {
      ...(isFree && !hidden.includes('price') && { price: 'priceZero' }),
      ...(losesMoney && !hidden.includes('costPrice') && { costPrice: 'costAbovePrice' }),
    },
    value: {
      name,
      price: sellingPrice,
      costPrice: cost,
      unit: draft.unit || 'pcs',
      categoryId: draft.categoryId,
      trackStock: draft.trackStock,
      initialStock: stock ?? 0,
      reorderPoint,
      sku: draft.sku.trim() || null,
      barcode: plainBarcode(draft.barcode) || null,
      discountPrice: promo && !isPromoTooHigh ? withinLimit(promo) : null,
      grosirPrice: keepsGrosir ? grosirPrice : null,
      grosirMinQty: keepsGrosir ? grosirMinQty : null,
      notes: draft.notes.trim() || null,
    },
  }
}

function longerThan<Field extends string>(
  limits: Readonly<Record<Field, number>>,
  draft: Readonly<Record<Field, string>>,
): Field[] {
  const fields: Field[] = []
  for (const field in limits) if (draft[field].trim().length > limits[field]) fields.push(field)
  return fields
}

function withinLimit(amount: number | null): number | null {
  return amount !== null && amount <= MAX_PRICE ? amount : null
}
