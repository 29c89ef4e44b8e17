/*
 * Gathers what the trades have stored about one order into a single object, so that whoever shows
 * a sale needs one call instead of eight. Reads that belong to a feature are skipped while that
 * feature is off; the applied deposit, its refund and the closed records are read either way. The
 * reads don't depend on each other and start together.
 */
import type { Statements } from '../../core/database/database'
import { hasFeature } from '../../core/edition/features'
import type { ArenaReceiptBlock } from '../../editions/arena/sale/arena-receipt'
import { getArenaReceipt } from '../../editions/arena/sale/arena-receipt-store'
import { type ClosedRecord, listClosedRecords } from '../../editions/booking/sale/closed-record-store'
import { type DepositRefund, getDepositRefund } from '../../editions/booking/sale/deposit-refund-store'
import type { GoldReceiptBlock } from '../../editions/emas/sale/gold-receipt'
import { goldReceiptExtras } from '../../editions/emas/sale/gold-receipt-store'
import type { RentalReceiptBlock } from '../../editions/rental/sale/rental-receipt'
import { getRentalReceipt } from '../../editions/rental/sale/rental-receipt-store'
import { type ContainerShare, getContainerShare } from '../../editions/trade/sale/container-store'
import { orderDeliveryAddress } from '../../editions/trade/sale/delivery-address-store'
import { type AppliedDeposit, getAppliedDeposit } from './applied-deposit'

/** What the trades know of a stored sale; null where a sale has nothing of it. Whoever shows a sale gets it here. */
export interface SaleShares {
  rental: RentalReceiptBlock | null
  arena: ArenaReceiptBlock | null
  deposit: AppliedDeposit | null
  /** What was paid down on a booking beyond its bill. */
  depositRefund: DepositRefund | null
  /** What a cancel does not open again. */
  closed: readonly ClosedRecord[]
  containers: ContainerShare | null
  deliveryAddress: string | null
  gold: GoldReceiptBlock | null
}

/**
 * Here "nothing" is an empty list for closed and null for the rest, so closed can be looped over
 * without a check. The object is shared by its users: spread it into a new one to fill in a field.
 */
export const NO_SHARES: SaleShares = {
  rental: null,
  arena: null,
  deposit: null,
  depositRefund: null,
  closed: [],
  containers: null,
  deliveryAddress: null,
  gold: null,
}

export async function getSaleShares(db: Statements, orderId: string): Promise<SaleShares> {
  // Names and reads are matched by position, so a new read must take the same place in both lists.
  // With all five features off, their slots are plain null, which Promise.all passes through, and
  // three reads remain. If one read fails, the whole call rejects and no partial result comes
  // back.
  const [rental, arena, deposit, depositRefund, closed, containers, deliveryAddress, gold] =
    await Promise.all([
      hasFeature('rentals') ? getRentalReceipt(db, orderId) : null,
      hasFeature('timeBilling') ? getArenaReceipt(db, orderId) : null,
      getAppliedDeposit(db, orderId),
      getDepositRefund(db, orderId),
      listClosedRecords(db, orderId),
      hasFeature('containers') ? getContainerShare(db, orderId) : null,
      hasFeature('delivery') ? orderDeliveryAddress(db, orderId) : null,
      hasFeature('goldPricing') ? goldReceiptExtras(db, orderId) : null,
    ])
  return { rental, arena, deposit, depositRefund, closed, containers, deliveryAddress, gold }
}
