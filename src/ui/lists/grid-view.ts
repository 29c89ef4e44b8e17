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
  /** How far it has been scrolled since it last turned; below 0 when upwards. */
  run: number
}

/** How much is drawn above and below the window, as a share of its height. */
const DRAWN_AHEAD = 0.75
/** In pixels: over a phone on its side the keyboard leaves hardly any window, and the row that is typed into must stay. */
const LEAST_AHEAD = 300
/** How much more is drawn where a scroll is heading: the browser moves on while a slow phone is busy. */
const LEAD = 0.75
/** The share by which the space below may be wrong: only the scroll bar tells of it. */
const SLACK = 0.01

/** The run after one more step. A jump is no scroll: nothing says that another follows. */
export function runAfter(run: number, step: number, height: number): number {
  if (Math.abs(step) > height) return 0
  return step * run < 0 ? step : run + step
}

/** Gives `last` itself while that will do, as every other view costs a layout and a painting of the list. */
export function nextView(last: View, sight: Sight, offsets: RowOffsets): View {
  const { columns, rowCount, top, height, run } = sight
  const margin = Math.max(height * DRAWN_AHEAD, LEAST_AHEAD)
  // It grows with the run, or the start of every scroll would have several rows to draw at once.
  const lead = Math.min(Math.abs(run) / 2, height * LEAD)
  const from = offsets.rowAt(top - margin - (run < 0 ? lead : 0), rowCount)
  const to = Math.min(rowCount, offsets.rowAt(top + height + margin + (run > 0 ? lead : 0), rowCount) + 1)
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
