import type { ArenaReceiptBlock } from '../../editions/arena/sale/arena-receipt'
import type { GoldReceiptBlock } from '../../editions/emas/sale/gold-receipt'
import type { OrderType } from '../../editions/fnb/sale/order-types'
import type { RentalReceiptBlock } from '../../editions/rental/sale/rental-receipt'

/** Everything that a sale's receipt says, whatever its layout. Money in rupiah, times in epoch milliseconds. */
export interface ReceiptData {
  shop: ReceiptShop
  number: string
  /** A canceled sale still prints what was sold, and says that it no longer counts. */
  isCanceled: boolean
  paidAt: number
  cashierName: string | null
  staffName: string | null
  customerName: string | null
  tableLabel: string | null
  orderType: OrderType | null
  queueNo: number | null
  rental: RentalReceiptBlock | null
  arena: ArenaReceiptBlock | null
  /** The part of the sale that a booking's deposit paid. */
  downPayment: number
  /** What went back of that deposit because the sale came to less. */
  depositRefund: number
  /** The part that a tenant's deposit paid at a check-out. */
  fromTenantDeposit: number
  containers: ContainerReceiptBlock | null
  deliveryAddress: string | null
  gold: GoldReceiptBlock | null
  items: ReceiptItem[]
  subtotal: number
  /** The whole discount of the order, the part paid with points included. */
  discount: number
  /** Absent for a discount that the cashier typed. */
  discountLabel?: string
  pointsRedeemed: number
  pointsDiscount: number
  pointsEarned: number
  /** Absent when the sale moved no points. */
  pointsBalance?: number
  serviceCharge: number
  /** Percent. */
  serviceChargeRate: number
  tax: number
  /** Percent. */
  taxRate: number
  taxInclusive: boolean
  rounding: number
  grandTotal: number
  method: string | null
  /** Only of a sale that was paid in several parts: what each took at the till, container deposit included. */
  payments?: ReceiptPayment[]
  /** Null when no cash was involved. */
  cashReceived: number | null
  change: number
  balanceDue: number
  note: string | null
}

export interface ReceiptShop {
  name: string
  address: string
  phone: string
  footerTitle: string
  footerMessage: string
  info: string
  infoPosition: 'top' | 'bottom'
}

export interface ReceiptItem {
  name: string
  /** In the unit sold. */
  qty: number
  unit: string
  /** Addons included. */
  unitPrice: number
  /** After the line's own discount. */
  total: number
  discount: number
  note: string | null
  addons: string[]
}

export interface ReceiptPayment {
  method: string
  amount: number
}

/** Returnable containers: swapped for an empty one, lent as a fresh one, and the deposit for those. */
export interface ContainerReceiptBlock {
  swap: number
  fresh: number
  deposit: number
}
