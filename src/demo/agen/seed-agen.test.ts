/*
 * Seeds the shop at a fixed moment and reads it back through the delivery and container stores, so
 * the sums of the demo data are checked as well.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../../core/testing/test-shop'
import { containerSummary, listReturnables } from '../../editions/trade/containers/container-loan-store'
import { listDeliveries } from '../../editions/trade/deliveries/delivery-store'
import { seedAgenDemoData } from './seed-agen'

test('just after midnight, the waiting delivery is a sale of the day before', async () => {
  const db = await openTestShop()
  // The delivery is dated an hour earlier, at 23:30 on 9 March, and its number has to carry that
  // day.
  const now = new Date(2026, 2, 10, 0, 30).getTime()
  expect(await seedAgenDemoData(db, null, { now })).toEqual({ products: 4, loans: 3, deliveries: 1 })
  expect((await listDeliveries(db, now)).pending).toMatchObject([
    { number: 'S-20260309-00001', total: 49_000, address: 'Jl. Pasar Lama No. 7' },
  ])
  // Held are 2 + 1 + 3 containers. The empties start at 6 + 4 + 2, and the swap brings in 2 more,
  // which makes 14.
  expect(await containerSummary(db)).toEqual({ held: 6, deposit: 375_000, empties: 14 })
  // The gallon goes from 20 to 18 in stock and from 6 to 8 empties.
  expect((await listReturnables(db))[0]).toMatchObject({ stock: 18, emptyStock: 8 })
})
