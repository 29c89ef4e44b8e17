import { formatQty } from '../../../catalog/products/quantities'

/** In per cent. */
export interface MoistureReading {
  measured: number
  target: number
}

export const DEDUCTION_PRESETS = [0, 2, 5, 10] as const

/** The weight to take off, in per cent, so that wet produce counts as produce at the target moisture. */
export function moistureDeductionPct(measured: number, target: number): number | null {
  if (!isShare(measured) || !isShare(target)) return null
  return measured <= target ? 0 : asPercent((measured - target) / (100 - target))
}

/** Two deductions, one taken after the other. */
export function combinedDeductionPct(a: number, b: number): number | null {
  return isShare(a) && isShare(b) ? asPercent(1 - (1 - a / 100) * (1 - b / 100)) : null
}

/** What the stock history says of a purchase. */
export function purchaseNote(
  grossKg: number,
  deductionPct: number,
  deductionKg: number,
  locale: string,
  moisture?: MoistureReading | null,
): string {
  const words = locale === 'id' ? INDONESIAN : ENGLISH
  const text = (value: number) => formatQty(value, locale)
  const weights = `${words.gross} ${text(grossKg)} kg, ${words.deduction} ${text(deductionPct)}% (${text(deductionKg)} kg)`
  if (!moisture) return weights
  return `${weights}, ${words.moisture} ${text(moisture.measured)}% (${words.standard} ${text(moisture.target)}%)`
}

const isShare = (percent: number) => percent >= 0 && percent < 100
const asPercent = (fraction: number) => Math.round(fraction * 10_000) / 100

const INDONESIAN = { gross: 'Bruto', deduction: 'potongan', moisture: 'KA', standard: 'standar' }
const ENGLISH = { gross: 'Gross', deduction: 'deduction', moisture: 'moisture', standard: 'standard' }
