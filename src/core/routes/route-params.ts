/** Every page of the app with its parameters; all of them are text. "new" as an id opens an empty form. */
export interface RouteParams {
  /**
   * Every page has an entry, even one without parameters, because `RouteName` below is read from
   * the keys. A name with a slash or a hyphen needs quotes, being no plain identifier, and a
   * `[id]` in it stands literally in the key.
   */
  index: NoParams
  konter: NoParams
  more: NoParams
  products: NoParams
  reports: NoParams
  transactions: NoParams
  about: NoParams
  'addon/[id]': { id: string }
  addons: NoParams
  antrean: NoParams
  'appointment/[id]': { id: string; day?: string }
  appointments: NoParams
  'arena/[id]': { id: string }
  'arena/index': NoParams
  'arena/package/[id]': { id: string }
  'arena/reserve': NoParams
  'arena/start': { stationId?: string; reservationId?: string }
  'arena/station/[id]': { id: string }
  'arena/stations': NoParams
  backup: NoParams
  cart: NoParams
  categories: NoParams
  containers: NoParams
  'coupon/[id]': { id: string }
  coupons: NoParams
  'customer/[id]': { id: string }
  customers: NoParams
  deliveries: NoParams
  'delivery-note/[id]': { id: string }
  depot: NoParams
  'expense/[id]': { id: string }
  expenses: NoParams
  expiry: NoParams
  'gold/buyback-new': { trade?: string }
  'gold/buyback/[id]': { id: string }
  'gold/buybacks': NoParams
  'gold/rates': NoParams
  'gold/settings': NoParams
  held: NoParams
  /**
   * The question mark lets both `{}` and `{ q: 'printer' }` fit, so whoever reads `q` has to cope
   * with undefined.
   */
  help: { q?: string }
  'import-products': NoParams
  'konter/[id]': { id: string; fresh?: string }
  'konter/account/[id]': { id: string }
  'konter/accounts': NoParams
  'konter/fees': NoParams
  'konter/history': NoParams
  'konter/new': { type?: string }
  'konter/prices': NoParams
  'kos/bill/[id]': { id: string }
  'kos/bills': NoParams
  'kos/check-in': { roomId?: string }
  'kos/checkout/[id]': { id: string }
  'kos/contract/[id]': { id: string }
  'kos/index': NoParams
  'kos/room/[id]': { id: string }
  'labels/[id]': { id: string; ids?: string; qty?: string; expiry?: string; variantId?: string }
  lock: NoParams
  'membership-types': NoParams
  onboarding: NoParams
  payment: NoParams
  'products/[id]': { id: string }
  'queue/index': NoParams
  'queue/new': NoParams
  'receipt/[id]': { id: string }
  'recover-pin': NoParams
  'refund/[id]': { id: string }
  reminders: NoParams
  'rental/[id]': { id: string }
  'rental/new': { productId?: string }
  'rental/return/[id]': { id: string }
  rentals: NoParams
  'report/[id]': { id: string }
  'report/index': NoParams
  restore: NoParams
  'sale/[id]': { id: string }
  'session/[id]': { id: string; day?: string }
  sessions: NoParams
  'settings/appearance': NoParams
  'settings/booking': NoParams
  'settings/catalog': NoParams
  'settings/dev-edition': NoParams
  'settings/index': NoParams
  'settings/membership': NoParams
  'settings/payments': NoParams
  'settings/preferences': NoParams
  'settings/printer': NoParams
  'settings/receipt': NoParams
  'settings/security': NoParams
  'settings/shop': NoParams
  'settings/staff': NoParams
  'settings/tax': NoParams
  'settings/updates': NoParams
  shift: NoParams
  'stock/[id]': { id: string }
  'stock/farmers': NoParams
  'stock/opname': NoParams
  'stock/purchase': NoParams
  'surat-jalan/[id]': { id: string }
  'tables/[id]': { id: string }
  'tables/index': NoParams
  tempo: NoParams
  /**
   * The id is required here although the name has no `[id]`, so the name alone does not tell that
   * this page needs one.
   */
  ticket: { id: string }
  'transaction/[id]': { id: string }
  'vehicle/[id]': { id: string; customerId?: string }
  vehicles: NoParams
  'work-order/[id]': { id: string }
  'work-order/new': { vehicleId?: string }
  'work-orders': NoParams
}

/**
 * A record over `never` has no properties and comes out as `{}`, so reading a parameter of such a
 * page does not compile.
 */
type NoParams = Record<never, string>
/**
 * The union of the literal keys, such as 'cart' or 'sale/[id]'. A misspelt name does not compile,
 * and neither does a filled-in one like 'sale/42': the id travels as a parameter, not in the name.
 */
export type RouteName = keyof RouteParams
