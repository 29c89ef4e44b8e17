import { noteReplacedShop } from '../backup/replaced-shop'
import type { Statements } from '../core/database/database'
import { DEFAULT_KADARS } from '../editions/emas/sale/gold-settings'

/**
 * The tables that demo data replaces. Each stands after those whose rows refer to it, so that they can be
 * emptied with the references checked. Staff, settings, bank accounts, coupons, tiers and dining tables stay.
 */
export const WIPE_ORDER: readonly string[] = `
  container_loans purchase_payments purchases
  play_segments play_sessions arena_packages arena_stations
  gold_buybacks gold_sale_lines gold_items gold_rates gold_kadars
  bill_lines bills contract_rates contracts rooms
  batch_moves
  konter_movements konter_txns konter_accounts konter_fee_tiers konter_price_items
  delivery_notes kitchen_tickets
  session_waitlist session_bookings booking_sessions
  work_order_items work_orders vehicles
  appointments queue_tickets rentals
  refund_items refunds order_item_addons order_items payments shift_movements orders shifts
  stock_batches stock_movements
  product_addons addon_options addon_groups product_variants product_units product_images products
  categories point_ledger customers expenses sequences`
  .trim()
  .split(/\s+/)

/** Takes the seeder's transaction, and reports from 0 up to its `share` of the progress. */
export async function wipeShopData(
  tx: Statements,
  onProgress: ((fraction: number) => Promise<void>) | undefined,
  share: number,
): Promise<void> {
  await noteReplacedShop(tx)
  for (const [index, table] of WIPE_ORDER.entries()) {
    await tx.run(`DELETE FROM ${table}`)
    await onProgress?.(share * ((index + 1) / WIPE_ORDER.length))
  }
}

/**
 * Whether demo data would mix with something that the shop entered itself: a boarding house or an arena
 * is at work long before it has a product or an order.
 */
export async function hasOwnRecords(db: Statements): Promise<boolean> {
  const tables = WIPE_ORDER.filter((table) => table !== 'sequences' && table !== 'gold_kadars')
  const anyRow = `${tables.map((table) => `SELECT 1 FROM ${table}`).join(' UNION ALL ')} LIMIT 1`
  return (await db.getFirst(anyRow)) !== null || (await hasOwnKadars(db))
}

/** The default ones come by themselves, with the first look at a gold page. */
async function hasOwnKadars(db: Statements): Promise<boolean> {
  const kadars = await db.getAll<{ name: string; purity: number; isChanged: number }>(
    'SELECT name, purity, buyback_percent IS NOT NULL OR deleted_at IS NOT NULL AS isChanged FROM gold_kadars',
  )
  return kadars.some(
    ({ name, purity, isChanged }) =>
      isChanged || !DEFAULT_KADARS.some((kadar) => kadar.name === name && kadar.purity === purity),
  )
}
