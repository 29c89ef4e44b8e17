import type { Database, Sqlite3Static } from '@sqlite.org/sqlite-wasm'
import { type Freeze, type FrozenFile, freezeFile } from './frozen-file'
import { createStatements, type SqlStatement, type SqlValue } from './statement'

/** What one statement gives: rows as plain arrays, so that a column's name crosses the worker border once. */
export interface SqlResult {
  changes: number
  columns: string[]
  rows: SqlValue[][]
}

/** A statement with its parameters, or a script of several statements without any. */
export type StatementRequest = (
  | { kind: 'run' | 'first' | 'all'; sql: string; params: readonly SqlValue[] }
  | { kind: 'script'; sql: string }
) & {
  /** Belongs to an open transaction and must never be saved without it. */
  isWithin?: boolean
  /** Reads the file as it was at "freeze". */
  isFrozen?: boolean
}

export type SqlRequest = StatementRequest | { kind: 'freeze' } | { kind: 'thaw' }

/** The engine behind a connection, in this thread. */
export interface SqlEngine {
  execute(request: SqlRequest): SqlResult
  close(): void
}

interface NativeFunctions {
  sqlite3_changes(database: number): number
  sqlite3_get_autocommit(database: number): number
  sqlite3_total_changes(database: number): number
}

const KEPT_STATEMENTS = 400
const NO_ROWS: Pick<SqlResult, 'columns' | 'rows'> = { columns: [], rows: [] }

/** Wraps an open database, of which one earlier moment can be kept for reading beside the present one. */
export function createSqlEngine(
  sqlite: Sqlite3Static,
  database: Database,
  freeze: Freeze = freezeFile,
): SqlEngine {
  const live = createRunner(sqlite, database)
  let frozen: { file: FrozenFile; runner: typeof live } | undefined

  function thaw() {
    frozen?.runner.close()
    frozen?.file.release()
    frozen = undefined
  }

  return {
    execute(request) {
      if (request.kind === 'thaw') thaw()
      else if (request.kind === 'freeze') {
        if (frozen) throw new Error('The file is frozen already')
        const file = freeze(sqlite, database)
        frozen = { file, runner: createRunner(sqlite, file.database) }
      } else if (request.isFrozen) {
        if (!frozen) throw new Error('The file is not frozen')
        return frozen.runner.execute(request)
      } else if (frozen && CHECKPOINT.test(request.sql)) {
        throw new Error('A checkpoint would change the frozen file')
      } else return live.execute(request)
      return { changes: 0, ...NO_ROWS }
    },
    close() {
      // Closing moves the log into the file.
      thaw()
      live.close()
    },
  }
}

const CHECKPOINT = /\bwal_(auto)?checkpoint\b/i

/** Every statement is prepared once and used again. */
function createRunner(sqlite: Sqlite3Static, database: Database) {
  const native: NativeFunctions = sqlite.wasm.exports
  const pointer = Number(database.pointer)
  const createStatement = createStatements(sqlite, database)
  const prepared = new Map<string, SqlStatement>()

  function prepare(sql: string): SqlStatement {
    const known = prepared.get(sql)
    if (known) return known
    const statement = createStatement(sql)
    prepared.set(sql, statement)
    if (prepared.size > KEPT_STATEMENTS) {
      const [oldest] = prepared
      if (oldest) {
        prepared.delete(oldest[0])
        oldest[1].finalize()
      }
    }
    return statement
  }

  function forgetStatements() {
    for (const statement of prepared.values()) statement.finalize()
    prepared.clear()
  }

  function runStatement(statement: SqlStatement): SqlResult {
    const before = native.sqlite3_total_changes(pointer)
    while (statement.step()) {
      // A writing statement with RETURNING has rows that nobody asked for.
    }
    // `changes` alone would repeat the number of an earlier statement after one that writes nothing.
    const isChanged = native.sqlite3_total_changes(pointer) !== before
    return { changes: isChanged ? native.sqlite3_changes(pointer) : 0, ...NO_ROWS }
  }

  return {
    execute(request: StatementRequest): SqlResult {
      if (request.isWithin && native.sqlite3_get_autocommit(pointer) !== 0) {
        throw new Error('The transaction of this statement is not open any more')
      }
      if (request.kind === 'script') {
        // A script may change tables: what was prepared against the old ones is of no use any more.
        forgetStatements()
        database.exec(request.sql)
        return { changes: 0, ...NO_ROWS }
      }
      const statement = prepare(request.sql)
      try {
        statement.start(request.params)
        return request.kind === 'run' ? runStatement(statement) : readRows(statement, request.kind)
      } finally {
        statement.finish()
      }
    },
    close() {
      forgetStatements()
      database.close()
    },
  }
}

function readRows(statement: SqlStatement, kind: 'first' | 'all'): SqlResult {
  const rows: SqlValue[][] = []
  while (statement.step()) {
    rows.push(statement.readRow())
    if (kind === 'first') break
  }
  return { changes: 0, columns: rows.length > 0 ? statement.columns() : [], rows }
}
