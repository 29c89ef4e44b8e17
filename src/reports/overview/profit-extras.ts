import type { Statements } from '../../core/database/database'
import type { FeatureName } from '../../core/edition/editions'

/** What moves the profit beside the sales; only what the edition has is there. */
export interface PlExtras {
  /** What counter work earned. */
  konterIncome?: number
  /** Deposits kept for containers that customers lost: rare, so left out where there are none. */
  forfeitedDeposits?: number
  /** The cost of stock written off. */
  stockLoss?: number
}

type ExtraFlags = Partial<Record<keyof PlExtras, boolean>>

export const plExtrasNet = ({ konterIncome = 0, forfeitedDeposits = 0, stockLoss = 0 }: PlExtras = {}) =>
  konterIncome + forfeitedDeposits - stockLoss

export const hasPlExtras = ({ konterIncome = 0, forfeitedDeposits = 0, stockLoss = 0 }: PlExtras = {}) =>
  konterIncome !== 0 || forfeitedDeposits !== 0 || stockLoss !== 0

/** Parameters: from, to. A voided transaction earned nothing, whenever it was voided. */
const KONTER_INCOME_SQL = `
  SELECT COALESCE(SUM(profit), 0) AS income FROM konter_txns
  WHERE status = 'DONE' AND deleted_at IS NULL AND created_at >= ? AND created_at < ?`

/** Parameters: from, to. */
const FORFEITED_DEPOSITS_SQL = `
  SELECT COALESCE(SUM(deposit_forfeited), 0) AS income FROM container_loans
  WHERE deleted_at IS NULL AND lost_at >= ? AND lost_at < ?`

/** The reasons for which stock that goes out is a loss. */
const PL_LOSS_REASONS: readonly string[] = ['EXPIRED', 'DAMAGED']

/** Parameters: from, to. Each write-off is rounded by itself, as its own slip shows it. */
const STOCK_LOSS_TOTAL_SQL = `
  SELECT COALESCE(SUM(ROUND(COALESCE(m.unit_cost, 0) * -m.qty_delta)), 0) AS value
  FROM stock_movements m JOIN products p ON p.id = m.product_id
  WHERE m.reason IN (${PL_LOSS_REASONS.map((reason) => `'${reason}'`).join(', ')})
    AND m.created_at >= ? AND m.created_at < ?`

export async function loadPlExtras(
  db: Statements,
  from: number,
  to: number,
  flags: ExtraFlags,
): Promise<PlExtras> {
  const window = [from, to]
  const [konter, forfeited, loss] = await Promise.all([
    flags.konterIncome ? db.getFirst<{ income: number }>(KONTER_INCOME_SQL, window) : null,
    flags.forfeitedDeposits ? db.getFirst<{ income: number }>(FORFEITED_DEPOSITS_SQL, window) : null,
    flags.stockLoss ? db.getFirst<{ value: number }>(STOCK_LOSS_TOTAL_SQL, window) : null,
  ])
  return {
    ...(flags.konterIncome && { konterIncome: Math.round(konter?.income ?? 0) }),
    ...(forfeited?.income && { forfeitedDeposits: forfeited.income }),
    ...(flags.stockLoss && { stockLoss: Math.round(loss?.value ?? 0) }),
  }
}

/** Which of the extras an edition has. */
export function plExtrasFor(hasFeature: (feature: FeatureName) => boolean): ExtraFlags {
  return {
    konterIncome: hasFeature('konterLedger'),
    forfeitedDeposits: hasFeature('containers'),
    stockLoss: hasFeature('expiry'),
  }
}
