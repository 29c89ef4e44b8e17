import type { RentalUnit } from '../../../catalog/products/product-types'
import { durationText, unitsOverdue } from './rental-periods'

export interface RentalReceiptBlock {
  isLost: boolean
  startAt: number
  endAt: number
  returnedAt: number | null
  /** How late it came back, in words. */
  lateText: string | null
  deposit: number
  /** What late fees and damage took of the deposit, or the rent of what was lost. */
  fromDeposit: number
  depositRefund: number
  /** How the deposit came, and goes back. */
  depositMethod: string | null
}

export interface BilledRental {
  status: string
  startAt: number
  endAt: number
  returnedAt: number | null
  unit: RentalUnit
  depositAmount: number
  depositRefunded: number
  depositMethod: string | null
}

export function rentalReceipt(rental: BilledRental): RentalReceiptBlock {
  const { startAt, endAt, unit, depositAmount, depositRefunded, depositMethod } = rental
  // A lost rental keeps the time of its closing there, and nothing came back at that time.
  const isLost = rental.status === 'LOST'
  const returnedAt = isLost ? null : rental.returnedAt
  // Without the shop's grace, which waives the fee and not the lateness.
  const late = returnedAt === null ? 0 : unitsOverdue(endAt, returnedAt, unit)
  return {
    isLost,
    startAt,
    endAt,
    returnedAt,
    lateText: late > 0 ? durationText(late, unit) : null,
    deposit: depositAmount,
    fromDeposit: depositAmount - depositRefunded,
    depositRefund: depositRefunded,
    depositMethod,
  }
}
