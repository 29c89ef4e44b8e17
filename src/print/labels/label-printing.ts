/*
 * Turns label jobs and the shop's settings into output: bytes for a printer, or an HTML sheet
 * shared as a PDF. Printing refuses what cannot work before it sends anything, then picks the TSPL
 * or ESC/POS encoder. Both ways derive their label options from the settings in the same manner.
 */
import type { ShopSettings } from '../../core/shop/settings-store'
import { shareReportPdf } from '../../core/support/file-sharing'
import { PrinterError } from '../printer/printer-error'
import { parsePrinterTarget } from '../printer/printer-target'
import { printBytes } from '../printer/printer-transport'
import { ESCPOS_COLUMNS, ESCPOS_WIDTH_DOTS, encodeLabelsEscpos } from './label-escpos'
import { type LabelJob, type LabelOptions, totalLabels } from './label-jobs'
import { normalizeLabelLanguage, presetById, type SheetPreset, type ThermalPreset } from './label-presets'
import { buildSheetHtml } from './label-sheet'
import { encodeLabelsTspl } from './label-tspl'

export async function printLabels(
  jobs: readonly LabelJob[],
  settings: ShopSettings,
  presetId: string,
): Promise<void> {
  if (!settings.printerAddress) throw new PrinterError('not-configured')
  const preset = presetById(presetId)
  // totalLabels counts after clamping and without unusable codes, so 5 labels of an item with an
  // empty code also end here. Ruling out sheets narrows the preset to the thermal kind that
  // labelBytes needs.
  if (preset.kind === 'sheet' || totalLabels(jobs) === 0) throw new PrinterError('write-failed')
  // The system's print dialog draws receipts as a page; it cannot draw a label printer's commands.
  const isDialog = parsePrinterTarget(settings.printerAddress)?.kind === 'dialog'
  if (isDialog && settings.labelLanguage === 'tspl') throw new PrinterError('not-escpos')
  await printBytes(settings.printerAddress, labelBytes(jobs, labelOptionsFrom(settings), preset, settings))
}

export function shareLabelSheet(
  jobs: readonly LabelJob[],
  settings: ShopSettings,
  preset: SheetPreset,
  title: string,
): Promise<boolean> {
  return shareReportPdf(buildSheetHtml(jobs, labelOptionsFrom(settings), preset), title)
}

/**
 * The settings hold these switches as numbers; only 1 turns one on.
 */
export function labelOptionsFrom({ labelShowPrice, labelShowShop, shopName }: ShopSettings): LabelOptions {
  return { showPrice: labelShowPrice === 1, showShop: labelShowShop === 1, shopName }
}

/** A label printer goes by the size of its labels, a receipt printer by the width of its paper. */
function labelBytes(
  jobs: readonly LabelJob[],
  options: LabelOptions,
  preset: ThermalPreset,
  { labelLanguage, paperWidthMm }: ShopSettings,
): Uint8Array {
  if (normalizeLabelLanguage(labelLanguage) === 'tspl') return encodeLabelsTspl(jobs, options, preset)
  const widthDots = ESCPOS_WIDTH_DOTS[paperWidthMm]
  const columns = ESCPOS_COLUMNS[paperWidthMm]
  // A paper width that neither table lists leaves both values undefined, and the encoder then uses
  // its defaults of 384 dots and 32 columns.
  return encodeLabelsEscpos(jobs, options, widthDots && columns ? { widthDots, columns } : {})
}
