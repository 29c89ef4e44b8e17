import { expect, test } from 'vitest'
import { nextView, type View } from './grid-view'
import { RowOffsets } from './row-offsets'

const NOTHING: View = { columns: 3, from: 0, to: 0, before: 0, after: 0 }
const sightAt = (top: number, rowCount = 1000) => ({ columns: 3, rowCount, top, height: 400 })

test.each([20, -20, 90, -350, 2000])('in steps of %i, every row in sight is drawn whole', (step) => {
  const offsets = new RowOffsets(100, 0)
  let view = NOTHING
  for (let top = 40_000, count = 0; count < 25; top += step, count++) {
    view = nextView(view, sightAt(top), offsets)
    expect(view.before).toBe(view.from * 100)
    for (let row = Math.floor(top / 100); row * 100 < top + 400; row++) {
      expect([row >= view.from, row < view.to, row !== view.ahead?.row]).toEqual([true, true, true])
    }
  }
})

test('a slow scroll changes the view once for each row, and that row may take its time', () => {
  const offsets = new RowOffsets(100, 0)
  const views = [nextView(NOTHING, { ...sightAt(1000), height: 440 }, offsets)]
  for (let top = 1010; top <= 1300; top += 10) {
    views.push(nextView(views.at(-1) ?? NOTHING, { ...sightAt(top), height: 440 }, offsets))
  }
  expect([...new Set(views)].map(({ ahead }) => ahead?.row)).toEqual([undefined, 18, 19, 20])
})

test('a list that has become shorter keeps no row and no space that it has lost', () => {
  const offsets = new RowOffsets(100, 0)
  const long = nextView(NOTHING, sightAt(0, 9), offsets)
  expect(nextView(long, sightAt(0, 8), offsets)).toMatchObject({ to: 8, after: 0 })
  expect(nextView(long, sightAt(0, 7), offsets)).toMatchObject({ to: 7, after: 0 })
})
