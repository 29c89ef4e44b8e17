/*
 * Lists the label sizes to choose from and the command languages for printing them. The kind of a
 * preset tells its two shapes apart: a roll label is measured in millimetres, a sticker sheet by
 * its grid. Lookups by id or language never fail but fall back to a default.
 */
import type { TextKey } from '../../i18n/dictionaries'

export interface ThermalPreset {
  id: string
  kind: 'thermal'
  nameKey: TextKey
  widthMm: number
  heightMm: number
  /** Between two labels of the roll. */
  gapMm: number
}

export interface SheetPreset {
  id: string
  kind: 'sheet'
  nameKey: TextKey
  cols: number
  rows: number
}

type LabelPreset = ThermalPreset | SheetPreset

const DEFAULT_LABEL_PRESET = '50x30'

const FALLBACK: ThermalPreset = {
  id: DEFAULT_LABEL_PRESET,
  kind: 'thermal',
  nameKey: 'labels.preset.50x30',
  widthMm: 50,
  heightMm: 30,
  gapMm: 2,
}

export const LABEL_PRESETS: readonly LabelPreset[] = [
  FALLBACK,
  { id: '40x30', kind: 'thermal', nameKey: 'labels.preset.40x30', widthMm: 40, heightMm: 30, gapMm: 2 },
  { id: 'a4-3x8', kind: 'sheet', nameKey: 'labels.preset.a4-3x8', cols: 3, rows: 8 },
  { id: 'a4-5x13', kind: 'sheet', nameKey: 'labels.preset.a4-5x13', cols: 5, rows: 13 },
]

export function presetById(id: string): LabelPreset {
  return LABEL_PRESETS.find((preset) => preset.id === id) ?? FALLBACK
}

export const LABEL_LANGUAGES = ['escpos', 'tspl'] as const
type LabelLanguage = (typeof LABEL_LANGUAGES)[number]

/**
 * The match is exact: 'TSPL' in capitals becomes 'escpos'.
 */
export function normalizeLabelLanguage(value: unknown): LabelLanguage {
  return value === 'tspl' ? 'tspl' : 'escpos'
}
