import { expect, expectTypeOf, test } from 'vitest'
import { BOOKING_MODES } from '../../core/edition/booking-mode'
import { foldersOf } from '../../core/edition/edition-folders'
import { EDITION_IDS, EDITIONS } from '../../core/edition/editions'
import { featuresFor } from '../../core/edition/features'
import { TAB_NAMES } from '../../core/routes/route-guards'
import { ROUTE_RULES, type RouteName, type RouteRule } from '../../core/routes/route-table'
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
  expect(Object.values(FILES).flatMap(Object.keys).sort()).toEqual([...NAMES].sort())
})

test('every page under a header has its title and its symbol', () => {
  const untitled = NAMES.filter((name) => !routeOf(name).title && !routeOf(name).fixedTitle)
  expect(untitled.sort()).toEqual([...TAB_NAMES, ...WITHOUT_HEADER].sort())
  expect(NAMES.filter((name) => areaOf(routeOf(name)) === DEFAULT_AREA)).toEqual(WITHOUT_HEADER)
  expect(areaOf(routeOf('report/[id]'))).toEqual({ area: 'money', tone: 'green', icon: 'stats-chart' })
})

test.each(EDITION_IDS)('a build of %s carries every page that its guards can open', (id) => {
  const folders = ['common/', ...foldersOf(EDITIONS[id]).pages]
  const carried = Object.entries(FILES)
    .filter(([path]) => folders.some((folder) => path.startsWith(`../routes/${folder}`)))
    .flatMap(([, routes]) => Object.keys(routes))
  const modes = BOOKING_MODES.map((bookingMode) => featuresFor(EDITIONS[id], { bookingMode }))
  const canOpen = ({ anyOf }: RouteRule) =>
    !anyOf || modes.some((features) => anyOf.some((name) => features[name]))
  expect(NAMES.filter((name) => canOpen(ROUTE_RULES[name]) && !carried.includes(name))).toEqual([])
})
