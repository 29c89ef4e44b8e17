import type { RentalUnit } from '../../../catalog/products/product-types'
import { durationText, unitsOverdue } from './rental-periods'

export interface RentalReceiptBlock {
  startAt: number
  endAt: number
  returnedAt: number | null
  /** How late it came back, in words. */
  lateText: string | null
  deposit: number
  /** What late fees and damage took of the deposit. */
  fromDeposit: number
  depositRefund: number
}

export interface BilledRental {
  startAt: number
  endAt: number
  returnedAt: number | null
  unit: RentalUnit
  depositAmount: number
  depositRefunded: number
}

export function rentalReceipt(rental: BilledRental): RentalReceiptBlock {
  const { startAt, endAt, returnedAt, unit, depositAmount, depositRefunded } = rental
  // Without the shop's grace, which waives the fee and not the lateness.
  const late = returnedAt === null ? 0 : unitsOverdue(endAt, returnedAt, unit)
  return {
    startAt,
    endAt,
    returnedAt,
    lateText: late > 0 ? durationText(late, unit) : null,
    deposit: depositAmount,
    fromDeposit: depositAmount - depositRefunded,
    depositRefund: depositRefunded,
  }
}
