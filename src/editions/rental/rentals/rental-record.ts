import type { RentalUnit } from '../../../catalog/products/product-types'
import { Refusal } from '../../../core/support/refusal'
import { refusalTexts } from '../../../i18n/refusal-texts'
import type { HeldDeposit } from '../../booking/deposits/deposit-rules'
import type { Availability } from './availability'

/** LATE is accepted from a file but never written: lateness follows from the clock. */
export type RentalStatus = 'RESERVED' | 'PICKED_UP' | 'RETURNED' | 'LATE' | 'CANCELED' | 'LOST' | 'EXPIRED'

/** The name, the rate and the late fee are those of the product when it was booked. */
export interface RentalRecord extends HeldDeposit {
  id: string
  customerId: string | null
  customerName: string | null
  customerPhone: string | null
  customerDeletedAt: number | null
  productId: string
  name: string
  qty: number
  startAt: number
  endAt: number
  unit: RentalUnit
  duration: number
  rate: number
  rentAmount: number
  lateFeePerUnit: number
  lateFee: number
  damageFee: number
  depositRefunded: number
  pickedUpAt: number | null
  /** For a loss, when it was declared. */
  returnedAt: number | null
  status: RentalStatus
  /** The sale of its return or loss; the sale of a kept deposit is not named here. */
  orderId: string | null
  note: string | null
  damageNote: string | null
  damagePhoto: string | null
  /** What went on kasbon at the return; paying it off leaves this as it is. */
  debt: number
}

type RentalReason = 'not-found' | 'bad-status' | 'not-available'

export class RentalError extends Refusal<RentalReason> {
  override name = 'RentalError'

  constructor(
    reason: RentalReason,
    /** What refused the request, for "not-available". */
    readonly availability: Availability | null = null,
  ) {
    super(reason)
  }
}

export const RENTAL_REFUSALS = refusalTexts(RentalError, {
  'not-found': 'rental.error.changed',
  'bad-status': 'rental.error.changed',
  'not-available': 'rental.full',
})

/** A deleted customer takes no new kasbon. */
export const mayOwe = ({ customerId, customerDeletedAt }: RentalRecord) =>
  customerId !== null && customerDeletedAt === null

export const rentalTitle = ({ name, qty }: Pick<RentalRecord, 'name' | 'qty'>) => `${name} ×${qty}`
