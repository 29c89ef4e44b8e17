import type { RowOffsets } from './row-offsets'

/** What is drawn of a long list. */
export interface View {
  columns: number
  /** The drawn rows; the last one is no longer among them. */
  from: number
  to: number
  /** The space that the rows above and below them take. */
  before: number
  after: number
  /** The row that a scroll has just added out of sight: there is no hurry with it. */
  ahead?: { row: number; height: number } | undefined
}

/** The window on a list; `top` counts from the first row. */
interface Sight {
  columns: number
  rowCount: number
  top: number
  height: number
}

/** How much is drawn above and below the window, as a share of its height. */
const DRAWN_AHEAD = 0.75
/** The share by which the space below may be wrong: only the scroll bar tells of it. */
const SLACK = 0.01

/** Gives `last` itself while that will do, as every other view costs a layout and a painting of the list. */
export function nextView(last: View, { columns, rowCount, top, height }: Sight, offsets: RowOffsets): View {
  const margin = height * DRAWN_AHEAD
  const from = offsets.rowAt(top - margin, rowCount)
  const to = Math.min(rowCount, offsets.rowAt(top + height + margin, rowCount) + 1)
  const spaceAfter = (row: number) => offsets.topOf(rowCount) - offsets.topOf(row)
  const isInSight = (row: number) => offsets.topOf(row + 1) > top && offsets.topOf(row) < top + height
  const next = { columns, from, to, before: offsets.topOf(from), after: spaceAfter(to) }
  if (columns !== last.columns || last.to > rowCount) return next

  // A row that is left behind goes when the next one comes.
  const hasTheRows = [0, 1].includes(from - last.from) && [0, 1].includes(last.to - to)
  const hasTheSpace =
    last.before === offsets.topOf(last.from) &&
    Math.abs(last.after - spaceAfter(last.to)) <= last.after * SLACK
  if (hasTheRows && hasTheSpace && !(last.ahead && isInSight(last.ahead.row))) return last

  const row = to === last.to + 1 ? last.to : from === last.from - 1 ? from : null
  return row === null || isInSight(row) ? next : { ...next, ahead: { row, height: offsets.heightOf(row) } }
}
