import { clamp } from '../../core/format/numbers'
import type { Raster } from '../images/raster'
import type { ReceiptLine } from '../receipt/receipt-lines'
import { toPrinterAscii } from './printer-ascii'

export interface EncodingOptions {
  /** Lines of empty paper at the end, so that the last text can be torn off. */
  feedLines?: number
  cut?: boolean
  smallFont?: boolean
  /** Dots to the side of a QR module, 1 to 16. */
  qrSize?: number
}

const ESC = 0x1b
export const GS = 0x1d
export const LF = 0x0a

export const INITIALISE = [ESC, 0x40]
export const FEED_AND_CUT = [GS, 0x56, 66, 0]
export const align = (isCentered: boolean) => [ESC, 0x61, isCentered ? 1 : 0]
export const bold = (isOn: boolean) => [ESC, 0x45, isOn ? 1 : 0]
export const doubleSize = (isOn: boolean) => [GS, 0x21, isOn ? 0x11 : 0]
export const feed = (lines: number) => [ESC, 0x64, clamp(lines, 0, 255)]

const SMALL_FONT = [ESC, 0x4d, 1]

/** The bytes with which a receipt printer prints the lines. */
export function encodeReceipt(
  lines: readonly ReceiptLine[],
  { feedLines = 4, cut = false, smallFont = false, qrSize = DEFAULT_QR_SIZE }: EncodingOptions = {},
): Uint8Array<ArrayBuffer> {
  const bytes = [...INITIALISE, ...(smallFont ? SMALL_FONT : [])]
  let current = { isCentered: false, isBold: false, isDouble: false }

  for (const line of lines) {
    const next = {
      isCentered: line.align === 'center',
      isBold: line.bold === true,
      isDouble: line.size === 'double',
    }
    if (next.isCentered !== current.isCentered) bytes.push(...align(next.isCentered))
    if (next.isBold !== current.isBold) bytes.push(...bold(next.isBold))
    if (next.isDouble !== current.isDouble) bytes.push(...doubleSize(next.isDouble))
    current = next

    // Pictures and QR codes feed the paper themselves.
    if (line.qr !== undefined) bytes.push(...encodeQr(line.qr, qrSize))
    else if (line.raster) for (const byte of encodeRaster(line.raster)) bytes.push(byte)
    else bytes.push(...toPrinterAscii(line.text), LF)
  }

  bytes.push(...INITIALISE)
  if (feedLines > 0) bytes.push(...feed(feedLines))
  if (cut) bytes.push(...FEED_AND_CUT)
  return Uint8Array.from(bytes)
}

/** Sends the picture in low bands, which the small memory of cheap printers can hold. */
export function encodeRaster({ width, height, data }: Raster): number[] {
  const rowBytes = width / 8
  const bytes: number[] = []
  for (let top = 0; top < height; top += BAND_ROWS) {
    const rows = Math.min(BAND_ROWS, height - top)
    bytes.push(GS, 0x76, 0x30, 0, ...lowHigh(rowBytes), ...lowHigh(rows))
    for (const byte of data.subarray(top * rowBytes, (top + rows) * rowBytes)) bytes.push(byte)
  }
  return bytes
}

/** Hands the text to the printer, which draws the QR code itself. */
export function encodeQr(text: string, moduleSize = DEFAULT_QR_SIZE): number[] {
  const data = toPrinterAscii(text).slice(0, MAX_QR_BYTES)
  const size = clamp(Math.trunc(moduleSize), 1, 16)
  return [
    ...qrCommand(65, 0x32, 0),
    ...qrCommand(67, size),
    ...qrCommand(69, ERROR_LEVEL_L),
    ...qrCommand(80, 0x30, ...data),
    ...qrCommand(81, 0x30),
  ]
}

const DEFAULT_QR_SIZE = 5
const MAX_QR_BYTES = 150
const ERROR_LEVEL_L = 0x30
const BAND_ROWS = 24

function qrCommand(name: number, ...parameters: number[]): number[] {
  return [GS, 0x28, 0x6b, ...lowHigh(parameters.length + 2), 0x31, name, ...parameters]
}

const lowHigh = (value: number) => [value & 0xff, value >> 8]
