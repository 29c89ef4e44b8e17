import { Refusal } from '../../core/support/refusal'
import { refusalTexts } from '../../i18n/refusal-texts'

type KosReason =
  | 'invalid'
  | 'duplicate'
  | 'occupied'
  | 'repair'
  | 'not-found'
  /** The contract has ended, or a bill or its order changed since it was read. */
  | 'changed'
  /** The bill has a payment and cannot change, or less is owed than was to be paid. */
  | 'paid'
  | 'bad-amount'

export class KosError extends Refusal<KosReason> {
  override name = 'KosError'
}

export const KOS_REFUSALS = refusalTexts(KosError, {
  invalid: 'kos.invalid',
  duplicate: 'kos.room.duplicate',
  occupied: 'kos.checkin.occupied',
  repair: 'kos.checkin.repair',
  'not-found': 'kos.changed',
  changed: 'kos.changed',
  paid: 'kos.bill.locked',
  'bad-amount': 'kos.bill.amountZero',
})

/** For a guarded update: one that found no row has come too late. */
export function assertChanged({ changes }: { changes: number }): void {
  if (changes === 0) throw new KosError('changed')
}

/** Whole rupiah; refuses what is negative or no amount at all. */
export function checkedAmount(amount: number): number {
  const rounded = Math.round(amount)
  if (amount < 0 || !Number.isSafeInteger(rounded)) throw new KosError('invalid')
  return rounded
}
