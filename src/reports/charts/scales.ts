import { clamp } from '../../core/format/numbers'

/** The round number at the top of a scale that has to hold the value. */
export function niceMax(value: number): number {
  if (!Number.isFinite(value) || value <= 0) return 1
  const power = 10 ** Math.floor(Math.log10(value))
  return ([1, 2, 2.5, 5].find((step) => value - 1e-9 <= step * power) ?? 10) * power
}

/** From 0 up to the top of the scale, in steps that are whole and round: a label never has to round its line. */
export function yTicks(largest: number): number[] {
  const top = niceMax(largest)
  const isRound = (step: number) => Number.isInteger(step) && niceMax(step) === step
  const count = [4, 5, 2].find((tried) => isRound(top / tried)) ?? 1
  return Array.from({ length: count + 1 }, (_, index) => (top / count) * index)
}

/** Never below 0. */
export const largestOf = (values: readonly number[]) =>
  values.reduce((most, value) => Math.max(most, value), 0)

/** The whole that shares are taken of: what is negative has no part in it. */
export const wholeOf = (values: readonly number[]) =>
  values.reduce((sum, value) => sum + Math.max(0, value), 0)

/** The places that get a label, spread from the first to the last. */
export function labelIndexes(length: number, count = 4): number[] {
  if (length <= count) return Array.from({ length }, (_, index) => index)
  return Array.from({ length: count }, (_, index) => Math.round((index * (length - 1)) / (count - 1)))
}

/** The nearest of points that are spread from edge to edge. */
export function indexAtX(x: number, width: number, length: number): number {
  return length <= 1 || width <= 0 ? 0 : clamp(Math.round((x / width) * (length - 1)), 0, length - 1)
}

export function columnAtX(x: number, width: number, count: number): number {
  return count <= 0 || width <= 0 ? 0 : clamp(Math.floor((x / width) * count), 0, count - 1)
}

/** 0 for nothing, else 1 to `levels`. */
export function intensityLevel(value: number, max: number, levels = 4): number {
  return value > 0 && max > 0 ? clamp(Math.ceil((value / max) * levels), 1, levels) : 0
}

/** Heights in proportion to the largest value; anything above 0 stays visible. */
export function barHeights(values: readonly number[], full: number, least = 3): number[] {
  const largest = largestOf(values)
  return values.map((value) => (value > 0 ? Math.max(least, Math.round((value / largest) * full)) : 0))
}
