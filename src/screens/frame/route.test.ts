import { expect, test } from 'vitest'
import { TAB_NAMES } from '../../core/routes/route-guards'
import { ROUTE_RULES, type RouteName } from '../../core/routes/route-table'
import { areaOf, DEFAULT_AREA } from '../../ui/page/page-areas'
import { type Routes, routeOf } from './route'

const NAMES = Object.keys(ROUTE_RULES) as RouteName[]
const WITHOUT_HEADER = ['lock', 'onboarding', 'sale/[id]']

test('every page is described in exactly one file', () => {
  const files = import.meta.glob<Routes>('../routes/**/*.ts', { eager: true, import: 'routes' })
  expect(Object.values(files).flatMap(Object.keys).sort()).toEqual([...NAMES].sort())
})

test('every page under a header has its title and its symbol', () => {
  const untitled = NAMES.filter((name) => !routeOf(name).title && !routeOf(name).fixedTitle)
  expect(untitled.sort()).toEqual([...TAB_NAMES, ...WITHOUT_HEADER].sort())
  expect(NAMES.filter((name) => areaOf(routeOf(name)) === DEFAULT_AREA)).toEqual(WITHOUT_HEADER)
  expect(areaOf(routeOf('report/[id]'))).toEqual({ area: 'money', tone: 'green', icon: 'stats-chart' })
})
