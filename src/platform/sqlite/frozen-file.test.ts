import sqlite3InitModule from '@sqlite.org/sqlite-wasm'
import { expect, test } from 'vitest'
import { createSqlEngine } from './engine'

const sqlite = await sqlite3InitModule()

test('a frozen file keeps its moment while much is written, and nothing written is lost', () => {
  const open = () => {
    // A file of the engine's own file system in memory, set up as a shop's is.
    const engine = createSqlEngine(sqlite, new sqlite.oo1.DB('/frozen.db'))
    engine.execute({ kind: 'script', sql: 'PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL' })
    return engine
  }
  let engine = open()
  const ask = (sql: string, isFrozen = false) =>
    engine.execute({ kind: 'first', sql, params: [], isFrozen }).rows[0]?.[0]
  ask('CREATE TABLE notes (text TEXT)')
  ask("INSERT INTO notes VALUES ('before')")

  engine.execute({ kind: 'freeze' })
  ask("UPDATE notes SET text = 'after'")
  // Far more than the thousand pages after which the log would be moved into the file.
  ask('INSERT INTO notes VALUES (hex(zeroblob(5000000)))')
  expect(() => ask('PRAGMA wal_checkpoint(TRUNCATE)')).toThrow('frozen')
  expect(() => engine.execute({ kind: 'freeze' })).toThrow('frozen')
  expect(ask('SELECT group_concat(substr(text, 1, 6)) FROM notes', true)).toBe('before')

  engine.execute({ kind: 'thaw' })
  expect(() => ask('SELECT 1', true)).toThrow('not frozen')
  expect(ask('PRAGMA wal_autocheckpoint')).toBe(1000)
  engine.execute({ kind: 'freeze' })
  ask("INSERT INTO notes VALUES ('last')")
  engine.close()
  engine = open()
  expect(ask('SELECT group_concat(substr(text, 1, 6)) FROM notes')).toBe('after,000000,last')
})
