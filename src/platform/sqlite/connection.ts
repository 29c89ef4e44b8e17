import type { SqlEngine, SqlRequest, SqlResult } from './engine'

/** The one road to the engine; requests are answered in the order in which they were sent. */
export interface SqlConnection {
  send(request: SqlRequest): Promise<SqlResult>
  close(): Promise<void>
}

/** A statement that the engine refused; `code` is SQLite's extended result code. */
export class SqlError extends Error {
  override name = 'SqlError'
  constructor(
    message: string,
    readonly code: number,
  ) {
    super(message)
  }
}

/** Something was asked of a file that has been closed, as by a page that was loading when another window took over. */
export class ClosedFileError extends Error {
  override name = 'ClosedFileError'
  constructor() {
    super('The shop file is closed')
  }
}

/** A connection to an engine in this very thread: for tests and tools. */
export function connectDirectly(engine: SqlEngine): SqlConnection {
  return {
    async send(request) {
      try {
        return engine.execute(request)
      } catch (error) {
        throw toSqlError(error)
      }
    },
    async close() {
      engine.close()
    },
  }
}

export function toSqlError(error: unknown): SqlError {
  const message = error instanceof Error ? error.message : String(error)
  const code = error instanceof Error && 'resultCode' in error ? Number(error.resultCode) : 1
  return new SqlError(message, code)
}
