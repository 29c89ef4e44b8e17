import { writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { barcodeModules } from '../../src/print/images/barcode'
import { TEST_BROWSER } from './device'

const FILM = join(tmpdir(), `tokova-camera-${process.pid}.y4m`)
const [WIDTH, HEIGHT, BAR] = [640, 480, 3]

/** A browser whose camera shows what `holdBeforeCamera` has filmed last. */
export const CAMERA_BROWSER = {
  ...TEST_BROWSER,
  args: [
    ...TEST_BROWSER.args,
    '--use-fake-device-for-media-stream',
    `--use-file-for-fake-video-capture=${FILM}`,
  ],
}

/** Films a label with the code, a little askew, for the next time that the camera starts. Gives the film's path. */
export function holdBeforeCamera(code: string): string {
  const modules = barcodeModules(code)
  const left = (WIDTH - modules.length * BAR) / 2
  // Brightness first; the colours behind it stay grey.
  const frame = Buffer.alloc(WIDTH * HEIGHT * 1.5, 128).fill(215, 0, WIDTH * HEIGHT)
  for (let y = 150; y < 330; y++) {
    for (let x = 0; x < WIDTH; x++) {
      if (modules[Math.floor((x - left + (y - HEIGHT / 2) / 10) / BAR)] === '1') frame[y * WIDTH + x] = 40
    }
  }
  const head = `YUV4MPEG2 W${WIDTH} H${HEIGHT} F10:1 Ip A1:1 C420jpeg\nFRAME\n`
  writeFileSync(FILM, Buffer.concat([Buffer.from(head), frame]))
  return FILM
}
