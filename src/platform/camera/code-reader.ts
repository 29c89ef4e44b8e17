import { wait } from '../wait'

/** Looks for barcodes and QR codes in a running picture until the signal ends it. Fails when it cannot read. */
export async function watchForCodes(
  video: HTMLVideoElement,
  signal: AbortSignal,
  onCode: (code: string) => void,
): Promise<void> {
  const read = (await systemReader()) ?? workerReader(signal)
  let failures = 0
  while (!signal.aborted) {
    try {
      const code = video.readyState >= video.HAVE_CURRENT_DATA ? await read(video) : null
      failures = 0
      if (code && !signal.aborted) onCode(code)
    } catch (error) {
      if (++failures === MOST_FAILURES) throw error
    }
    await wait(PAUSE)
  }
}

/** What the worker answers to one frame. */
export type FrameAnswer = { code: string | null } | { failure: string }

/** Milliseconds between two frames, which leave the processor to the page. */
const PAUSE = 60
/** In a row. A single frame may fail, above all the first of a camera that is starting. */
const MOST_FAILURES = 30

type Reader = (video: HTMLVideoElement) => Promise<string | null>

declare const BarcodeDetector:
  | undefined
  | {
      getSupportedFormats(): Promise<string[]>
      new (options: {
        formats: readonly string[]
      }): { detect(source: HTMLVideoElement): Promise<{ rawValue: string; format: string }[]> }
    }

const FORMATS = ['ean_13', 'ean_8', 'upc_a', 'upc_e', 'code_128', 'code_39', 'qr_code']

/** Android has one built in; most desktops have none. */
async function systemReader(): Promise<Reader | null> {
  if (typeof BarcodeDetector === 'undefined') return null
  const supported = await BarcodeDetector.getSupportedFormats().catch((): string[] => [])
  if (!FORMATS.every((format) => supported.includes(format))) return null
  const detector = new BarcodeDetector({ formats: FORMATS })
  return async (video) => {
    const [found] = await detector.detect(video)
    if (!found) return null
    // Thirteen digits, as the other reader gives it.
    return found.format === 'upc_a' ? found.rawValue.padStart(13, '0') : found.rawValue
  }
}

function workerReader(signal: AbortSignal): Reader {
  const worker = new Worker(new URL('./code-reader-worker.ts', import.meta.url), { type: 'module' })
  const ended = new Promise<FrameAnswer>((resolve) => {
    const end = () => {
      worker.terminate()
      resolve({ code: null })
    }
    worker.onerror = () => resolve({ failure: 'The code reader did not start' })
    if (signal.aborted) end()
    signal.addEventListener('abort', end)
  })
  return async (video) => {
    const frame = await createImageBitmap(video)
    const answered = new Promise<FrameAnswer>((resolve) => {
      worker.onmessage = ({ data }: MessageEvent<FrameAnswer>) => resolve(data)
    })
    worker.postMessage(frame, [frame])
    const answer = await Promise.race([answered, ended])
    if ('failure' in answer) throw new Error(answer.failure)
    return answer.code
  }
}
