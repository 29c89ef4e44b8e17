import { type Action, can } from '../access/permissions'
import type { FeatureName } from '../edition/editions'
import { hasFeature } from '../edition/features'
import type { AppState } from '../shop/app-store'
import { isSetupDone } from '../shop/app-store'
import type { RouteName } from './route-params'

/** What it takes to reach a page: an unlocked shop at least, unless a word says otherwise. */
type Guard = 'before set-up' | 'while locked' | 'restoring' | { may?: Action; anyOf?: readonly FeatureName[] }

export const TAB_NAMES = [
  'index',
  'konter',
  'transactions',
  'products',
  'reports',
  'more',
] as const satisfies RouteName[]
export type TabName = (typeof TAB_NAMES)[number]

/** The pages that stand alone in front of the tabs. */
export const GATE_NAMES = ['onboarding', 'lock'] as const satisfies RouteName[]

/** Whether the page may be shown to whoever holds the device now. */
export function isReachable(name: RouteName, state: AppState): boolean {
  const guard = ROUTE_GUARDS[name]
  const isOpen = isSetupDone(state) && !state.locked
  if (guard === 'before set-up') return !isSetupDone(state)
  if (guard === 'while locked') return isSetupDone(state) && state.locked
  if (guard === 'restoring') return !isSetupDone(state) || (isOpen && can(state.currentUser?.role, 'backup'))
  const { may, anyOf } = guard
  return isOpen && (!may || can(state.currentUser?.role, may)) && (!anyOf || anyOf.some(hasFeature))
}

const ROUTE_GUARDS: Readonly<Record<RouteName, Guard>> = {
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
  'appointment/[id]': { anyOf: ['appointments'] },
  appointments: { anyOf: ['appointments'] },
  'arena/[id]': { anyOf: ['timeBilling'] },
  'arena/index': { anyOf: ['timeBilling'] },
  'arena/package/[id]': { may: 'editCatalog', anyOf: ['timeBilling'] },
  'arena/reserve': { anyOf: ['timeBilling'] },
  'arena/start': { anyOf: ['timeBilling'] },
  'arena/station/[id]': { may: 'editCatalog', anyOf: ['timeBilling'] },
  'arena/stations': { may: 'editCatalog', anyOf: ['timeBilling'] },
  backup: { may: 'backup' },
  cart: {},
  categories: { may: 'editCatalog' },
  containers: { anyOf: ['containers'] },
  'coupon/[id]': { may: 'editCatalog' },
  coupons: { may: 'editCatalog' },
  'customer/[id]': {},
  customers: {},
  deliveries: { anyOf: ['delivery'] },
  'delivery-note/[id]': { anyOf: ['deliveryNote'] },
  depot: { anyOf: ['containers'] },
  'expense/[id]': {},
  expenses: {},
  expiry: { anyOf: ['expiry'] },
  'gold/buyback-new': { anyOf: ['goldPricing'] },
  'gold/buyback/[id]': { anyOf: ['goldPricing'] },
  'gold/buybacks': { anyOf: ['goldPricing'] },
  'gold/rates': { anyOf: ['goldPricing'] },
  'gold/settings': { may: 'manageSettings', anyOf: ['goldPricing'] },
  held: {},
  help: {},
  'import-products': { may: 'editCatalog' },
  'konter/[id]': { anyOf: ['konterLedger'] },
  'konter/account/[id]': { anyOf: ['konterLedger'] },
  'konter/accounts': { anyOf: ['konterLedger'] },
  'konter/fees': { anyOf: ['konterLedger'] },
  'konter/history': { anyOf: ['konterLedger'] },
  'konter/new': { anyOf: ['konterLedger'] },
  'konter/prices': { anyOf: ['konterLedger'] },
  'kos/bill/[id]': { anyOf: ['recurringBills'] },
  'kos/bills': { anyOf: ['recurringBills'] },
  'kos/check-in': { anyOf: ['recurringBills'] },
  'kos/checkout/[id]': { anyOf: ['recurringBills'] },
  'kos/contract/[id]': { anyOf: ['recurringBills'] },
  'kos/index': { anyOf: ['recurringBills'] },
  'kos/room/[id]': { anyOf: ['recurringBills'] },
  'labels/[id]': { may: 'editCatalog', anyOf: ['labels'] },
  lock: 'while locked',
  'membership-types': { may: 'editCatalog' },
  onboarding: 'before set-up',
  payment: {},
  'products/[id]': { may: 'editCatalog' },
  'queue/index': { anyOf: ['queueTickets'] },
  'queue/new': { anyOf: ['queueTickets'] },
  'receipt/[id]': {},
  'recover-pin': 'while locked',
  'refund/[id]': {},
  reminders: { anyOf: ['appointments', 'sessions', 'rentals', 'vehicles', 'recurringBills'] },
  'rental/[id]': { anyOf: ['rentals'] },
  'rental/new': { anyOf: ['rentals'] },
  'rental/return/[id]': { anyOf: ['rentals'] },
  rentals: { anyOf: ['rentals'] },
  'report/[id]': { may: 'viewReports' },
  'report/index': { may: 'viewReports' },
  restore: 'restoring',
  'sale/[id]': {},
  'session/[id]': { anyOf: ['sessions'] },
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
  'stock/[id]': { may: 'editCatalog' },
  'stock/farmers': { may: 'editCatalog', anyOf: ['purchase'] },
  'stock/opname': { may: 'editCatalog' },
  'stock/purchase': { may: 'editCatalog', anyOf: ['purchase'] },
  'surat-jalan/[id]': { anyOf: ['suratJalan'] },
  'tables/[id]': { anyOf: ['tables'] },
  'tables/index': { anyOf: ['tables'] },
  tempo: { anyOf: ['suratJalan'] },
  ticket: { anyOf: ['orderTicket'] },
  'transaction/[id]': {},
  'vehicle/[id]': { anyOf: ['vehicles'] },
  vehicles: { anyOf: ['vehicles'] },
  'work-order/[id]': { anyOf: ['workOrders'] },
  'work-order/new': { anyOf: ['workOrders'] },
  'work-orders': { anyOf: ['workOrders'] },
}
