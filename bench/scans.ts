import type { Statements } from '../src/core/database/database'
import type { BareStatement } from './bench-database'

/** The tables that years of business fill. */
const BIG_TABLES = ['products', 'orders', 'order_items', 'stock_movements', 'payments', 'point_ledger']

/** Names the big tables that the statements read from end to end, or an index of theirs. */
export async function findScans(
  db: Statements,
  name: string,
  statements: readonly BareStatement[],
): Promise<string[]> {
  const found = new Set<string>()
  for (const { sql, params } of statements) {
    if (/^(BEGIN|COMMIT)/.test(sql)) continue
    const plan = await db.getAll<{ detail: string }>(`EXPLAIN QUERY PLAN ${sql}`, params)
    for (const { detail } of plan) {
      const alias = /^SCAN (\w+)/.exec(detail)?.[1]
      const table = alias && tableOf(sql, alias)
      const extent = detail.includes('COVERING INDEX') ? 'a whole index of' : 'all of'
      if (table && BIG_TABLES.includes(table)) found.add(`${name} reads ${extent} ${table}: ${detail}`)
    }
  }
  return [...found]
}

/** The plan names a table as the statement does. */
function tableOf(sql: string, alias: string): string {
  return (
    new RegExp(`\\b(?:FROM|JOIN|UPDATE|INTO)\\s+(\\w+)\\s+(?:AS\\s+)?${alias}\\b`, 'i').exec(sql)?.[1] ??
    alias
  )
}
