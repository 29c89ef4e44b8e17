import type { Database, Sqlite3Static } from '@sqlite.org/sqlite-wasm'

export type SqlValue = string | number | null | Uint8Array

/**
 * The engine's own functions. The package's statement objects check and convert on every call, which
 * takes several times as long as a typical statement itself.
 */
interface NativeFunctions {
  sqlite3_bind_blob(
    statement: number,
    index: number,
    bytes: number,
    length: number,
    destructor: number,
  ): number
  sqlite3_bind_double(statement: number, index: number, value: number): number
  sqlite3_bind_int(statement: number, index: number, value: number): number
  sqlite3_bind_int64(statement: number, index: number, value: bigint): number
  sqlite3_bind_null(statement: number, index: number): number
  sqlite3_bind_text(
    statement: number,
    index: number,
    text: number,
    length: number,
    destructor: number,
  ): number
  sqlite3_clear_bindings(statement: number): number
  sqlite3_column_blob(statement: number, column: number): number
  sqlite3_column_bytes(statement: number, column: number): number
  sqlite3_column_double(statement: number, column: number): number
  sqlite3_column_text(statement: number, column: number): number
  sqlite3_column_type(statement: number, column: number): number
  sqlite3_reset(statement: number): number
  sqlite3_step(statement: number): number
  sqlite3_stmt_status(statement: number, counter: number, reset: number): number
}

export interface SqlStatement {
  /** Binds the parameters; has to be followed by `finish`. */
  start(params: readonly SqlValue[]): void
  /** Goes to the next row and says whether there is one. */
  step(): boolean
  readRow(): SqlValue[]
  columns(): string[]
  finish(): void
  finalize(): void
}

// Values of the engine's C interface.
const ROW = 100
const DONE = 101
const INTEGER = 1
const FLOAT = 2
const TEXT = 3
const BLOB = 4
const STATIC = 0
const REPREPARED = 5

const KEPT_BYTES = 1 << 16

/** Gives a function that prepares statements of the database. */
export function createStatements({ wasm }: Sqlite3Static, database: Database): (sql: string) => SqlStatement {
  const native: NativeFunctions = wasm.exports
  const texts = createTexts(wasm)

  return (sql) => {
    const prepared = database.prepare(sql)
    const pointer = Number(prepared.pointer)
    let names: string[] = []
    let namesOf = -1

    function bind(value: SqlValue, index: number): number {
      if (value === null || value === undefined) return native.sqlite3_bind_null(pointer, index)
      if (typeof value === 'number') {
        if ((value | 0) === value) return native.sqlite3_bind_int(pointer, index, value)
        const isLong = Number.isInteger(value) && Math.abs(value) < 2 ** 63
        return isLong
          ? native.sqlite3_bind_int64(pointer, index, BigInt(value))
          : native.sqlite3_bind_double(pointer, index, value)
      }
      const isText = typeof value === 'string'
      const { at, length } = isText ? texts.putText(value) : texts.putBytes(value)
      const store = isText ? native.sqlite3_bind_text : native.sqlite3_bind_blob
      return store(pointer, index, at, length, STATIC)
    }

    function readColumn(index: number): SqlValue {
      switch (native.sqlite3_column_type(pointer, index)) {
        case INTEGER:
        case FLOAT:
          return native.sqlite3_column_double(pointer, index)
        case TEXT: {
          const at = native.sqlite3_column_text(pointer, index)
          return texts.readText(at, native.sqlite3_column_bytes(pointer, index))
        }
        case BLOB: {
          const at = native.sqlite3_column_blob(pointer, index)
          return wasm.heap8u().slice(at, at + native.sqlite3_column_bytes(pointer, index))
        }
        default:
          return null
      }
    }

    const statement: SqlStatement = {
      start(params) {
        texts.reserve(params)
        for (let index = 0; index < params.length; index++) {
          const code = bind(params[index] ?? null, index + 1)
          if (code !== 0) database.checkRc(code)
        }
      },
      step() {
        const code = native.sqlite3_step(pointer)
        if (code === ROW) return true
        if (code !== DONE) database.checkRc(code)
        return false
      },
      readRow() {
        const row: SqlValue[] = []
        const count = statement.columns().length
        for (let index = 0; index < count; index++) row.push(readColumn(index))
        return row
      },
      columns() {
        // The engine prepares anew after a change of the tables, which may change the columns.
        const version = native.sqlite3_stmt_status(pointer, REPREPARED, 0)
        if (version !== namesOf) {
          names = prepared.columnCount > 0 ? prepared.getColumnNames([]) : []
          namesOf = version
        }
        return names
      },
      finish() {
        native.sqlite3_reset(pointer)
        native.sqlite3_clear_bindings(pointer)
        texts.release()
      },
      finalize: () => void prepared.finalize(),
    }
    return statement
  }
}

/**
 * The texts and bytes of one execution, in a piece of the engine's memory that is used over and over.
 * Only one statement runs at a time, and its parameters are cleared before the next one starts.
 */
function createTexts(wasm: Sqlite3Static['wasm']) {
  const encoder = new TextEncoder()
  // A text that starts with a byte order mark comes back with it.
  const decoder = new TextDecoder('utf-8', { ignoreBOM: true })
  const kept = Number(wasm.alloc(KEPT_BYTES))
  let start = kept
  let used = 0

  function put(length: number) {
    const at = start + used
    used += length
    return { at, length }
  }

  return {
    reserve(params: readonly SqlValue[]) {
      // A letter takes three bytes at most; only a large text is worth an exact count.
      if (lengthOf(params, (text) => text.length * 3) <= KEPT_BYTES) return
      start = Number(wasm.alloc(lengthOf(params, (text) => encoder.encode(text).length)))
    },
    putText: (text: string) => {
      const at = start + used
      return put(encoder.encodeInto(text, wasm.heap8u().subarray(at, at + text.length * 3)).written)
    },
    putBytes: (bytes: Uint8Array) => {
      wasm.heap8u().set(bytes, start + used)
      return put(bytes.length)
    },
    readText(at: number, length: number): string {
      const bytes = wasm.heap8u()
      if (length > 24) return decoder.decode(bytes.subarray(at, at + length))
      let text = ''
      for (let index = at; index < at + length; index++) {
        const byte = bytes[index] ?? 0
        if (byte > 127) return decoder.decode(bytes.subarray(at, at + length))
        text += String.fromCharCode(byte)
      }
      return text
    },
    release() {
      if (start !== kept) wasm.dealloc(start)
      start = kept
      used = 0
    },
  }
}

function lengthOf(params: readonly SqlValue[], lengthOfText: (text: string) => number): number {
  let length = 0
  for (const value of params) {
    if (typeof value === 'string') length += lengthOfText(value)
    else if (value instanceof Uint8Array) length += value.length
  }
  return length
}
