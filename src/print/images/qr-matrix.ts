import qrcode from 'qrcode-generator'
import { utf8Encode } from '../../core/format/text-encoding'

/**
 * The modules of the smallest QR code that holds the text, row by row, true for a dark one. It has no
 * quiet zone. A text that fits no code fails.
 */
export function qrMatrix(text: string): boolean[][] {
  const code = qrcode(0, 'M')
  // The encoder makes one byte of each character, so it gets the bytes of the text as characters.
  code.addData(Array.from(utf8Encode(text), (byte) => String.fromCharCode(byte)).join(''), 'Byte')
  try {
    code.make()
  } catch (cause) {
    throw new Error('Text too long for a QR code', { cause })
  }
  const count = code.getModuleCount()
  return Array.from({ length: count }, (_, row) =>
    Array.from({ length: count }, (_, column) => code.isDark(row, column)),
  )
}

interface ModuleRun {
  dark: boolean
  len: number
}

/** Neighbours of one colour together, so that a row is drawn as few rectangles. */
export function rowRuns(row: readonly boolean[]): ModuleRun[] {
  const runs: ModuleRun[] = []
  for (const dark of row) {
    const last = runs.at(-1)
    if (last?.dark === dark) last.len++
    else runs.push({ dark, len: 1 })
  }
  return runs
}
