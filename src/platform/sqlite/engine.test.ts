/*
 * Runs the engine against real SQLite databases in memory, through the same requests that a
 * connection sends. The cases cover how values are bound and read, what a reused statement carries
 * over, and when a statement is refused.
 */
import sqlite3InitModule from '@sqlite.org/sqlite-wasm'
import { expect, test } from 'vitest'
import { createSqlEngine } from './engine'
import type { SqlValue } from './statement'

const sqlite = await sqlite3InitModule()

function openEngine() {
  const engine = createSqlEngine(sqlite, new sqlite.oo1.DB(':memory:'))
  const run = (sql: string, ...params: SqlValue[]) => engine.execute({ kind: 'run', sql, params })
  const all = (sql: string, ...params: SqlValue[]) => engine.execute({ kind: 'all', sql, params })
  // The column has no declared type, so SQLite converts nothing and typeof shows how the value was
  // bound.
  run('CREATE TABLE notes (value)')
  return { engine, run, all }
}

// The numbers take different ways in: -1 fits 32 bits, the point in time needs 64, and 1e300 is
// whole but beyond 2 ** 63, so it is bound as a double. The long text has about 400,000 bytes,
// more than the 65,536 kept, and gets memory of its own.
test.each<{ name: string; value: SqlValue; type: string }>([
  { name: 'nothing', value: null, type: 'null' },
  { name: 'an empty text', value: '', type: 'text' },
  { name: 'a short text beyond ASCII', value: 'Kopi “Ny. Lê” ☕', type: 'text' },
  { name: 'a text with a zero and a byte order mark', value: '\uFEFFa\0b', type: 'text' },
  { name: 'a text larger than the kept memory', value: 'é👍🏽'.repeat(40_000), type: 'text' },
  { name: 'a negative number', value: -1, type: 'integer' },
  { name: 'a point in time', value: 1_790_000_000_123, type: 'integer' },
  { name: 'the largest whole number', value: Number.MAX_SAFE_INTEGER, type: 'integer' },
  { name: 'a fraction', value: 0.1, type: 'real' },
  { name: 'a number beyond every integer', value: 1e300, type: 'real' },
  { name: 'no bytes', value: new Uint8Array(), type: 'blob' },
  { name: 'many bytes', value: new Uint8Array(100_000).fill(200), type: 'blob' },
])('$name comes back as it was stored', ({ value, type }) => {
  const { run, all } = openEngine()
  run('INSERT INTO notes VALUES (?)', value)
  // IS also finds null, where = would give no row.
  expect(all('SELECT value, typeof(value) FROM notes WHERE value IS ?', value).rows).toEqual([[value, type]])
})

test('a used statement keeps nothing of its last parameters and refuses too many', () => {
  const { run, all } = openEngine()
  run('INSERT INTO notes VALUES (?)', 'a')
  // The same SQL gives the same prepared statement; were its bindings not cleared, 'a' would be
  // stored again.
  run('INSERT INTO notes VALUES (?)')
  // Binding 'c' fails before the first step, so 'b' is not stored either.
  expect(() => run('INSERT INTO notes VALUES (?)', 'b', 'c')).toThrow('out of range')
  expect(all('SELECT value FROM notes').rows).toEqual([['a'], [null]])
})

test('a prepared statement gives the columns that the table has now', () => {
  const { run, all } = openEngine()
  run('INSERT INTO notes VALUES (1)')
  expect(all('SELECT * FROM notes').columns).toEqual(['value'])
  run('ALTER TABLE notes RENAME COLUMN value TO text')
  run('ALTER TABLE notes ADD COLUMN author')
  expect(all('SELECT * FROM notes')).toEqual({ changes: 0, columns: ['text', 'author'], rows: [[1, null]] })
})

test('a statement that belongs to a transaction is refused outside of one', () => {
  const { engine, all } = openEngine()
  // No BEGIN has run, so the request is refused before its statement is even prepared.
  const request = { kind: 'run', sql: 'INSERT INTO notes VALUES (1)', params: [], isWithin: true } as const
  expect(() => engine.execute(request)).toThrow('not open')
  expect(all('SELECT * FROM notes').rows).toEqual([])
})
