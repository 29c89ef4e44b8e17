import { updateColumns } from '../../../core/database/columns'
import type { ShopDatabase, Statements } from '../../../core/database/database'
import { type DrawerCashEntry, recordDrawerCash } from '../../../sales/shifts/shift-store'
import { type HeldDeposit, refundFor } from './deposit-rules'
import { closeWithKeptFee, type KeptFeeInput } from './kept-fee'

/** Who moves a deposit, when, and for which kind of record. */
interface DepositMove {
  source: DrawerCashEntry['source']
  userId: string | null
  at: number
}

/** Tells the drawer of a deposit that is taken (`before` is null) or changed: only the difference in cash moves. */
export function settleDepositWithin(
  tx: Statements,
  before: HeldDeposit | null,
  after: HeldDeposit,
  move: DepositMove,
): Promise<void> {
  const change = cashOf(after) - cashOf(before)
  const way = change > 0 ? TAKEN : GIVEN_BACK
  return recordDrawerCash(tx, { ...move, ...way, amount: Math.abs(change), method: 'CASH' })
}

type Booking = HeldDeposit & Pick<KeptFeeInput, 'customerId' | 'customerName'> & { id: string }

interface Closing<Open> extends DepositMove {
  kind: KeptFeeInput['kind']
  /** The record while it is open, else null. */
  readOpen(db: Statements): Promise<Open | null>
  keptOf(record: Open): number
  table: 'appointments' | 'work_orders' | 'rentals'
  /** The status that the record ends in. */
  endsAs: string
  /** What to throw when the record was closed or changed elsewhere. */
  refusal(): Error
}

/** Ends a booking without its sale: what is kept of the deposit becomes a fee sale, the rest goes back. */
export async function closeBooking<Open extends Booking>(
  db: ShopDatabase,
  closing: Closing<Open>,
): Promise<void> {
  const { kind, readOpen, keptOf, table, endsAs, refusal, ...move } = closing
  const record = await readOpen(db)
  if (!record) throw refusal()
  const { id, deposit, depositMethod: method, customerId, customerName } = record
  const kept = keptOf(record)
  const refunded = refundFor(deposit, kept)

  await closeWithKeptFee(
    db,
    { kind, kept, method, customerId, customerName, userId: move.userId },
    async (tx) => {
      // The fee was worked out before the transaction began: an edit may have come in between.
      const now = await readOpen(tx)
      if (!now || now.deposit !== deposit || now.depositMethod !== method || keptOf(now) !== kept)
        throw refusal()
      await updateColumns(tx, table, id, { status: endsAs, deposit_refunded: refunded, updated_at: move.at })
      await recordDrawerCash(tx, { ...move, ...GIVEN_BACK, amount: refunded, method })
    },
  )
}

const TAKEN = { direction: 'IN', kind: 'deposit' } as const
const GIVEN_BACK = { direction: 'OUT', kind: 'refund' } as const

const cashOf = (held: HeldDeposit | null) => (held?.depositMethod === 'CASH' ? held.deposit : 0)
