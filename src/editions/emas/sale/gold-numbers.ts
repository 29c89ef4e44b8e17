import { toIsoDate } from '../../../core/format/dates'
import { datedNumber, dateKey } from '../../../sales/checkout/document-numbers'

/** The running counter behind the codes of gold pieces. */
export const GOLD_CODE_SEQUENCE = 'gold-code'

/** "EM00012" */
export function formatGoldCode(count: number): string {
  return `EM${String(count).padStart(5, '0')}`
}

export function buybackSequenceName(date: Date): string {
  return `buyback-${dateKey(date)}`
}

/** "BB-20261010-007" */
export function formatBuybackNumber(date: Date, count: number): string {
  return datedNumber('BB', date, count)
}

/** The local day that a rate is kept under: "2026-10-10". */
export const rateDay = toIsoDate

/** Whether every listed purity has its rate for the day. */
export function rateStatus(
  kadarIds: readonly string[],
  rates: readonly { kadarId: string; sellRate: number }[],
): 'ok' | 'partial' | 'missing' {
  const rated = kadarIds.filter((id) => rates.some((rate) => rate.kadarId === id && rate.sellRate > 0))
  if (rated.length === kadarIds.length) return 'ok'
  return rated.length > 0 ? 'partial' : 'missing'
}
