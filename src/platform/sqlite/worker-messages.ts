import type { SqlRequest, SqlResult } from './engine'

export type WorkerCall =
  | { id: number; kind: 'open'; name: string }
  | { id: number; kind: 'execute'; request: SqlRequest }
  | { id: number; kind: 'close' }

export interface WorkerReply {
  id: number
  result?: SqlResult
  error?: { message: string; code: number }
}

/** The bytes in an answer of one row, which is how large ones are asked for: they are handed over, not copied. */
export function buffersOf({ result }: WorkerReply): ArrayBufferLike[] {
  const row = result?.rows[0] ?? []
  return row.filter((value) => value instanceof Uint8Array).map((bytes) => bytes.buffer)
}
