/*
 * Checks the palettes after they are built: the fallback for unknown ids, the derived hero
 * colours, the fixed exceptions, and that no colour is missing or malformed. The last test covers
 * the colours of a status, which fall back to neutral.
 */
import { expect, test } from 'vitest'
import { Colors } from './base-colors'
import { COLOR_PALETTES, isColorPaletteId, paletteColors } from './palettes'
import { statusColors } from './tones'

test('the default palette is the base colours with heroes of its own', () => {
  expect(paletteColors('indigo', 'light')).toEqual({ ...Colors.light, heroFrom: '#211f73' })
  expect(paletteColors('indigo', 'dark')).toEqual({ ...Colors.dark, heroFrom: '#16162e', heroTo: '#373673' })
})

// "toString" and "constructor" exist on every plain object, so a lookup that also saw inherited
// names would take them for palettes.
test.each(['', 'Indigo', 'toString', 'constructor'])('"%s" is no palette and shows the default one', (id) => {
  expect(isColorPaletteId(id)).toBe(false)
  // toBe asks for the very same object: palettes are built once and shared.
  expect(paletteColors(id, 'dark')).toBe(paletteColors('indigo', 'dark'))
})

// The dark heroes keep 18 % and 45 % of the accent: for #fafafa, 250 * 0.18 = 45 gives 2d. The
// tokova rows show fixed colours winning over derived ones.
test.each([
  ['tosca', 'light', { heroFrom: '#073531', heroTo: '#0f766e', background: '#f1f4f8' }],
  ['samudra', 'dark', { heroFrom: '#111e2d', heroTo: '#2b4a70', background: '#0f141a' }],
  ['arang', 'dark', { accent: '#fafafa', onAccent: '#111111', heroFrom: '#2d2d2d', heroTo: '#707070' }],
  ['tokova', 'light', { highlight: '#c5f23a', onAccent: '#ffffff', heroFrom: '#04382a', heroTo: '#0b7a55' }],
  ['tokova', 'dark', { highlight: '#c5f23a', onAccent: '#04251a', heroFrom: '#03231a', heroTo: '#0a5a40' }],
  ['kopi', 'light', { highlight: '#8b5a2b', onHighlight: '#ffffff', backgroundElement: '#fffdf9' }],
] as const)('%s in %s', (id, scheme, colors) => {
  expect(paletteColors(id, scheme)).toMatchObject(colors)
})

test('every palette fills every colour in both schemes', () => {
  expect(COLOR_PALETTES).toHaveLength(25)
  for (const id of COLOR_PALETTES) {
    for (const scheme of ['light', 'dark'] as const) {
      // The gradient is set apart because it is empty until a look is applied, and would fail the
      // colour pattern.
      const { gradient, ...colors } = paletteColors(id, scheme)
      expect(gradient).toBe('')
      for (const color of Object.values(colors)) expect(color).toMatch(/^(#[0-9a-f]{6}|rgba\([\d., ]+\))$/)
    }
  }
})

test('a status that the theme does not know reads as neutral', () => {
  const neutral = { fg: Colors.light.textSecondary, bg: Colors.light.surfaceHigh }
  expect(statusColors(Colors.light, 'neutral')).toEqual(neutral)
  // An unknown status gets a readable pair instead of undefined colours.
  expect(statusColors(Colors.light, 'brown')).toEqual(neutral)
  expect(statusColors(Colors.light, 'danger')).toEqual({ fg: '#b23a28', bg: '#fdeee8' })
})
