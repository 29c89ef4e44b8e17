/*
 * Seeds a fresh test shop at two fixed moments and checks the returned counts, the paid and held
 * totals, the remaining stock and the state of each station on the board.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../../core/testing/test-shop'
import { boardCards } from '../../editions/arena/board/board-cards'
import { loadBoard } from '../../editions/arena/board/load-board'
import { seedArenaDemoData } from './seed-arena'

// Yesterday is a Tuesday in the first case and a Sunday in the second. The 8,750 between the
// takings is 1.75 hours on meja1 at the weekend difference of 5,000.
test.each([
  { now: '2026-03-11T14:30:20', takings: 396_083 },
  { now: '2026-03-09T00:10:00', takings: 404_833 },
])('at $now yesterday took $takings, and the board shows every state', async ({ now: time, takings }) => {
  const db = await openTestShop()
  const now = new Date(time).getTime()
  expect(await seedArenaDemoData(db, null, { now })).toEqual({ stations: 8, sessions: 16 })
  const values = async (sql: string) => (await db.getAll<object>(sql)).flatMap(Object.values)
  expect(await values("SELECT TOTAL(grand_total) FROM orders WHERE status = 'PAID'")).toEqual([takings])
  expect(await values("SELECT grand_total FROM orders WHERE status = 'HELD' ORDER BY 1")).toEqual([
    10_000, 16_000, 18_000,
  ])
  // Held bills take no stock: mi goes 40 - 1 - 2 - 1 = 36 through paid sales alone.
  expect(await values('SELECT stock FROM products ORDER BY rowid')).toEqual([36, 22, 0, 44, 46, 0, 0])

  const { stations, sessions } = await loadBoard(db)
  expect(
    boardCards(stations, sessions, 5, now).map(
      ({ state, alert, reservation }) => alert ?? reservation?.status ?? state,
    ),
  ).toEqual(['PLAYING', 'soon', 'PAUSED', 'FREE', 'over', 'FREE', 'PLAYING', 'RESERVED'])
})
