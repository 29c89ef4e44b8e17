/*
 * Works out what a return costs and lays it out as a cart. `rentalReturnCart` settles the figures
 * first and passes them to `chargesCart`, which also serves lost rentals with charges of their
 * own. The deposit is in no cart line: its part comes off the grand total in `amountDueNow`, and
 * what remains may go on kasbon through `returnKasbon`.
 */
import { type Cart, type CartLine, EMPTY_CART } from '../../../cashier/cart/cart-types'
import { tidyText } from '../../../core/format/words'
import { calculateLateFee, calculateLinePrice, rupiahOrZero } from '../rentals/rental-prices'
import type { RentalRecord } from '../rentals/rental-record'
import { durationText, unitsOverdue, wholeCount } from '../sale/rental-periods'

/** What a bill needs to know of its rental. */
type BillableRental = Pick<
  RentalRecord,
  'productId' | 'name' | 'qty' | 'unit' | 'duration' | 'rate' | 'deposit' | 'customerId' | 'customerName'
>

interface ReturnFigures extends BillableRental, Pick<RentalRecord, 'lateFeePerUnit' | 'endAt'> {
  returnedAt: number
  damage?: number
  graceMinutes?: number
}

export interface ReturnSettlement {
  rent: number
  /** Counted also where being late costs nothing. */
  unitsLate: number
  lateFee: number
  damage: number
  /** Before tax and service charge. */
  bill: number
  deposit: number
  /** The deposit pays the late fee and the damage, never the rent. */
  fromDeposit: number
  depositRefund: number
}

/**
 * The figures that become cart lines. A lost rental fills in its rent and leaves the others at 0.
 */
type Charges = Pick<ReturnSettlement, 'rent' | 'unitsLate' | 'lateFee' | 'damage'>

// Stored with the sale, and so the same in both languages.
export const LATE_FEE_LINE = 'Denda telat'
export const DAMAGE_LINE = 'Ganti rugi kerusakan'

const MAX_DAMAGE_NOTE = 300

export function rentalReturnCart(figures: ReturnFigures): { cart: Cart; settlement: ReturnSettlement } {
  const settlement = settleReturn(figures)
  return { cart: chargesCart(figures, settlement), settlement }
}

export function chargesCart(rental: BillableRental, charges: Charges): Cart {
  const { customerId, customerName } = rental
  return { ...EMPTY_CART, customerId, customerName, lines: rentalReturnLines(rental, charges) }
}

/** The deposit's part comes off after tax. */
export function amountDueNow(grandTotal: number, fromDeposit: number): number {
  // With 230,000 to pay and 50,000 from the deposit, 180,000 is due. It stops at 0, so a larger
  // deposit part never makes a negative payment.
  return Math.max(grandTotal - fromDeposit, 0)
}

/** All that is due goes on kasbon, or nothing. */
export function returnKasbon(wish: { payNow: number; hasCustomer: boolean; wanted: boolean }) {
  // A debt needs a customer to carry it and something left to pay; without either, the wish for
  // kasbon is ignored.
  const allowed = wish.hasCustomer && wish.payNow > 0
  return { allowed, debt: allowed && wish.wanted ? wish.payNow : 0 }
}

export function cleanDamageNote(typed: string): string | null {
  // Spreading the text cuts it by code points, so the limit cannot split a surrogate pair. The
  // second trim takes off a space that the cut left at the end, and an empty note becomes null.
  return [...tidyText(typed)].slice(0, MAX_DAMAGE_NOTE).join('').trim() || null
}

function settleReturn(figures: ReturnFigures): ReturnSettlement {
  const { endAt, returnedAt, unit, graceMinutes } = figures
  const rent = calculateLinePrice(figures).rentAmount
  const { lateFee } = calculateLateFee({ ...figures, endDate: endAt })
  const damage = rupiahOrZero(figures.damage)
  const deposit = rupiahOrZero(figures.deposit)
  // A deposit of 100,000 against a fee of 20,000 and damage of 30,000 gives 50,000 and refunds
  // 50,000. Against 130,000 it gives all it has, and the other 30,000 stays to be paid with the
  // rent.
  const fromDeposit = Math.min(deposit, lateFee + damage)
  return {
    rent,
    unitsLate: unitsOverdue(endAt, returnedAt, unit, graceMinutes),
    lateFee,
    damage,
    bill: rent + lateFee + damage,
    deposit,
    fromDeposit,
    depositRefund: deposit - fromDeposit,
  }
}

function rentalReturnLines(
  rental: BillableRental,
  { rent, unitsLate, lateFee, damage }: Charges,
): CartLine[] {
  const { productId, name, unit } = rental
  // At least one, which `lineOf` needs because it divides by it.
  const qty = wholeCount(rental.qty)
  // The quantity is the units and the periods are only text, so the price of a line covers the
  // whole time: 300,000 for 2 units over 3 days is 150,000 each.
  const periods = (count: number) => ({ unit: 'unit', qty, variantName: durationText(count, unit) })
  const once = { unit: 'pcs', qty: 1, variantName: null }
  // The rent line stays even at 0. `productId` has to follow the spread, since `lineOf` sets it to
  // null; the late and damage lines keep that null and belong to no product.
  return [
    { ...lineOf('rent', name, rent, periods(wholeCount(rental.duration))), productId, isRent: true },
    ...(lateFee > 0 ? [lineOf('late', LATE_FEE_LINE, lateFee, periods(unitsLate))] : []),
    ...(damage > 0 ? [lineOf('damage', DAMAGE_LINE, damage, once)] : []),
  ]
}

function lineOf(
  key: string,
  name: string,
  total: number,
  measure: Pick<CartLine, 'unit' | 'qty' | 'variantName'>,
): CartLine {
  // The total is fixed beforehand, so the price is derived from it and is not rounded here:
  // 100,000 over 3 units leaves a fraction. No stock is tracked and no discount or grosir price is
  // set.
  return {
    ...measure,
    key,
    productId: null,
    name,
    note: '',
    pricing: { price: total / measure.qty, discountPrice: null, grosirPrice: null, grosirMinQty: null },
    costPrice: 0,
    trackStock: false,
    stock: 0,
    variantId: null,
    image: null,
    addons: [],
  }
}
