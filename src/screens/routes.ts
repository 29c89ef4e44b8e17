/*
 * Holds the table that ties each route name to its header title, its transition and the way its
 * screen is fetched. Screens are reached through functions with dynamic imports, so reading the
 * table for a title does not load any page. Because the table is a Record over RouteName, the
 * compiler rejects both a route without an entry and an entry without a route. Titles are text
 * keys, not finished texts, so the table does not depend on the language in use.
 */
import type { ComponentType } from 'react'
import { hasFeature } from '../core/edition/features'
import type { RouteName } from '../core/routes/route-params'
import type { TextKey } from '../i18n/dictionaries'
import type { Transition } from '../platform/navigation/navigator-view'

/**
 * Each field is optional, so an empty object is a valid entry. A title may be a function for pages
 * whose heading depends on the shop's features; whoever reads it must handle both forms, calling
 * the function to get the key.
 */
export interface Route {
  /** The title in the page's header; a page without one draws its own head. */
  title?: TextKey | (() => TextKey)
  /** A title that no shopkeeper ever reads. */
  fixedTitle?: string
  /**
   * Set only where a page departs from the usual: lock and onboarding fade, and a sale rises. All
   * other entries leave it undefined.
   */
  transition?: Transition
  /** Fetches the screen; a page without one is not built yet. */
  load?(): Promise<ComponentType>
}

/** Every page of the app, a line each. */
export const ROUTES: Readonly<Record<RouteName, Route>> = {
  index: {},
  konter: {},
  more: { load: async () => (await import('./(tabs)/more')).MoreScreen },
  products: {},
  reports: {},
  transactions: {},
  about: { title: 'about.title' },
  'addon/[id]': { title: 'addon.editTitle' },
  addons: { title: 'addon.title' },
  antrean: { title: 'pickup.title' },
  'appointment/[id]': { title: 'appt.detailTitle' },
  appointments: { title: 'appt.title' },
  'arena/[id]': { title: 'arena.sessionTitle' },
  'arena/index': { title: 'arena.title' },
  'arena/package/[id]': { title: 'arena.packageTitle' },
  'arena/reserve': { title: 'arena.reserveTitle' },
  'arena/start': { title: 'arena.startTitle' },
  'arena/station/[id]': { title: 'arena.stationTitle' },
  'arena/stations': { title: 'arena.stationsPageTitle' },
  backup: { title: 'backup.title' },
  cart: { title: 'cart.title' },
  categories: { title: 'categories.title' },
  containers: { title: 'agen.containersTitle' },
  'coupon/[id]': { title: 'coupon.editTitle' },
  coupons: { title: 'coupon.title' },
  'customer/[id]': { title: 'customer.editTitle' },
  customers: { title: 'customers.title' },
  deliveries: { title: 'agen.deliveriesTitle' },
  'delivery-note/[id]': { title: 'dn.title' },
  depot: { title: 'agen.depotTitle' },
  'expense/[id]': { title: 'expense.edit' },
  expenses: { title: 'expenses.title' },
  expiry: { title: 'obat.expiryTitle' },
  'gold/buyback-new': { title: 'emas.buybackNew' },
  'gold/buyback/[id]': { title: 'emas.slipTitle' },
  'gold/buybacks': { title: 'emas.buybacksTitle' },
  'gold/rates': { title: 'emas.ratesTitle' },
  'gold/settings': { title: 'emas.settingsTitle' },
  held: { title: 'held.title' },
  help: { title: 'guide.title' },
  'import-products': { title: 'import.title' },
  'konter/[id]': { title: 'konter.slip' },
  'konter/account/[id]': { title: 'konter.accounts.title' },
  'konter/accounts': { title: 'konter.accounts.title' },
  'konter/fees': { title: 'konter.fees.title' },
  'konter/history': { title: 'konter.history' },
  'konter/new': { title: 'konter.newTitle' },
  'konter/prices': { title: 'konter.prices.title' },
  'kos/bill/[id]': { title: 'kos.bill.title' },
  'kos/bills': { title: 'kos.bills.title' },
  'kos/check-in': { title: 'kos.checkIn' },
  'kos/checkout/[id]': { title: 'kos.checkout.title' },
  'kos/contract/[id]': { title: 'kos.contract.title' },
  'kos/index': { title: 'kos.board.title' },
  'kos/room/[id]': { title: 'kos.room.title' },
  'labels/[id]': { title: 'labels.title' },
  lock: { transition: 'fade', load: async () => (await import('./lock')).LockScreen },
  'membership-types': { title: 'mt.title' },
  onboarding: {
    transition: 'fade',
    // The screens are named exports, so the loader awaits the module and takes the component from
    // it. Returning the module itself would not fit the Promise<ComponentType> that load promises.
    load: async () => (await import('./onboarding')).OnboardingScreen,
  },
  payment: { title: 'payment.title' },
  'products/[id]': { title: 'product.editTitle' },
  'queue/index': { title: 'queue.title' },
  'queue/new': { title: 'queue.newTitle' },
  'receipt/[id]': { title: 'receipt.title' },
  'recover-pin': {
    title: 'recover.title',
    // The import path has to stay a literal inside the function: bundlers find the module by it,
    // and moving it to a static import at the top would load the screen along with the table.
    load: async () => (await import('./recover-pin')).RecoverPinScreen,
  },
  'refund/[id]': { title: 'refund.title' },
  reminders: { title: 'remind.title' },
  'rental/[id]': { title: 'rental.detailTitle' },
  'rental/new': { title: 'rental.newTitle' },
  'rental/return/[id]': { title: 'rental.returnTitle' },
  rentals: { title: 'rental.title' },
  'report/[id]': { title: 'rh.title' },
  'report/index': { title: 'rh.title' },
  restore: { title: 'restore.title' },
  'sale/[id]': { transition: 'rise' },
  'session/[id]': { title: 'sess.detailTitle' },
  sessions: { title: 'sess.title' },
  'settings/appearance': {
    title: 'appearance.title',
    // Does the same as the async loaders around it: the promise resolves to the component, and a
    // failed import rejects it.
    load: () => import('./settings/appearance').then((page) => page.AppearanceScreen),
  },
  'settings/booking': { title: bookingSettingsTitle },
  'settings/catalog': { title: 'codes.title' },
  'settings/dev-edition': {
    fixedTitle: 'Dev: edition',
    // The title beside it is plain text because a title must be a key from the dictionaries, and
    // this one has no translation.
    load: async () => (await import('./settings/dev-edition')).DevEditionScreen,
  },
  'settings/index': {
    title: 'settings.title',
    // The path names index outright, to match the route name settings/index.
    load: async () => (await import('./settings/index')).SettingsScreen,
  },
  'settings/membership': { title: 'membership.title' },
  'settings/payments': { title: 'paysetup.title' },
  'settings/preferences': {
    title: 'preferences.title',
    // Each call runs the import expression again, but a module that has loaded is evaluated only
    // once, so later calls get the same component.
    load: async () => (await import('./settings/preferences')).PreferencesScreen,
  },
  'settings/printer': { title: 'printer.title' },
  'settings/receipt': { title: 'rl.title' },
  'settings/security': {
    title: 'security.title',
    // A renamed export shows up here as a type error, since the import's type is known from its
    // literal path.
    load: async () => (await import('./settings/security')).SecurityScreen,
  },
  'settings/shop': { title: 'shop.title' },
  'settings/staff': { title: 'staff.title' },
  'settings/tax': { title: 'tax.title' },
  'settings/updates': { title: 'polish.updates.title' },
  shift: { title: 'shift.title' },
  'stock/[id]': { title: 'stock.title' },
  'stock/farmers': { title: 'farm.debtsTitle' },
  'stock/opname': { title: 'opname.title' },
  'stock/purchase': { title: 'farm.title' },
  'surat-jalan/[id]': { title: 'bgn.note.title' },
  'tables/[id]': { title: 'tables.editTitle' },
  'tables/index': { title: 'tables.title' },
  tempo: { title: 'bgn.tempo.title' },
  ticket: { title: 'ticket.title' },
  'transaction/[id]': { title: 'detail.title' },
  'vehicle/[id]': { title: 'veh.detailTitle' },
  vehicles: { title: 'veh.title' },
  'work-order/[id]': { title: 'wo.detailTitle' },
  'work-order/new': { title: 'wo.newTitle' },
  'work-orders': { title: 'wo.title' },
}

/**
 * Picks the heading of the booking settings by feature. The table holds this function itself and
 * not its result, so the features are asked about when the title is needed, not when the module
 * loads. Calling it in the table would fix the answer at start-up, and a later change of features
 * would leave the old heading. As a function declaration it is hoisted, which lets the table above
 * refer to it.
 */
function bookingSettingsTitle(): TextKey {
  // The order decides when features overlap: a shop with both staffName and rentals gets the
  // booking title.
  if (hasFeature('staffName')) return 'booking.settingsTitle'
  // The last title is the fallback and tests no feature, so a shop with neither of the two gets it
  // as well.
  return hasFeature('rentals') ? 'rental.settingsTitle' : 'agen.settingsTitle'
}
