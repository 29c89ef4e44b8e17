/*
 * Runs purchases and farmer payments against a test shop database and reads back stock, debts,
 * notes and report figures. Each test opens its own shop with one commodity that starts at zero
 * stock, then books loads through `buy`, whose defaults come to 100 kg at 5000, paid in full.
 * Where the order or the day of purchases matters, the test sets the clock itself.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { addProduct, readProduct } from '../../../catalog/testing/catalog-fixtures'
import { openTestShop } from '../../../core/testing/test-shop'
import { fileContent, lineOf, refund, sell, startShift } from '../../../sales/testing/sale-fixtures'
import { loadPurchaseReport } from '../reports/purchase-report-store'
import { buy } from '../testing/farm-fixtures'
import { listOpenPurchases, listTargetMoisture, payFarmer } from './purchase-store'

afterEach(() => {
  vi.useRealTimers()
})

async function openWarehouse(unit = 'kg') {
  const db = await openTestShop()
  return { db, gabah: await addProduct(db, { name: 'Gabah', unit, price: 7000, trackStock: true, stock: 0 }) }
}

// The load is 934.4 kg net at 5000 a kilo, restated in the product's unit: an ons is 0.1 kg, so
// 9344 at 500. Stock keeps three decimals, hence 0.934 ton, and a unit without a known weight,
// such as karung, is counted as kilos.
test.each([
  { unit: 'gram', stock: 934_400, costPrice: 5 },
  { unit: 'ons', stock: 9344, costPrice: 500 },
  { unit: 'kg', stock: 934.4, costPrice: 5000 },
  { unit: 'kwintal', stock: 9.344, costPrice: 500_000 },
  { unit: 'Ton', stock: 0.934, costPrice: 5_000_000 },
  { unit: 'karung', stock: 934.4, costPrice: 5000 },
])('a commodity counted in $unit gains $stock', async ({ unit, ...after }) => {
  const { db, gabah } = await openWarehouse(unit)
  expect(await buy(db, gabah, { grossKg: 1000, deductionPct: 6.56 })).toMatchObject({
    netKg: 934.4,
    total: 4_672_000,
    paid: 4_672_000,
  })
  expect(await readProduct(db, gabah.id)).toMatchObject(after)
  expect(await db.getAll('SELECT note, supplier FROM stock_movements')).toEqual([
    { note: 'Bruto 1000 kg, potongan 6,56% (65,6 kg)', supplier: 'Pak Budi' },
  ])
})

test('a purchase that fails leaves no trace', async () => {
  const { db, gabah } = await openWarehouse()
  await startShift(db)
  const before = await fileContent(db)
  await expect(buy(db, gabah, { deductionPct: 50.001 })).rejects.toThrow('Invalid purchase')
  await expect(buy(db, { id: 'gone' })).rejects.toThrow('Product not found')
  // The trigger fails the drawer entry, the last write of a purchase, so stock, standard, purchase
  // and payment are already written and must all be rolled back. The open shift is what makes the
  // cash payment reach this table.
  await db.run(
    "CREATE TEMP TRIGGER full BEFORE INSERT ON shift_movements BEGIN SELECT RAISE(FAIL, 'disk full'); END",
  )
  await expect(buy(db, gabah, { targetMoisture: 14 })).rejects.toThrow('disk full')
  expect(await fileContent(db)).toBe(before)
})

test('the moisture standard is stored, left alone and cleared', async () => {
  const { db, gabah } = await openWarehouse()
  const standardAfter = async (targetMoisture?: number | null) => {
    await buy(db, gabah, { targetMoisture })
    return (await listTargetMoisture(db)).get(gabah.id)
  }
  expect([await standardAfter(14), await standardAfter(), await standardAfter(null)]).toEqual([
    14,
    14,
    undefined,
  ])
})

test('a payment settles the oldest purchase first, and gives back what is too much', async () => {
  const { db, gabah } = await openWarehouse()
  // Replacing `Date` alone leaves real timers to the database. The one millisecond between the
  // purchases decides which is older.
  vi.useFakeTimers({ toFake: ['Date'] })
  await buy(db, gabah, { paidNow: 0 })
  vi.advanceTimersByTime(1)
  const newer = await buy(db, gabah, { supplier: 'PAK  BUDI', paidNow: 100_000 })
  const pay = (amount: number) =>
    payFarmer(db, { supplier: 'pak budi', amount, method: 'CASH', userId: null })

  // The older purchase takes 500,000 and the newer one the other 200,000, on top of the 100,000
  // already paid. That leaves 200,000 owed for the next payment of 250,000.
  expect(await pay(700_000)).toEqual({ applied: 700_000, unapplied: 0 })
  expect(await listOpenPurchases(db, 'Pak Budi')).toMatchObject([{ id: newer.id, paid: 300_000 }])
  expect(await pay(250_000)).toEqual({ applied: 200_000, unapplied: 50_000 })
})

test('the report weighs prices by local day, and takes the margin of what was sold by the kilo', async () => {
  const { db, gabah } = await openWarehouse()
  // Builds half past the given hour at UTC+7. 23:30 on the 5th and 00:30 on the 6th share a UTC
  // day, so two price points appear only if days are cut by the offset.
  const time = (day: number, hour: number) => Date.UTC(2026, 2, day, hour - 7, 30)
  vi.useFakeTimers({ toFake: ['Date'], now: time(1, 9) })
  await buy(db, gabah, { paidNow: 0 })
  vi.setSystemTime(time(5, 23))
  await buy(db, gabah)
  await buy(db, gabah, { supplier: 'pak budi', grossKg: 300, pricePerKg: 6000 })
  vi.setSystemTime(time(6, 0))
  await buy(db, gabah, { grossKg: 125, deductionPct: 20, pricePerKg: 7000 })
  const sale = await sell(db, { lines: [lineOf(gabah, 10), { ...lineOf(gabah, 3), unit: 'sak' }] })
  await refund(db, sale.id, [2, 2])

  // The 5th averages (100 × 5000 + 300 × 6000) / 400 = 5750. The unpaid load of the 1st is outside
  // the period but still in `owedNow`. Refunds leave 8 of the 10 kilos sold, and the sak line is
  // left out of the margin.
  expect(await loadPurchaseReport(db, time(2, 0), time(9, 0), 7 * 3_600_000)).toMatchObject({
    summary: {
      purchases: 3,
      grossKg: 525,
      netKg: 500,
      shrinkPct: 4.8,
      total: 3_000_000,
      unpaid: 0,
      avgPerKg: 6000,
    },
    byFarmer: [{ name: 'Pak Budi', purchases: 3, total: 3_000_000 }],
    owedNow: 500_000,
    prices: [{ points: [{ pricePerKg: 5750 }, { pricePerKg: 7000 }], first: 5750, high: 7000 }],
    margins: [{ soldKg: 8, avgSellPerKg: 7000, marginPerKg: 1000, margin: 8000 }],
  })
})
