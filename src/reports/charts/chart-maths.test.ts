/*
 * Pins down the arithmetic behind the charts: scales and ticks, label choice and placement, hit
 * tests, curve paths and ring segments. The functions take plain numbers, so no component is
 * rendered. Many cases sit right at a limit, where a changed comparison or rounding shows first.
 */
import { expect, test } from 'vitest'
import { donutSegments, segmentAt } from './donut-segments'
import { placeLabels } from './label-places'
import { areaPath, smoothPath, toPoints } from './paths'
import { barHeights, columnAtX, indexAtX, intensityLevel, labelIndexes, niceMax, yTicks } from './scales'

// Tops are 1, 2, 2.5 or 5 times a power of ten: 21 goes to 25, but 26 to 50. A figure that is
// round already stays, and NaN, zero or less gives 1, so that dividing by the top is possible.
test('a scale ends at the next round number', () => {
  const values = [Number.NaN, -3, 0, 0.3, 7, 10, 11, 21, 26, 100, 250, 251, 1001, 3.2e9]
  expect(values.map(niceMax)).toEqual([1, 1, 1, 0.5, 10, 10, 20, 25, 50, 100, 250, 500, 2000, 5e9])
})

test.each([
  { largest: 0, ticks: [0, 1] },
  { largest: 2, ticks: [0, 1, 2] },
  { largest: 2.2, ticks: [0, 2.5] },
  { largest: 3, ticks: [0, 1, 2, 3, 4, 5] },
  { largest: 7, ticks: [0, 2, 4, 6, 8, 10] },
  { largest: 21, ticks: [0, 5, 10, 15, 20, 25] },
  { largest: 4100, ticks: [0, 1000, 2000, 3000, 4000, 5000] },
  { largest: 9e5, ticks: [0, 250_000, 500_000, 750_000, 1e6] },
  { largest: 1.2e9, ticks: [0, 5e8, 1e9, 1.5e9, 2e9] },
])('the lines of a scale for $largest stand at figures that their labels can say', ({ largest, ticks }) => {
  expect(yTicks(largest)).toEqual(ticks)
})

// Both ends are kept and the rest is spread and rounded: 8 places with 5 labels step by 7 / 4, so
// 1.75, 3.5 and 5.25 become 2, 4 and 5.
test.each([
  [0, 4, []],
  [3, 4, [0, 1, 2]],
  [8, 5, [0, 2, 4, 5, 7]],
  [31, 5, [0, 8, 15, 23, 30]],
])('%i places with %i labels', (length, count, indexes) => {
  expect(labelIndexes(length, count)).toEqual(indexes)
})

// Points sit on the edges and columns fill the width, so they split differently. Three points over
// 100 stand at 0, 50 and 100 and change over at 25; 24 columns over 240 are 10 wide each. A width
// of 0 gives place 0.
test('a touch beyond an end picks that end', () => {
  expect([-9, 24, 26, 500].map((x) => indexAtX(x, 100, 3))).toEqual([0, 0, 1, 2])
  expect([-9, 9.9, 10, 240].map((x) => columnAtX(x, 240, 24))).toEqual([0, 0, 1, 23])
  expect([indexAtX(5, 0, 3), columnAtX(5, 0, 24)]).toEqual([0, 0])
})

// Levels are quarters rounded up, so 25 of 100 is level 1 and 26 is level 2, and 150 stops at 4. A
// bar for 1 of 1000 would be 0.12 high and is raised to 3.
test('whatever is above zero stays visible', () => {
  expect([0, 1, 25, 26, 76, 150].map((value) => intensityLevel(value, 100))).toEqual([0, 1, 1, 2, 4, 4])
  expect(barHeights([-5, 0, 1, 500, 1000], 120)).toEqual([0, 0, 3, 60, 120])
})

test('a peak is flat, and its area closes on the baseline', () => {
  const points = toPoints([-4, 10, 0], 60, 30, 10)
  expect(areaPath(smoothPath(points), points, 30)).toBe(
    'M0 30 C10 20 20 0 30 0 C40 0 50 20 60 30 L60 30 L0 30 Z',
  )
  // A single value stands in the middle of the width.
  expect(smoothPath(toPoints([5], 60, 30, 10))).toBe('M30 15')
  expect(areaPath('', [], 30)).toBe('')
})

test('the curve never swings beyond its points', () => {
  const points = toPoints([0, 0, 1, 100, 101, 400, 3, 2, 2, 900, 0], 300, 100, 900)
  // The piece before the first `C` is the starting move, so 11 points leave 10 curves.
  const curves = smoothPath(points).split(' C').slice(1)
  expect(curves).toHaveLength(10)
  for (const [index, curve] of curves.entries()) {
    // Each curve lists two control points and its end as x and y in turn. A Bézier curve stays
    // within the hull of its points, so checking those y values covers the whole curve.
    const ends = points.slice(index, index + 2).map(({ y }) => y)
    for (const y of curve.split(' ').filter((_, place) => place % 2 === 1)) {
      expect(Number(y)).toBeGreaterThan(Math.min(...ends) - 0.01)
      expect(Number(y)).toBeLessThan(Math.max(...ends) + 0.01)
    }
  }
})

// The ring spans 62 to 88 with 8 of slack on both sides, so distances 54 and 96 still hit and 97
// misses. The negative value gets no segment, yet the third value keeps index 2.
test('a touch on the ring finds its slice, counting those without an arc', () => {
  const segments = donutSegments([5, -2, 5])
  const at = (dx: number, dy: number) => segmentAt(dx, dy, 62, 88, segments)
  expect([at(0, -75), at(96, 0), at(-54, 0), at(97, 0), at(0, 0)]).toEqual([0, 0, 2, null, null])
  expect(segmentAt(75, 0, 62, 88, donutSegments([0, 0]))).toBeNull()
})

// Labels 20 wide are pushed inside, so a centre of 0 gives a left of 0. Merely touching is too
// close, and the last label wins over its neighbour: 90 stays and 80 goes.
test.each([
  { centres: [0, 50, 100], lefts: [0, 40, 80] },
  { centres: [10, 30, 50, 70, 90], lefts: [0, null, 40, null, 80] },
  { centres: [10, 45, 80, 90], lefts: [0, 35, null, 80] },
  { centres: [], lefts: [] },
])('labels at $centres stay inside and apart', ({ centres, lefts }) => {
  expect(
    placeLabels(
      centres.map((centre) => ({ centre, width: 20 })),
      0,
      100,
    ),
  ).toEqual(lefts)
})
