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

/** What a batch action works on. */
export interface BatchActionTarget
  extends Pick<StockLot, 'variantId' | 'batchNo' | 'expiryAt' | 'qty' | 'note'> {
  /** Null for the whole stock, of which goes what expires first. */
  batchId: string | null
  productId: string
  name: string
  unit: string
}
