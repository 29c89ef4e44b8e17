import type { BuybackMode } from './gold-buyback'
import { GOLD_ROUND_STEPS, type GoldRounding, ROUND_MODES, type RoundMode } from './gold-pricing'

export interface GoldSettings {
  /** Whether buyback rates follow the sell rate or are typed each day. */
  buybackMode: BuybackMode
  /** Of the sell rate. */
  buybackPercent: number
  /** The usual cut on a piece that comes back with this shop's receipt. */
  ownCutPercent: number
  outsideCutPercent: number
  roundStep: number
  roundMode: RoundMode
  /** Per gram, for a bought-back piece that is put up for sale again. */
  secondMakingFee: number
  /** Printed under the items of a gold receipt. */
  terms: string
}

export const DEFAULT_GOLD_SETTINGS: GoldSettings = {
  buybackMode: 'PERCENT',
  buybackPercent: 92,
  ownCutPercent: 0,
  outsideCutPercent: 5,
  roundStep: 1000,
  roundMode: 'UP',
  secondMakingFee: 20_000,
  terms:
    'Emas dapat dijual kembali ke toko ini dengan membawa nota asli. Tanpa nota / nota toko lain dikenakan potongan.',
}

export const GOLD_SETTING_KEYS: Readonly<Record<keyof GoldSettings, string>> = {
  buybackMode: 'goldBuybackMode',
  buybackPercent: 'goldBuybackPercent',
  ownCutPercent: 'goldOwnCutPercent',
  outsideCutPercent: 'goldOutsideCutPercent',
  roundStep: 'goldRoundStep',
  roundMode: 'goldRoundMode',
  secondMakingFee: 'goldSecondMakingFee',
  terms: 'goldTerms',
}

/** The purities that a shop starts with, per mille. */
export const DEFAULT_KADARS: readonly { name: string; purity: number }[] = [
  { name: '24K', purity: 999 },
  { name: '23K', purity: 958 },
  { name: '22K', purity: 916 },
  { name: '18K', purity: 750 },
  { name: '17K', purity: 700 },
  { name: '16K', purity: 667 },
  { name: '9K', purity: 375 },
]

/** Reads the stored texts; one that cannot be used gives the default of its field. */
export function goldSettingsFrom(values: Readonly<Record<string, string | undefined>>): GoldSettings {
  const stored = (field: keyof GoldSettings) => values[GOLD_SETTING_KEYS[field]]
  const defaults = DEFAULT_GOLD_SETTINGS

  const percent = (field: 'buybackPercent' | 'ownCutPercent' | 'outsideCutPercent') => {
    const text = stored(field)?.trim()
    const value = Number(text)
    return text && value >= 0 && value <= 100 ? value : defaults[field]
  }
  const fee = Number(stored('secondMakingFee') ?? Number.NaN)

  return {
    buybackMode: stored('buybackMode') === 'TYPED' ? 'TYPED' : 'PERCENT',
    buybackPercent: percent('buybackPercent'),
    ownCutPercent: percent('ownCutPercent'),
    outsideCutPercent: percent('outsideCutPercent'),
    roundStep: asGoldRoundStep(stored('roundStep') ?? defaults.roundStep),
    roundMode: asRoundMode(stored('roundMode')),
    secondMakingFee: Number.isFinite(fee) && fee >= 0 ? Math.round(fee) : defaults.secondMakingFee,
    terms: stored('terms') ?? defaults.terms,
  }
}

export function goldRoundingOf({ roundStep, roundMode }: GoldSettings): GoldRounding {
  return { step: roundStep, mode: roundMode }
}

function asGoldRoundStep(value: string | number): number {
  const step = value === '' ? Number.NaN : Number(value)
  return GOLD_ROUND_STEPS.find((known) => known === step) ?? DEFAULT_GOLD_SETTINGS.roundStep
}

function asRoundMode(value: unknown): RoundMode {
  return ROUND_MODES.find((mode) => mode === value) ?? DEFAULT_GOLD_SETTINGS.roundMode
}
