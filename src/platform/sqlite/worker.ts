import { answerCalls } from './answer-calls'
import { createSqlEngine } from './engine'
import { openPrivateDatabase } from './private-database'
import { buffersOf, type WorkerCall } from './worker-messages'

/** Runs the engine beside the page, on the origin's private files. */
const answer = answerCalls(
  async (name) => {
    const { sqlite, database } = await openPrivateDatabase(name)
    return createSqlEngine(sqlite, database)
  },
  (message) => self.postMessage(message, { transfer: buffersOf(message) }),
)

self.onmessage = ({ data }: MessageEvent<WorkerCall>) => answer(data)
