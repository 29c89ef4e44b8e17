import { parseRupiah } from '../../core/format/money'
import type { TextKey } from '../../i18n/dictionaries'
import { toBaseQty } from '../options/units'
import { parseQty, roundQty } from '../products/quantities'
import { costAfterStockIn, parseDateInput, stockDelta } from './stock-rules'
import type { CostMethod, StockAdjustment } from './stock-types'

/** A stock-in or a recount as it is typed. */
export interface StockDraft {
  mode: StockAdjustment['mode']
  qty: string
  note: string
  /** For one of the chosen unit. */
  price: string
  supplier: string
  expiry: string
  batchNo: string
}

export const EMPTY_STOCK_DRAFT: StockDraft = {
  mode: 'IN',
  qty: '',
  note: '',
  price: '',
  supplier: '',
  expiry: '',
  batchNo: '',
}

interface StockSetting {
  /** Of the variant, or else of the product. */
  stock: number
  cost: number | null
  /** Base units in the unit that is counted in. */
  factor: number
  costMethod: CostMethod
  needsBatch: boolean
}

/** What the draft means in base units, what it would leave behind, and what is wrong with it. */
export function readStockDraft(draft: StockDraft, setting: StockSetting) {
  const { stock, factor, costMethod, needsBatch } = setting
  const isIn = draft.mode === 'IN'
  const typedQty = parseQty(draft.qty)
  const qty = typedQty === null ? null : toBaseQty(typedQty, factor)
  const price = isIn ? parseRupiah(draft.price) : null
  const unitCost = price === null ? null : Math.round(price / factor)
  const expiryAt = isIn ? parseDateInput(draft.expiry) : null

  const errors: Partial<Record<keyof StockDraft, TextKey>> = {}
  if (qty === null || (isIn && qty <= 0)) errors.qty = 'stock.qtyRequired'
  if (isIn && needsBatch && !draft.batchNo.trim()) errors.batchNo = 'obat.batchMissing'
  if (isIn && expiryAt === null) {
    if (draft.expiry.trim()) errors.expiry = 'stockcost.expiryInvalid'
    else if (needsBatch) errors.expiry = 'obat.expiryMissing'
  }
  return {
    qty,
    unitCost,
    expiryAt,
    stockAfter: qty === null ? null : roundQty(stock + stockDelta(draft.mode, stock, qty)),
    costAfter: qty && unitCost !== null ? costAfterStockIn(costMethod, setting, { qty, unitCost }) : null,
    errors,
  }
}
