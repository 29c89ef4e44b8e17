/*
 * Runs one slow step of a backup, either deriving a key or sealing a whole file, as described by a
 * job. Its `kind` picks the step, and sealing takes its lines from the stream in the job.
 */
import { chunksOf } from '../platform/streams'
import { createBackup } from './format/backup-file'
import { deriveKey } from './format/derive-key'
import type { BackupMeta, Kdf } from './format/manifest'
import { secureRandom } from './format/passphrase'

/** The work that would hold the page up for seconds. */
export type BackupJob =
  | { kind: 'derive'; secret: string; kdf: Kdf }
  | { kind: 'seal'; meta: BackupMeta; passphrase: string; lines: ReadableStream<string> }

export type JobResult = Uint8Array<ArrayBuffer> | null

export function doJob(job: BackupJob): Promise<JobResult> {
  if (job.kind === 'derive') return deriveKey(job.secret, job.kdf)
  return createBackup(job.meta, chunksOf(job.lines), job.passphrase, secureRandom)
}
