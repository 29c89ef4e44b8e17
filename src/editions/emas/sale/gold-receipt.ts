import { formatRupiah, formatWhole } from '../../../core/format/money'
import { wrap } from '../../../print/receipt/receipt-lines'
import type { GoldLine } from './gold-types'
import { formatGrams } from './gold-weights'

export interface GoldReceiptBlock {
  /** One for each item of the receipt, null where the item is no gold. */
  items: (GoldReceiptItem | null)[]
  trade: GoldReceiptTrade | null
  terms: string
}

export interface GoldReceiptItem {
  code: string | null
  kadarName: string
  /** Per mille. */
  purity: number
  weightMg: number
  /** Per gram. */
  rate: number
  making: number
  makingDiscount: number
  stone: number
  /** The shop has bought the piece back since. */
  isBoughtBack: boolean
}

export interface GoldReceiptTrade {
  description: string
  kadarName: string
  weightMg: number
  /** The part of the sale that it paid. */
  amount: number
  cashOut: number
}

/**
 * Whether old gold paid for a sale, or a piece of it was bought back. A cancel undoes no buyback: the customer's
 * old gold would go unpaid, or a piece be paid for twice.
 */
export function isGoldTraded(gold: GoldReceiptBlock | null): boolean {
  return gold !== null && (gold.trade !== null || gold.items.some((item) => item?.isBoughtBack))
}

interface GoldTradeRow {
  left: string
  right?: string
  bold?: boolean
}

/** What stands under a gold item on paper, in lines of at most `width` characters. */
export function goldItemDetail(
  line: Pick<GoldLine, 'code' | 'kadarName' | 'purity' | 'weightMg' | 'rate' | 'making' | 'stone'>,
  width: number,
): string[] {
  const lines = [
    `${line.code ? `Kode ${line.code} · ` : ''}${line.kadarName}${line.purity ? ` (${line.purity})` : ''}`,
    `${formatGrams(line.weightMg)} x ${formatWhole(line.rate)}/g`,
  ]
  if (line.making > 0) lines.push(`Ongkos ${formatWhole(line.making)}`)
  if (line.stone > 0) lines.push(`Permata ${formatWhole(line.stone)}`)
  return lines.flatMap((text) => wrap(text, width))
}

/** The rows of the old gold that a customer paid with. */
export function goldTradeLines(trade: GoldReceiptTrade, width: number): GoldTradeRow[] {
  const text = `Emas lama: ${trade.description} ${trade.kadarName} ${formatGrams(trade.weightMg)}`
  // By words: a weight must not break between its digits.
  const rows: GoldTradeRow[] = wrap(text, width).map((left) => ({ left }))
  rows.push({ left: 'Tukar tambah', right: `-${formatWhole(trade.amount)}` })
  if (trade.cashOut > 0) {
    rows.push({ left: 'Uang kembali (emas lama)', right: formatRupiah(trade.cashOut), bold: true })
  }
  return rows
}
