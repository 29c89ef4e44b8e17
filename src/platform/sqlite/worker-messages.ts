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
