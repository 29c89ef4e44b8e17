/*
 * Keeps one fixed table of pages that have help and answers two questions: which of them a shop
 * gets, and at what address a page opens. The table stays private, so callers reach it through
 * availableGuides, which drops the rows whose feature is off. guideHref works on the route name
 * alone and never looks at the table.
 */
import type { FeatureName } from '../core/edition/editions'
import { hasFeature } from '../core/edition/features'
import type { RouteName } from '../core/routes/route-table'

/**
 * helpGroupsOf walks this array, so its order is the order of the headings, and each id needs a
 * text under `guide.group.`.
 */
export const GUIDE_GROUPS = ['sell', 'catalog', 'money', 'people', 'work', 'setup'] as const
export type GuideGroup = (typeof GUIDE_GROUPS)[number]

/** A page whose help the help centre lists. */
export interface Guide {
  route: RouteName
  group: GuideGroup
  /**
   * Without one, the page is listed whatever features are on.
   */
  feature?: FeatureName
}

const GUIDES: readonly Guide[] = [
  { route: 'index', group: 'sell' },
  { route: 'cart', group: 'sell' },
  { route: 'payment', group: 'sell' },
  { route: 'held', group: 'sell' },
  { route: 'transactions', group: 'sell' },
  { route: 'refund/[id]', group: 'sell' },
  { route: 'products', group: 'catalog' },
  { route: 'products/[id]', group: 'catalog' },
  { route: 'stock/opname', group: 'catalog' },
  { route: 'categories', group: 'catalog' },
  { route: 'import-products', group: 'catalog' },
  { route: 'coupons', group: 'catalog' },
  { route: 'addons', group: 'catalog' },
  { route: 'shift', group: 'money' },
  { route: 'expenses', group: 'money' },
  { route: 'reports', group: 'money' },
  { route: 'customers', group: 'people' },
  { route: 'membership-types', group: 'people' },
  { route: 'tables/index', group: 'work', feature: 'tables' },
  { route: 'antrean', group: 'work', feature: 'queue' },
  { route: 'rentals', group: 'work', feature: 'rentals' },
  { route: 'deliveries', group: 'work', feature: 'delivery' },
  { route: 'containers', group: 'work', feature: 'containers' },
  { route: 'depot', group: 'work', feature: 'containers' },
  { route: 'stock/purchase', group: 'work', feature: 'purchase' },
  { route: 'stock/farmers', group: 'work', feature: 'purchase' },
  { route: 'queue/index', group: 'work', feature: 'queueTickets' },
  { route: 'appointments', group: 'work', feature: 'appointments' },
  { route: 'sessions', group: 'work', feature: 'sessions' },
  { route: 'work-orders', group: 'work', feature: 'workOrders' },
  { route: 'settings/shop', group: 'setup' },
  { route: 'settings/printer', group: 'setup' },
  { route: 'settings/receipt', group: 'setup' },
  { route: 'settings/payments', group: 'setup' },
  { route: 'settings/appearance', group: 'setup' },
  { route: 'settings/staff', group: 'setup' },
  { route: 'backup', group: 'setup' },
]

/**
 * A caller may pass its own predicate, as the test does; otherwise hasFeature decides. The table's
 * order is kept.
 */
export function availableGuides(has = hasFeature): Guide[] {
  return GUIDES.filter(({ feature }) => !feature || has(feature))
}

/** The address of a page; none for one that has no meaning without a record. */
export function guideHref(route: string): string | null {
  if (route.includes('[')) return null
  // The bare 'index' has no slash before it, so the pattern would leave it as '/index'; hence its
  // own case. 'tables/index' becomes '/tables'.
  return route === 'index' ? '/' : `/${route.replace(/\/index$/, '')}`
}
