import { wholeRupiah } from '../../../core/format/money'
import { clamp } from '../../../core/format/numbers'
import { valueOfWeight } from './gold-pricing'

export type BuybackMode = 'PERCENT' | 'TYPED'

export interface BuybackAmounts {
  gross: number
  /** As applied, from 0 to 100. */
  cutPercent: number
  deduction: number
  total: number
}

interface TradeSettlement {
  /** The part of the sale that the old gold pays. */
  fromTrade: number
  /** What the customer still pays. */
  cashDue: number
  /** What the shop pays back. */
  cashOut: number
}

/** The buyback rate per gram: as typed today, else a percentage of the sell rate in whole hundreds. */
export function buybackRateFor(
  sellRate: number,
  {
    mode,
    typed,
    percent,
    kadarPercent,
  }: { mode: BuybackMode; typed?: number | null; percent: number; kadarPercent?: number | null },
): number {
  if (mode === 'TYPED' && typed && typed > 0) return Math.round(typed)
  const applied = kadarPercent && kadarPercent > 0 ? kadarPercent : percent
  return Math.floor((sellRate * applied) / 100 / 100) * 100
}

export function buybackValue({
  weightMg,
  rate,
  cutPercent: askedPercent,
  cutAmount = 0,
}: {
  weightMg: number
  /** Buyback rate per gram. */
  rate: number
  cutPercent: number
  cutAmount?: number
}): BuybackAmounts {
  const gross = valueOfWeight(weightMg, rate)
  const cutPercent = clamp(askedPercent, 0, 100)
  const cuts = Math.round((gross * cutPercent) / 100) + wholeRupiah(cutAmount)
  const deduction = Math.min(cuts, gross)
  return { gross, cutPercent, deduction, total: gross - deduction }
}

/** Sets old gold off against a purchase. */
export function tradeNet(grandTotal: number, tradeValue: number): TradeSettlement {
  const value = wholeRupiah(tradeValue)
  const fromTrade = Math.min(value, Math.max(grandTotal, 0))
  return { fromTrade, cashDue: grandTotal - fromTrade, cashOut: value - fromTrade }
}

export const GOLD_DRAWER_REASON = {
  buyback: 'sys:gold.buyback',
  tradeChange: 'sys:gold.tradeChange',
} as const

/** What a buyback takes out of the drawer: nothing when it was paid by transfer. */
export function buybackDrawerMovement({
  method,
  cashPaid,
}: {
  method: string
  cashPaid: number
}): { type: 'PAY_OUT'; amount: number } | null {
  if (method === 'TRANSFER' || !(cashPaid > 0)) return null
  return { type: 'PAY_OUT', amount: Math.round(cashPaid) }
}
