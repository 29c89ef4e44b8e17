/*
 * Builds the menu from a fixed list of sections. tileSections drops the sections whose permission
 * the user's role lacks, has the others make their tiles, and keeps those tiles whose route
 * isReachable allows for the given state. The list holds the tiles of many trades side by side,
 * and isReachable chooses among them; hasFeature only changes how a few settings tiles look or
 * what they are called.
 */
import { type Action, can } from '../../../core/access/permissions'
import { hasFeature } from '../../../core/edition/features'
import { isReachable } from '../../../core/routes/route-guards'
import type { RouteName, RouteParams } from '../../../core/routes/route-table'
import type { AppState } from '../../../core/shop/app-store'
import type { TextKey } from '../../../i18n/dictionaries'
import type { ToneName } from '../../../theme/colors/tones'
import type { IconName } from '../../../ui/pictures/icon'

/**
 * A menu entry as plain data: title is a text key, not yet translated, and route can be opened as
 * it stands.
 */
export interface Tile {
  route: TileRoute
  icon: IconName
  tone: ToneName
  title: TextKey
}

/**
 * A section as it is handed out: its tiles are already filtered, and there is at least one.
 */
interface TileSection {
  title: TextKey
  tiles: readonly Tile[]
}

/** The menu as this edition and this user have it: a tile for every page they can reach. */
export function tileSections(state: AppState): TileSection[] {
  // Permission is checked before the tiles are made, and empty sections go last, since only the
  // filtered tiles tell whether a heading has something below it. Without a current user the role
  // is undefined, and a section with needs then depends on what can says to that.
  return SECTIONS.filter(({ needs }) => !needs || can(state.currentUser?.role, needs))
    .map(({ title, tiles }) => ({ title, tiles: tiles().filter(({ route }) => isReachable(route, state)) }))
    .filter(({ tiles }) => tiles.length > 0)
}

/**
 * The source of a section. One without needs is open to every role, but each of its tiles must
 * still pass isReachable.
 */
interface Section {
  title: TextKey
  /** Without it the whole section is left out. */
  needs?: Action
  // Worked out anew each time, since features change with the booking mode.
  tiles: () => Tile[]
}

const tile = (route: TileRoute, icon: IconName, tone: ToneName, title: TextKey): Tile => ({
  route,
  icon,
  tone,
  title,
})

/**
 * The order here is the order in the menu, for sections and tiles alike, since tileSections
 * filters and never sorts.
 */
const SECTIONS: readonly Section[] = [
  {
    title: 'more.group.work',
    // There is no needs here, so roles are told apart tile by tile. That is how a cashier of a
    // food shop keeps 'antrean' and 'tables/index'.
    tiles: () => [
      tile('antrean', 'list-outline', 'teal', 'pickup.title'),
      tile('tables/index', 'restaurant-outline', 'amber', 'tables.title'),
      tile('rentals', 'calendar-outline', 'teal', 'rental.title'),
      tile('expiry', 'hourglass-outline', 'pink', 'obat.expiryTitle'),
      tile('arena/index', 'game-controller-outline', 'teal', 'arena.title'),
      tile('deliveries', 'bicycle-outline', 'teal', 'agen.deliveriesTitle'),
      tile('tempo', 'wallet-outline', 'orange', 'bgn.tempo.tile'),
      tile('containers', 'cube-outline', 'teal', 'agen.containersTitle'),
      tile('depot', 'swap-horizontal-outline', 'blue', 'agen.depotTitle'),
      tile('stock/purchase', 'download-outline', 'green', 'farm.menu'),
      tile('stock/farmers', 'wallet-outline', 'orange', 'farm.debtsTitle'),
      tile('kos/index', 'home-outline', 'teal', 'kos.board.title'),
      tile('kos/bills', 'receipt-outline', 'pink', 'kos.bills.title'),
      tile('gold/rates', 'trending-up', 'amber', 'emas.ratesTitle'),
      tile('gold/buyback-new', 'swap-horizontal-outline', 'teal', 'emas.buybackNew'),
      tile('gold/buybacks', 'diamond-outline', 'violet', 'emas.buybacksTitle'),
      tile('queue/index', 'list-outline', 'teal', 'queue.title'),
      tile('sessions', 'time-outline', 'teal', 'sess.title'),
      tile('appointments', 'calendar-outline', 'teal', 'appt.title'),
      tile('work-orders', 'file-tray-full-outline', 'teal', 'wo.title'),
      tile('vehicles', 'car-sport-outline', 'blue', 'veh.title'),
      tile('reminders', 'notifications-outline', 'amber', 'remind.title'),
    ],
  },
  {
    title: 'more.group.daily',
    tiles: () => [
      tile('customers', 'people-outline', 'violet', 'more.customers'),
      tile('report/index', 'stats-chart', 'violet', 'rh.title'),
      tile('expenses', 'wallet-outline', 'orange', 'more.expenses'),
      tile('shift', 'lock-closed-outline', 'teal', 'more.shift'),
      tile('held', 'pause-circle-outline', 'amber', 'more.held'),
    ],
  },
  {
    title: 'more.group.setup',
    needs: 'editCatalog',
    tiles: () => [
      tile('coupons', 'ticket-outline', 'green', 'more.coupons'),
      tile('membership-types', 'ribbon-outline', 'violet', 'more.membership'),
      tile('categories', 'pricetags-outline', 'pink', 'more.categories'),
      tile('stock/opname', 'clipboard-outline', 'amber', 'opname.menu'),
      tile('addons', 'add-circle-outline', 'teal', 'more.addons'),
      tile('import-products', 'swap-vertical-outline', 'blue', 'more.importExport'),
    ],
  },
  {
    title: 'more.group.shop',
    needs: 'manageSettings',
    // The catalog tile keeps its route and title in every edition; only its icon tells whether the
    // barcode feature is on.
    tiles: () => [
      bookingTile(),
      tile('gold/settings', 'diamond-outline', 'amber', 'emas.settingsTitle'),
      tile('settings/payments', 'qr-code-outline', 'pink', 'paysetup.title'),
      tile('settings/membership', 'sparkles-outline', 'violet', 'membership.title'),
      tile('settings/tax', 'calculator-outline', 'amber', 'more.tax'),
      tile(
        'settings/catalog',
        hasFeature('barcode') ? 'barcode-outline' : 'pricetag-outline',
        'teal',
        'codes.row',
      ),
      tile('settings/printer', 'print-outline', 'slate', 'more.printer'),
    ],
  },
]

/** One page of settings, named after what the edition keeps there. */
function bookingTile(): Tile {
  // staffName is asked first, so it decides even where rentals is on too. All cases lead to the
  // same route and differ in icon and title. The last one is also built for a shop with neither
  // feature; where the page can't be reached, as in a plain retail shop, tileSections removes the
  // tile.
  if (hasFeature('staffName')) {
    const icon = hasFeature('services') ? 'git-branch-outline' : 'people-outline'
    return tile('settings/booking', icon, 'teal', 'booking.settingsTitle')
  }
  return hasFeature('rentals')
    ? tile('settings/booking', 'timer-outline', 'teal', 'rental.settingsTitle')
    : tile('settings/booking', 'bicycle-outline', 'teal', 'agen.settingsTitle')
}

/** The pages that open without parameters. */
type TileRoute = {
  /**
   * A name stays if an object without keys satisfies its parameters, so optional ones are fine.
   * One required parameter turns the name into never, which drops out of the union, and a tile for
   * that route no longer compiles.
   */
  [Name in RouteName]: Record<never, string> extends RouteParams[Name] ? Name : never
}[RouteName]
