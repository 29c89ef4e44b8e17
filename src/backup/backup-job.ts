import type { Bytes } from '../platform/files/streams'
import type { Seal } from './format/backup-file'
import type { Kdf } from './format/manifest'

/** The first message to a worker. All later ones answer its "more": the next lines, or null after the last. */
export type BackupJob = { kind: 'derive'; secret: string; kdf: Kdf } | { kind: 'seal'; seal: Seal }

export type JobMessage =
  { kind: 'more' } | { kind: 'done'; bytes: Bytes | null } | { kind: 'failed'; message: string }
