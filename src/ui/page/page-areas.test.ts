import { expect, test } from 'vitest'
import { AREA_EXEMPT, areaOf, DEFAULT_AREA, subtitleKeyOf } from './page-areas'

test('a page is found by its exact name', () => {
  expect(areaOf('settings/shop')).toEqual({ area: 'settings', tone: 'slate', icon: 'storefront-outline' })
  expect(areaOf('report/[id]')).toEqual({ area: 'money', tone: 'green', icon: 'stats-chart' })
  for (const name of ['Settings/shop', 'settings/shop/', 'constructor', ...AREA_EXEMPT]) {
    expect(areaOf(name)).toBe(DEFAULT_AREA)
  }
})

test.each([
  ['payment', 'sub.payment.desc'],
  ['kos/checkout/[id]', 'sub.kos.checkout.id.desc'],
  ['settings/index', 'sub.settings.index.desc'],
])('the subtitle of %s is %s', (route, key) => {
  expect(subtitleKeyOf(route)).toBe(key)
})
