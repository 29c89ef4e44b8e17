/*
 * Holds the list of backup tables and the column types against the real schema, so that a new
 * table or column cannot be forgotten.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../core/testing/test-shop'
import { BACKUP_TABLES } from './backup-tables'
import { shopRows } from './testing/shop-rows'

test('every table of the schema is backed up, after all that it refers to', async () => {
  const db = await openTestShop()
  expect(BACKUP_TABLES.toSorted()).toEqual(Object.keys(await shopRows(db)).sort())
  for (const [place, name] of BACKUP_TABLES.entries()) {
    const parents = await db.getAll<{ table: string }>('SELECT "table" FROM pragma_foreign_key_list(?)', [
      name,
    ])
    // Rows are restored in this order, so a parent has to stand earlier in the list.
    for (const { table } of parents) expect(BACKUP_TABLES.slice(0, place), name).toContain(table)
  }
})

test('no column holds bytes, which a backup could not carry', async () => {
  const db = await openTestShop()
  // Backup rows travel as JSON, which has numbers and text but no bytes.
  const types = await db.getAll<{ type: string }>(
    `SELECT DISTINCT c.type FROM sqlite_schema t, pragma_table_info(t.name) c
     WHERE t.type = 'table' AND t.name NOT LIKE 'sqlite_%' ORDER BY 1`,
  )
  expect(types.map(({ type }) => type)).toEqual(['INTEGER', 'REAL', 'TEXT'])
})
