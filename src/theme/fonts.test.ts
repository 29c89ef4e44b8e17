/*
 * Pins how a requested weight and a look's family become a font style. The first table checks the
 * class bounds, the later tests check the family names, the fallback lists and the reuse of style
 * objects.
 */
import { expect, test } from 'vitest'
import { baseFontOf, brandWeight, customFamily, fontStyleOf } from './fonts'

// Texts go through parseInt, so "heavy" and the empty text give NaN and fall to 400. Upper bounds
// are inclusive: 450 stays at 400, while 550.5 is already past 550 and gives 600.
test.each([
  [undefined, '400'],
  ['normal', '400'],
  ['100', '400'],
  ['heavy', '400'],
  ['', '400'],
  [450, '400'],
  [451, '500'],
  [550.5, '600'],
  [650, '600'],
  [651, '700'],
  ['bold', '700'],
  ['900', '800'],
  [1000, '800'],
])('the weight %s is drawn by the face %s', (weight, face) => {
  expect(brandWeight(weight)).toBe(face)
})

test('the heaviest face stands in where a family lacks one', () => {
  expect(customFamily('grotesk', '800')).toBe('SpaceGrotesk_700Bold')
  expect(customFamily('display', '800')).toBe('PlayfairDisplay_800ExtraBold')
})

// The name "toString" exists on every plain object, so this row proves that families are looked up
// as own keys. The strict comparison also demands that fontFamily is absent, not merely undefined.
test.each([
  ['rounded', 'bold', { fontFamily: 'PlusJakartaSans_700Bold, system-ui, sans-serif' }],
  ['friendly', undefined, { fontFamily: 'Nunito_400Regular, system-ui, sans-serif' }],
  ['mono', '700', { fontFamily: 'monospace', fontWeight: '700' }],
  ['mono', 700, { fontFamily: 'monospace', fontWeight: 700 }],
  ['toString', '700', { fontWeight: '700' }],
])('%s at %s', (family, weight, style) => {
  expect(fontStyleOf(family, weight)).toStrictEqual(style)
  // Compares identity, because equal questions must be answered from the cache with one object.
  expect(fontStyleOf(family, weight)).toBe(fontStyleOf(family, weight))
})

test('the base font of a look has no weight', () => {
  expect(baseFontOf('condensed')).toStrictEqual({
    fontFamily: expect.stringMatching(/^sans-serif-condensed, /),
  })
  expect(baseFontOf('system')).toStrictEqual({
    fontFamily: expect.stringMatching(/^PlusJakartaSans_400Regular, /),
  })
})
