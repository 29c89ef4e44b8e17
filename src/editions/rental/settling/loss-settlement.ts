import type { Cart } from '../../../cashier/cart/cart-types'
import { calculateLinePrice, rupiahOrZero } from '../rentals/rental-prices'
import { mayOwe, type RentalRecord } from '../rentals/rental-record'
import { chargesCart } from './return-settlement'

interface LostSettlement {
  bill: number
  fromDeposit: number
  kasbon: number
  depositRefund: number
}

/** What will not come back is billed its rent, without a late fee. Here the deposit does pay rent. */
export function lostCart(rental: RentalRecord): { cart: Cart; settlement: LostSettlement } {
  const rent = calculateLinePrice(rental).rentAmount
  const settlement = settleLost(rent, rupiahOrZero(rental.deposit), mayOwe(rental))
  const charges = { rent: settlement.bill, unitsLate: 0, lateFee: 0, damage: 0 }
  return { cart: chargesCart(rental, charges), settlement }
}

/** Without a customer who may owe it nobody could owe the rest, so the bill ends with the deposit. */
function settleLost(rent: number, deposit: number, hasCustomer: boolean): LostSettlement {
  const fromDeposit = Math.min(deposit, rent)
  const bill = hasCustomer ? rent : fromDeposit
  return { bill, fromDeposit, kasbon: bill - fromDeposit, depositRefund: deposit - fromDeposit }
}
