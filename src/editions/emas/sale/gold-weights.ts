/*
 * Translates between whole milligrams and the texts that people type and read. Both ways of
 * writing a weight share split, which works on integers so that no decimal is lost to floating
 * point.
 */
import { groupDigits } from '../../../core/format/money'
import { MG_PER_GRAM } from './gold-pricing'

/** The milligrams that a typed weight in grams means; null when it means none. */
export function parseGrams(text: string): number | null {
  // Only the first comma becomes a dot, so '1.000,5' ends up with two dots and fails the pattern
  // below.
  const typed = text.replace(/\s+/g, '').replace(/g$/i, '').replace(',', '.')
  const [, whole, decimals = ''] = /^(\d+)(?:\.(\d{1,3}))?$/.exec(typed) ?? []
  // '3,25' gives 3 * 1000 + 250. Without a match, whole is undefined and the sum is NaN, which the
  // next line turns into null.
  const mg = Number(whole) * MG_PER_GRAM + Number(decimals.padEnd(3, '0'))
  return Number.isSafeInteger(mg) && mg > 0 ? mg : null
}

/** "1.234,567 g" */
export function formatGrams(mg: number, locale = 'id'): string {
  const { sign, whole, decimals } = split(mg)
  const grouped = groupDigits(whole)
  return locale === 'id'
    ? `${sign}${grouped},${decimals} g`
    : `${sign}${grouped.replaceAll('.', ',')}.${decimals} g`
}

/** The weight as an input field holds it: "5,25". */
export function gramsText(mg: number): string {
  const { sign, whole, decimals } = split(mg)
  const shown = decimals.replace(/0+$/, '')
  return `${sign}${whole}${shown && `,${shown}`}`
}

/** "22K · 5,250 g" */
export function goldVariantLabel({ kadarName, weightMg }: { kadarName: string; weightMg: number }): string {
  return `${kadarName} · ${formatGrams(weightMg)}`
}

function split(mg: number): { sign: string; whole: string; decimals: string } {
  // The sign is set aside first, since rounding down -0.5 would give -1 whole gram.
  const size = Math.abs(Math.round(mg))
  return {
    sign: mg < 0 ? '-' : '',
    whole: String(Math.floor(size / MG_PER_GRAM)),
    decimals: String(size % MG_PER_GRAM).padStart(3, '0'),
  }
}
