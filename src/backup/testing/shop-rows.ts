import type { Reader } from '../../core/database/database'
import { isDeviceRow } from '../backup-tables'
import type { Line } from './foreign-file'

/** Every row that belongs to the shop, found by the schema and not by the backup's own list of tables. */
export async function shopRows(db: Reader): Promise<Record<string, Line['r'][]>> {
  const tables = await db.getAll<{ name: string }>(
    "SELECT name FROM sqlite_schema WHERE type = 'table' AND name NOT LIKE 'sqlite_%'",
  )
  const found: Record<string, Line['r'][]> = {}
  for (const { name } of tables) {
    const rows = await db.getAll<Line['r']>(`SELECT * FROM ${name} ORDER BY rowid`)
    found[name] = rows.filter((row) => !isDeviceRow(name, row))
  }
  return found
}

export function productLine(id: string, fields: Line['r'] = {}): Line {
  return { t: 'products', r: { id, name: `Barang ${id}`, created_at: 1, updated_at: 1, ...fields } }
}

export function settingLine(key: string, value: string): Line {
  return { t: 'shop_settings', r: { key, value } }
}
