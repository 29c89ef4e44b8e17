import { MINUTE } from '../../../core/format/day'
import { wholeRupiah } from '../../../core/format/money'
import type { PlaySegment, PlaySession } from '../arena-types'
import type { BillingRule } from './billing-rule'
import { splitByRate } from './rate-windows'

export type Stint = Omit<PlaySegment, 'stationId'>

interface ChargeInput {
  segments: readonly Stint[]
  /** Where a stint that is still open ends. */
  now: number
  rule: Pick<BillingRule, 'step' | 'minMinutes'>
  pkg: { minutes: number; price: number } | null
}

export interface ChargeLine {
  kind: 'TIME' | 'PACKAGE'
  stationName: string
  rate: number
  alt: boolean
  minutes: number
  amount: number
}

export interface TimeCharge {
  playedMs: number
  billedMinutes: number
  overtimeMinutes: number
  packageMinutes: number
  packagePrice: number
  total: number
  /** The package first, then one for each station and rate. */
  lines: ChargeLine[]
  /** What each stint contributes, its share of the package included. */
  segments: { minutes: number; amount: number }[]
}

/** The step and the minimum apply once to the whole session, and are charged at the rate played last. */
export function timeCharge({ segments, now, rule, pkg }: ChargeInput): TimeCharge {
  const packageMinutes = pkg && pkg.minutes > 0 ? Math.round(pkg.minutes) : 0
  const hasPackage = pkg !== null && packageMinutes > 0
  const packagePrice = hasPackage ? wholeRupiah(pkg.price) : 0
  const { covered, beyond } = cutAtPackage(segments, now, packageMinutes * MINUTE)

  const beyondMs = sum(beyond.map(({ ms }) => ms))
  const rounded = Math.ceil(beyondMs / (rule.step * MINUTE)) * rule.step
  const minutes = hasPackage || beyondMs === 0 ? rounded : Math.max(rounded, rule.minMinutes)
  const billed = billPieces(beyond, minutes)

  const lines = timeLines(billed)
  if (hasPackage) {
    const stationName = segments[0]?.stationName ?? ''
    lines.unshift({
      kind: 'PACKAGE',
      stationName,
      rate: 0,
      alt: false,
      minutes: packageMinutes,
      amount: packagePrice,
    })
  }
  const shares = sharePrice(packagePrice, covered)
  return {
    playedMs: sum(covered) + beyondMs,
    billedMinutes: packageMinutes + minutes,
    overtimeMinutes: hasPackage ? minutes : 0,
    packageMinutes,
    packagePrice,
    total: sum(lines.map(({ amount }) => amount)),
    lines,
    segments: covered.map((ms, index) => {
      const own = billed.filter(({ segment }) => segment === index)
      return {
        minutes: Math.round(ms / MINUTE) + sum(own.map((piece) => piece.minutes)),
        amount: (shares[index] ?? 0) + sum(own.map((piece) => piece.amount)),
      }
    }),
  }
}

/** Up to the session's end, once it has one. */
export function chargeOf(session: PlaySession, now: number): TimeCharge {
  const { segments, endedAt, rule, packageMinutes: minutes, packagePrice: price } = session
  return timeCharge({ segments, now: endedAt ?? now, rule, pkg: { minutes, price } })
}

export function playedMs(segments: readonly Stint[], now: number): number {
  return sum(segments.map(({ startedAt, endedAt }) => Math.max((endedAt ?? now) - startedAt, 0)))
}

/** Negative once the package is used up; null for open play. */
export function remainingMs(segments: readonly Stint[], packageMinutes: number, now: number): number | null {
  return packageMinutes > 0 ? packageMinutes * MINUTE - playedMs(segments, now) : null
}

export type TimeAlert = 'soon' | 'over'

export function timeAlert(remaining: number | null, warnMinutes: number): TimeAlert | null {
  if (remaining === null) return null
  if (remaining <= 0) return 'over'
  return remaining <= warnMinutes * MINUTE ? 'soon' : null
}

interface Piece extends Pick<ChargeLine, 'stationName' | 'rate' | 'alt'> {
  segment: number
  ms: number
}

type BilledPiece = Piece & Pick<ChargeLine, 'minutes' | 'amount'>

/** How much of each stint the package covers, and the pieces that were played beyond it. */
function cutAtPackage(segments: readonly Stint[], now: number, packageMs: number) {
  const beyond: Piece[] = []
  let left = packageMs
  const covered = segments.map((stint, segment) => {
    const ms = Math.min(playedMs([stint], now), left)
    left -= ms
    for (const { start, end, rate, alt } of splitByRate(
      stint.rule,
      stint.startedAt + ms,
      stint.endedAt ?? now,
    ))
      beyond.push({ segment, stationName: stint.stationName, rate, alt, ms: end - start })
    return ms
  })
  return { covered, beyond }
}

/** Seconds carry over from piece to piece; the last one takes what rounding and the minimum add. */
function billPieces(pieces: readonly Piece[], billedMinutes: number): BilledPiece[] {
  let played = 0
  return pieces.map((piece, index) => {
    const before = Math.floor(played / MINUTE)
    played += piece.ms
    const minutes = (index === pieces.length - 1 ? billedMinutes : Math.floor(played / MINUTE)) - before
    return { ...piece, minutes, amount: Math.round((piece.rate * minutes) / 60) }
  })
}

function timeLines(pieces: readonly BilledPiece[]): ChargeLine[] {
  const lines: ChargeLine[] = []
  for (const { stationName, rate, alt, minutes, amount } of pieces) {
    const same = lines.find(
      (line) => line.stationName === stationName && line.rate === rate && line.alt === alt,
    )
    if (same) {
      same.minutes += minutes
      same.amount += amount
    } else if (minutes > 0) lines.push({ kind: 'TIME', stationName, rate, alt, minutes, amount })
  }
  return lines
}

/** By largest remainder, so that the shares add up. Before any play the first stint has it all. */
function sharePrice(price: number, weights: readonly number[]): number[] {
  const whole = sum(weights)
  if (whole === 0) return weights.map((_, index) => (index === 0 ? price : 0))
  const shares = weights.map((weight) => ({
    amount: Math.floor((price * weight) / whole),
    remainder: (price * weight) % whole,
  }))
  const leftOver = price - sum(shares.map(({ amount }) => amount))
  for (const share of shares.toSorted((a, b) => b.remainder - a.remainder).slice(0, leftOver)) share.amount++
  return shares.map(({ amount }) => amount)
}

const sum = (values: readonly number[]) => values.reduce((total, value) => total + value, 0)
