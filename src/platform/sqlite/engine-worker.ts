import { answerCalls } from './answer-calls'
import { createSqlEngine } from './engine'
import { openPrivateDatabase } from './private-database'
import { buffersOf } from './worker-messages'

/** Runs the engine in this worker, on the origin's private files. */
export const answer = answerCalls(
  async (name) => {
    const { sqlite, database } = await openPrivateDatabase(name)
    return createSqlEngine(sqlite, database)
  },
  (message) => self.postMessage(message, { transfer: buffersOf(message) }),
)
