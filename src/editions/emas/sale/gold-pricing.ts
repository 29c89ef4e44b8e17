import { wholeRupiah } from '../../../core/format/money'
import type { GoldLine, MakingMode } from './gold-types'

export const MG_PER_GRAM = 1000

export const ROUND_MODES = ['UP', 'NEAREST', 'DOWN'] as const
export type RoundMode = (typeof ROUND_MODES)[number]

/** Rupiah; 0 rounds to no step. */
export const GOLD_ROUND_STEPS = [0, 100, 500, 1000, 5000, 10_000] as const

export interface GoldRounding {
  step: number
  mode: RoundMode
}

export interface GoldPriceItem {
  weightMg: number
  makingMode: MakingMode
  /** For a gram or for the piece, by the mode. */
  makingFee: number
  stonePrice: number
}

export interface GoldPriceParts {
  metal: number
  /** The making fee of the whole piece. */
  making: number
  stone: number
  /** The price less the sum of the other three. */
  rounding: number
  price: number
}

const EXACT: GoldRounding = { step: 0, mode: 'UP' }

/** The price of a piece at the day's sell rate per gram. */
export function goldPrice(item: GoldPriceItem, rate: number, rounding = EXACT): GoldPriceParts {
  const metal = valueOfWeight(item.weightMg, rate)
  const making = makingOf(item)
  const stone = wholeRupiah(item.stonePrice)
  const sum = metal + making + stone
  const price = roundToStep(sum, rounding.step, rounding.mode)
  return { metal, making, stone, rounding: price - sum, price }
}

function makingOf({
  weightMg,
  makingMode,
  makingFee,
}: Pick<GoldPriceItem, 'weightMg' | 'makingMode' | 'makingFee'>): number {
  const fee = wholeRupiah(makingFee)
  return makingMode === 'FLAT' ? fee : valueOfWeight(weightMg, fee)
}

/** The value of a weight at a rate per gram. */
export function valueOfWeight(mg: number, rate: number): number {
  return Math.round((mg * rate) / MG_PER_GRAM)
}

export function roundToStep(amount: number, step: number, mode: RoundMode): number {
  if (!(step > 0)) return Math.round(amount)
  // A sum that is on a step already must stay there, whatever the division left behind.
  const steps = amount / step
  if (mode === 'UP') return step * Math.ceil(steps - 1e-9)
  if (mode === 'DOWN') return step * Math.floor(steps + 1e-9)
  return step * Math.floor(steps + 0.5)
}

export function goldLineFrom(
  item: GoldPriceItem & Pick<GoldLine, 'code' | 'kadarId' | 'kadarName' | 'purity' | 'rate'>,
  rounding?: GoldRounding,
): GoldLine {
  const { code, kadarId, kadarName, purity, weightMg, rate, makingMode, makingFee } = item
  return {
    code,
    kadarId,
    kadarName,
    purity,
    weightMg,
    rate,
    makingMode,
    makingFee,
    ...goldPrice(item, rate, rounding),
  }
}

/** Only the making fee of a piece can be discounted, never its metal or its stone. */
export function capGoldDiscount(discount: number, { making }: Pick<GoldLine, 'making'>): number {
  return Math.max(0, Math.min(Math.round(discount), making))
}
