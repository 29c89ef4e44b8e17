/*
 * Derives today's sell and buyback rates per kadar from the stored rates and the settings, reading
 * the database afresh on each call.
 */
import type { Statements } from '../../../core/database/database'
import { buybackRateFor } from './gold-buyback'
import { rateDay } from './gold-numbers'
import type { GoldSettings } from './gold-settings'
import { loadGoldSettings } from './gold-settings-store'

/** Rupiah per gram, by the id of the kadar. A kadar without a rate that day has no entry. */
export type GoldRateBook = ReadonlyMap<string, { sell: number; buyback: number }>

export function todayKey(): string {
  return rateDay(new Date())
}

/**
 * A caller that has loaded the settings already can pass them to save a second read.
 */
export async function todayRateBook(db: Statements, settings?: GoldSettings): Promise<GoldRateBook> {
  const { buybackMode: mode, buybackPercent: percent } = settings ?? (await loadGoldSettings(db))
  // The left join keeps the rate of a deleted kadar, but its own percentage comes back null, so
  // the general percentage applies.
  const rates = await db.getAll<{
    kadarId: string
    sell: number
    typed: number | null
    kadarPercent: number | null
  }>(
    `SELECT r.kadar_id AS kadarId, r.sell_rate AS sell, r.buyback_rate AS typed, k.buyback_percent AS kadarPercent
     FROM gold_rates r LEFT JOIN gold_kadars k ON k.id = r.kadar_id AND k.deleted_at IS NULL
     WHERE r.day = ?`,
    [todayKey()],
  )
  return new Map(
    rates.map(({ kadarId, sell, typed, kadarPercent }) => [
      kadarId,
      { sell, buyback: buybackRateFor(sell, { mode, typed, percent, kadarPercent }) },
    ]),
  )
}
