import type { ProductUnit, UnitDraft } from '../options/option-types'
import { cleanUnitName } from '../options/unit-drafts'
import type { ObatFields, Product, ProductInput } from '../products/product-types'
import type { EditionFields } from '../products/save-product'
import { stockDelta } from '../stock/stock-rules'
import type { EditionCells } from './edition-cells'
import type { ImportRow } from './product-csv-reader'
import { keepStored } from './spreadsheet-forms'

const NO_OBAT_CELLS: ObatFields = {
  drugClass: null,
  bpomNo: null,
  ingredients: null,
  trackExpiry: false,
}

/** The stock that the row sets; null where the product has none of its own to count. */
export function countedStock(product: Product, row: ImportRow): number | null {
  return product.variantCount > 0 || isForRent(product, row) ? null : row.stock
}

export function changesStock(product: Product, row: ImportRow): boolean {
  const count = countedStock(product, row)
  return count !== null && (!product.trackStock || stockDelta('COUNT', product.stock, count) !== 0)
}

/** The product as the row changes it: an empty cell leaves what is stored. */
export function mergeRow(product: Product, row: ImportRow, categoryId: string | null): ProductInput {
  const { input, filled, edition } = row
  const pick = <Field extends keyof ProductInput & keyof Product>(field: Field) =>
    filled.has(field) ? input[field] : product[field]
  const isRented = isForRent(product, row)
  const trackStock =
    !isRented && (Boolean(edition.container) || countedStock(product, row) !== null || product.trackStock)
  const { name, price } = input
  return {
    name,
    // Gold follows the rate of the day, whatever it cost when the file was written.
    price: product.isPiece ? product.price : price,
    costPrice: pick('costPrice'),
    // Files name units in small letters.
    unit: input.unit === product.unit.toLowerCase() ? product.unit : pick('unit'),
    categoryId: categoryId ?? product.categoryId,
    trackStock,
    initialStock: 0,
    reorderPoint: (trackStock ? row.reorderPoint : null) ?? product.reorderPoint,
    sku: pick('sku'),
    barcode: pick('barcode'),
    discountPrice: filled.has('discountPrice') ? input.discountPrice : keptPromo(product, price),
    ...mergeGrosir(product, row),
    ...((isRented || product.isPiece || product.variantCount > 0) && NO_OTHER_PRICES),
    notes: product.notes,
  }
}

/** What the row changes in the fields of a trade; blank terms keep what the product has. */
export function mergeEdition(product: Product | null, { edition, filled }: ImportRow): EditionFields {
  const { durationMin, rental, container, obat } = edition
  return {
    durationMin,
    rental: rental && {
      ...rental,
      deposit: filled.has('rentalDeposit') ? rental.deposit : (product?.rental?.deposit ?? 0),
      lateFee: filled.has('rentalLateFee') ? rental.lateFee : (product?.rental?.lateFee ?? 0),
    },
    container: container && {
      deposit: filled.has('containerDeposit') ? container.deposit : (product?.container?.deposit ?? 0),
      emptyStock: filled.has('emptyStock') ? container.emptyStock : (product?.container?.emptyStock ?? 0),
    },
    obat: obatToSave(product?.obat, obat),
  }
}

function obatToSave(stored: ObatFields | undefined, cells: EditionCells['obat']): ObatFields | undefined {
  if (!cells) return undefined
  const { bpomNo, ingredients } = cells
  return {
    ...NO_OBAT_CELLS,
    ...stored,
    ...cells,
    ...(bpomNo && { bpomNo: keepStored(bpomNo, stored?.bpomNo) }),
    ...(ingredients && { ingredients: keepStored(ingredients, stored?.ingredients) }),
  }
}

/** The file does not carry the marks of a unit: one that is stored under the same name keeps its own. */
export function mergeUnits(stored: readonly ProductUnit[], units: readonly UnitDraft[]): UnitDraft[] {
  return units.map((unit) => {
    const known = stored.find((candidate) => cleanUnitName(candidate.name) === unit.name)
    if (!known) return unit
    const { id, allowDecimal, isDefault } = known
    return { ...unit, id, allowDecimal, isDefault }
  })
}

const NO_OTHER_PRICES = { discountPrice: null, grosirPrice: null, grosirMinQty: null }

function isForRent({ rental }: Product, { edition }: ImportRow): boolean {
  return (edition.rental === undefined ? rental : edition.rental) !== null
}

/** A promo that is no longer below the price would raise it. */
function keptPromo({ discountPrice }: Product, newPrice: number): number | null {
  return discountPrice !== null && discountPrice < newPrice ? discountPrice : null
}

/** A minimum alone changes the wholesale price that the product has. */
function mergeGrosir(product: Product, { input, filled, grosirMinQty }: ImportRow) {
  if (filled.has('grosirPrice')) {
    return { grosirPrice: input.grosirPrice, grosirMinQty: input.grosirMinQty }
  }
  const { grosirPrice } = product
  return { grosirPrice, grosirMinQty: (grosirPrice && grosirMinQty) || product.grosirMinQty }
}
