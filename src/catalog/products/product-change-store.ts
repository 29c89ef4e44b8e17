import type { Statements } from '../../core/database/database'

/**
 * Has the database note every product whose record changes, whoever writes it. The notes are temporary: they
 * belong to this run and are no part of the shop's file.
 */
export async function watchProductChanges(db: Statements): Promise<void> {
  await db.exec(`
    CREATE TEMP TABLE IF NOT EXISTS product_changes (product_id TEXT);
    DELETE FROM product_changes;
    ${TRIGGERS.join(';\n')}`)
}

/** The number of the newest change; null while they are not watched, as in a file that was just opened. */
export async function lastProductChange(db: Statements): Promise<number | null> {
  const watch = await db.getFirst<{ count: number }>(
    "SELECT COUNT(*) AS count FROM sqlite_temp_schema WHERE type = 'trigger' AND name GLOB 'note_product_*'",
  )
  if (watch?.count !== TRIGGERS.length) return null
  const row = await db.getFirst<{ last: number | null }>('SELECT MAX(rowid) AS last FROM product_changes')
  return row?.last ?? 0
}

/** Null when something has changed that any product may show, such as the name of a category. */
export async function listChangedProductIds(db: Statements, after: number): Promise<Set<string> | null> {
  const rows = await db.getAll<{ id: string | null }>(
    'SELECT DISTINCT product_id AS id FROM product_changes WHERE rowid > ?',
    [after],
  )
  const ids = rows.flatMap(({ id }) => id ?? [])
  return ids.length === rows.length ? new Set(ids) : null
}

/** Every table that a `Product` is read from, with its column that names the product. */
const SOURCES = {
  products: 'id',
  product_images: 'product_id',
  product_variants: 'product_id',
  product_units: 'product_id',
  product_addons: 'product_id',
  gold_items: 'product_id',
  categories: null,
  addon_groups: null,
}

const TRIGGERS = Object.entries(SOURCES).flatMap(([table, column]) =>
  Object.entries({ insert: 'NEW', update: 'NEW', delete: 'OLD' }).map(
    ([event, row]) => `
      CREATE TEMP TRIGGER IF NOT EXISTS note_product_${table}_${event} AFTER ${event} ON main.${table}
      BEGIN INSERT INTO product_changes VALUES (${column ? `${row}.${column}` : 'NULL'}); END`,
  ),
)
