import { wholeOf } from './scales'

/** Its fractions are of the full turn, clockwise from twelve o'clock. */
export interface DonutSegment {
  /** The place of its value, counting those that got no segment too. */
  index: number
  value: number
  fraction: number
  start: number
  end: number
}

export function donutSegments(values: readonly number[]): DonutSegment[] {
  const total = wholeOf(values)
  let end = 0
  return values.flatMap((value, index) => {
    if (value <= 0) return []
    const [start, fraction] = [end, value / total]
    end += fraction
    return { index, value, fraction, start, end }
  })
}

/** The place of the value under a touch, given from the centre; a touch may miss the ring by a little. */
export function segmentAt(
  dx: number,
  dy: number,
  inner: number,
  outer: number,
  segments: readonly DonutSegment[],
): number | null {
  const distance = Math.hypot(dx, dy)
  if (distance < inner - SLOP || distance > outer + SLOP) return null
  const turn = (Math.atan2(dx, -dy) / (2 * Math.PI) + 1) % 1
  return (segments.find(({ start, end }) => start <= turn && turn < end) ?? segments.at(-1))?.index ?? null
}

const SLOP = 8
