import { parseRupiah } from '../../../core/format/money'
import { type KonterFeeTier, sortTiers } from '../ledger/konter-fees'

/** A fee tier as it is typed. A blank bound is the open tier. */
export interface TierRow {
  key: number
  max: string
  fee: string
}

export function tierRowsOf(tiers: readonly KonterFeeTier[]): TierRow[] {
  return sortTiers(tiers).map(({ maxAmount, fee }, key) => ({
    key,
    max: String(maxAmount ?? ''),
    fee: String(fee),
  }))
}

export function withBlankRow(rows: readonly TierRow[]): TierRow[] {
  return [...rows, { key: Math.max(-1, ...rows.map(({ key }) => key)) + 1, max: '', fee: '' }]
}

/** A blank fee fails the check: free of charge has to be typed as 0. */
export function tiersOf(rows: readonly TierRow[]): KonterFeeTier[] {
  return rows.map(({ max, fee }) => ({ maxAmount: parseRupiah(max), fee: parseRupiah(fee) ?? -1 }))
}
