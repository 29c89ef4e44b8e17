/*
 * Reads one row per room, with its active contract, tenant, current rate, debt and number of late
 * bills. `loadKosHome` writes missing bills before it reads, while `listBoard` only reads.
 */
import type { ShopDatabase, Statements } from '../../../core/database/database'
import { HALF_DAY, startOfDay, storedDay } from '../../../core/format/day'
import { generateDueBills } from '../billing/bill-generation-store'
import { BILL_OWED_SQL, PAYING_ORDER_JOIN } from '../bills/bill-store'
import type { KosBoardRow } from './room-board'

/** The board, with the bills brought up to date first. */
export async function loadKosHome(db: ShopDatabase, now = Date.now()): Promise<KosBoardRow[]> {
  // This has to finish before the list is read, or `owed` and `lateCount` would miss the bills it
  // adds.
  await generateDueBills(db, now)
  return listBoard(db, now)
}

export async function listBoard(db: Statements, now = Date.now()): Promise<KosBoardRow[]> {
  // The order matters: the SQL uses them as ?1 and ?2. The half day gives slack to stored days
  // that lie some hours off local midnight.
  const rows = await db.getAll<KosBoardRow>(BOARD_SQL, [startOfDay(now), HALF_DAY])
  // A vacant room has no start date, and its null must survive because callers test for it.
  return rows.map((row) => ({ ...row, since: row.since === null ? null : storedDay(row.since) }))
}

/** Parameters: today's midnight, half a day. */
const BOARD_SQL = `
  SELECT r.id, r.name, r.monthly_price AS monthlyPrice, r.facilities, r.status, k.id AS contractId,
    c.name AS tenantName, k.start_date AS since,
    COALESCE(
      (SELECT amount FROM contract_rates WHERE contract_id = k.id AND effective_from < ?1 + ?2
        ORDER BY effective_from DESC LIMIT 1),
      (SELECT amount FROM contract_rates WHERE contract_id = k.id ORDER BY effective_from LIMIT 1)
    ) AS rate,
    COALESCE(SUM(${BILL_OWED_SQL}), 0) AS owed,
    COUNT(*) FILTER (WHERE b.due_at + ?2 < ?1 AND ${BILL_OWED_SQL} > 0) AS lateCount
  FROM rooms r
  LEFT JOIN contracts k ON k.room_id = r.id AND k.status = 'ACTIVE' AND k.deleted_at IS NULL
  LEFT JOIN customers c ON c.id = k.customer_id
  LEFT JOIN bills b ON b.contract_id = k.id AND +b.status = 'OPEN' AND b.deleted_at IS NULL
  ${PAYING_ORDER_JOIN}
  WHERE r.deleted_at IS NULL GROUP BY r.id ORDER BY r.sort, r.name COLLATE NOCASE`
