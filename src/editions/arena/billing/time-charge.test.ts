/*
 * Checks how played time becomes billed minutes and rupiah, and how clocks, stored billing rules
 * and typed minutes are read. The table of charges runs short sessions through `timeCharge` and
 * compares its lines as compact text. Every stint gets a fixed start and end from the helpers, so
 * the results do not depend on when the tests run.
 */
import { expect, test } from 'vitest'
import { EVENING_RATE, FLAT_RATE, timeAt } from '../testing/arena-fixtures'
import { DEFAULT_BILLING, parseBillingRule, parseMinutes } from './billing-rule'
import { clockText, shortClock } from './play-texts'
import type { RateRule } from './rate-windows'
import { type Stint, timeAlert, timeCharge } from './time-charge'

/**
 * `days` shifts the start and the end separately, so `[0, 1]` ends on the next day.
 */
const stint = (stationName: string, rule: RateRule, from: string, to: string, days = [0, 0]): Stint => ({
  stationName,
  rule,
  startedAt: timeAt(from, days[0]),
  endedAt: timeAt(to, days[1]),
})
/**
 * The expected amounts below follow from 6,000 an hour for A, 9,000 from 18:00, and 12,000 an hour
 * for B.
 */
const evening = (from: string, to: string) => stint('A', EVENING_RATE, from, to)
const flat = (from: string, to: string) => stint('B', FLAT_RATE, from, to)
const HOUR_PACKAGE = { minutes: 60, price: 24_000 }
/**
 * The hours of the evening window are still in this rule, but a weekend rule ignores them.
 */
const weekend: RateRule = { ...EVENING_RATE, altKind: 'WEEKEND' }

// In the first case 87 minutes round up to 90: 40 before 18:00 cost 4,000, and the last piece
// takes the other 50 for 7,500. In the overtime case the package covers 40 minutes on A and 20 on
// B, which leaves 22 that round up to 30, not to the minimum of 60.
test.each([
  {
    name: 'rounding goes to the last rate',
    segments: [evening('17:20', '18:47')],
    lines: ['A 40 4000', 'A alt 50 7500'],
  },
  { name: 'the minimum', segments: [flat('10:00', '10:20:30')], minMinutes: 60, lines: ['B 60 12000'] },
  { name: 'nothing played costs nothing', segments: [flat('10:00', '10:00')], minMinutes: 60, lines: [] },
  {
    name: 'but for its package',
    segments: [flat('10:00', '10:00')],
    pkg: HOUR_PACKAGE,
    lines: ['B 60 24000'],
  },
  {
    name: 'overtime has no minimum',
    segments: [evening('17:00', '17:40'), flat('17:40', '18:22')],
    pkg: HOUR_PACKAGE,
    minMinutes: 60,
    lines: ['A 60 24000', 'B 30 6000'],
  },
  {
    name: 'seconds carry over',
    segments: [evening('10:00', '10:10:30'), flat('11:00', '11:10:30')],
    step: 1,
    lines: ['A 10 1000', 'B 11 2200'],
  },
  {
    name: 'stints at one rate are one line',
    segments: [flat('10:00', '10:20'), flat('10:50', '11:00')],
    lines: ['B 30 6000'],
  },
  {
    name: 'a window across midnight',
    segments: [stint('A', { ...EVENING_RATE, altFrom: 1320, altTo: 120 }, '21:00', '03:00', [0, 1])],
    lines: ['A 120 12000', 'A alt 240 36000'],
  },
  {
    name: 'equal ends are the whole day',
    segments: [stint('A', { ...EVENING_RATE, altTo: 1080 }, '17:00', '19:00')],
    lines: ['A alt 120 18000'],
  },
  {
    name: 'half a window is none',
    segments: [stint('A', { ...EVENING_RATE, altTo: null }, '19:00', '20:00')],
    lines: ['A 60 6000'],
  },
  {
    name: 'from Friday to Monday',
    segments: [stint('A', weekend, '23:30', '00:30', [3, 6])],
    lines: ['A 60 6000', 'A alt 2880 432000'],
  },
])('$name', ({ segments, pkg = null, step = 15, minMinutes = 0, lines }) => {
  // `now` has no effect here, since each stint has its own end.
  const charge = timeCharge({ segments, now: 0, rule: { step, minMinutes }, pkg })
  expect(
    charge.lines.map((line) => `${line.stationName}${line.alt ? ' alt' : ''} ${line.minutes} ${line.amount}`),
  ).toEqual(lines)
  // The amounts per stint must add up to the total of the lines, with the package price shared out
  // among them.
  expect(charge.segments.reduce((total, { amount }) => total + amount, 0)).toBe(charge.total)
})

test('the price of a package is shared by the time on each station, to the rupiah', () => {
  const sharesOf = (segments: Stint[], price: number) =>
    timeCharge({ segments, now: 0, rule: DEFAULT_BILLING, pkg: { minutes: 60, price } }).segments
  // The package covers 40 and 20 minutes, so its price splits into 16,000 and 8,000. The second
  // stint adds 30 minutes of overtime for 6,000, which makes 50 minutes and 14,000.
  expect(sharesOf([evening('17:00', '17:40'), flat('17:40', '18:22')], 24_000)).toEqual([
    { minutes: 40, amount: 16_000 },
    { minutes: 50, amount: 14_000 },
  ])
  // Each share is 33 with an equal remainder, so the one rupiah left over goes to the first stint.
  const thirds = [flat('10:00', '10:10'), flat('11:00', '11:10'), flat('12:00', '12:10')]
  expect(sharesOf(thirds, 100).map(({ amount }) => amount)).toEqual([34, 33, 33])
})

// Both limits are inclusive: exactly five minutes left is `soon`, and exactly zero is `over`
// though the clock shows no plus yet. The short clock drops seconds but keeps the sign.
test.each([
  { ms: 3_725_000, clock: '1:02:05', short: '1:02', alert: null },
  { ms: 300_000, clock: '05:00', short: '0:05', alert: 'soon' },
  { ms: 0, clock: '00:00', short: '0:00', alert: 'over' },
  { ms: -30_000, clock: '+00:30', short: '+0:00', alert: 'over' },
  { ms: -3_600_000, clock: '+1:00:00', short: '+1:00', alert: 'over' },
])('$ms left reads $clock', ({ ms, clock, short, alert }) => {
  expect([clockText(ms), shortClock(ms), timeAlert(ms, 5)]).toEqual([clock, short, alert])
})

// An unknown step falls back to 15, while minutes out of range are clamped: 700 becomes 600 and -3
// becomes 0. A stored null reads as the number 0, so the warning time does not take its default of
// 5.
test.each([
  ['', [15, 0, 5]],
  ['null', [15, 0, 5]],
  ['[30]', [15, 0, 5]],
  ['{"step":20,"minMinutes":700,"warnMinutes":-3}', [15, 600, 0]],
  ['{"step":"30","minMinutes":"x","warnMinutes":null}', [30, 0, 0]],
])('the stored rule %j', (stored, numbers) => {
  // The values come in the order in which `parseBillingRule` builds them: step, minimum, warning.
  expect(Object.values(parseBillingRule(stored))).toEqual(numbers)
})

test('typed minutes are from 1 to 1440', () => {
  expect(['0120', ' 1440', '0', '', '1441', '1,5'].map(parseMinutes)).toEqual([
    120,
    1440,
    null,
    null,
    null,
    null,
  ])
})
