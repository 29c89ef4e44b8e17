/*
 * Turns tables into one stream of ESC/POS bytes and sends it to the receipt printer. The paper's
 * columns give the width in dots, qrScale fits a code into that width, and qrRaster draws it with
 * one bit for each dot. Both count the quiet zone on two sides, so a change to its size must reach
 * them together.
 */
import { clamp } from '../../../core/format/numbers'
import type { ShopSettings } from '../../../core/shop/settings-store'
import { qrMatrix } from '../../../print/images/qr-matrix'
import type { Raster } from '../../../print/images/raster'
import {
  align,
  bold,
  doubleSize,
  encodeRaster,
  FEED_AND_CUT,
  feed,
  INITIALISE,
  LF,
} from '../../../print/printer/escpos-encoder'
import { lettersOf, toPrinterAscii } from '../../../print/printer/printer-ascii'
import { PrinterError } from '../../../print/printer/printer-error'
import { printBytes } from '../../../print/printer/printer-transport'
import { columnsFor, wrap } from '../../../print/receipt/receipt-lines'
import { type DiningTable, tableQrPayload } from './dining-tables'

export type CardTable = Pick<DiningTable, 'id' | 'name'>
export type QrMatrix = readonly (readonly boolean[])[]

/** Light modules on every side of a code. */
export const QUIET_ZONE = 4

interface CardOptions {
  shopName: string
  widthDots: number
  columns: number
  feedLines?: number
  cut?: boolean
}

/** One card for each table on the receipt printer, all in one stream. */
export async function printTableQrs(tables: readonly CardTable[], settings: ShopSettings): Promise<void> {
  const { printerAddress, shopName, paperWidthMm } = settings
  if (!printerAddress) throw new PrinterError('not-configured')
  if (tables.length === 0) throw new PrinterError('write-failed')
  const columns = columnsFor(paperWidthMm)
  // qrRaster needs a width that divides by 8. With 32 columns it is 384 dots, or 48 bytes a row.
  const options = { shopName, columns, widthDots: columns * DOTS_PER_COLUMN }
  await printBytes(printerAddress, encodeTableQrEscpos(tables, options))
}

export function encodeTableQrEscpos(
  tables: readonly CardTable[],
  { shopName, widthDots, columns, feedLines = 4, cut = false }: CardOptions,
): Uint8Array<ArrayBuffer> {
  const textLine = (text: string) => [...toPrinterAscii(text), LF]
  const cards = tables.flatMap(({ id, name }) => {
    const matrix = qrMatrix(tableQrPayload(id))
    const scale = qrScale(matrix.length, Math.min(widthDots, MAX_CODE_DOTS))
    // Letters of double size take two columns each, so 32 columns hold 16 of them. Whatever goes
    // beyond two lines is dropped.
    const nameLines = wrap(name, Math.max(Math.floor(columns / 2), 1)).slice(0, 2)
    return [
      ...align(true),
      ...(shopName ? textLine(lettersOf(shopName).slice(0, columns).join('')) : []),
      ...encodeRaster(qrRaster(matrix, widthDots, scale)),
      LF,
      ...bold(true),
      ...doubleSize(true),
      ...nameLines.flatMap(textLine),
      ...doubleSize(false),
      ...bold(false),
      ...feed(feedLines),
      ...(cut ? FEED_AND_CUT : []),
    ]
  })
  // The cards leave centring switched on; the last initialise resets the printer for whatever is
  // printed next.
  return Uint8Array.from([...INITIALISE, ...cards, ...INITIALISE])
}

/** Dots to the side of a module. */
export function qrScale(modules: number, maxDots: number): number {
  // Rounded down so that the code fits: 33 modules and the quiet zone make 41, and 320 / 41 gives
  // 7 dots each, 287 in all.
  return clamp(Math.floor(maxDots / (modules + 2 * QUIET_ZONE)), 1, 8)
}

/** The code with its quiet zone, in the middle of the paper. */
export function qrRaster(matrix: QrMatrix, width: number, scale: number): Raster {
  const side = (matrix.length + 2 * QUIET_ZONE) * scale
  // Where the first module starts, after the quiet zone. For 384 dots, 33 modules and scale 7 it
  // is 48 + 28 = 76.
  const left = Math.max(Math.floor((width - side) / 2), 0) + QUIET_ZONE * scale
  const rowBytes = width / 8
  // Starts as zeros, which are light dots, so the quiet rows above and below need no drawing.
  const data = new Uint8Array(rowBytes * side)
  for (const [index, row] of matrix.entries()) {
    // Outside the code the index finds nothing in the row, which counts as light.
    const isDark = (x: number) => row[Math.floor((x - left) / scale)] === true
    // One line of dots, the leftmost in the highest bit of its byte. It is built once for a row of
    // modules and then copied `scale` times.
    const dots = Uint8Array.from({ length: rowBytes }, (_, byte) =>
      BITS.reduce((sum, bit) => sum | (isDark(byte * 8 + bit) ? 0x80 >> bit : 0), 0),
    )
    const top = (index + QUIET_ZONE) * scale
    for (let y = top; y < top + scale; y++) data.set(dots, y * rowBytes)
  }
  return { width, height: side, data }
}

const DOTS_PER_COLUMN = 12
const MAX_CODE_DOTS = 320
const BITS = [0, 1, 2, 3, 4, 5, 6, 7]
