export type RentalUnit = 'HOUR' | 'DAY' | 'WEEK'

export type DrugClass = 'BEBAS' | 'BEBAS_TERBATAS' | 'KERAS' | 'JAMU' | 'KOSMETIK' | 'SUPLEMEN' | 'ALKES'

export interface RentalTerms {
  unit: RentalUnit
  stock: number
  deposit: number
  lateFee: number
}

export interface ContainerSettings {
  deposit: number
  emptyStock: number
}

export interface ObatFields {
  drugClass: DrugClass | null
  bpomNo: string | null
  ingredients: string | null
  trackExpiry: boolean
}

/**
 * What the form, the import and the demo shops write of a product; stock and the fields of a trade have writers
 * of their own. Money is whole rupiah; quantities are in base units with at most three decimals.
 */
export interface ProductFields {
  name: string
  price: number
  costPrice: number | null
  unit: string
  categoryId: string | null
  trackStock: boolean
  reorderPoint: number | null
  sku: string | null
  barcode: string | null
  discountPrice: number | null
  grosirPrice: number | null
  grosirMinQty: number | null
  notes: string | null
}

export interface Product extends ProductFields {
  id: string
  categoryName: string | null
  stock: number
  /** A piece of gold: its price follows the rate of the day. */
  isPiece: boolean
  /** It never runs low, and once sold it is not ordered again. */
  isOneOfAKind: boolean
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
  container: ContainerSettings | null
  obat: ObatFields
}

export interface ProductInput extends ProductFields {
  /** Used only when a new product is created with its stock tracked. */
  initialStock: number
}
