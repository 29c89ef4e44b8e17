import { encodeTime, newId } from '../src/core/database/ids'
import type { SqlValue } from '../src/platform/sqlite/statement'
import type { BareStatement } from './bench-database'

/** The statements of a sale for another one: its number is new, and so is every id made since the given time. */
export function withFreshIds(statements: readonly BareStatement[], since: number): BareStatement[] {
  const first = encodeTime(since)
  const fresh = new Map<string, string>()
  const number = `BARE-${newId()}`
  function renew(id: string): string {
    if (id < first) return id
    const known = fresh.get(id) ?? newId()
    fresh.set(id, known)
    return known
  }
  const renewed = (value: SqlValue) =>
    typeof value === 'string'
      ? value.replace(/\b[0-9A-Z]{26}\b/g, renew).replace(/\bS-\d{8}-\d+\b/g, number)
      : value
  return statements.map(({ sql, params }) => ({ sql, params: params.map(renewed) }))
}
