/*
 * Turns the figures of one sale into rows for the payments table and writes them through the
 * caller's tx: what is paid now, and beside it one row for the held deposit that is used up.
 */
import { insertRows } from '../../core/database/bulk-rows'
import type { Columns } from '../../core/database/columns'
import type { Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import type { SaleFigures } from './sale-figures'
import { HELD_MONEY_NOTES, type HeldMoney, type SavedSale } from './sale-input'

/** What was paid now belongs to the open shift; money held earlier entered its drawer when it was taken. */
export async function insertSalePayments(
  tx: Statements,
  sale: SavedSale & { customerId: string | null; userId: string | null; shiftId: string | null },
  figures: SaleFigures,
  held: HeldMoney | null | undefined,
): Promise<void> {
  const { id, customerId, userId, shiftId, at } = sale
  const { method, parts, dueNow, fromDeposit } = figures
  // A split's parts take the place of the single method. Without them, KASBON or nothing due now
  // gives no row.
  const paidNow = parts ?? (method !== 'KASBON' && dueNow > 0 ? [{ method, amount: dueNow }] : [])
  const payment = {
    type: 'SALE',
    order_id: id,
    customer_id: customerId,
    shift_id: null,
    user_id: userId,
    note: null,
    created_at: at,
  }
  // The spread comes first, so the shift given here replaces the null of the template, which the
  // deposit's row keeps.
  const rows: Columns[] = paidNow.map(({ method, amount }) => ({
    ...payment,
    id: newId(),
    method,
    amount,
    shift_id: shiftId,
  }))
  if (held && fromDeposit > 0) {
    const note = held.note ?? HELD_MONEY_NOTES.deposit
    rows.push({ ...payment, id: newId(), method: held.method, amount: fromDeposit, note })
  }
  await insertRows(tx, 'payments', rows)
}
