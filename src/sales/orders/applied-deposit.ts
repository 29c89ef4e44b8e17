import type { Statements } from '../../core/database/database'
import { DEPOSIT_NOTE } from '../../editions/kos/sale/deposit-payments'
import { HELD_MONEY_NOTES } from '../checkout/sale-input'

/** Money that the shop held before a sale, as far as it paid the sale. */
export interface AppliedDeposit {
  label: 'appt.deposit' | 'kos.bill.fromDeposit' | 'rental.fromDeposit'
  amount: number
  method: string
}

/**
 * Such a sale is returned, never canceled: the money entered the drawer before it, and its service is done.
 * Only its note tells held money among a sale's payments. Old gold has a note too, and is no deposit.
 */
export async function getAppliedDeposit(db: Statements, orderId: string): Promise<AppliedDeposit | null> {
  const row = await db.getFirst<{ note: string; amount: number; method: string }>(
    `SELECT note, amount, method FROM payments
     WHERE order_id = ? AND type = 'SALE' AND note IS NOT NULL AND method <> 'OTHER'`,
    [orderId],
  )
  if (!row) return null
  const { note, ...money } = row
  return { label: LABELS.get(note) ?? 'rental.fromDeposit', ...money }
}

const LABELS = new Map<string, AppliedDeposit['label']>([
  [HELD_MONEY_NOTES.downPayment, 'appt.deposit'],
  [HELD_MONEY_NOTES.keptDownPayment, 'appt.deposit'],
  [DEPOSIT_NOTE, 'kos.bill.fromDeposit'],
])
