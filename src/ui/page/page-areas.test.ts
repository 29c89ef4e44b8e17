/*
 * Checks the text key made from a route: brackets vanish, slashes become dots, `index` stays.
 */
import { expect, test } from 'vitest'
import { subtitleKeyOf } from './page-areas'

test.each([
  ['payment', 'sub.payment.desc'],
  ['kos/checkout/[id]', 'sub.kos.checkout.id.desc'],
  ['settings/index', 'sub.settings.index.desc'],
])('the subtitle of %s is %s', (route, key) => {
  expect(subtitleKeyOf(route)).toBe(key)
})
