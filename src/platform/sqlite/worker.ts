import sqlite3InitModule from '@sqlite.org/sqlite-wasm'
import { toSqlError } from './connection'
import { createSqlEngine, type SqlEngine } from './engine'
import type { WorkerCall, WorkerReply } from './worker-messages'

/** Runs the engine beside the page, on the origin's private files. */
let engine: SqlEngine | undefined

// Calls are answered in the order in which they came, also those that arrive while the file still opens.
let previous: Promise<void> = Promise.resolve()

self.onmessage = ({ data }: MessageEvent<WorkerCall>) => {
  if (engine && data.kind !== 'open' && data.kind !== 'close') answer(data)
  else previous = previous.then(() => answer(data))
}

function answer(call: WorkerCall): void | Promise<void> {
  try {
    if (call.kind === 'open') {
      return openFile(call.name).then(
        (opened) => {
          engine = opened
          reply({ id: call.id })
        },
        (error: unknown) => refuse(call.id, error),
      )
    }
    if (!engine) throw new Error('The shop file is not open')
    if (call.kind === 'close') {
      engine.close()
      engine = undefined
      reply({ id: call.id })
    } else reply({ id: call.id, result: engine.execute(call.request) })
  } catch (error) {
    refuse(call.id, error)
  }
}

const reply = (message: WorkerReply) => self.postMessage(message)

function refuse(id: number, error: unknown) {
  const { message, code } = toSqlError(error)
  reply({ id, error: { message, code } })
}

async function openFile(name: string): Promise<SqlEngine> {
  // The other file systems of the package need headers that a plain host does not send.
  Object.assign(self, {
    sqlite3ApiConfig: { disable: { vfs: { opfs: true, 'opfs-vfs': true, 'opfs-wl': true, kvvfs: true } } },
  })
  const sqlite = await sqlite3InitModule()
  const pool = await sqlite.installOpfsSAHPoolVfs({ name: 'tokova', directory: '.tokova-pocko' })
  const database = new pool.OpfsSAHPoolDb(`/${name}`)
  // Before anything else touches the file: without it this file system has no write-ahead log.
  database.exec('PRAGMA locking_mode = EXCLUSIVE')
  const mode = database.selectValue('PRAGMA journal_mode = WAL')
  if (mode !== 'wal') throw new Error(`The shop file refuses its write-ahead log (${mode})`)
  // Committed means on disk, also when the phone loses its power.
  database.exec('PRAGMA synchronous = FULL; PRAGMA temp_store = MEMORY')
  return createSqlEngine(database)
}
