import type { CartSlots } from '../cashier/cart-panel/cart-slots'
import type { CashierSlots } from '../cashier/tab/cashier-slots'
import type { ProductFormSlots } from '../catalog/product-form/product-form-slots'
import type { FeatureName } from '../core/edition/editions'
import type { CustomerSlots } from '../customers/customer-slots'
import type { ReminderSlots } from '../customers/reminders/reminder-slots'
import type { ReportSlots } from '../reports/frame/report-slots'
import type { OverviewSlots } from '../reports/overview/overview-slots'
import type { OrderDetailSlots } from '../sales/orders/order-slots'
import type { PaymentSlots } from '../sales/payment/payment-slots'
import type { SaleDoneSlots } from '../sales/payment/sale-done-slots'
import type { Section } from '../ui/layout/sections'

/**
 * Everything that an edition shows inside the common pages. Every start reads it, so a `plug.ts` imports only
 * types, and the rest inside `load`.
 */
export type EditionPlug = {
  readonly [Place in keyof Slots]?: {
    readonly [Slot in keyof Slots[Place]]?: readonly Plugged<EntryOf<Slots[Place][Slot]>>[]
  }
}

/** One entry of a slot: fetched and shown while any of its features is on. */
export interface Plugged<Entry> {
  anyOf: readonly FeatureName[]
  load(): Promise<Entry>
}

/** The places that editions join, each with the slots that its room offers. Every slot is an optional list. */
export interface Slots {
  /** `dialogs` stand beside the stack of pages, over whichever is in sight. */
  app: { dialogs?: readonly Section[] }
  cashier: CashierSlots
  cart: CartSlots
  payment: PaymentSlots
  saleDone: SaleDoneSlots
  orderDetail: OrderDetailSlots
  productForm: ProductFormSlots
  customer: CustomerSlots
  reminders: ReminderSlots
  reports: ReportSlots
  overview: OverviewSlots
}

type EntryOf<List> = List extends readonly (infer Entry)[] ? Entry : never
