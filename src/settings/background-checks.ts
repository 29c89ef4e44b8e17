import type { ShopDatabase } from '../core/database/database'

/** What the app looks after by itself once the shop is open. There is nothing to check yet. */
export async function runBackgroundChecks(_db: ShopDatabase): Promise<void> {}
