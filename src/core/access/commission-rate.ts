import type { CommissionBasis } from './user-store'

export const COMMISSION_BASES: readonly CommissionBasis[] = ['SALES', 'SERVICE']

/** In basis points: 100 %. */
const MAX_RATE_BP = 10_000

/** A typed percentage with at most two decimals, as basis points; nothing typed is 0. */
export function parseRatePercent(text: string): { ok: true; bp: number } | { ok: false } {
  const typed = text.trim().replace(',', '.')
  const bp = Math.round(Number(typed) * 100)
  return /^(\d+(\.\d{1,2})?)?$/.test(typed) && bp <= MAX_RATE_BP ? { ok: true, bp } : { ok: false }
}

/** "12,5" for 1250, and nothing for 0. */
export function rateText(bp: number, locale = 'id'): string {
  return bp > 0 ? String(bp / 100).replace('.', locale === 'id' ? ',' : '.') : ''
}
