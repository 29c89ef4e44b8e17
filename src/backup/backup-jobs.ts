import { chunksOf } from '../platform/streams'
import { createBackup } from './format/backup-file'
import { deriveKey } from './format/derive-key'
import type { BackupMeta, Kdf } from './format/manifest'
import { secureRandom } from './format/passphrase'
import type { RowPair } from './format/row-stream'

/** Rows of one table that were read together. */
export interface RowPage {
  table: string
  rows: RowPair['row'][]
}

/** The work that would hold the page up for seconds. */
export type BackupJob =
  | { kind: 'derive'; secret: string; kdf: Kdf }
  | { kind: 'seal'; meta: BackupMeta; passphrase: string; pages: ReadableStream<RowPage> }

export type JobResult = Uint8Array<ArrayBuffer> | null

export function doJob(job: BackupJob): Promise<JobResult> {
  if (job.kind === 'derive') return deriveKey(job.secret, job.kdf)
  return createBackup(job.meta, rowsOf(job.pages), job.passphrase, secureRandom)
}

async function* rowsOf(pages: ReadableStream<RowPage>): AsyncGenerator<RowPair> {
  for await (const { table, rows } of chunksOf(pages)) for (const row of rows) yield { table, row }
}
