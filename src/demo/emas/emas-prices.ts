/*
 * Works out the demo's rates, selling prices and buyback amounts. A fixed table of today's rates
 * is shifted by a daily swing, and the result goes through the shop's own pricing functions with
 * the default settings.
 */
import { buybackRateFor, buybackValue } from '../../editions/emas/sale/gold-buyback'
import { goldPrice } from '../../editions/emas/sale/gold-pricing'
import { DEFAULT_GOLD_SETTINGS, DEFAULT_KADARS, goldRoundingOf } from '../../editions/emas/sale/gold-settings'
import type { EmasDemoGold, EmasDemoPiece } from './emas-data'

/** Rupiah per gram today. */
const BASE_RATES: Readonly<Record<string, number>> = {
  '24K': 1_900_000,
  '23K': 1_800_000,
  '22K': 1_700_000,
  '18K': 1_400_000,
  '17K': 1_320_000,
  '16K': 1_250_000,
  '9K': 700_000,
}

/** How far pure gold stood from that, from today backwards. */
const SWINGS = [0, -5000, 0, -10_000, -25_000, -20_000, -30_000]

/**
 * Rates are written for as many days as there are swings, so a sale's daysAgo should stay below 7.
 */
export const EMAS_DEMO_DAYS = SWINGS.length

export function emasDemoPurity(kadar: string): number {
  const purity = DEFAULT_KADARS.find(({ name }) => name === kadar)?.purity
  if (!purity) throw new Error(`Emas demo: unknown kadar ${kadar}`)
  return purity
}

/**
 * The swing is meant for purity 999 and shrinks with the kadar. At purity 500 a swing of -20,000
 * becomes about -10,010, so a base of 1,400,000 gives 1,389,990, rounded to 1,390,000. Days
 * outside the table have no swing.
 */
export function emasDemoRate(kadar: string, daysAgo: number): number {
  const swing = ((SWINGS[daysAgo] ?? 0) * emasDemoPurity(kadar)) / 999
  return Math.round(((BASE_RATES[kadar] ?? 0) + swing) / 1000) * 1000
}

/** Prices follow the default settings, whatever the shop has set. */
export function emasDemoPrice(piece: EmasDemoPiece, daysAgo: number) {
  const rate = emasDemoRate(piece.kadar, daysAgo)
  return { rate, ...goldPrice(piece, rate, goldRoundingOf(DEFAULT_GOLD_SETTINGS)) }
}

/**
 * The rate it returns is what the shop pays, not what it sells at. For 6300 mg of 22K today that
 * is 1,564,000 against 1,700,000: 6.3 g make 9,853,200, and the 5 % cut leaves 9,360,540.
 */
export function emasDemoBuybackValue({ kadar, daysAgo, weightMg, cutPercent }: EmasDemoGold) {
  const percent = DEFAULT_GOLD_SETTINGS.buybackPercent
  const rate = buybackRateFor(emasDemoRate(kadar, daysAgo), { mode: 'PERCENT', percent })
  return { rate, ...buybackValue({ weightMg, rate, cutPercent }) }
}
