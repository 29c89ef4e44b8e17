/*
 * Checks that addresses lead to the expected route and parameters, and that building an address
 * and matching it are inverse.
 */
import { expect, test } from 'vitest'
import { createPathMatcher, pathOf } from './paths'

const match = createPathMatcher([
  'index',
  'konter',
  'konter/[id]',
  'konter/new',
  'settings/index',
  'labels/[id]',
])

test.each([
  ['/', 'index', {}],
  ['/settings', 'settings/index', {}],
  ['/konter/new?type=TOPUP', 'konter/new', { type: 'TOPUP' }],
  ['/konter/a%2Fb', 'konter/[id]', { id: 'a/b' }],
  ['/labels/1?id=2&qty=3', 'labels/[id]', { id: '1', qty: '3' }],
])('%s is %s', (path, name, params) => {
  expect(match(path)).toEqual({ name, params })
})

// The last address is malformed percent encoding, which counts as no match and does not throw.
test.each(['/nowhere', '/konter/1/2', '/konter/%E0%A4%A'])('%s is no page', (path) => {
  expect(match(path)).toBeNull()
})

test('an address made of a route and its parameters finds them again', () => {
  // The slash and the percent sign must survive encoding; `expiry` is undefined and leaves no
  // trace.
  const params = { id: 'new / 50%', qty: '2' }
  expect(match(pathOf('labels/[id]', { ...params, expiry: undefined }))).toEqual({
    name: 'labels/[id]',
    params,
  })
})
