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
