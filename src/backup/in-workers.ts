/*
 * Runs key derivation and sealing in a worker each, where there are workers. In `runJob` the
 * worker sets the pace: each `more` is answered with one slice of lines, or with null once there
 * are none left.
 */
import type { Bytes } from '../platform/files/streams'
import type { BackupJob, JobMessage } from './backup-job'
import type { LongSteps } from './format/backup-file'

/** Each step has a worker that ends with it, which gives all of its memory back at once. Node has none. */
export const IN_WORKERS: LongSteps | undefined =
  'Worker' in globalThis
    ? {
        deriveKey: (secret, kdf) => runJob({ kind: 'derive', secret, kdf }),
        async sealRows(seal, lines) {
          const file = await runJob({ kind: 'seal', seal }, lines[Symbol.asyncIterator]())
          if (!file) throw new Error('The backup came back empty')
          return file
        },
      }
    : undefined

function runJob(job: BackupJob, lines?: AsyncIterator<Bytes>): Promise<Bytes | null> {
  const worker = new Worker(new URL('./backup-worker.ts', import.meta.url), { type: 'module' })
  async function sendMore() {
    const next = await lines?.next()
    // The buffer is moved, not copied: the slice is empty here afterwards, so its source must not
    // use it again.
    if (!next || next.done) worker.postMessage(null)
    else worker.postMessage(next.value, [next.value.buffer])
  }
  return new Promise<Bytes | null>((resolve, reject) => {
    worker.onmessage = ({ data }: MessageEvent<JobMessage>) => {
      // If reading the lines fails, the job fails with that error, and the worker is ended as
      // well.
      if (data.kind === 'more') sendMore().catch(reject)
      else if (data.kind === 'done') resolve(data.bytes)
      else reject(new Error(data.message))
    }
    worker.onerror = (event) => reject(new Error(event.message || 'The backup worker did not start'))
    worker.postMessage(job)
  }).finally(() => worker.terminate())
}
