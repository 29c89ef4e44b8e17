import { insertRowsSql } from '../../core/database/bulk-rows'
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
  const paidNow = parts ?? (method !== 'KASBON' && dueNow > 0 ? [{ method, amount: dueNow }] : [])
  const rows = paidNow.map((part) => [
    newId(),
    'SALE',
    part.method,
    part.amount,
    id,
    customerId,
    shiftId,
    userId,
    null,
    at,
  ])
  if (held && fromDeposit > 0) {
    const note = held.note ?? HELD_MONEY_NOTES.deposit
    rows.push([newId(), 'SALE', held.method, fromDeposit, id, customerId, null, userId, note, at])
  }
  if (rows.length > 0) await tx.run(INSERT_PAYMENTS_SQL, [JSON.stringify(rows)])
}

const INSERT_PAYMENTS_SQL = insertRowsSql('payments', [
  'id',
  'type',
  'method',
  'amount',
  'order_id',
  'customer_id',
  'shift_id',
  'user_id',
  'note',
  'created_at',
])
