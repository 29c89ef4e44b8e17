import { isValidEan13 } from '../../catalog/codes/barcodes'
import { code128Width } from '../images/barcode'
import { align, bold, doubleSize, FEED_AND_CUT, feed, GS, INITIALISE, LF } from '../printer/escpos-encoder'
import { lettersOf, toPrinterAscii } from '../printer/printer-ascii'
import { wrap } from '../receipt/receipt-lines'
import { expandJobs, type LabelJob, type LabelOptions, labelText } from './label-jobs'

/** Printable dots on a line, by paper width in millimetres. */
export const ESCPOS_WIDTH_DOTS: Readonly<Record<number, number>> = { 58: 384, 80: 576 }

/** Characters on a line, by paper width in millimetres. */
export const ESCPOS_COLUMNS: Readonly<Record<number, number>> = { 58: 32, 80: 48 }

interface EscposLabelOptions {
  widthDots?: number
  columns?: number
  feedLines?: number
  cut?: boolean
}

/** Labels for a receipt printer, one under the other on its roll. */
export function encodeLabelsEscpos(
  jobs: readonly LabelJob[],
  options: LabelOptions,
  { widthDots = 384, columns = 32, feedLines = 3, cut = false }: EscposLabelOptions = {},
): Uint8Array<ArrayBuffer> {
  const line = (text: string) => [...toPrinterAscii(text), LF]
  const cutLine = (text: string) => line(lettersOf(text).slice(0, columns).join(''))
  const labels = expandJobs(jobs).flatMap((item) => {
    const { shop, name, variant, code, price } = labelText(item, options)
    return [
      ...align(true),
      ...(shop ? cutLine(shop) : []),
      ...bold(true),
      ...wrap(name, columns).slice(0, 2).flatMap(line),
      ...bold(false),
      ...(variant ? cutLine(variant) : []),
      ...escposBarcode(code, widthDots),
      LF,
      ...line(code),
      ...(price
        ? [...bold(true), ...doubleSize(true), ...line(price), ...doubleSize(false), ...bold(false)]
        : []),
      ...feed(feedLines),
      ...(cut ? FEED_AND_CUT : []),
    ]
  })
  return Uint8Array.from([...INITIALISE, ...labels, ...INITIALISE])
}

/** Lets the printer draw the barcode, without a text of its own below. */
export function escposBarcode(code: string, widthDots: number, height = 80): number[] {
  const isEan = isValidEan13(code)
  // "{" begins a command within Code 128 data, so one of the code's own is doubled.
  const data = toPrinterAscii(isEan ? code : `{B${code.replaceAll('{', '{{')}`)
  const moduleWidth = escposModuleWidth(barcodeWidth(code), widthDots)
  return [
    ...[GS, 0x68, height],
    ...[GS, 0x77, moduleWidth],
    ...[GS, 0x48, 0],
    ...[GS, 0x6b, isEan ? 67 : 73, data.length, ...data],
  ]
}

/** The widest bars, in dots, with which the symbol fits. */
export function escposModuleWidth(modules: number, widthDots: number): number {
  return [3, 2].find((width) => modules * width <= widthDots) ?? 1
}

/** In modules, without quiet zones. */
export function barcodeWidth(code: string): number {
  return isValidEan13(code) ? 95 : code128Width(code.length)
}
