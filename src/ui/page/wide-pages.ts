import type { RouteName } from '../../core/routes/route-params'

/** Whether the lists and boards of a page may use the wide column. */
export const isWidePage = (route: string | undefined) => route !== undefined && WIDE_PAGES.has(route)

const WIDE_PAGES: ReadonlySet<string> = new Set<RouteName>([
  'transactions',
  'products',
  'reports',
  'more',
  'customers',
  'coupons',
  'expenses',
  'held',
  'categories',
  'addons',
  'membership-types',
  'stock/opname',
  'rentals',
  'work-orders',
  'appointments',
  'sessions',
  'deliveries',
  'reminders',
  'antrean',
  'queue/index',
  'depot',
  'containers',
  'tables/index',
  'report/index',
  'report/[id]',
  'settings/index',
  'help',
])
