/*
 * Decodes barcodes and QR codes in a worker, one answer for each frame it is sent. A frame is
 * drawn on a shared canvas, its pixels go to the library, and the first code found, null or a
 * failure is posted back.
 */
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader'
import binary from 'zxing-wasm/reader/zxing_reader.wasm?url'
import type { FrameAnswer } from './code-reader'

// By itself the library would fetch its binary from a foreign host.
prepareZXingModule({ overrides: { locateFile: () => binary } })

/**
 * Resized to each frame, which also clears it.
 */
const canvas = new OffscreenCanvas(1, 1)

/** Reads one frame after the other beside the page. */
self.onmessage = async ({ data: frame }: MessageEvent<ImageBitmap>) => {
  // A failure is sent as data, so the waiting page gets an answer to this frame too.
  const answer: FrameAnswer = await readCode(frame).then(
    (code) => ({ code }),
    (error: unknown) => ({ failure: String(error) }),
  )
  self.postMessage(answer)
}

async function readCode(frame: ImageBitmap): Promise<string | null> {
  const { width, height } = frame
  const context = Object.assign(canvas, { width, height }).getContext('2d', { willReadFrequently: true })
  if (!context) throw new Error('No canvas to read a frame from')
  context.drawImage(frame, 0, 0)
  // Frees the bitmap's memory now instead of at some later garbage collection.
  frame.close()
  const [found] = await readBarcodes(context.getImageData(0, 0, width, height), {
    formats: ['EAN13', 'EAN8', 'UPCA', 'UPCE', 'Code128', 'Code39', 'QRCode'],
    maxNumberOfSymbols: 1,
    textMode: 'Plain',
  })
  return found?.text || null
}
