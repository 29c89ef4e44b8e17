/**
 * What counter work did to the drawer's cash during one shift, as `total`: signed, voids and top-ups
 * included.
 */
export const KONTER_SHIFT_CASH_SQL = `
  SELECT COALESCE(SUM(amount), 0) AS total FROM konter_movements WHERE shift_id = ? AND account_id IS NULL`

/** The live accounts with their balances. */
export const KONTER_ACCOUNTS_SQL = `
  SELECT id, name, kind, opening_balance AS openingBalance, low_balance AS lowBalance, sort,
    opening_balance + COALESCE(
      (SELECT SUM(amount) FROM konter_movements WHERE account_id = konter_accounts.id), 0
    ) AS balance
  FROM konter_accounts WHERE deleted_at IS NULL ORDER BY sort, name`

/** Parameters: from, to. */
export const KONTER_TODAY_SQL = `
  SELECT COUNT(*) AS count, COALESCE(SUM(profit), 0) AS profit, COALESCE(SUM(cash_delta), 0) AS cash
  FROM konter_txns
  WHERE status = 'DONE' AND deleted_at IS NULL AND created_at >= ? AND created_at < ?`

export const KONTER_TXN_INSERT_SQL = `
  INSERT INTO konter_txns (
    id, number, type, account_id, product_name, amount, fee, cost, price, fee_manual, cash_delta,
    saldo_delta, profit, destination, customer_name, customer_phone, ref_no, note, shift_id, user_id,
    created_at, updated_at
  ) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)`

export const KONTER_MOVEMENT_INSERT_SQL = `
  INSERT INTO konter_movements (
    id, account_id, type, amount, txn_id, group_id, note, shift_id, user_id, created_at
  ) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?)`

/** What a transaction booked, without its reversal. */
export const KONTER_TXN_ROWS_SQL = `
  SELECT account_id AS accountId, amount FROM konter_movements WHERE txn_id = ? AND type = 'TXN'`

/** Parameters: voided_at, voided_by, void_reason, updated_at, id. Changes nothing that is void already. */
export const KONTER_VOID_SQL = `
  UPDATE konter_txns SET status = 'VOID', voided_at = ?, voided_by = ?, void_reason = ?, updated_at = ?
  WHERE id = ? AND status = 'DONE'`

export const KONTER_TIERS_SQL = `
  SELECT id, type, max_amount AS maxAmount, fee FROM konter_fee_tiers
  WHERE deleted_at IS NULL ORDER BY type, max_amount IS NULL, max_amount`

export const KONTER_PRICES_SQL = `
  SELECT id, type, name, nominal, cost, price, sort FROM konter_price_items
  WHERE deleted_at IS NULL ORDER BY type, sort, price`
