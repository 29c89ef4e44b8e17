import { isValidEan13 } from '../../catalog/codes/barcodes'
import { clamp } from '../../core/format/numbers'
import { toPrinterAscii } from '../printer/printer-ascii'
import { barcodeWidth, escposModuleWidth } from './label-escpos'
import { type LabelJob, type LabelOptions, labelText, printableJobs, fit as shorten } from './label-jobs'
import type { ThermalPreset } from './label-presets'

const DOTS_PER_MM = 8

/** Labels for a label printer with die-cut labels of the preset's size. */
export function encodeLabelsTspl(
  jobs: readonly LabelJob[],
  options: LabelOptions,
  preset: ThermalPreset,
): Uint8Array<ArrayBuffer> {
  return Uint8Array.from(buildLabelsTspl(jobs, options, preset), (character) => character.charCodeAt(0))
}

export function buildLabelsTspl(
  jobs: readonly LabelJob[],
  options: LabelOptions,
  { widthMm, heightMm, gapMm }: ThermalPreset,
): string {
  const size = { width: widthMm * DOTS_PER_MM - 2 * MARGIN, height: heightMm * DOTS_PER_MM }
  const commands = [
    `SIZE ${widthMm} mm,${heightMm} mm`,
    `GAP ${gapMm} mm,0 mm`,
    'DIRECTION 1',
    'REFERENCE 0,0',
    'CODEPAGE 437',
    ...printableJobs(jobs).flatMap((job) => buildLabel(job, options, size)),
  ]
  return `${commands.join('\r\n')}\r\n`
}

/** The same choice of bars as on a receipt printer. */
const tsplNarrow = escposModuleWidth

/** Safe between the double quotes of a command. */
function tsplText(text: string): string {
  return String.fromCharCode(...toPrinterAscii(text)).replaceAll('"', "'")
}

/** Space at both sides of a label, in dots. */
const MARGIN = 8

const SMALL_FONT = { name: '1', width: 8 }
const NAME_FONT = { name: '2', width: 12 }
const PRICE_FONT = { name: '3', width: 16 }
const PRICE_HEIGHT = 28

interface LabelSize {
  /** Between the margins, in dots. */
  width: number
  height: number
}

function buildLabel({ item, qty }: LabelJob, options: LabelOptions, { width, height }: LabelSize): string[] {
  const { shop, name, variant, code, price } = labelText(item, options)
  const commands = ['CLS']
  let y = 6
  const addText = (text: string, font: typeof SMALL_FONT, top: number) => {
    const shown = tsplText(shorten(text, Math.floor(width / font.width)))
    const x = centered(shown.length * font.width, width)
    commands.push(`TEXT ${x},${top},"${font.name}",0,1,1,"${shown}"`)
  }

  if (shop) {
    addText(shop, SMALL_FONT, y)
    y += 16
  }
  addText(name, NAME_FONT, y)
  y += 24
  if (variant) {
    addText(variant, SMALL_FONT, y)
    y += 16
  }
  const room = height - y - 24 - (price ? PRICE_HEIGHT : 0) - 6
  commands.push(barcodeCommand(code, y, clamp(room, 40, 100), width))
  if (price) addText(price, PRICE_FONT, height - PRICE_HEIGHT)
  return [...commands, `PRINT ${qty},1`]
}

function barcodeCommand(code: string, y: number, barHeight: number, width: number): string {
  const modules = barcodeWidth(code)
  const narrow = tsplNarrow(modules, width)
  // The printer works out the check digit of an EAN-13 itself.
  const [type, data] = isValidEan13(code) ? ['EAN13', code.slice(0, 12)] : ['128', tsplCode(code)]
  const x = centered(modules * narrow, width)
  return `BARCODE ${x},${y},"${type}",${barHeight},1,0,${narrow},${narrow * 2},"${data}"`
}

/** A code has to scan as itself, so its double quotes take the printer's own escape. */
const tsplCode = (code: string) => code.split('"').map(tsplText).join('\\["]')

const centered = (contentWidth: number, width: number) =>
  MARGIN + Math.max(0, Math.floor((width - contentWidth) / 2))
