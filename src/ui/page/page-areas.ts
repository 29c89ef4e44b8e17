import type { RouteName } from '../../core/routes/route-params'
import type { ToneName } from '../../theme/tones'
import type { IconName } from '../pictures/icon'

/** The part of the shop's work that a page belongs to. */
export interface PageArea {
  area: keyof typeof TONE_OF_AREA | 'neutral'
  tone: ToneName
  icon: IconName
}

export const DEFAULT_AREA: PageArea = { area: 'neutral', tone: 'slate', icon: 'apps-outline' }

/** The stacked pages that draw no page header. */
export const AREA_EXEMPT = ['onboarding', 'lock', 'sale/[id]'] as const satisfies readonly RouteName[]

type ExemptRoute = (typeof AREA_EXEMPT)[number]

export const areaOf = (route: string): PageArea => PAGE_AREAS.get(route) ?? DEFAULT_AREA

/** The key of the line under a page's title; not every page has one. */
export const subtitleKeyOf = (route: string) => `sub.${route.replace(/[[\]]/g, '').replaceAll('/', '.')}.desc`

const TONE_OF_AREA = {
  sales: 'blue',
  catalog: 'teal',
  money: 'green',
  settings: 'slate',
  people: 'violet',
  booking: 'orange',
  rental: 'pink',
} as const satisfies Record<string, ToneName>

// A page that is missing here does not compile.
const PAGES: Record<Exclude<RouteName, ExemptRoute>, readonly [keyof typeof TONE_OF_AREA, IconName]> = {
  index: ['sales', 'keypad-outline'],
  transactions: ['sales', 'receipt-outline'],
  cart: ['sales', 'cart-outline'],
  payment: ['sales', 'card-outline'],
  'receipt/[id]': ['sales', 'receipt-outline'],
  'transaction/[id]': ['sales', 'receipt-outline'],
  'refund/[id]': ['sales', 'refresh-outline'],
  held: ['sales', 'pause-circle-outline'],
  ticket: ['sales', 'restaurant-outline'],
  antrean: ['sales', 'ticket-outline'],
  'tables/index': ['sales', 'grid-outline'],
  'tables/[id]': ['sales', 'grid-outline'],
  'delivery-note/[id]': ['sales', 'receipt-outline'],
  'gold/buyback-new': ['sales', 'swap-horizontal-outline'],
  'gold/buybacks': ['sales', 'diamond-outline'],
  'gold/buyback/[id]': ['sales', 'receipt-outline'],
  products: ['catalog', 'cube-outline'],
  'products/[id]': ['catalog', 'cube-outline'],
  'stock/[id]': ['catalog', 'layers-outline'],
  'stock/opname': ['catalog', 'clipboard-outline'],
  'stock/purchase': ['catalog', 'download-outline'],
  expiry: ['catalog', 'hourglass-outline'],
  categories: ['catalog', 'pricetags-outline'],
  'labels/[id]': ['catalog', 'barcode-outline'],
  addons: ['catalog', 'add-circle-outline'],
  'addon/[id]': ['catalog', 'add-circle-outline'],
  'import-products': ['catalog', 'swap-vertical-outline'],
  'settings/catalog': ['catalog', 'barcode-outline'],
  'gold/rates': ['catalog', 'trending-up'],
  'arena/stations': ['catalog', 'game-controller-outline'],
  'arena/station/[id]': ['catalog', 'game-controller-outline'],
  'arena/package/[id]': ['catalog', 'timer-outline'],
  reports: ['money', 'stats-chart'],
  'stock/farmers': ['money', 'wallet-outline'],
  expenses: ['money', 'cash-outline'],
  'expense/[id]': ['money', 'cash-outline'],
  shift: ['money', 'time-outline'],
  'report/index': ['money', 'stats-chart'],
  'report/[id]': ['money', 'stats-chart'],
  'settings/payments': ['money', 'wallet-outline'],
  'settings/tax': ['money', 'calculator-outline'],
  konter: ['money', 'swap-horizontal-outline'],
  'konter/new': ['money', 'add-circle-outline'],
  'konter/[id]': ['money', 'receipt-outline'],
  'konter/history': ['money', 'time-outline'],
  'konter/accounts': ['money', 'wallet-outline'],
  'konter/account/[id]': ['money', 'wallet-outline'],
  'konter/fees': ['money', 'pricetags-outline'],
  'konter/prices': ['money', 'list-outline'],
  more: ['settings', 'apps-outline'],
  'gold/settings': ['settings', 'diamond-outline'],
  'settings/index': ['settings', 'settings-outline'],
  'settings/shop': ['settings', 'storefront-outline'],
  'settings/printer': ['settings', 'print-outline'],
  'settings/receipt': ['settings', 'receipt-outline'],
  'settings/preferences': ['settings', 'options-outline'],
  'settings/appearance': ['settings', 'color-palette-outline'],
  'settings/security': ['settings', 'shield-checkmark-outline'],
  'settings/staff': ['settings', 'people-outline'],
  'settings/updates': ['settings', 'cloud-download-outline'],
  'settings/dev-edition': ['settings', 'code'],
  backup: ['settings', 'cloud-upload-outline'],
  restore: ['settings', 'cloud-download-outline'],
  about: ['settings', 'information-circle-outline'],
  help: ['settings', 'help-circle-outline'],
  'recover-pin': ['settings', 'lock-closed-outline'],
  customers: ['people', 'people-outline'],
  'customer/[id]': ['people', 'person-outline'],
  'membership-types': ['people', 'ribbon-outline'],
  'settings/membership': ['people', 'ribbon-outline'],
  coupons: ['people', 'ticket-outline'],
  'coupon/[id]': ['people', 'ticket-outline'],
  tempo: ['people', 'wallet-outline'],
  vehicles: ['people', 'car-sport-outline'],
  'vehicle/[id]': ['people', 'car-sport-outline'],
  appointments: ['booking', 'calendar-outline'],
  'appointment/[id]': ['booking', 'calendar-outline'],
  sessions: ['booking', 'timer-outline'],
  'session/[id]': ['booking', 'timer-outline'],
  'queue/index': ['booking', 'list-outline'],
  'queue/new': ['booking', 'add-circle-outline'],
  'work-orders': ['booking', 'document-text-outline'],
  'work-order/new': ['booking', 'document-text-outline'],
  'work-order/[id]': ['booking', 'document-text-outline'],
  reminders: ['booking', 'notifications-outline'],
  'settings/booking': ['booking', 'calendar-outline'],
  'arena/index': ['booking', 'game-controller-outline'],
  'arena/[id]': ['booking', 'timer-outline'],
  'arena/start': ['booking', 'play-outline'],
  'arena/reserve': ['booking', 'calendar-outline'],
  rentals: ['rental', 'key-outline'],
  'rental/new': ['rental', 'key-outline'],
  'rental/[id]': ['rental', 'key-outline'],
  'rental/return/[id]': ['rental', 'arrow-back'],
  containers: ['rental', 'cube-outline'],
  depot: ['rental', 'swap-horizontal-outline'],
  deliveries: ['rental', 'bicycle-outline'],
  'surat-jalan/[id]': ['rental', 'document-text-outline'],
  'kos/index': ['rental', 'home-outline'],
  'kos/bills': ['rental', 'receipt-outline'],
  'kos/room/[id]': ['rental', 'home-outline'],
  'kos/check-in': ['rental', 'key-outline'],
  'kos/contract/[id]': ['rental', 'person-outline'],
  'kos/bill/[id]': ['rental', 'receipt-outline'],
  'kos/checkout/[id]': ['rental', 'log-out-outline'],
}

export const PAGE_AREAS: ReadonlyMap<string, PageArea> = new Map(
  Object.entries(PAGES).map(([route, [area, icon]]) => [route, { area, tone: TONE_OF_AREA[area], icon }]),
)
