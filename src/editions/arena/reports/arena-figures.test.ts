/*
 * Runs the arena's report figures on a test database, from played and paid sessions through the
 * report queries to the finished rows. Use is measured by when play took place, and revenue by
 * when the sale was paid, so the tests place their sessions and their periods accordingly.
 */
import { expect, test } from 'vitest'
import { archiveProduct } from '../../../catalog/products/product-store'
import { addProduct } from '../../../catalog/testing/catalog-fixtures'
import { DAY, localOffsetMs } from '../../../core/format/day'
import { openTestShop } from '../../../core/testing/test-shop'
import { pctText } from '../../../reports/maths/number-texts'
import { lineOf, refund, sell } from '../../../sales/testing/sale-fixtures'
import { serviceSaleInput } from '../../booking/sale/service-sale-input'
import { cancelSession, moveSession, pauseSession, resumeSession, stopSession } from '../sessions/play-store'
import { sessionCheckoutCart } from '../sessions/session-checkout'
import { addSnack, changeSnacks } from '../snacks/snack-changes'
import { listStations } from '../stations/station-store'
import { addStation, startPlay, timeAt } from '../testing/arena-fixtures'
import { busyHours, hoursText, rentVsSnacks, stationRevenue, stationUsage } from './arena-figures'
import { loadPaidPlay, loadPlaySegments, loadProductSales } from './arena-report-store'

const range = { from: timeAt('00:00'), to: timeAt('00:00', 1) }
/**
 * The offset is taken from the same day as the range, so that the hours expected below are local
 * ones.
 */
const offsetMs = localOffsetMs(new Date(range.from))

test('use is clipped to the period, and counts what runs but not what was canceled', async () => {
  const db = await openTestShop()
  const [ten, two, gone] = [
    await addStation(db, 'Meja 10'),
    await addStation(db, 'Meja 2'),
    await addStation(db, 'Lama'),
  ]
  // Starts the evening before, so 1j 30m of its two hours falls inside the period.
  await stopSession(db, await startPlay(db, ten, { now: timeAt('23:30') - DAY }), timeAt('01:30'))
  await cancelSession(db, await startPlay(db, ten, { now: timeAt('05:00') }), timeAt('06:00'))
  // Never stopped: its end is the 15:10 handed to the query, which makes 1j 30m as well. The tie
  // with Meja 10 is settled by the number in the name.
  await startPlay(db, two, { now: timeAt('13:40') })
  // Runs on into the next day, so 15 minutes are left after clipping.
  await stopSession(db, await startPlay(db, gone, { now: timeAt('23:45') }), timeAt('02:00', 1))
  // Deleted after its play, so its name has to come from the stint.
  await db.run('UPDATE arena_stations SET deleted_at = 1 WHERE id = ?', [gone])

  const spans = await loadPlaySegments(db, range.from, range.to, timeAt('15:10'))
  const usage = stationUsage(await listStations(db), spans, range, offsetMs)
  expect(usage.rows.map((row) => `${row.name} ${row.sessions} ${hoursText(row.usedMs)}`)).toEqual([
    'Meja 2 1 1j 30m',
    'Meja 10 1 1j 30m',
    'Lama 1 15m',
  ])
  // The first play begins at 00:00 and the last is cut at 24:00, a window of 24 hours. The 3j 15m
  // played, over two remaining stations of 24 hours each, is 195 / 2880 minutes, or 7%.
  expect([hoursText(usage.windowMs), pctText(usage.pct)]).toEqual(['24j', '7%'])
  // Hour 0 has minutes but no start, as that session began the day before.
  const busy = busyHours(spans, range, offsetMs).filter(({ minutes }) => minutes > 0)
  expect(busy.map(({ index, minutes, starts }) => `${index}: ${minutes} ${starts}`)).toEqual([
    '0: 60 0',
    '1: 30 0',
    '13: 20 1',
    '14: 60 0',
    '15: 10 0',
    '23: 15 1',
  ])
})

test('a session that was paused over midnight did not begin again', async () => {
  const db = await openTestShop()
  const id = await startPlay(db, await addStation(db, 'A'), { now: timeAt('23:00') - DAY })
  // The stint before the pause ends outside the period, so the one from 00:30 is the first that
  // the query returns. Its session still carries the start of 23:00.
  await pauseSession(db, id, timeAt('23:30') - DAY)
  await resumeSession(db, id, timeAt('00:30'))
  const spans = await loadPlaySegments(db, range.from, range.to, timeAt('01:00'))
  expect(busyHours(spans, range, offsetMs)[0]).toMatchObject({ minutes: 30, starts: 0 })
})

test('a session that moved splits its rent, and takes its snacks along, also one that is no longer sold', async () => {
  const db = await openTestShop()
  const [a, b] = [await addStation(db, 'A'), await addStation(db, 'B', { rate: 6000 })]
  const tea = await addProduct(db, { price: 5000 })
  // Played 40 days ago but paid now, so it must turn up by its payment and not by its play.
  const id = await startPlay(db, a, { now: timeAt('10:00') - 40 * DAY })
  await moveSession(db, id, b, timeAt('11:00') - 40 * DAY)
  // The tea joins the session before it is archived, so the 5000 of snacks at B shows that the
  // sale still carries it.
  await changeSnacks(db, id, addSnack(tea, null))
  await archiveProduct(db, tea.id)
  await stopSession(db, id, timeAt('11:30') - 40 * DAY)
  const cart = await sessionCheckoutCart(db, id)
  const { id: orderId } = await sell(db, { cart, ...serviceSaleInput(cart) })
  // A sale without a session: its 10.000 counts in the share of snacks, 15.000 against 15.000 of
  // rent, but not in the amount per session.
  await sell(db, { lines: [lineOf(await addProduct(db, { price: 5000 }), 2)] })

  const [from, to] = [Date.now() - DAY, Date.now() + DAY]
  const { segments, sessions } = await loadPaidPlay(db, from, to)
  expect(stationRevenue(segments, sessions)).toMatchObject([
    { name: 'A', rent: 12_000, snacks: 0, sessions: 1 },
    { name: 'B', rent: 3000, snacks: 5000, sessions: 1 },
  ])
  expect(rentVsSnacks(sessions, await loadProductSales(db, from, to))).toMatchObject({
    rentShare: 0.5,
    perSession: 20_000,
  })

  const earned = async () => {
    const paid = await loadPaidPlay(db, from, to)
    return stationRevenue(paid.segments, paid.sessions).map(({ rent, snacks }) => [rent, snacks])
  }
  // Its lines are the time at A and at B, 15.000 together, and the tea. Time that is given back lowers both alike.
  await refund(db, orderId, [0, 1, 1])
  // The 3000 for B is refunded, so 12.000 of 15.000 is kept, a factor of 0.8: 12.000 becomes 9600
  // and 3000 becomes 2400.
  expect(await earned()).toEqual([
    [9600, 0],
    [2400, 0],
  ])
  // A canceled order takes its session out of both lists.
  await db.run("UPDATE orders SET status = 'CANCELED'")
  expect(await loadPaidPlay(db, from, to)).toEqual({ segments: [], sessions: [] })
})
