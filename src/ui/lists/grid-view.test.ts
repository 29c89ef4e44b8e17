/*
 * Walks simulated scrolls through `nextView` over rows of 100 pixels without a gap, so that the
 * expected rows and spaces can be worked out by hand. Each view goes back in as `last`, since the
 * result depends on it. `runAfter` is checked alone; the scrolls hand in their run themselves.
 */
import { expect, test } from 'vitest'
import { nextView, runAfter, type View } from './grid-view'
import { RowOffsets } from './row-offsets'

const NOTHING: View = { columns: 3, from: 0, to: 0, before: 0, after: 0 }
const sightAt = (top: number, rowCount = 1000) => ({ columns: 3, rowCount, top, height: 400, run: 0 })

test.each([20, -20, 90, -350, 2000])('in steps of %i, every row in sight is drawn whole', (step) => {
  const offsets = new RowOffsets(100, 0)
  let view = NOTHING
  for (let top = 40_000, count = 0; count < 25; top += step, count++) {
    view = nextView(view, { ...sightAt(top), run: count * step }, offsets)
    expect(view.before).toBe(view.from * 100)
    for (let row = Math.floor(top / 100); row * 100 < top + 400; row++) {
      expect([row >= view.from, row < view.to, row !== view.ahead?.row]).toEqual([true, true, true])
    }
  }
})

test('a slow scroll changes the view once for each row, and that row may take its time', () => {
  const offsets = new RowOffsets(100, 0)
  const views = [nextView(NOTHING, { ...sightAt(1000), height: 440 }, offsets)]
  // The lower edge is `top` + 440 + 330: 1770 at first, in row 17. At a `top` of 1030 it reaches
  // 1800 and row 18 comes, then one more every 100 pixels.
  for (let top = 1010; top <= 1300; top += 10) {
    views.push(nextView(views.at(-1) ?? NOTHING, { ...sightAt(top), height: 440 }, offsets))
  }
  // The set compares by identity, so an equal copy would count as a change.
  expect([...new Set(views)].map(({ ahead }) => ahead?.row)).toEqual([undefined, 18, 19, 20])
})

test.each([
  { step: 20, from: 397, to: 411 },
  { step: -20, from: 394, to: 408 },
])('a long scroll in steps of $step draws further its way, a row at a time', ({ step, ...rows }) => {
  const offsets = new RowOffsets(100, 0)
  let view = nextView(NOTHING, sightAt(40_010 - 50 * step), offsets)
  for (let count = 1; count <= 50; count++) {
    const next = nextView(view, { ...sightAt(40_010 + (count - 50) * step), run: count * step }, offsets)
    expect(Math.max(next.to - view.to, view.from - next.from)).toBeLessThanOrEqual(1)
    view = next
  }
  // Downwards the lead has reached its cap of 300: 40,010 - 300 lies in row 397, and 40,010 + 400
  // + 300 + 300 in row 410, so `to` is 411.
  expect(view).toMatchObject(rows)
})

test.each([
  { what: 'going on', run: 300, step: 20, after: 320 },
  { what: 'a look without a step', run: -300, step: 0, after: -300 },
  { what: 'turning', run: 300, step: -20, after: -20 },
  { what: 'a jump', run: 300, step: 2000, after: 0 },
])('the run after $what', ({ run, step, after }) => {
  expect(runAfter(run, step, 400)).toBe(after)
})

test('a list that has become shorter keeps no row and no space that it has lost', () => {
  const offsets = new RowOffsets(100, 0)
  const long = nextView(NOTHING, sightAt(0, 9), offsets)
  // Of 9 rows the first view draws 8 and leaves 100 pixels below. With 8 rows only that space is
  // wrong; with 7, `to` itself lies past the end.
  expect(nextView(long, sightAt(0, 8), offsets)).toMatchObject({ to: 8, after: 0 })
  expect(nextView(long, sightAt(0, 7), offsets)).toMatchObject({ to: 7, after: 0 })
})
