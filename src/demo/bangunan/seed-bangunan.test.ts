/*
 * Runs the yard's demo data through the database and the building reports. Each test seeds its own
 * shop at the same fixed moment; two of them then edit rows with plain SQL to reach refunds, a
 * discount and a missing note, which the demo data lacks.
 */
import { expect, test } from 'vitest'
import { DAY } from '../../core/format/day'
import { openTestShop } from '../../core/testing/test-shop'
import {
  bigUnitShare,
  noteTotals,
  revenueByUnit,
  tripsByVehicle,
  unitSalesByProduct,
} from '../../editions/trade/reports/building-figures'
import { loadNoteRows, loadUnitSales } from '../../editions/trade/reports/building-report-store'
import { seedBangunanDemoData } from './seed-bangunan'

const now = new Date('2026-03-10T14:30').getTime()

async function openYard() {
  const db = await openTestShop()
  await seedBangunanDemoData(db, null, { now })
  return db
}

test('the sales take fractions of units from the stock and leave two debts', async () => {
  const db = await openYard()
  const rows = async (sql: string) =>
    (await db.getAll<object>(sql)).map((row) => Object.values(row).join(' '))
  // In base units: semen is 4000 - 2000 - 800 - 120 - 10 = 1070, and keramik is 200 - 12 * 0.96 =
  // 188.48.
  expect((await rows('SELECT stock FROM products ORDER BY rowid')).join(' ')).toBe(
    '1070 90 24 35 79.5 188.48 143.375',
  )
  // Oldest sale first. Nulls join as empty text, hence the gap in the row of the sale without a
  // delivery.
  expect(
    await rows(`SELECT grand_total, balance_due, delivery_status, n.number, printed_at IS NOT NULL
      FROM orders o LEFT JOIN delivery_notes n ON n.order_id = o.id ORDER BY paid_at`),
  ).toEqual([
    '2692000 2692000 DELIVERED SJ-20260129-001 1',
    '6350000 4350000 DELIVERED SJ-20260228-001 1',
    '212500 0   0',
    '1098500 0 PENDING SJ-20260310-001 0',
  ])
})

test('the report by unit takes off refunds and the discount of the sale', async () => {
  const db = await openYard()
  await db.run('UPDATE orders SET discount = subtotal / 10 WHERE grand_total = 6350000')
  // Ten of the 50 sacks come back, and the nails sold by the ons come back entirely, so ons is
  // absent from the revenue list below.
  await db.run(
    "UPDATE order_items SET refunded_qty = IIF(qty = 50, 10, qty) WHERE qty = 50 OR unit_snapshot = 'ons'",
  )
  // Twenty days leave out the sale of 40 days ago.
  const rows = await loadUnitSales(db, now - 20 * DAY, now)
  const products = unitSalesByProduct(rows)

  // For the sacks, 40 * 54,000 less a tenth is 1,944,000, and 3 * 54,000 = 162,000 from the
  // undiscounted sale makes 2,106,000.
  expect(products[0]).toMatchObject({
    baseUnit: 'kg',
    baseQty: 1730,
    units: [
      { unit: 'sak', qty: 43, baseQty: 1720, revenue: 2_106_000, orders: 2 },
      { unit: 'kg', qty: 10, revenue: 15_000 },
    ],
  })
  // Here batang earns the same 2,106,000 as sak, so the order of these two is that of a tie.
  expect(
    revenueByUnit(rows)
      .map(({ unit }) => unit)
      .join(' '),
  ).toBe('batang sak pickup dus kaleng meter kg')
  // Units other than the base unit count as big here, even meter: 2,106,000 + 1,044,000 + 864,000
  // + 22,500 = 4,036,500.
  expect(bigUnitShare(products)).toBe(4_036_500 / 6_342_500)
})

test('a delivery without a surat jalan is counted, but is no trip', async () => {
  const db = await openYard()
  await db.run('DELETE FROM delivery_notes WHERE printed_at IS NULL')
  await db.run("UPDATE delivery_notes SET vehicle_plate = NULL WHERE number = 'SJ-20260228-001'")
  // Marks the fee line of 100,000 as refunded, which leaves 150,000 + 50,000 in fees.
  await db.run('UPDATE order_items SET refunded_qty = 1 WHERE total = 100000')
  const rows = await loadNoteRows(db, 0, now)

  // The note is gone, but the order itself still names the driver.
  expect(rows[0]).toMatchObject({ noteNumber: null, driver: 'Ujang', status: 'PENDING' })
  expect(noteTotals(rows)).toEqual({
    total: 3,
    delivered: 2,
    pending: 1,
    withNote: 2,
    withoutNote: 1,
    fees: 200_000,
  })
  expect(tripsByVehicle(rows).map(({ plate }) => plate)).toEqual(['B 9456 TQ', null])
})
