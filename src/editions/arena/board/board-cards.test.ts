/*
 * Checks the board's cards against a test database, from stored stations and sessions through to
 * alert keys, reservations, groups and the count for the button.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../../../core/testing/test-shop'
import { listStations } from '../stations/station-store'
import { addStation, reserve, startPlay, timeAt } from '../testing/arena-fixtures'
import { alertKeys, boardCards, groupCards } from './board-cards'
import { countArenaAlerts, loadBoard } from './load-board'

// The package ends at 19:00 and warns 5 minutes ahead, so 18:55 is already "soon". At 19:16 the
// late reservation joins the package that is over, which makes 2.
test.each([
  { clock: '17:59', alerts: [], isBooked: false, count: 0 },
  { clock: '18:00', alerts: [], isBooked: true, count: 0 },
  { clock: '18:55', alerts: ['soon'], isBooked: true, count: 1 },
  { clock: '19:15:59', alerts: ['over'], isBooked: true, count: 1 },
  { clock: '19:16', alerts: ['over'], isBooked: true, count: 2 },
])('a package and a reservation for 19:00, seen at $clock', async ({ clock, alerts, isBooked, count }) => {
  const db = await openTestShop()
  const station = await addStation(db, 'A')
  await startPlay(db, station, { pkg: { name: 'P', minutes: 120, price: 1 }, now: timeAt('17:00') })
  // The later reservation is stored first, so a card that took the first one stored would fail.
  await reserve(db, station, { at: timeAt('20:00') })
  const first = await reserve(db, station)
  const { stations, sessions } = await loadBoard(db)
  const cards = boardCards(stations, sessions, 5, timeAt(clock))
  expect(alertKeys(cards)).toEqual(alerts.map((alert) => `${station}:${alert}`))
  expect(cards[0]?.reservation?.id).toBe(isBooked ? first : undefined)
  expect(await countArenaAlerts(db, 5, timeAt(clock))).toBe(count)
})

test('groups stand as they first appear, and the stations without one last', async () => {
  const db = await openTestShop()
  // Each station is named by its index, so "0,3" stands for the two of group B and "1" for the one
  // without a group.
  for (const [index, group] of ['B', '', 'A', 'B'].entries()) await addStation(db, String(index), { group })
  const groups = groupCards(boardCards(await listStations(db), [], 5, 0))
  expect(groups.map(({ cards }) => cards.map(({ station }) => station.name).join())).toEqual([
    '0,3',
    '2',
    '1',
  ])
})
