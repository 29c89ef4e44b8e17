import { formatClock, parseClock } from '../../../core/format/clock'
import { twoDigits } from '../../../core/format/dates'
import { MINUTE } from '../../../core/format/day'
import { formatRupiah } from '../../../core/format/money'
import type { TextKey } from '../../../i18n/dictionaries'
import type { Translator } from '../../../i18n/translate'
import { type RateRule, windowOf } from './rate-windows'

/** "01:05" or "1:02:05"; a plus marks the time beyond the end of a countdown. */
export function clockText(ms: number): string {
  const seconds = twoDigits(Math.floor(Math.abs(ms) / 1000) % 60)
  const minutes = Math.floor(Math.abs(ms) / MINUTE)
  return `${minutes < 60 ? `${signOf(ms)}${twoDigits(minutes)}` : shortClock(ms)}:${seconds}`
}

/** Hours and minutes: "1:30". */
export function shortClock(ms: number): string {
  const minutes = Math.floor(Math.abs(ms) / MINUTE)
  return `${signOf(ms)}${Math.floor(minutes / 60)}:${twoDigits(minutes % 60)}`
}

/** What the clock of a session shows, by what is left of its package. */
export function clockLabel(remaining: number | null): TextKey {
  if (remaining === null) return 'arena.elapsed'
  return remaining < 0 ? 'arena.overtime' : 'arena.remaining'
}

/** As `parseClock`, and "24:00" is midnight too. */
export function parseWindowClock(typed: string): number | null {
  return /^24[:.]00$/.test(typed.trim()) ? 0 : parseClock(typed)
}

export const windowEndText = (minute: number) => formatClock(minute || 24 * 60)

/** "weekend" or "18:00-24:00"; null without a second rate. */
export function altWindowText(rule: RateRule): string | null {
  const window = windowOf(rule)
  if (!window) return null
  return window === 'WEEKEND' ? 'weekend' : `${formatClock(window[0])}-${windowEndText(window[1])}`
}

/** It goes on paper, and so is the same in both languages. */
export function rateText(rate: number, window: string | null): string {
  return `${formatRupiah(rate)}/jam${window ? ` (${window})` : ''}`
}

/** Both rates of a station, for the screen. */
export function ratesCaption(t: Translator, rule: RateRule): string {
  const base = t('arena.ratePerHour', { amount: formatRupiah(rule.rate) })
  // The word joiner keeps a line from breaking between the two times.
  const window = altWindowText(rule)?.replace('-', '-\u2060')
  if (!window) return base
  return `${base} · ${t('arena.altRateShort', { amount: formatRupiah(rule.altRate ?? 0), window })}`
}

export function stepText(t: Translator, step: number): string {
  return step === 1 ? t('arena.step.1') : t('arena.stepMinutes', { count: step })
}

/** The table label of a session's snack bill, which keeps it out of the cashier's held orders. */
export const billLabel = (stationName: string) => `Arena · ${stationName}`.slice(0, 40)

const signOf = (ms: number) => (ms < 0 ? '+' : '')
