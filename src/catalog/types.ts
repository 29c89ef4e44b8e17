/** The records of the catalogue that the cart, the sale, the receipts and the reports share. */

export type RentalUnit = 'HOUR' | 'DAY' | 'WEEK'

export type DrugClass = 'BEBAS' | 'BEBAS_TERBATAS' | 'KERAS' | 'JAMU' | 'KOSMETIK' | 'SUPLEMEN' | 'ALKES'

export interface RentalTerms {
  unit: RentalUnit
  stock: number
  deposit: number
  lateFee: number
}

export interface ContainerTerms {
  deposit: number
  emptyStock: number
}

export interface ObatFields {
  drugClass: DrugClass | null
  bpomNo: string | null
  ingredients: string | null
  trackExpiry: boolean
}

/** Money is whole rupiah; quantities are in base units with at most three decimals. */
export interface Product {
  id: string
  categoryId: string | null
  categoryName: string | null
  name: string
  sku: string | null
  barcode: string | null
  unit: string
  price: number
  costPrice: number | null
  discountPrice: number | null
  grosirPrice: number | null
  grosirMinQty: number | null
  trackStock: boolean
  stock: number
  reorderPoint: number | null
  notes: string | null
  /** The photo as a data URL. Lists carry it only once `loadProductPhoto` has fetched it. */
  image: string | null
  /** When the photo last changed; null without a photo. */
  imageAt: number | null
  variantCount: number
  addonCount: number
  unitCount: number
  hasOptions: boolean
  rental: RentalTerms | null
  durationMin: number | null
  sessionSeats: number | null
  sessionSchedule: string | null
  container: ContainerTerms | null
  obat: ObatFields
}

export interface ProductInput {
  name: string
  price: number
  costPrice: number | null
  unit: string
  categoryId: string | null
  trackStock: boolean
  /** Used only when a new product is created with its stock tracked. */
  initialStock: number
  reorderPoint: number | null
  sku: string | null
  barcode: string | null
  discountPrice: number | null
  grosirPrice: number | null
  grosirMinQty: number | null
  notes: string | null
}

export interface ProductVariant {
  id: string
  productId: string
  name: string
  sku: string | null
  barcode: string | null
  price: number
  costPrice: number | null
  stock: number
  reorderPoint: number | null
}

export interface VariantDraft {
  /** Null for a new variant. */
  id: string | null
  name: string
  sku: string
  barcode: string
  price: number
  costPrice: number | null
  /** The opening stock of a new variant; the save ignores it for an existing one. */
  stock: number
  reorderPoint: number | null
}

export interface ProductUnit {
  id: string
  productId: string
  name: string
  /** Base units in one of this unit. */
  factor: number
  price: number
  barcode: string | null
  allowDecimal: boolean
  isDefault: boolean
}

export interface UnitDraft {
  id: string | null
  name: string
  factor: number
  price: number
  barcode: string
  allowDecimal: boolean
  isDefault: boolean
}

/** What a product can be sold in; the base unit has no id. */
export interface UnitChoice {
  id: string | null
  name: string
  factor: number
  price: number
  allowDecimal: boolean
}

export interface AddonOptionOffer {
  id: string
  name: string
  price: number
  isDefault: boolean
}

export interface AddonGroupOffer {
  id: string
  name: string
  isRequired: boolean
  minSelect: number
  maxSelect: number
  allowQty: boolean
  options: AddonOptionOffer[]
}

export interface ProductOptions {
  variants: ProductVariant[]
  groups: AddonGroupOffer[]
}

export type MovementType = 'SALE' | 'IN' | 'ADJUST' | 'CANCEL' | 'REFUND'

export type OutReason = 'EXPIRED' | 'SUPPLIER_RETURN' | 'DAMAGED' | 'OTHER'

export type CostMethod = 'LAST' | 'AVERAGE'

export interface StockAdjustment {
  productId: string
  variantId?: string | null
  mode: 'IN' | 'COUNT'
  qty: number
  note: string | null
  userId: string | null
  /** The rest belongs to a stock-in; a count carries none of it. */
  unitCost?: number | null
  supplier?: string | null
  expiryAt?: number | null
  costMethod?: CostMethod
  batchNo?: string | null
}

export interface StockLot {
  id: string
  variantId: string | null
  batchNo: string | null
  expiryAt: number | null
  qty: number
  /** Everything ever received into the batch. */
  qtyIn: number
  receivedAt: number
  unitCost: number | null
  supplier: string | null
  note: string | null
}

/** A null batch is stock that no batch accounts for. */
export interface BatchTake {
  batchId: string | null
  qty: number
}

export type ExpiredSaleMode = 'WARN' | 'BLOCK'

export interface BatchSalePlan {
  takes: BatchTake[]
  expiredQty: number
  /** The sale would need expired batches and the shop forbids that: nothing was written. */
  blocked: boolean
}
