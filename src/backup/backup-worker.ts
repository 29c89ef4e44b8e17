import { toError } from '../platform/to-error'
import { type BackupJob, doJob } from './backup-jobs'

self.onmessage = ({ data }: MessageEvent<BackupJob>) =>
  doJob(data).then(
    (result) => self.postMessage(result, { transfer: result ? [result.buffer] : [] }),
    (error: unknown) => self.postMessage(new Error(toError(error).message)),
  )
