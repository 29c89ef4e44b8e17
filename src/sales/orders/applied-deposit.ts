import type { Statements } from '../../core/database/database'
import { DEPOSIT_NOTE } from '../../editions/kos/sale/deposit-payments'
import type { TextKey } from '../../i18n/dictionaries'

/** Money that the shop held before a sale, as far as it paid the sale. */
export interface AppliedDeposit {
  label: TextKey
  amount: number
}

/** Of a sale's payments only held money has a note. Old gold has one too, and is no deposit. */
export async function getAppliedDeposit(db: Statements, orderId: string): Promise<AppliedDeposit | null> {
  const row = await db.getFirst<{ note: string; amount: number }>(
    `SELECT note, amount FROM payments
     WHERE order_id = ? AND type = 'SALE' AND method <> 'OTHER' AND note IS NOT NULL`,
    [orderId],
  )
  return row ? { label: labelOf(row.note), amount: row.amount } : null
}

function labelOf(note: string): TextKey {
  if (note === DEPOSIT_NOTE) return 'kos.bill.fromDeposit'
  return note.startsWith('DP') ? 'appt.deposit' : 'rental.fromDeposit'
}
