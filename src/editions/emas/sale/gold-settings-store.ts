import type { Statements } from '../../../core/database/database'
import { type GoldSettings, goldSettingsFrom } from './gold-settings'

export async function loadGoldSettings(db: Statements): Promise<GoldSettings> {
  const rows = await db.getAll<{ key: string; value: string }>(
    "SELECT key, value FROM shop_settings WHERE key LIKE 'gold%'",
  )
  return goldSettingsFrom(Object.fromEntries(rows.map(({ key, value }) => [key, value])))
}
