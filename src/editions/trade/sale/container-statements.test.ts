/*
 * Runs the container SQL against a real test database, because what matters here lies in the
 * statements' own WHERE clauses and rounding. Each test starts from a fresh shop with one
 * customer, one product with 2 empties in stock and one paid sale that lent 3 containers for
 * 90,000. The tests write through one statement and read back through others, so they also check
 * that the reading queries agree on what is still held.
 */
import { beforeEach, expect, test } from 'vitest'
import type { ShopDatabase } from '../../../core/database/database'
import { openTestShop } from '../../../core/testing/test-shop'
import {
  CANCEL_EMPTIES_SQL,
  CANCEL_LOANS_SQL,
  CLOSED_LOANS_SQL,
  CUSTOMER_HELD_SQL,
  EMPTY_STOCK_ADD_SQL,
  HOLDER_ROWS_SQL,
  LOAN_FORFEIT_SQL,
  LOAN_INSERT_SQL,
  LOAN_RETURN_SQL,
  LOANS_RETURNED_SQL,
  ORDER_CONTAINERS_SQL,
} from './container-statements'

let db: ShopDatabase

beforeEach(async () => {
  db = await openTestShop()
  await db.exec(`
    INSERT INTO customers (id, name, created_at, updated_at) VALUES ('sari', 'Sari', 1, 1);
    INSERT INTO products (id, name, returnable, empty_stock, created_at, updated_at) VALUES ('galon', 'Galon', 1, 2, 1, 1);
    INSERT INTO orders (id, status, customer_id, created_at, updated_at) VALUES ('sale', 'PAID', 'sari', 1, 1);
  `)
  await db.run(LOAN_INSERT_SQL, ['loan', 'sari', 'galon', 'Galon', 3, 90_000, 'CASH', 'sale', null, 5, 5])
})

const first = (sql: string, param: string) => db.getFirst<Record<string, unknown>>(sql, [param])

// The first return brings the loan to 2 of 3. The second would make 2 + 2 = 4, more than went out,
// so its WHERE clause matches no row and both quantity and refund stay as they were. One container
// and 90,000 - 60,000 = 30,000 remain.
test('a return that no longer fits the loan changes nothing', async () => {
  expect(await db.run(LOAN_RETURN_SQL, [2, 60_000, 9, 'loan'])).toMatchObject({ changes: 1 })
  expect(await db.run(LOAN_RETURN_SQL, [2, 30_000, 9, 'loan'])).toMatchObject({ changes: 0 })
  expect(await first(CUSTOMER_HELD_SQL, 'sari')).toEqual({ n: 1 })
  expect(await first(LOANS_RETURNED_SQL, 'sale')).toEqual({ n: 1 })
  expect(await first(ORDER_CONTAINERS_SQL, 'sale')).toEqual({ jaminan: 90_000, returned: 2 })
  expect(await db.getAll(HOLDER_ROWS_SQL(true), ['sari'])).toEqual([
    {
      customerId: 'sari',
      customerName: 'Sari',
      customerPhone: null,
      productId: 'galon',
      name: 'Galon',
      held: 1,
      deposit: 30_000,
    },
  ])
})

// Writing off 2 of the 3 open containers would leave one, so no row changes; all 3 close the loan.
test('a loss closes the loan or is not written', async () => {
  expect(await db.run(LOAN_FORFEIT_SQL, [2, 60_000, 9, 'loan'])).toMatchObject({ changes: 0 })
  expect(await db.run(LOAN_FORFEIT_SQL, [3, 90_000, 9, 'loan'])).toMatchObject({ changes: 1 })
  expect(await db.getAll(HOLDER_ROWS_SQL(false))).toEqual([])
  expect(await db.getAll(CLOSED_LOANS_SQL, [10])).toMatchObject([{ id: 'loan', lostQty: 3, closedAt: 9 }])
})

// Stock goes from 2 to 5. The swapped lines round one by one to 1 + 2 = 3, and the lent line of 9
// is left out, so canceling leaves 2.
test('a canceled sale takes its empties and loans back', async () => {
  await db.run(EMPTY_STOCK_ADD_SQL, [3, 9, 'galon'])
  for (const [id, qty, mode] of [
    ['a', 1.4, 'SWAP'],
    ['b', 2, 'SWAP'],
    ['c', 9, 'NEW'],
  ] as const) {
    await db.run(
      `INSERT INTO order_items (id, order_id, product_id, name_snapshot, price_snapshot, qty, total, container_mode)
       VALUES (?, 'sale', 'galon', 'Galon', 0, ?, 0, ?)`,
      [id, qty, mode],
    )
  }
  const emptyStock = 'SELECT empty_stock AS left FROM products WHERE id = ?'
  await db.run(CANCEL_EMPTIES_SQL, ['sale', 10])
  expect(await first(emptyStock, 'galon')).toEqual({ left: 2 })
  // A repeat takes 3 off again, as the statement does not remember an earlier run; 2 - 3 stops at
  // 0.
  await db.run(CANCEL_EMPTIES_SQL, ['sale', 10])
  expect(await first(emptyStock, 'galon')).toEqual({ left: 0 })
  await db.run(CANCEL_LOANS_SQL, ['sale', 10])
  expect(await first(CUSTOMER_HELD_SQL, 'sari')).toEqual({ n: 0 })
})
