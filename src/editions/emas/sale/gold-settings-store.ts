/*
 * Keeps the gold settings as text rows of shop_settings, under the keys of GOLD_SETTING_KEYS.
 * Loading leaves gaps and unusable texts to goldSettingsFrom, which puts in the defaults.
 */
import type { Statements } from '../../../core/database/database'
import { GOLD_SETTING_KEYS, type GoldSettings, goldSettingsFrom } from './gold-settings'

export async function loadGoldSettings(db: Statements): Promise<GoldSettings> {
  const rows = await db.getAll<{ key: string; value: string }>(
    "SELECT key, value FROM shop_settings WHERE key LIKE 'gold%'",
  )
  return goldSettingsFrom(Object.fromEntries(rows.map(({ key, value }) => [key, value])))
}

/** Writes the fields that are given. */
export async function saveGoldSettings(db: Statements, part: Partial<GoldSettings>): Promise<void> {
  const keys: Readonly<Record<string, string>> = GOLD_SETTING_KEYS
  // Without this, String() would store a missing field as the text "undefined".
  const given = Object.entries(part).filter(([, value]) => value !== undefined)
  // json_each makes a row of each key, so one statement writes all given fields: { roundStep: 500
  // } is stored as goldRoundStep = '500'.
  await db.run('INSERT OR REPLACE INTO shop_settings (key, value) SELECT key, value FROM json_each(?)', [
    JSON.stringify(Object.fromEntries(given.map(([field, value]) => [keys[field], String(value)]))),
  ])
}
