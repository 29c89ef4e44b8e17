import type { MONEY_METHODS } from '../../../core/shop/payment-methods'

export interface KosBill {
  id: string
  contractId: string
  customerId: string | null
  tenantName: string | null
  tenantPhone: string | null
  /** The name of the room. */
  subject: string
  periodKey: string
  periodStart: number
  periodEnd: number
  dueAt: number
  total: number
  status: 'OPEN' | 'VOID'
  orderId: string | null
  /** What its order still owes; null while no order pays it, as after a cancel. */
  orderBalance: number | null
  /** The due date for which a reminder was last sent. */
  remindedFor: number | null
  /** Never stored: read from its order. */
  paid: number
  /** What was refunded of its order, and so is neither paid nor owed. */
  refunded: number
}

export interface NewBillLine {
  kind: 'RENT' | 'CHARGE' | 'DISCOUNT'
  name: string
  qty: number
  unit: string | null
  price: number
}

export interface KosBillLine extends NewBillLine {
  id: string
  amount: number
}

export interface BillPayment {
  at: number
  method: string
  amount: number
  note: string | null
}

export interface KosBillDetail {
  bill: KosBill
  lines: KosBillLine[]
  /** The oldest first. */
  payments: BillPayment[]
  orderNumber: string | null
}

export type BillMethod = (typeof MONEY_METHODS)[number]
