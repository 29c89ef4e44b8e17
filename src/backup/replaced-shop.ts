import type { Reader, Statements } from '../core/database/database'

/**
 * Notes that other data is taking the place of the shop: the device's last automatic backup may be all that is
 * left of it, and the next one must not overwrite that.
 */
export async function noteReplacedShop(tx: Statements): Promise<void> {
  await tx.run("INSERT OR REPLACE INTO shop_settings (key, value) VALUES ('replacedSinceAutoBackup', '1')")
}

export async function isShopReplaced(db: Reader): Promise<boolean> {
  return (await db.getFirst("SELECT 1 FROM shop_settings WHERE key = 'replacedSinceAutoBackup'")) !== null
}

export async function forgetReplacedShop(db: Statements): Promise<void> {
  await db.run("DELETE FROM shop_settings WHERE key = 'replacedSinceAutoBackup'")
}
