import type { Statements } from './database'

/**
 * Every number is drawn with these two statements, bump first, inside the transaction that writes its
 * document: nobody else draws the same one, and a refused document gives its number back.
 */
const SEQUENCE_BUMP_SQL =
  'INSERT INTO sequences (name, value) VALUES (?, 1) ON CONFLICT(name) DO UPDATE SET value = value + 1'
const SEQUENCE_READ_SQL = 'SELECT value FROM sequences WHERE name = ?'

export async function nextSequence(tx: Statements, name: string): Promise<number> {
  const [, row] = await Promise.all([
    tx.run(SEQUENCE_BUMP_SQL, [name]),
    tx.getFirst<{ value: number }>(SEQUENCE_READ_SQL, [name]),
  ])
  return row?.value ?? 1
}
