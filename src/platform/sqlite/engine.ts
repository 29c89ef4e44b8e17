import type { BindableValue, Database, PreparedStatement } from '@sqlite.org/sqlite-wasm'

export type SqlValue = string | number | null | Uint8Array

/** What one statement gives: rows as plain arrays, so that a column's name crosses the worker border once. */
export interface SqlResult {
  changes: number
  columns: string[]
  rows: SqlValue[][]
}

/** A statement with its parameters, or a script of several statements without any. */
export type SqlRequest =
  | { kind: 'run' | 'first' | 'all'; sql: string; params: readonly SqlValue[] }
  | { kind: 'script'; sql: string }

/** The engine behind a connection, in this thread. */
export interface SqlEngine {
  execute(request: SqlRequest): SqlResult
  close(): void
}

const KEPT_STATEMENTS = 400

/** Wraps an open database: every statement is prepared once and used again. */
export function createSqlEngine(database: Database): SqlEngine {
  const prepared = new Map<string, PreparedStatement>()

  function prepare(sql: string): PreparedStatement {
    const known = prepared.get(sql)
    if (known) return known
    const statement = database.prepare(sql)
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

  return {
    execute(request) {
      if (request.kind === 'script') {
        // A script may change tables: what was prepared against the old ones is of no use any more.
        forgetStatements()
        database.exec(request.sql)
        return { changes: 0, columns: [], rows: [] }
      }
      const statement = prepare(request.sql)
      try {
        if (request.params.length > 0) statement.bind(request.params as readonly BindableValue[])
        return request.kind === 'run' ? runStatement(database, statement) : readRows(statement, request.kind)
      } finally {
        statement.reset(true)
      }
    },
    close() {
      forgetStatements()
      database.close()
    },
  }
}

function runStatement(database: Database, statement: PreparedStatement): SqlResult {
  const before = database.changes(true)
  while (statement.step()) {
    // A writing statement with RETURNING has rows that nobody asked for.
  }
  // `changes()` alone would repeat the number of an earlier statement after one that writes nothing.
  return { changes: database.changes(true) === before ? 0 : database.changes(), columns: [], rows: [] }
}

function readRows(statement: PreparedStatement, kind: 'first' | 'all'): SqlResult {
  const rows: SqlValue[][] = []
  while (statement.step()) {
    rows.push(statement.get([]) as SqlValue[])
    if (kind === 'first') break
  }
  return { changes: 0, columns: rows.length > 0 ? statement.getColumnNames([]) : [], rows }
}
