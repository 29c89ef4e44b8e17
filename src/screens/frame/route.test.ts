/*
 * Holds the table of route rules against the screens that the route files describe, so that
 * neither gains or loses a page alone. The first test compares the names twice, once as types and
 * once as the loaded modules list them. The second resolves each name through `routeOf` and looks
 * at its header.
 */
import { expect, expectTypeOf, test } from 'vitest'
import { TAB_NAMES } from '../../core/routes/route-guards'
import { ROUTE_RULES, type RouteName } from '../../core/routes/route-table'
import { areaOf, DEFAULT_AREA } from '../../ui/page/page-areas'
import { type Routes, routeOf } from './route'

const NAMES = Object.keys(ROUTE_RULES) as RouteName[]
const FILES = import.meta.glob<Routes>('../routes/**/*.ts', { eager: true, import: 'routes' })
const WITHOUT_HEADER = ['lock', 'onboarding', 'sale/[id]']

type Described =
  | keyof typeof import('../routes/arena').routes
  | keyof typeof import('../routes/booking').routes
  | keyof typeof import('../routes/common/catalog').routes
  | keyof typeof import('../routes/common/money').routes
  | keyof typeof import('../routes/common/people').routes
  | keyof typeof import('../routes/common/sales').routes
  | keyof typeof import('../routes/common/settings').routes
  | keyof typeof import('../routes/emas').routes
  | keyof typeof import('../routes/fnb').routes
  | keyof typeof import('../routes/konter').routes
  | keyof typeof import('../routes/kos').routes
  | keyof typeof import('../routes/rental').routes
  | keyof typeof import('../routes/trade').routes
  | keyof typeof import('../routes/workorder').routes

test('every page is described in exactly one file', () => {
  // Does not compile while a route has no screen.
  expectTypeOf<Exclude<RouteName, Described>>().toEqualTypeOf<never>()
  // Duplicates are kept on purpose: a page described in two files stands twice on the left and
  // fails, while the merged table in `route.ts` would simply let the later one win.
  expect(Object.values(FILES).flatMap(Object.keys).sort()).toEqual([...NAMES].sort())
})

test('every page under a header has its title and its symbol', () => {
  const untitled = NAMES.filter((name) => !routeOf(name).title && !routeOf(name).fixedTitle)
  expect(untitled.sort()).toEqual([...TAB_NAMES, ...WITHOUT_HEADER].sort())
  // Compared by identity and unsorted, so `WITHOUT_HEADER` has to follow the key order of
  // `ROUTE_RULES`.
  expect(NAMES.filter((name) => areaOf(routeOf(name)) === DEFAULT_AREA)).toEqual(WITHOUT_HEADER)
  expect(areaOf(routeOf('report/[id]'))).toEqual({ area: 'money', tone: 'green', icon: 'stats-chart' })
})
