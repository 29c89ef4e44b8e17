/*
 * Does one backup job off the page's thread and answers with its bytes or an error message. While
 * it seals, it asks the page for lines, one request at a time.
 */
import { type Bytes, release } from '../platform/files/streams'
import { toError } from '../platform/to-error'
import type { BackupJob, JobMessage } from './backup-job'
import { sealRows } from './format/backup-file'
import { deriveKey } from './format/derive-key'

// Serves the first message; `askForLines` then puts its own handler in place.
self.onmessage = async ({ data: job }: MessageEvent<BackupJob>) => {
  try {
    const bytes = await (job.kind === 'derive'
      ? deriveKey(job.secret, job.kdf)
      : sealRows(job.seal, linesOfPage()))
    // Transferring the buffer hands it over without a copy.
    tell({ kind: 'done', bytes }, bytes ? [bytes.buffer] : [])
  } catch (error) {
    tell({ kind: 'failed', message: toError(error).message })
  }
}

async function* linesOfPage(): AsyncGenerator<Bytes> {
  let coming = askForLines()
  for (let lines = await coming; lines; lines = await coming) {
    // The next ones are read while these are packed.
    coming = askForLines()
    yield lines
    // The browser has packed them by the time that the next ones are wanted.
    release(lines.buffer)
  }
}

function askForLines(): Promise<Bytes | null> {
  // Each call replaces the handler, so a request must be answered before the next.
  return new Promise((resolve) => {
    self.onmessage = ({ data }: MessageEvent<Bytes | null>) => resolve(data)
    tell({ kind: 'more' })
  })
}

function tell(message: JobMessage, transfer: Transferable[] = []) {
  self.postMessage(message, { transfer })
}
