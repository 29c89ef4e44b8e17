import { ClosedFileError, type SqlConnection, SqlError } from './connection'
import type { SqlResult } from './engine'
import type { WorkerCall, WorkerReply } from './worker-messages'

type CallBody = WorkerCall extends infer Call ? (Call extends WorkerCall ? Omit<Call, 'id'> : never) : never

const NOTHING: SqlResult = { changes: 0, columns: [], rows: [] }

/** An engine that runs beside the page and has no file open yet. */
export interface WaitingEngine {
  /**
   * Opens the file on the origin's private file system; a name that does not exist yet gives an empty one.
   * Statements may be sent at once: where the file cannot be opened, each fails with the reason.
   */
  open(name: string): SqlConnection
}

declare global {
  interface Window {
    /** The engine's worker, which the page itself starts before the app's program is there. */
    engine?: Worker | undefined
  }
}

/** Starts the engine; it can do so while nobody knows yet whether the file may be opened. */
export function startEngine(worker = takeStarted() ?? startWorker()): WaitingEngine {
  const waiting = new Map<number, { resolve(result: SqlResult): void; reject(error: Error): void }>()
  let lastId = 0
  let failure: Error | undefined

  worker.onmessage = ({ data }: MessageEvent<WorkerReply>) => {
    const caller = waiting.get(data.id)
    waiting.delete(data.id)
    if (data.error) caller?.reject(new SqlError(data.error.message, data.error.code))
    else caller?.resolve(data.result ?? NOTHING)
  }
  worker.onerror = (event) => {
    end(new Error(event.message || 'The shop file cannot be reached'))
  }

  function call(body: CallBody): Promise<SqlResult> {
    if (failure) return Promise.reject(failure)
    const id = ++lastId
    return new Promise((resolve, reject) => {
      waiting.set(id, { resolve, reject })
      worker.postMessage({ ...body, id })
    })
  }

  function end(reason: Error) {
    failure = reason
    worker.terminate()
    for (const caller of waiting.values()) caller.reject(reason)
    waiting.clear()
  }

  return {
    open(name) {
      call({ kind: 'open', name }).catch(end)
      return {
        send: (request) => call({ kind: 'execute', request }),
        async close() {
          // What could not be opened, or was closed before, has ended.
          if (!failure) await call({ kind: 'close' }).finally(() => end(new ClosedFileError()))
        },
      }
    },
  }
}

const startWorker = () => new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' })

function takeStarted(): Worker | undefined {
  const { engine } = window
  window.engine = undefined
  return engine
}
