/*
 * Pins down the arithmetic and wording of the report figures, with the cases chosen at the edges:
 * rounding borders, ties, zero, losses and unknown costs. The functions under test are pure, so
 * each test passes plain values and needs no database. Where a test checks an order, its input is
 * arranged so that each tie-break shows in the result.
 */
import { expect, test } from 'vitest'
import { change } from './change'
import { busiest, byHour, byWeekday, mondayFirst } from './hours'
import { compactRupiah, shareText } from './number-texts'
import { profitLossSteps, waterfallLayout } from './profit-loss'
import { productMargin, rankProducts, slowProducts, topWithOthers } from './rankings'

// Halves round towards plus infinity: 995 after 1000 is -0.5%, which becomes 0 and flat, while
// 1005 is +0.5% and becomes 1. Dividing by the size of the earlier figure makes 50 after -100 a
// rise of 150%.
test.each([
  [0, 0, 0, 'flat'],
  [-5, 0, null, 'new'],
  [150, 100, 50, 'up'],
  [50, -100, 150, 'up'],
  [995, 1000, 0, 'flat'],
  [1005, 1000, 1, 'up'],
  [994, 1000, -1, 'down'],
])('%d after %d is %s percent, %s', (now, before, pct, direction) => {
  expect(change(now, before)).toEqual({ pct, direction })
})

// The unit is chosen by the rounded figure: 999,499 stays at 999 thousand, while 999,500 would
// round to 1000 and moves up to 1 million. Past the last unit the number just grows, as in 3400 T.
test.each([
  [Number.NaN, '0', '0'],
  [-0.2, '0', '0'],
  [999.6, '1000', '1000'],
  [1000, '1 rb', '1k'],
  [12_345, '12,3 rb', '12.3k'],
  [99_950, '100 rb', '100k'],
  [999_499, '999 rb', '999k'],
  [999_500, '1 jt', '1M'],
  [1_250_000, '1,3 jt', '1.3M'],
  [2_500_000_000, '2,5 M', '2.5B'],
  [3.4e15, '3400 T', '3400T'],
  [-2500, '-2,5 rb', '-2.5k'],
])('%d reads %s and %s', (amount, id, en) => {
  expect([compactRupiah(amount), compactRupiah(amount, 'en')]).toEqual([id, en])
})

// One decimal is kept below 10%, decided before rounding: 9.96 becomes 10.0 and reads "10%".
test.each([
  [1, 200, '0,5%'],
  [2, 3, '67%'],
  [9.96, 100, '10%'],
  [150, 100, '150%'],
  [-1, 100, '0%'],
  [1, 0, '0%'],
])('%d of %d is %s', (part, total, text) => {
  expect(shareText(part, total)).toBe(text)
})

test('the busiest slot goes by orders, then revenue, then its place', () => {
  // The two cells of hour 9 add up to 3 orders and 100 revenue, a tie with hour 8. Hour 24 and
  // weekday 7 have no slot and are skipped, but each of these cells still counts in the other
  // grouping.
  const cells = [
    { hour: 8, dow: 0, orders: 3, revenue: 100 },
    { hour: 9, dow: 1, orders: 2, revenue: 50 },
    { hour: 9, dow: 1, orders: 1, revenue: 50 },
    { hour: 24, dow: 2, orders: 3, revenue: 90 },
    { hour: 20, dow: 7, orders: 3, revenue: 101 },
  ]
  expect(busiest(byHour(cells))?.index).toBe(20)
  expect(busiest(byWeekday(cells))?.index).toBe(0)
  // Sunday and Monday tie in orders and revenue, so the one that comes first in the list wins;
  // with Sunday moved to the end that is Monday.
  expect(busiest(mondayFirst(byWeekday(cells)))).toEqual({ index: 1, orders: 3, revenue: 100 })
  expect(busiest(byHour([]))).toBeNull()
})

test('the steps to the profit close, also for a loss', () => {
  // Net sales are 1050 - 100 = 950, so service is 950 - 900 = 50. Then 950 - 600 = 350, and 350 +
  // 50 - 30 - 420 = -50.
  const figures = profitLossSteps({
    gross: 1000,
    afterDiscount: 900,
    revenue: 1050,
    tax: 100,
    cogs: 600,
    expenses: 420,
    konterIncome: 50,
    stockLoss: 30,
  })
  const { rows, min, max } = waterfallLayout(figures.steps)
  expect(rows.map(({ key, from, to }) => `${key} ${from} ${to}`)).toEqual([
    'gross 0 1000',
    'discount 1000 900',
    'service 900 950',
    'netSales 0 950',
    'cogs 950 350',
    'grossProfit 0 350',
    'konterIncome 350 400',
    'stockLoss 400 370',
    'expenses 370 -50',
    'netProfit 0 -50',
  ])
  expect([min, max, figures.margin, figures.netMargin]).toEqual([-50, 1000, 350 / 950, -50 / 950])
})

test('without sales only discount and service are left out, and no zero is negative', () => {
  const figures = profitLossSteps({
    gross: 0,
    afterDiscount: 0,
    revenue: 0,
    tax: 0,
    cogs: 0,
    expenses: 0,
    stockLoss: 0,
  })
  // `toEqual` tells -0 from 0, so a cost that was simply negated would fail here.
  expect(figures.steps.map(({ amount }) => amount)).toEqual([0, 0, 0, 0, 0, 0, 0])
  expect(figures).toMatchObject({ margin: 0, netMargin: 0 })
})

test('products of unknown cost rank behind a loss, and neither unsold ones nor the best are slow', () => {
  // Teh and gula differ only in name, which shows that capitals do not matter for the order; Roti
  // has the same quantity but less revenue.
  const rows = [
    { name: 'Teh', qty: 2, revenue: 500, tax: 0, cost: null },
    { name: 'Roti', qty: 2, revenue: 110, tax: 10, cost: 150 },
    { name: 'gula', qty: 2, revenue: 500, tax: 0, cost: null },
    { name: 'Kopi', qty: 0, revenue: 0, tax: 0, cost: 0 },
    { name: 'Beras', qty: 1, revenue: 900, tax: 0, cost: null },
  ]
  const names = (ranked: typeof rows) => ranked.map(({ name }) => name).join(' ')
  expect(names(rankProducts(rows, 'margin'))).toBe('Kopi Roti Beras gula Teh')
  expect(names(rankProducts(rows, 'qty', 3))).toBe('gula Teh Roti')
  expect(names(slowProducts(rows, []))).toBe('Beras Roti gula Teh')
  const best = rankProducts(rows, 'qty', 3)
  expect(
    names(slowProducts([...rows, { name: 'Teh', qty: 1, revenue: 6000, tax: 0, cost: null }], best)),
  ).toBe('Beras')
  // Roti earns 110 - 10 = 100 net at a cost of 150, so -0.5. Kopi has a cost but no revenue to
  // measure by, hence null.
  expect(rows.map(productMargin)).toEqual([null, -0.5, null, null, null])
})

test('the rest becomes one part only when there are too many', () => {
  const parts = [1, 4, 2].map((value) => ({ key: `k${value}`, label: '', value, orders: 1 }))
  expect(topWithOthers(parts, 3, 'Rest').map(({ key }) => key)).toEqual(['k4', 'k2', 'k1'])
  // The rest takes one of the 2 places: 4 stays, and 2 + 1 become 3.
  expect(topWithOthers(parts, 2, 'Rest')).toEqual([parts[1], { key: '__others', label: 'Rest', value: 3 }])
})
