/*
 * Keeps one table with the conditions of each page and derives the names and parameter types of
 * the pages from it. `as const` keeps the keys and listed parameter names as literals, while
 * `satisfies` checks each entry against `RouteRule` without widening it. `RouteName` reads the
 * keys, and `RouteParams` joins the id found in a name with the parameters listed in its entry, so
 * adding a page or a parameter means changing the table alone. The rules are plain data here;
 * applying them is left to whoever reads the table.
 */
import type { Action } from '../access/permissions'
import type { FeatureName } from '../edition/editions'

/** What it takes to reach a page, and what its address may carry. */
export interface RouteRule {
  /** Without it, the shop has to be set up and unlocked. */
  when?: 'before set-up' | 'while locked' | 'restoring'
  /**
   * The right asked for the page as a whole. `konter/account/[id]` leaves it out and sets only
   * `mayCreate`, so there the rule names a right for the empty form and none for an existing
   * account.
   */
  may?: Action
  /** The right that the empty form asks for, which "new" as the id opens. */
  mayCreate?: Action
  /**
   * A list, because one page can serve several features: `reminders` names five. Pages tied to no
   * feature, such as `cart`, leave it out. `FeatureName` makes a misspelt feature a compile error.
   */
  anyOf?: readonly FeatureName[]
  /** Parameters that must be given, beside the `[id]` of the name. */
  needs?: readonly string[]
  /** Parameters that may be given. */
  takes?: readonly string[]
}

/**
 * These stay literal names only because the table is not annotated as `Record<string, RouteRule>`,
 * which would turn the union into plain `string`.
 */
export type RouteName = keyof typeof ROUTE_RULES

/** The parameters of every page; all of them are text. */
export type RouteParams = {
  /**
   * For 'labels/[id]' the first half gives a required `id`, and the second gives optional `ids`,
   * `qty`, `expiry` and `variantId`. 'ticket' gets its required `id` from `needs` instead of its
   * name. For 'cart' each part is `never`, which adds no key.
   */
  [Name in RouteName]: Record<IdOf<Name> | Listed<Name, 'needs'>, string> &
    Partial<Record<Listed<Name, 'takes'>, string>>
}

/** Every page of every edition. How a page looks and where its screen is stands in `screens/routes/`. */
export const ROUTE_RULES = {
  index: {},
  konter: { anyOf: ['konterLedger'] },
  more: {},
  products: {},
  reports: { may: 'viewReports' },
  transactions: {},
  about: {},
  'addon/[id]': { may: 'editCatalog' },
  addons: { may: 'editCatalog' },
  antrean: { anyOf: ['queue'] },
  'appointment/[id]': { anyOf: ['appointments'], takes: ['day'] },
  appointments: { anyOf: ['appointments'] },
  'arena/[id]': { anyOf: ['timeBilling'] },
  'arena/index': { anyOf: ['timeBilling'] },
  'arena/package/[id]': { may: 'editCatalog', anyOf: ['timeBilling'] },
  'arena/reserve': { anyOf: ['timeBilling'] },
  'arena/start': { anyOf: ['timeBilling'], takes: ['stationId', 'reservationId'] },
  'arena/station/[id]': { may: 'editCatalog', anyOf: ['timeBilling'] },
  'arena/stations': { may: 'editCatalog', anyOf: ['timeBilling'] },
  backup: { may: 'backup' },
  cart: {},
  categories: { may: 'editCatalog' },
  containers: { anyOf: ['containers'] },
  'coupon/[id]': { may: 'editCatalog' },
  coupons: { may: 'editCatalog' },
  'customer/[id]': { takes: ['searched'] },
  customers: {},
  deliveries: { anyOf: ['delivery'] },
  'delivery-note/[id]': { anyOf: ['deliveryNote'] },
  depot: { anyOf: ['containers'] },
  'expense/[id]': {},
  expenses: {},
  expiry: { anyOf: ['expiry'] },
  'gold/buyback-new': { anyOf: ['goldPricing'], takes: ['trade'] },
  'gold/buyback/[id]': { anyOf: ['goldPricing'] },
  'gold/buybacks': { anyOf: ['goldPricing'] },
  'gold/rates': { anyOf: ['goldPricing'] },
  'gold/settings': { may: 'manageSettings', anyOf: ['goldPricing'] },
  held: {},
  help: { takes: ['q'] },
  'import-products': { may: 'editCatalog' },
  'konter/[id]': { anyOf: ['konterLedger'], takes: ['fresh'] },
  'konter/account/[id]': { mayCreate: 'editCatalog', anyOf: ['konterLedger'] },
  'konter/accounts': { anyOf: ['konterLedger'] },
  'konter/fees': { may: 'editCatalog', anyOf: ['konterLedger'] },
  'konter/history': { anyOf: ['konterLedger'] },
  'konter/new': { anyOf: ['konterLedger'], takes: ['type'] },
  'konter/prices': { may: 'editCatalog', anyOf: ['konterLedger'] },
  'kos/bill/[id]': { anyOf: ['recurringBills'] },
  'kos/bills': { anyOf: ['recurringBills'] },
  'kos/check-in': { anyOf: ['recurringBills'], takes: ['roomId'] },
  'kos/checkout/[id]': { anyOf: ['recurringBills'] },
  'kos/contract/[id]': { anyOf: ['recurringBills'] },
  'kos/index': { anyOf: ['recurringBills'] },
  'kos/room/[id]': { anyOf: ['recurringBills'] },
  'labels/[id]': { may: 'editCatalog', anyOf: ['labels'], takes: ['ids', 'qty', 'expiry', 'variantId'] },
  lock: { when: 'while locked' },
  'membership-types': { may: 'editCatalog' },
  onboarding: { when: 'before set-up' },
  payment: {},
  'products/[id]': { may: 'editCatalog' },
  'queue/index': { anyOf: ['queueTickets'] },
  'queue/new': { anyOf: ['queueTickets'] },
  'receipt/[id]': {},
  'recover-pin': { when: 'while locked' },
  'refund/[id]': {},
  reminders: { anyOf: ['appointments', 'sessions', 'rentals', 'vehicles', 'recurringBills'] },
  'rental/[id]': { anyOf: ['rentals'] },
  'rental/new': { anyOf: ['rentals'], takes: ['productId'] },
  'rental/return/[id]': { anyOf: ['rentals'] },
  rentals: { anyOf: ['rentals'] },
  'report/[id]': { may: 'viewReports' },
  'report/index': { may: 'viewReports' },
  restore: { when: 'restoring' },
  'sale/[id]': {},
  'session/[id]': { anyOf: ['sessions'], takes: ['day'] },
  sessions: { anyOf: ['sessions'] },
  'settings/appearance': { may: 'manageSettings' },
  'settings/booking': { may: 'manageSettings', anyOf: ['staffName', 'rentals', 'delivery'] },
  'settings/catalog': { may: 'manageSettings' },
  'settings/dev-edition': { may: 'manageSettings' },
  'settings/index': { may: 'manageSettings' },
  'settings/membership': { may: 'manageSettings' },
  'settings/payments': { may: 'manageSettings' },
  'settings/preferences': { may: 'manageSettings' },
  'settings/printer': { may: 'manageSettings' },
  'settings/receipt': { may: 'manageSettings' },
  'settings/security': { may: 'manageSettings' },
  'settings/shop': { may: 'manageSettings' },
  'settings/staff': { may: 'manageSettings' },
  'settings/tax': { may: 'manageSettings' },
  'settings/updates': {},
  shift: {},
  'stock/[id]': { may: 'editCatalog', takes: ['variantId', 'unitId', 'mode'] },
  'stock/farmers': { may: 'editCatalog', anyOf: ['purchase'] },
  'stock/opname': { may: 'editCatalog' },
  'stock/purchase': { may: 'editCatalog', anyOf: ['purchase'] },
  'surat-jalan/[id]': { anyOf: ['suratJalan'] },
  'tables/[id]': { anyOf: ['tables'] },
  'tables/index': { anyOf: ['tables'] },
  tempo: { anyOf: ['suratJalan'] },
  ticket: { anyOf: ['orderTicket'], needs: ['id'] },
  'transaction/[id]': {},
  'vehicle/[id]': { anyOf: ['vehicles'], takes: ['customerId'] },
  vehicles: { anyOf: ['vehicles'] },
  'work-order/[id]': { anyOf: ['workOrders'] },
  'work-order/new': { anyOf: ['workOrders'], takes: ['vehicleId'] },
  'work-orders': { anyOf: ['workOrders'] },
} as const satisfies Record<string, RouteRule>

/**
 * Matches only names that end in `[id]`: 'rental/return/[id]' gives 'id', 'rental/new' gives
 * `never`. A name with the brackets in the middle would not match.
 */
type IdOf<Name> = Name extends `${string}[id]` ? 'id' : never
/**
 * Looks up the literal entry of the page and takes the union of the strings in its list:
 * 'arena/start' with 'takes' gives 'stationId' | 'reservationId'. An entry without that field
 * fails the match and gives `never`. This rests on the `as const` of the table; with widened lists
 * the result would be `string`, and the parameter names would be lost.
 */
type Listed<Name extends RouteName, Field extends 'needs' | 'takes'> =
  (typeof ROUTE_RULES)[Name] extends Record<Field, readonly (infer Param extends string)[]> ? Param : never
