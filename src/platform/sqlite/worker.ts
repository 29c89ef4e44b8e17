import { toError } from '../to-error'
import type { WorkerCall, WorkerReply } from './worker-messages'

// Browsers keep the compiled form of what a worker imports as it runs, but not of the file that it starts from:
// this one only listens, so that no start compiles the engine's program again.
const engine = import('./engine-worker')

self.onmessage = ({ data }: MessageEvent<WorkerCall>) => {
  engine.then(
    ({ answer }) => answer(data),
    (error: unknown) => {
      const { message } = toError(error)
      self.postMessage({ id: data.id, error: { message, code: 1 } } satisfies WorkerReply)
    },
  )
}
