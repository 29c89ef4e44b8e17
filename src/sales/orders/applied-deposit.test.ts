/*
 * Sells for 30,000 with held money and checks how the order detail names and limits that deposit.
 */
import { expect, test } from 'vitest'
import { cartWith } from '../../cashier/testing/cart-fixtures'
import { openTestShop } from '../../core/testing/test-shop'
import { sell } from '../testing/sale-fixtures'
import { getOrderDetail } from './order-detail'

// The note decides the label, and the transfer without one falls back to the rental label. Of its
// 50,000 only 30,000 shows, as the sale took no more. Old gold, paid as OTHER, gives null despite
// its note.
test.each([
  [
    { amount: 20_000, method: 'CASH', note: 'DP' },
    { label: 'appt.deposit', amount: 20_000, method: 'CASH' },
  ],
  [
    { amount: 30_000, method: 'CASH', note: 'DP ditahan' },
    { label: 'appt.deposit', amount: 30_000, method: 'CASH' },
  ],
  [
    { amount: 50_000, method: 'TRANSFER' },
    { label: 'rental.fromDeposit', amount: 30_000, method: 'TRANSFER' },
  ],
  [
    { amount: 5000, method: 'CASH', note: 'Jaminan' },
    { label: 'kos.bill.fromDeposit', amount: 5000, method: 'CASH' },
  ],
  [{ amount: 5000, method: 'OTHER', note: 'Tukar tambah' }, null],
  [null, null],
] as const)('a sale of 30,000 paid from %j shows the deposit %j', async (fromDeposit, deposit) => {
  const db = await openTestShop()
  const sale = await sell(db, { cart: cartWith([{ price: 30_000 }]), fromDeposit })
  expect((await getOrderDetail(db, sale.id))?.deposit).toEqual(deposit)
})
