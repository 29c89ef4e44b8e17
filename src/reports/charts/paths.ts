/** In the pixels of a chart, from its top left corner. */
export interface PlotPoint {
  x: number
  y: number
}

/** Points stand from edge to edge; a single one in the middle. */
export function pointX(index: number, length: number, width: number): number {
  return length <= 1 ? width / 2 : (index * width) / (length - 1)
}

/** Negative values lie on the baseline. */
export function toPoints(values: readonly number[], width: number, height: number, top: number): PlotPoint[] {
  return values.map((value, index) => ({
    x: pointX(index, values.length, width),
    y: height - (Math.max(0, value) / (top > 0 ? top : 1)) * height,
  }))
}

/** A curve that never swings beyond its points (Fritsch–Carlson), so it shows no sales that were not made. */
export function smoothPath(points: readonly PlotPoint[]): string {
  const [first] = points
  if (!first) return ''
  const curves = withTangents(stretchesOf(points)).map(({ from, to, entry, exit }) => {
    const third = (to.x - from.x) / 3
    return ` C${numbers(from.x + third, from.y + entry * third, to.x - third, to.y - exit * third, to.x, to.y)}`
  })
  return `M${numbers(first.x, first.y)}${curves.join('')}`
}

/** The line, closed down to the baseline. */
export function areaPath(line: string, points: readonly PlotPoint[], baseY: number): string {
  const [first, last] = [points[0], points.at(-1)]
  if (!first || !last || points.length < 2) return ''
  return `${line} L${numbers(last.x, baseY)} L${numbers(first.x, baseY)} Z`
}

interface Stretch {
  from: PlotPoint
  to: PlotPoint
  slope: number
  /** The tangents at its two ends. */
  entry: number
  exit: number
}

function stretchesOf(points: readonly PlotPoint[]): Stretch[] {
  return points.flatMap((to, index) => {
    const from = points[index - 1]
    if (!from) return []
    const slope = to.x === from.x ? 0 : (to.y - from.y) / (to.x - from.x)
    return { from, to, slope, entry: slope, exit: slope }
  })
}

/** Neighbours share a tangent: each stretch flattens what the one before it left, and hands that back. */
function withTangents(stretches: Stretch[]): Stretch[] {
  for (const [index, stretch] of stretches.entries()) {
    const { slope } = stretch
    const [before, after] = [stretches[index - 1], stretches[index + 1]]
    if (before) stretch.entry = before.exit
    if (after) stretch.exit = slope * after.slope <= 0 ? 0 : (slope + after.slope) / 2
    const steepness = slope === 0 ? 0 : Math.hypot(stretch.entry / slope, stretch.exit / slope)
    if (steepness > 3) {
      stretch.entry *= 3 / steepness
      stretch.exit *= 3 / steepness
    }
    if (before) before.exit = stretch.entry
  }
  return stretches
}

const numbers = (...values: number[]) => values.map((value) => Math.round(value * 100) / 100).join(' ')
