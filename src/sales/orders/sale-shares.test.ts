/*
 * Checks what a sale's receipt can tell beyond its goods: a rental's return and deposit, a
 * tenant's bill paid from a deposit, and a play session's stations and time. Each test switches to
 * the edition concerned before it opens a shop, then reads the shares of a sale. Rentals and play
 * sessions are inserted by hand, so that their times are small fixed offsets from zero.
 */
import { expect, test } from 'vitest'
import { addProduct } from '../../catalog/testing/catalog-fixtures'
import { runAs } from '../../core/testing/test-edition'
import { openTestShop } from '../../core/testing/test-shop'
import { sell } from '../testing/sale-fixtures'
import { getSaleShares } from './sale-shares'

const MINUTE = 60_000
const HOUR = 60 * MINUTE

// The rental ends after 2 hours. A return on the dot is not late, while 61 minutes over counts as
// 2 hours, since an hour begun counts in full. A lost item has a closing time but shows neither a
// return nor lateness.
test.each([
  { status: 'RETURNED', closedAt: 2 * HOUR, returnedAt: 2 * HOUR, lateText: null },
  { status: 'RETURNED', closedAt: 3 * HOUR + MINUTE, returnedAt: 3 * HOUR + MINUTE, lateText: '2 jam' },
  { status: 'LOST', closedAt: 9 * HOUR, returnedAt: null, lateText: null },
])(
  'the receipt of a $status rental tells when it came back and what became of its deposit',
  async (rental) => {
    // What remains in `back` is the expected `returnedAt` and `lateText`, compared as they are
    // below.
    const { status, closedAt, ...back } = rental
    runAs('rental')
    const db = await openTestShop()
    // The second sale has no rental, which shows that the rental is looked up by its order.
    const [sale, other] = [await sell(db), await sell(db)]
    await db.run(
      `INSERT INTO rentals (id, product_id, name_snapshot, start_at, end_at, returned_at, rental_unit, duration,
       deposit_amount, deposit_refunded, order_id, status, created_at, updated_at)
     VALUES ('r', ?, 'Tenda', 0, ?, ?, 'HOUR', 2, 100000, 70000, ?, ?, 1, 1)`,
      [(await addProduct(db)).id, 2 * HOUR, closedAt, sale.id, status],
    )
    // Of the deposit of 100,000, 70,000 was refunded, so 30,000 was kept.
    expect((await getSaleShares(db, sale.id)).rental).toEqual({
      ...back,
      isLost: status === 'LOST',
      startAt: 0,
      endAt: 2 * HOUR,
      deposit: 100_000,
      fromDeposit: 30_000,
      depositRefund: 70_000,
      depositMethod: null,
    })
    expect((await getSaleShares(db, other.id)).rental).toBeNull()
  },
)

test("the receipt of a tenant's bill tells what his deposit paid, and takes it for no down payment", async () => {
  runAs('kos')
  const db = await openTestShop()
  const sale = await sell(db, { fromDeposit: { amount: 500, method: 'CASH', note: 'Jaminan' } })
  expect(await getSaleShares(db, sale.id)).toMatchObject({
    deposit: { label: 'kos.bill.fromDeposit', amount: 500 },
  })
})

test('the receipt of a play session names its stations in turn and counts no pause', async () => {
  runAs('arena')
  const db = await openTestShop()
  const sale = await sell(db)
  await db.exec(`
    INSERT INTO arena_stations (id, name, created_at, updated_at) VALUES ('s', 'A', 1, 1);
    INSERT INTO play_sessions (id, station_id, status, started_at, ended_at, package_name, package_minutes,
      order_id, created_at, updated_at)
    VALUES ('p', 's', 'PAID', 0, ${2 * HOUR}, 'Paket 1 jam', 60, '${sale.id}', 1, 1)`)
  // Minutes from the start, inserted out of order so that only sorting by time gives the right
  // sequence. Every segment points to the same station row, so the differing names can come only
  // from the segments.
  const stints = [
    ['B', 60, 90],
    ['A', 0, 20],
    ['A', 50, 60],
    ['A', 90, 120],
  ] as const
  for (const [name, from, to] of stints) {
    await db.run(
      `INSERT INTO play_segments (id, session_id, station_id, station_name, started_at, ended_at)
       VALUES (?, 'p', 's', ?, ?, ?)`,
      [name + from, name, from * MINUTE, to * MINUTE],
    )
  }
  // The two stints at A around the pause from 20 to 50 merge into one stop. Play adds up to 20 +
  // 10 + 30 + 30 = 90 minutes, although the session spans 2 hours.
  expect((await getSaleShares(db, sale.id)).arena).toEqual({
    stations: 'A → B → A',
    startAt: 0,
    endAt: 2 * HOUR,
    played: '1 jam 30 mnt',
    packageName: 'Paket 1 jam',
  })

  // The sale of a kept deposit is tied to its session too, and nothing was played for it.
  await db.run("UPDATE play_sessions SET status = 'CANCELED'")
  // The session still holds the order's id and its segments, so the status alone makes the
  // difference.
  expect((await getSaleShares(db, sale.id)).arena).toBeNull()
})
