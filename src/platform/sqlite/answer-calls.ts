/*
 * Turns the messages of a page into work for one engine and sends each answer back under the id of
 * its call. A promise chain holds back what arrives before the engine is there. Errors become
 * replies too, so a failed opening does not break the chain, and the calls behind it are refused
 * in turn.
 */
import { toSqlError } from './connection'
import type { SqlEngine } from './engine'
import type { WorkerCall, WorkerReply } from './worker-messages'

/** Answers the calls of a page in the order in which they come, also those that arrive while the file opens. */
export function answerCalls(
  openEngine: (name: string) => Promise<SqlEngine>,
  reply: (message: WorkerReply) => void,
): (call: WorkerCall) => void {
  let engine: SqlEngine | undefined
  let previous: Promise<void> = Promise.resolve()

  function answer(call: WorkerCall): void | Promise<void> {
    try {
      if (call.kind === 'open') {
        return openEngine(call.name).then(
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

  function refuse(id: number, error: unknown) {
    const { message, code } = toSqlError(error)
    reply({ id, error: { message, code } })
  }

  return (call) => {
    // The engine works synchronously, so a statement answered at once keeps its place. A close
    // still goes through the chain.
    if (engine && call.kind === 'execute') answer(call)
    else previous = previous.then(() => answer(call))
  }
}
