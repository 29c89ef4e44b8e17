/*
 * Checks against a test database that saving a typed delivery address fills a missing one, whether
 * NULL or only spaces, and leaves a known one alone. Sorting by name returns the rows in the order
 * of the ids in the loop.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../../../core/testing/test-shop'
import { SAVE_CUSTOMER_ADDRESS_SQL } from './delivery-statements'

test('only a customer without an address gets the one typed', async () => {
  const db = await openTestShop()
  await db.exec(`
    INSERT INTO customers (id, name, address, created_at, updated_at)
    VALUES ('none', 'a', NULL, 1, 1), ('blank', 'b', '  ', 1, 1), ('known', 'c', 'Jl. Lama', 1, 1)
  `)
  for (const id of ['none', 'blank', 'known']) await db.run(SAVE_CUSTOMER_ADDRESS_SQL, ['Jl. Baru', 9, id])
  const rows = await db.getAll<{ address: string }>('SELECT address FROM customers ORDER BY name')
  expect(rows.map((row) => row.address)).toEqual(['Jl. Baru', 'Jl. Baru', 'Jl. Lama'])
})
