/*
 * Runs buybacks against a real test database and checks what they leave behind: numbers, refusals,
 * drawer movements and the product made for resale. The last test covers where the buyback rate
 * itself comes from. Each test opens a shop of its own, so numbers and codes start afresh.
 */
import { expect, test } from 'vitest'
import { setSetting, stockFaults } from '../../../catalog/testing/catalog-fixtures'
import { inTransaction, type ShopDatabase } from '../../../core/database/database'
import { addGoldPiece, oldGold, openGoldShop, outdateGoldRates } from '../../../sales/testing/gold-fixtures'
import { startShift } from '../../../sales/testing/sale-fixtures'
import { type BuybackInput, saveBuybackWithin } from './buyback-store'
import { getGoldItem } from './gold-item-store'
import { todayRateBook } from './gold-rate-store'

/**
 * Saves a cash buyback of 2,700,000, paid out in full, unless fields say otherwise; they are
 * spread last and so win. The transaction is opened here because saveBuybackWithin expects to be
 * inside one.
 */
function buy(db: ShopDatabase, fields: Partial<BuybackInput> = {}, at?: number) {
  const paid = { total: 2_700_000, method: 'CASH', cashPaid: 2_700_000, tradeAmount: 0 } as const
  const input = { ...oldGold(), ...paid, customerId: null, tradeOrderId: null, userId: null, ...fields }
  return inTransaction(db, (tx) => saveBuybackWithin(tx, input, at))
}

test('buybacks are numbered by the local day, and melted gold makes no product', async () => {
  const db = await openGoldShop()
  // Months count from 0, so this is the start of 11 October in local time. The two moments before
  // it still belong to the 10th, and the third starts again at 001.
  const midnight = new Date(2026, 9, 11).getTime()
  const numbers = []
  for (const at of [midnight - 2, midnight - 1, midnight]) numbers.push((await buy(db, {}, at)).number)
  expect(numbers).toEqual(['BB-20261010-001', 'BB-20261010-002', 'BB-20261011-001'])
  expect(await db.getAll('SELECT id FROM products')).toEqual([])
})

test.each([
  [{ weightMg: 0 }, 'invalid'],
  [{ total: -1 }, 'invalid'],
  [{ description: ' ' }, 'invalid'],
  [{ orderItemId: 'ring' }, 'already-bought'],
])('%o is refused as %s', async (fields, reason) => {
  const db = await openGoldShop()
  // Takes the piece 'ring', so that the last case meets a buyback that already holds it. The other
  // three fail on their own fields.
  await buy(db, { orderItemId: 'ring' })
  await expect(buy(db, fields)).rejects.toMatchObject({ name: 'BuybackError', reason })
})

// The drawer pays only for cash during an open shift. By transfer the buyback still records its
// shift, but no movement is written.
test.each([
  { method: 'CASH', hasShift: true, out: [{ amount: 2_700_000, reason: 'sys:gold.buyback' }] },
  { method: 'CASH', hasShift: false, out: [] },
  { method: 'TRANSFER', hasShift: true, out: [] },
] as const)(
  'by $method, with a shift: $hasShift, the drawer pays $out',
  async ({ method, hasShift, out }) => {
    const db = await openGoldShop()
    const shiftId = hasShift ? await startShift(db) : null
    await buy(db, { method, customerName: ' ', note: ' patah ' })
    expect(await db.getAll('SELECT shift_id, customer_name, note FROM gold_buybacks')).toEqual([
      { shift_id: shiftId, customer_name: null, note: 'patah' },
    ])
    expect(await db.getAll('SELECT amount, reason FROM shift_movements')).toEqual(out)
  },
)

// Three grams at 1,000,000 plus three times the fee of 20,100 make 3,060,300, which is rounded up
// to 3,061,000. Without a rate for today the piece is still made, at price 0.
test.each([
  { hasRate: true, price: 3_061_000 },
  { hasRate: false, price: 0 },
])('a piece kept for resale gets a free code and costs $price', async ({ hasRate, price }) => {
  // The code below is taken in lower case, and the new piece must still skip it and get EM00002.
  const db = await openGoldShop()
  await addGoldPiece(db, 'em00001')
  if (!hasRate) await outdateGoldRates(db)
  const { id, number } = await buy(db, {
    disposition: 'SECOND',
    description: ' Gelang ',
    resaleMakingFee: 20_100,
  })
  // Finds the product through the buyback that made it, which checks that link as well.
  const piece = await db.getFirst<{ id: string }>(
    'SELECT p.* FROM products p JOIN gold_buybacks b ON b.resale_product_id = p.id',
  )
  expect(piece).toMatchObject({
    name: 'Gelang (second)',
    barcode: 'EM00002',
    price,
    cost_price: 2_700_000,
    stock: 1,
    notes: number,
  })
  expect(await getGoldItem(db, piece?.id ?? '')).toMatchObject({
    weightMg: 3000,
    makingMode: 'PER_GRAM',
    makingFee: 20_100,
    condition: 'SECOND',
    buybackId: id,
  })
  expect(await stockFaults(db)).toEqual([])
})

test('the buyback rate is the typed one, else by the percent of a listed kadar, else by that of the shop', async () => {
  const db = await openGoldShop()
  const buybackRate = async () => (await todayRateBook(db)).get('k')?.buyback
  // The three sources give three different results, so each expectation shows which one was used:
  // 95 percent of 1,000,000 is 950,000, and the typed 777,000 is ignored for now.
  await db.exec('UPDATE gold_kadars SET buyback_percent = 95; UPDATE gold_rates SET buyback_rate = 777000')
  expect(await buybackRate()).toBe(950_000)
  // Once the kadar is deleted its own percent no longer counts, and the rate falls to 920,000.
  await db.run('UPDATE gold_kadars SET deleted_at = 1')
  expect(await buybackRate()).toBe(920_000)
  // Only in this mode does the typed rate win.
  await setSetting(db, 'goldBuybackMode', 'TYPED')
  expect(await buybackRate()).toBe(777_000)
})
