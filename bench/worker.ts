import type { BindableValue, Database, PreparedStatement } from '@sqlite.org/sqlite-wasm'
import { answerCalls } from '../src/platform/sqlite/answer-calls'
import { createSqlEngine } from '../src/platform/sqlite/engine'
import { openPrivateDatabase } from '../src/platform/sqlite/private-database'
import { buffersOf, type WorkerCall } from '../src/platform/sqlite/worker-messages'
import type { BareCall } from './bench-database'

/** The app's worker, which also runs statements on the bare engine: the reference for everything above it. */
let database: Database | undefined
const prepared = new Map<string, PreparedStatement>()

const answer = answerCalls(
  async (name) => {
    // A folder of its own, so that several can be open at the same time.
    const opened = await openPrivateDatabase(name, `.bench-${name}`)
    database = opened.database
    return createSqlEngine(opened.sqlite, database)
  },
  (message) => self.postMessage(message, { transfer: buffersOf(message) }),
)

self.onmessage = ({ data }: MessageEvent<WorkerCall | BareCall>) => {
  if (data.kind === 'bare') self.postMessage({ id: data.id, rows: data.statements.map(runBare) })
  else answer(data)
}

function runBare({ sql, params }: BareCall['statements'][number]) {
  const statement = prepared.get(sql) ?? database?.prepare(sql)
  if (!statement) throw new Error('The file is not open')
  prepared.set(sql, statement)
  if (params.length > 0) statement.bind(params as readonly BindableValue[])
  const rows = []
  while (statement.step()) rows.push(statement.get([]))
  statement.reset(true)
  return rows
}
