import { formatQty } from '../../catalog/products/quantities'
import type { Locale } from '../../i18n/locale'

/** "1,5 jt" or "1.5M", without the currency: for axes and spoken texts. */
export function compactRupiah(amount: number, locale: Locale = 'id'): string {
  if (!Number.isFinite(amount)) return '0'
  const size = Math.abs(amount)
  if (size < 1000) return String(Math.round(size) * Math.sign(amount))
  const units = UNITS[locale]
  let unit = 0
  // By the rounded figure: 999,500 reads "1 jt", not "1000 rb".
  while (unit < units.length - 1 && Math.round(size / 1000 ** (unit + 1)) >= 1000) unit++
  return `${amount < 0 ? '-' : ''}${shortNumber(size / 1000 ** (unit + 1), 100, locale)}${units[unit]}`
}

/** "33%", and "0,5%" for a small share. */
export function shareText(part: number, total: number, locale: Locale = 'id'): string {
  return part > 0 && total > 0 ? `${shortNumber((part * 100) / total, 10, locale)}%` : '0%'
}

/** A fraction as a percentage with one decimal at most; halves go up. */
export const percentOf = (fraction: number) => Math.round(fraction * 1000) / 10

/** "23,5%", also below 0 and above 100. */
export function marginText(fraction: number, locale: Locale): string {
  return `${String(percentOf(fraction)).replace('.', locale === 'id' ? ',' : '.')}%`
}

/** "24%" */
export const wholePercent = (fraction: number) => `${Math.round(fraction * 100)}%`

/** The same, and a dash where there is nothing to measure by. */
export const pctText = (fraction: number | null) => (fraction === null ? '-' : wholePercent(fraction))

/** "1,5 kg" */
export const quantityText = (qty: number, unit: string, locale: Locale) => `${formatQty(qty, locale)} ${unit}`

/** In whole rupiah; 0 of nothing. */
export const averageOf = (sum: number, count: number) => (count > 0 ? Math.round(sum / count) : 0)

const UNITS = { id: [' rb', ' jt', ' M', ' T'], en: ['k', 'M', 'B', 'T'] }

function shortNumber(value: number, wholeFrom: number, locale: Locale): string {
  const text = String(value < wholeFrom ? Math.round(value * 10) / 10 : Math.round(value))
  return locale === 'id' ? text.replace('.', ',') : text
}
