import { parseRupiah } from '../../../core/format/money'
import { plainPercent } from '../../../core/format/numbers'
import type { GoldKadar } from '../rates/kadar-store'
import type { BuybackInput } from '../sale/buyback-store'
import { type BuybackAmounts, buybackValue } from '../sale/gold-buyback'
import type { GoldRateBook } from '../sale/gold-rate-store'
import type { GoldSettings } from '../sale/gold-settings'
import type { GoldTradeIn } from '../sale/gold-types'
import { gramsText, parseGrams } from '../sale/gold-weights'
import type { SoldGoldPiece } from './buyback-record-store'

/** The terms on which the shop buys today. */
export interface BuybackTerms {
  kadars: readonly GoldKadar[]
  settings: GoldSettings
  book: GoldRateBook
}

export interface BuybackDraft {
  source: GoldTradeIn['source']
  piece: SoldGoldPiece | null
  description: string
  kadarId: string | null
  weight: string
  rate: string
  cutPercent: string
  cutAmount: string
  seller: string
  disposition: GoldTradeIn['disposition']
  resaleFee: string
  method: 'CASH' | 'TRANSFER'
  note: string
}

export type BuybackQuote = BuybackAmounts & Pick<GoldTradeIn, 'weightMg' | 'rate' | 'cutAmount'>

export function newBuybackDraft({ settings }: BuybackTerms): BuybackDraft {
  return {
    ...withSource('OWN', settings),
    description: '',
    kadarId: null,
    weight: '',
    rate: '',
    cutAmount: '',
    seller: '',
    disposition: 'SECOND',
    resaleFee: String(settings.secondMakingFee),
    method: 'CASH',
    note: '',
  }
}

/** Each source has its usual cut. */
export function withSource(source: BuybackDraft['source'], settings: GoldSettings) {
  const cut = source === 'OWN' ? settings.ownCutPercent : settings.outsideCutPercent
  return { source, piece: null, cutPercent: String(cut) }
}

/** Each kadar has its rate; choosing the same one again keeps a rate that was bargained. */
export function withKadar(
  draft: BuybackDraft,
  kadarId: string | null,
  book: GoldRateBook,
): Partial<BuybackDraft> {
  if (kadarId === draft.kadarId) return {}
  return { kadarId, rate: String(book.get(kadarId ?? '')?.buyback || '') }
}

export function withPiece(
  draft: BuybackDraft,
  piece: SoldGoldPiece,
  { kadars, book }: BuybackTerms,
): Partial<BuybackDraft> {
  // Its kadar may have been deleted since, and made again.
  const kadar =
    kadars.find(({ id }) => id === piece.kadarId) ?? kadars.find(({ name }) => name === piece.kadarName)
  return {
    piece,
    description: piece.name.split(' · ')[0] ?? '',
    ...withKadar(draft, kadar?.id ?? null, book),
    weight: gramsText(piece.weightMg),
    // The buyer of the piece that was picked before does not sell this one.
    seller: piece.customerName || (draft.seller === draft.piece?.customerName ? '' : draft.seller),
  }
}

/** Null until there is a weight and a rate. */
export function quoteOf(draft: BuybackDraft): BuybackQuote | null {
  const weightMg = parseGrams(draft.weight)
  const rate = parseRupiah(draft.rate)
  if (weightMg === null || !rate) return null
  const typedCut = Number(plainPercent(draft.cutPercent))
  const gold = { weightMg, rate, cutAmount: parseRupiah(draft.cutAmount) ?? 0 }
  return { ...gold, ...buybackValue({ ...gold, cutPercent: Number.isFinite(typedCut) ? typedCut : 0 }) }
}

/** What an offer still lacks, in the order of the form. */
export function missingIn(draft: BuybackDraft, kadars: readonly GoldKadar[]) {
  if (draft.source === 'OWN' && !draft.piece) return 'piece'
  if (!draft.description.trim()) return 'description'
  if (!kadars.some(({ id }) => id === draft.kadarId)) return 'kadar'
  if (parseGrams(draft.weight) === null) return 'weight'
  return parseRupiah(draft.rate) ? null : 'rate'
}

/** The gold as it would be bought; null while something is missing. */
export function offerOf(draft: BuybackDraft, kadars: readonly GoldKadar[]): GoldTradeIn | null {
  const { source, piece, disposition } = draft
  const quote = quoteOf(draft)
  const kadar = kadars.find(({ id }) => id === draft.kadarId)
  if (!quote || !kadar || missingIn(draft, kadars)) return null
  const { total, ...amounts } = quote
  return {
    source,
    orderId: piece?.orderId ?? null,
    orderItemId: piece?.orderItemId ?? null,
    productId: piece?.productId ?? null,
    categoryId: piece?.categoryId ?? null,
    description: draft.description.trim(),
    kadarId: kadar.id,
    kadarName: kadar.name,
    purity: kadar.purity,
    ...amounts,
    value: total,
    disposition,
    resaleMakingFee: parseRupiah(draft.resaleFee) ?? 0,
    customerName: draft.seller.trim() || null,
    note: draft.note.trim() || null,
  }
}

/** An offer that is paid at once, and not set against a sale. */
export function buybackInputOf(
  { value, cutAmount: _cut, ...gold }: GoldTradeIn,
  { method, piece }: Pick<BuybackDraft, 'method' | 'piece'>,
  userId: string | null,
): BuybackInput {
  return {
    ...gold,
    customerId: piece?.customerId ?? null,
    total: value,
    method,
    cashPaid: method === 'CASH' ? value : 0,
    tradeAmount: 0,
    tradeOrderId: null,
    userId,
  }
}
