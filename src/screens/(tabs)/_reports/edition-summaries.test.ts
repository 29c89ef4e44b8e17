/*
 * Checks the summary rows that the editions add to the overview. One test runs them on an empty
 * shop and looks at the first label, the other on three prepared sales and compares the values in
 * order. Both go through rowsOf, which loads the plugs, builds their overview slots and flattens
 * the resulting blocks into one list. The edition must be set with runAs before rowsOf is called,
 * since the expected rows differ by edition.
 */
import { expect, test } from 'vitest'
import { cartLine } from '../../../cashier/testing/cart-fixtures'
import type { ShopDatabase } from '../../../core/database/database'
import { EDITION_FOLDERS } from '../../../core/edition/edition-folders'
import { EDITION_IDS } from '../../../core/edition/editions'
import { runAs } from '../../../core/testing/test-edition'
import { openTestShop } from '../../../core/testing/test-shop'
import type { EditionPlug } from '../../../editions/edition-plug'
import { loadTexts, type Translator, translate } from '../../../i18n/translate'
import { loadOverview } from '../../../reports/overview/load-overview'
import { sell } from '../../../sales/testing/sale-fixtures'
import { loadSlots } from '../../frame/slots'

/**
 * The plugs are imported up front and keyed by the path exactly as the pattern spells it. The
 * lookup in rowsOf has to build the same relative path, and a folder without a plug is passed
 * over.
 */
const PLUGS = import.meta.glob<EditionPlug>('../../../editions/*/plug.ts', { eager: true, import: 'plug' })
const t: Translator = (key, params) => translate('id', key, params)

/** The rows of the summary and of the cards under it, for the times from 10 to 20. */
async function rowsOf(db: ShopDatabase) {
  await loadTexts('id')
  const plugs = EDITION_FOLDERS.flatMap((folder) => PLUGS[`../../../editions/${folder}/plug.ts`] ?? [])
  const shop = { slots: await loadSlots(plugs, 'overview'), t, locale: 'id' } as const
  const { edition, cards } = await loadOverview(db, { range: { from: 10, to: 20 }, label: '' }, shop)
  // The edition's own rows come first, then those of the cards, and the expected values below
  // depend on that order.
  return [...(edition?.rows ?? []), ...cards.flatMap(({ rows }) => rows)]
}

/** Sales "1" to "3" lie in the period; "3" is canceled. Each has a fee for being late and one for delivery. */
async function shopWith(records: string) {
  const db = await openTestShop()
  const lines = [
    cartLine({ name: 'Denda telat · 2 jam', price: 700 }),
    cartLine({ name: 'Ongkos antar', price: 300 }),
  ]
  for (let count = 0; count < 3; count++) await sell(db, { lines })
  // Order matters here. The items look up their order by its old id, so they are moved to the
  // rowid before the orders themselves change. Foreign keys are off because the two disagree in
  // between. The extra records run last and can therefore refer to orders '1', '2' and '3'.
  await db.exec(`PRAGMA foreign_keys = OFF;
    UPDATE order_items SET order_id = (SELECT rowid FROM orders WHERE id = order_id);
    UPDATE orders SET id = rowid, paid_at = 15, status = IIF(rowid = 3, 'CANCELED', 'PAID'); ${records}`)
  return db
}

/**
 * Writes the rows with the columns that vary first and the fixed ones after, in the same order on
 * both sides. Fixed values are raw SQL, so text needs its own quotes, and at least one is required
 * or the column list has two commas in a row. The call to random() gives each row its own id.
 */
const insert = (table: string, columns: string, fixed: Record<string, string>, rows: string) =>
  `INSERT INTO ${table} (${columns}, ${Object.keys(fixed)}, id, created_at, updated_at)
   SELECT *, ${Object.values(fixed)}, random(), 0, 0 FROM (VALUES ${rows});`

/**
 * An edition not listed here is expected to have no rows, since both sides of the comparison are
 * then undefined.
 */
const FIRST_ROWS: Record<string, string> = {
  fnb: 'Makan di sini',
  booking: 'Antrian dilayani',
  laundry: 'Titipan sudah diambil',
  preorder: 'Titipan sudah diambil',
  bengkel: 'Titipan sudah diambil',
  rental: 'Sedang disewa',
  agen: 'Kemasan di pelanggan',
  bangunan: 'Antaran selesai',
}

test.each(EDITION_IDS)('%s has the summary of its own trade, or none', async (edition) => {
  runAs(edition)
  expect((await rowsOf(await openTestShop()))[0]?.label).toBe(FIRST_ROWS[edition])
})

// The records sit on the edges of the period: 10 counts and 20 does not. In the appointment case,
// visits at 10 for sales '1' and '3' and at 20 for '2' give one done, as '3' is canceled and 20 is
// too late. In the agen case the first loan leaves 5 - 3 - 1 = 1 container and 500 - 100 = Rp 400
// of deposit; the second was lost at 9, so its Rp 100 is not in the forfeits. Two live sales with
// a delivery fee of 300 make Rp 600.
test.each([
  {
    edition: 'fnb',
    records: "UPDATE orders SET queue_no = rowid, order_type = IIF(rowid = 2, NULL, 'TAKEAWAY')",
    values: ['Rp 0', 'Rp 1.000', 'Rp 0', 'Rp 1.000', '2'],
  },
  {
    edition: 'booking',
    mode: 'APPOINTMENT',
    records: insert(
      'appointments',
      'status, order_id, start_at, deposit',
      { service_name: "''", end_at: '30' },
      "('DONE', '1', 10, 1), ('DONE', '3', 10, 2), ('DONE', '2', 20, 4), ('NO_SHOW', '3', 19, 8), ('BOOKED', NULL, 25, 16)",
    ),
    values: ['1', '1', '0', 'Rp 16'],
  },
  { edition: 'booking', mode: 'SESSION', records: '', values: [] },
  {
    edition: 'laundry',
    records: insert(
      'work_orders',
      'status, order_id, picked_up_at, deposit',
      { number: 'random()' },
      "('PICKED_UP', '1', 10, 1), ('PICKED_UP', '3', 10, 2), ('READY', NULL, NULL, 4), ('RECEIVED', NULL, NULL, 8)",
    ),
    values: ['1', '2', 'Rp 12'],
  },
  {
    edition: 'rental',
    records: `UPDATE orders SET balance_due = 50 WHERE id = '1'; ${insert(
      'rentals',
      'status, order_id, returned_at, late_fee, debt_amount, deposit_amount',
      {
        product_id: '0',
        name_snapshot: "''",
        start_at: '0',
        end_at: '5',
        rental_unit: "'DAY'",
        duration: '1',
      },
      "('RETURNED', '1', 12, 700, 50, 1), ('RETURNED', '3', 12, 700, 0, 2), ('RESERVED', NULL, NULL, 0, 0, 4), ('PICKED_UP', NULL, NULL, 0, 0, 8)",
    )}`,
    values: ['1', '2', '1', 'Rp 700', 'Rp 12', 'Rp 700', 'Rp 0', 'Rp 50'],
  },
  {
    edition: 'agen',
    records: `${insert(
      'container_loans',
      'qty_out, qty_returned, lost_qty, lost_at, deposit_amount, deposit_forfeited',
      { customer_id: '0', product_id: '0', name_snapshot: "''" },
      '(5, 3, 1, 15, 500, 100), (1, 0, 1, 9, 100, 100)',
    )}
      UPDATE orders SET delivery_status = IIF(rowid = 2, 'PENDING', 'DELIVERED'), delivered_at = 16`,
    values: ['1', '1', 'Rp 400', 'Rp 100', '1', '1', 'Rp 600'],
  },
  {
    edition: 'bangunan',
    records: insert(
      'delivery_notes',
      'order_id, issued_at',
      { number: 'random()' },
      "('1', 10), ('2', 20), ('3', 10)",
    ),
    values: ['0', '0', 'Rp 0', '1'],
  },
] as const)('$edition counts neither canceled sales nor other periods', async (example) => {
  const db = await shopWith(example.records)
  // Just the booking examples carry a mode, so the others pass undefined.
  runAs(example.edition, 'mode' in example ? example.mode : undefined)
  expect((await rowsOf(db)).map(({ value }) => value)).toEqual(example.values)
})
