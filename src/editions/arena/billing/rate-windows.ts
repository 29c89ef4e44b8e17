import { wholeRupiah } from '../../../core/format/money'

export type AltKind = 'HOURS' | 'WEEKEND'

/** Rupiah per hour, with a second rate inside a window of the local clock. */
export interface RateRule {
  rate: number
  altRate: number | null
  altKind: AltKind | null
  /** Minutes after midnight. The end is not part of the window; 24:00 is 0. */
  altFrom: number | null
  altTo: number | null
}

/** A stretch of play at one rate. */
interface RatePiece {
  start: number
  end: number
  rate: number
  alt: boolean
}

function inAltWindow(rule: RateRule, time: number): boolean {
  const window = windowOf(rule)
  if (!window) return false
  const date = new Date(time)
  if (window === 'WEEKEND') return date.getDay() === 0 || date.getDay() === 6
  const [from, to] = window
  const minute = date.getHours() * 60 + date.getMinutes()
  // Equal ends make the whole day, as a window across midnight without a gap.
  return from < to ? minute >= from && minute < to : minute >= from || minute < to
}

export function splitByRate(rule: RateRule, start: number, end: number): RatePiece[] {
  const window = windowOf(rule)
  const pieces: RatePiece[] = []
  for (let at = start; at < end; ) {
    const alt = inAltWindow(rule, at)
    const until = window ? Math.min(nextBoundary(window, at), end) : end
    const last = pieces.at(-1)
    if (last?.alt === alt) last.end = until
    else pieces.push({ start: at, end: until, rate: wholeRupiah((alt ? rule.altRate : rule.rate) ?? 0), alt })
    at = until
  }
  return pieces
}

type AltWindow = 'WEEKEND' | readonly [from: number, to: number]

/** Null for a rule that bills its base rate all the time. */
export function windowOf({ altRate, altKind, altFrom, altTo }: RateRule): AltWindow | null {
  if (altRate === null || altRate < 0 || altKind === null) return null
  if (altKind === 'WEEKEND') return altKind
  return altFrom === null || altTo === null ? null : [altFrom, altTo]
}

function nextBoundary(window: AltWindow, time: number): number {
  const minutes = window === 'WEEKEND' ? [0] : window
  const times = [0, 24].flatMap((hours) =>
    minutes.map((minute) => new Date(time).setHours(hours, minute, 0, 0)),
  )
  return Math.min(...times.filter((boundary) => boundary > time))
}
