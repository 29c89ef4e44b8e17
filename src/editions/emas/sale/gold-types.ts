/** The records of the gold shop that the cart, the sale and the receipt share. */

export const MAKING_MODES = ['PER_GRAM', 'FLAT'] as const
export type MakingMode = (typeof MAKING_MODES)[number]

export type GoldCondition = 'NEW' | 'SECOND'

/** The gold data of a cart line: what its price is made of. Money in rupiah, purity per mille. */
export interface GoldLine {
  code: string | null
  kadarId: string
  kadarName: string
  purity: number
  weightMg: number
  /** Sell rate per gram. */
  rate: number
  makingMode: MakingMode
  /** As entered: per gram or for the piece, by the mode. */
  makingFee: number
  /** The making fee of the whole piece. */
  making: number
  metal: number
  stone: number
  /** What the price differs from the sum of its parts. */
  rounding: number
  price: number
}

/** Old gold that a customer pays with, kept on the cart until the sale is paid. */
export interface GoldTradeIn {
  source: 'OWN' | 'OUTSIDE'
  /** The sale, line and product of a piece that this shop sold. */
  orderId: string | null
  orderItemId: string | null
  productId: string | null
  description: string
  kadarId: string
  kadarName: string
  purity: number
  weightMg: number
  /** Buyback rate per gram. */
  rate: number
  cutPercent: number
  cutAmount: number
  gross: number
  deduction: number
  disposition: 'SECOND' | 'MELT'
  resaleMakingFee: number
  categoryId: string | null
  customerName: string | null
  note: string | null
  /** What the shop pays for the gold. */
  value: number
  /** The day's list when it was priced. A rate that was bargained stands for as long as the list does. */
  priced?: { day: string; listed: number | null }
}
