import type { Cart } from '../../cashier/cart/cart-types'
import type { Statements } from '../../core/database/database'
import type { PaymentMethod } from '../../core/shop/payment-methods'
import type { TaxConfig } from '../../core/shop/settings-store'
import type { SplitPart } from '../payment/tendering'

export interface SaleInput extends SaleInputExtras {
  cart: Cart
  tax: TaxConfig
  /** A split goes by its largest part instead. */
  method: PaymentMethod
  roundingStep?: number
  /** What each method pays of the sale. */
  split?: readonly SplitPart[] | null
  /** None means exactly the amount due. */
  cashReceived?: number | null
  userId: string | null
  /** The held order that this sale pays. */
  heldOrderId?: string | null
  membership?: MembershipTerms
  kasbon?: { dueDays: number; creditMode: 'OFF' | 'WARN' | 'BLOCK' }
}

export interface MembershipTerms {
  enabled: boolean
  /** Rupiah to spend for one point. */
  earnPer: number
  /** Rupiah that one point pays. */
  pointValue: number
}

/** What an edition brings into a sale; the sale itself knows no edition. */
export interface SaleInputExtras {
  /** The number on a walk-in ticket that the customer already has. */
  queueNo?: number | null
  /** Money already held for this sale. */
  fromDeposit?: HeldMoney | null
  /** Money taken with the sale that is no revenue. */
  depositIn?: number
  /** What each method pays of it, where the payment is split. */
  depositParts?: readonly SplitPart[]
  /** Runs last inside the sale's transaction; what it throws undoes the whole sale. */
  afterSave?: AfterSave
}

/**
 * The notes on payments made from held money. No other column tells such a payment from one made with no shift
 * open, nor one kind from another. They stand in shops' files and backups, so their words never change.
 */
export const HELD_MONEY_NOTES = {
  downPayment: 'DP',
  keptDownPayment: 'DP ditahan',
  /** Where the sale names none: a rental's deposit. */
  deposit: 'Deposit',
} as const

export interface HeldMoney {
  amount: number
  method: string
  note?: string | null
}

export interface SavedSale {
  id: string
  number: string
  at: number
}

export type AfterSave = (tx: Statements, sale: SavedSale) => Promise<void>

export interface SaleResult {
  id: string
  number: string
  /** After cash rounding. */
  grandTotal: number
  rounding: number
  changeAmount: number
  balanceDue: number
  method: PaymentMethod
  queueNo: number | null
  pointsEarned: number
  pointsRedeemed: number
}
