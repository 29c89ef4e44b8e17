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
