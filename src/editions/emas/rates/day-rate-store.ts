import { upsertColumns } from '../../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { groupRows } from '../../../reports/frame/row-sums'
import { repriceGoldItems } from '../items/piece-store'
import { todayKey } from '../sale/gold-rate-store'

/** Rupiah per gram. */
interface GoldRate {
  kadarId: string
  sellRate: number
  /** Only where it was typed. */
  buybackRate: number | null
}

export interface RateHistoryDay {
  day: string
  /** The sell rates, by the id of the kadar. */
  rates: Readonly<Record<string, number>>
}

export function ratesForDay(db: Statements, day: string): Promise<GoldRate[]> {
  return db.getAll<GoldRate>(
    `SELECT kadar_id AS kadarId, sell_rate AS sellRate, buyback_rate AS buybackRate
     FROM gold_rates WHERE day = ? ORDER BY rowid`,
    [day],
  )
}

/** After a holiday that is not yesterday. */
export async function latestRatesBefore(
  db: Statements,
  day: string,
): Promise<{ day: string; rates: GoldRate[] } | null> {
  const latest = await db.getFirst<{ day: string }>(
    'SELECT day FROM gold_rates WHERE day < ? ORDER BY day DESC LIMIT 1',
    [day],
  )
  return latest && { day: latest.day, rates: await ratesForDay(db, latest.day) }
}

/** The latest days that have rates, newest first. */
export async function rateHistory(db: Statements, days = 14): Promise<RateHistoryDay[]> {
  const rows = await db.getAll<{ day: string; kadarId: string; sellRate: number }>(
    `SELECT day, kadar_id AS kadarId, sell_rate AS sellRate FROM gold_rates
     WHERE day IN (SELECT DISTINCT day FROM gold_rates ORDER BY day DESC LIMIT ?) ORDER BY day DESC`,
    [days],
  )
  return groupRows(rows, (row) => row.day).map(([day, rates]) => ({
    day,
    rates: Object.fromEntries(rates.map(({ kadarId, sellRate }) => [kadarId, sellRate])),
  }))
}

/** A sell rate of 0 leaves what is stored: rates are never deleted. Today's rates price the pieces anew. */
export function saveRates(
  db: ShopDatabase,
  day: string,
  rates: readonly GoldRate[],
  userId: string | null,
): Promise<void> {
  const now = Date.now()
  return inTransaction(db, async (tx) => {
    for (const { kadarId, sellRate, buybackRate } of rates.filter((rate) => rate.sellRate > 0)) {
      const columns = {
        sell_rate: Math.round(sellRate),
        buyback_rate: buybackRate === null ? null : Math.round(buybackRate),
        user_id: userId,
        updated_at: now,
      }
      const made = { id: newId(), created_at: now }
      await upsertColumns(tx, 'gold_rates', { kadar_id: kadarId, day }, columns, made)
    }
    if (day === todayKey()) await repriceGoldItems(tx)
  })
}

/** False when no earlier day has rates. */
export async function copyPreviousRates(
  db: ShopDatabase,
  day: string,
  userId: string | null,
): Promise<boolean> {
  const previous = await latestRatesBefore(db, day)
  if (previous) await saveRates(db, day, previous.rates, userId)
  return previous !== null
}

/** For the cashier's question: what was entered today stays. */
export async function copyMissingRates(db: ShopDatabase, day: string, userId: string | null): Promise<void> {
  const [previous, entered] = await Promise.all([latestRatesBefore(db, day), ratesForDay(db, day)])
  const missing = previous?.rates.filter(
    ({ kadarId }) => !entered.some((rate) => rate.kadarId === kadarId && rate.sellRate > 0),
  )
  if (missing) await saveRates(db, day, missing, userId)
}
