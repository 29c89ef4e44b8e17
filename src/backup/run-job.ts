import { type BackupJob, doJob, type JobResult } from './backup-jobs'

/** Does the job in a worker that ends with it, which gives all of its memory back at once. */
export function runJob(job: BackupJob): Promise<JobResult> {
  // Node has no such workers, and no page to hold up.
  if (!('Worker' in globalThis)) return doJob(job)
  const worker = new Worker(new URL('./backup-worker.ts', import.meta.url), { type: 'module' })
  return new Promise<JobResult>((resolve, reject) => {
    worker.onmessage = ({ data }: MessageEvent<JobResult | Error>) =>
      data instanceof Error ? reject(data) : resolve(data)
    worker.onerror = (event) => reject(new Error(event.message || 'The backup worker did not start'))
    worker.postMessage(job, job.kind === 'seal' ? [job.lines] : [])
  }).finally(() => worker.terminate())
}
