import { localDay } from '../../../reports/overview/sql-pieces'
import { BANK_TYPES } from '../sale/konter-types'

const DONE_IN_WINDOW = `
  FROM konter_txns t WHERE t.status = 'DONE' AND t.deleted_at IS NULL AND t.created_at >= ? AND t.created_at < ?`

/** Parameters: from, to. Gives `KonterFeeRow`s. */
export const FEE_BY_TYPE_SQL = `
  SELECT t.type, COUNT(*) AS count, TOTAL(t.amount) AS amount, TOTAL(t.fee) AS fee, TOTAL(t.profit) AS profit
  ${DONE_IN_WINDOW} GROUP BY t.type`

/** Parameters: offset of the time zone, from, to. Gives `KonterDayRow`s. */
export const DAILY_SQL = `
  SELECT ${localDay('t.created_at')} AS day, COUNT(*) AS count,
    TOTAL(CASE WHEN t.price > 0 THEN t.price ELSE t.amount END) AS volume, TOTAL(t.profit) AS profit
  ${DONE_IN_WINDOW} GROUP BY day ORDER BY day`

/** Parameters: from, from, to. Gives `AccountRow`s. */
export const ACCOUNT_FLOW_SQL = `
  SELECT a.id, a.name, a.kind,
    a.opening_balance + (SELECT TOTAL(amount) FROM konter_movements WHERE account_id = a.id AND created_at < ?) AS opening,
    TOTAL(MAX(m.amount, 0)) AS moneyIn, TOTAL(MAX(-m.amount, 0)) AS moneyOut, COUNT(m.amount) AS "rows"
  FROM konter_accounts a LEFT JOIN konter_movements m ON m.account_id = a.id AND m.created_at >= ? AND m.created_at < ?
  WHERE a.deleted_at IS NULL GROUP BY a.id ORDER BY a.sort, a.name`

/** Parameters: from, to. Gives `AccountKindRow`s, without the drawer's cash. Naming the accounts finds the index. */
export const ACCOUNT_KIND_SQL = `
  SELECT account_id AS accountId, type, TOTAL(amount) AS amount, COUNT(*) AS count FROM konter_movements
  WHERE account_id IN (SELECT id FROM konter_accounts) AND created_at >= ? AND created_at < ?
  GROUP BY account_id, type`

/** Parameters: from, to. Gives `KonterMarginRow`s. */
export const PPOB_MARGIN_SQL = `
  SELECT t.type, COALESCE(t.product_name, '') AS name, COUNT(*) AS count, TOTAL(t.price) AS sales,
    TOTAL(t.cost) AS cost, TOTAL(t.profit) AS margin
  ${DONE_IN_WINDOW} AND t.type NOT IN (${BANK_TYPES.map((type) => `'${type}'`).join(', ')})
  GROUP BY 1, 2 ORDER BY margin DESC, count DESC`
