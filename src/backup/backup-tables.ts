import type { Reader } from '../core/database/database'

/** Every table of the shop. A new one takes a place after all tables that it refers to. */
export const BACKUP_TABLES: readonly string[] = [
  'users',
  'categories',
  'customers',
  'bank_accounts',
  'coupons',
  'membership_tiers',
  'point_ledger',
  'shifts',
  'shift_movements',
  'products',
  'product_images',
  'product_variants',
  'product_units',
  'addon_groups',
  'addon_options',
  'product_addons',
  'orders',
  'order_items',
  'order_item_addons',
  'delivery_notes',
  'refunds',
  'refund_items',
  'payments',
  'stock_movements',
  'purchases',
  'purchase_payments',
  'stock_batches',
  'batch_moves',
  'rentals',
  'queue_tickets',
  'appointments',
  'booking_sessions',
  'session_bookings',
  'session_waitlist',
  'vehicles',
  'work_orders',
  'work_order_items',
  'container_loans',
  'gold_kadars',
  'rooms',
  'gold_rates',
  'contracts',
  'gold_items',
  'contract_rates',
  'gold_sale_lines',
  'bills',
  'gold_buybacks',
  'bill_lines',
  'dining_tables',
  'kitchen_tickets',
  'konter_accounts',
  'konter_txns',
  'konter_movements',
  'konter_fee_tiers',
  'konter_price_items',
  'arena_stations',
  'arena_packages',
  'play_sessions',
  'play_segments',
  'expenses',
  'sequences',
  'shop_settings',
]

/** Settings that describe the device, not the shop: no backup holds them, and a restore leaves them. */
export const EXCLUDED_SETTING_KEYS: readonly string[] = [
  'failedPinAttempts',
  'pinLockedUntil',
  'lastAutoBackupAt',
  'replacedSinceAutoBackup',
  'backupPassphrase',
  'backupPassphraseShownAt',
  'lastUpdateCheckAt',
  'availableUpdate',
]

/** The condition for the other rows of `shop_settings`. */
export const IS_SHOP_SETTING = `key NOT IN (${EXCLUDED_SETTING_KEYS.map((key) => `'${key}'`).join(', ')})`

export async function listColumns(db: Reader, table: string): Promise<string[]> {
  const columns = await db.getAll<{ name: string }>('SELECT name FROM pragma_table_info(?)', [table])
  return columns.map(({ name }) => name)
}

export function isDeviceRow(table: string, { key }: Record<string, unknown>): boolean {
  return table === 'shop_settings' && typeof key === 'string' && EXCLUDED_SETTING_KEYS.includes(key)
}
