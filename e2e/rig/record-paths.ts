/*
 * Turns the placeholder address of a page into one that shows a real row: the route patterns lead
 * from the path to a table, and the id of its latest row replaces the placeholder. A path that
 * matches no pattern, or whose table is empty, comes back unchanged.
 */
import type { RouteName } from '../../src/core/routes/route-table'
import type { Shop } from './shop'

/** Puts the newest record of its kind in place of the unknown id of a page, where the shop has one. */
export async function withRecord({ db }: Shop, path: string): Promise<string> {
  // '/sale/unknown' begins like 'sale/[id]' and so leads to orders; '/sale/new' matches nothing.
  const [, table] =
    Object.entries(TABLES).find(([name]) => path.startsWith(`/${name.replace('[id]', 'unknown')}`)) ?? []
  const row = table && (await db.getFirst<{ id: string }>(`SELECT id FROM ${table} ORDER BY rowid DESC`))
  return row ? path.replace('unknown', row.id) : path
}

/**
 * Reports are left out because their ids come from a registry, not from a table.
 */
type RecordRoute = Exclude<Extract<RouteName, `${string}/[id]`>, 'report/[id]'>

/**
 * The Record type demands an entry for each such route, so a new one fails the type check until
 * its table is named.
 */
const TABLES: Record<RecordRoute, string> = {
  'addon/[id]': 'addon_groups',
  'appointment/[id]': 'appointments',
  'arena/[id]': 'play_sessions',
  'arena/package/[id]': 'arena_packages',
  'arena/station/[id]': 'arena_stations',
  'coupon/[id]': 'coupons',
  'customer/[id]': 'customers',
  'delivery-note/[id]': 'orders',
  'expense/[id]': 'expenses',
  'gold/buyback/[id]': 'gold_buybacks',
  'konter/[id]': 'konter_txns',
  'konter/account/[id]': 'konter_accounts',
  'kos/bill/[id]': 'bills',
  'kos/checkout/[id]': 'contracts',
  'kos/contract/[id]': 'contracts',
  'kos/room/[id]': 'rooms',
  'labels/[id]': 'products',
  'products/[id]': 'products',
  'receipt/[id]': 'orders',
  'refund/[id]': 'orders',
  'rental/[id]': 'rentals',
  'rental/return/[id]': 'rentals',
  'sale/[id]': 'orders',
  'session/[id]': 'booking_sessions',
  'stock/[id]': 'products',
  'surat-jalan/[id]': 'delivery_notes',
  'tables/[id]': 'dining_tables',
  'transaction/[id]': 'orders',
  'vehicle/[id]': 'vehicles',
  'work-order/[id]': 'work_orders',
}
