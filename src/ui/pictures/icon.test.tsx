/*
 * Compares the static markup of icons by name, across both sources of drawings and the fallback.
 */
import { renderToStaticMarkup } from 'react-dom/server'
import { expect, test } from 'vitest'
import { Icon, type IconName, isIconName } from './icon'
import { GLYPHS } from './icon-glyphs'

/**
 * The cast lets names through that the type would refuse.
 */
const draw = (name: string, size?: number) =>
  renderToStaticMarkup(<Icon name={name as IconName} size={size} />)

test('names of one symbol share its drawing, which keeps its stroke at any size', () => {
  expect(draw('cart')).toBe(draw('cart-outline'))
  expect(draw('receipt-sharp')).toBe(draw('receipt'))
  expect(draw('lock-closed')).not.toBe(draw('lock-closed-outline'))
  expect(draw('cart', 40)).toMatch(/width="40" height="40".*stroke-width="1.8"/)
})

test.each(Object.keys(GLYPHS))('glyph "%s" has shapes in the colour of its place', (name) => {
  expect(draw(name)).toMatch(/<(path|rect|circle)/)
  // Catches a class carried over from the package and a stroke width that did not parse.
  expect(draw(name)).not.toMatch(/class="ionicon|NaN|undefined/)
})

// The first two are inherited by every plain object, so a lookup must count own keys only; the
// others show that case and spaces matter.
test.each(['constructor', 'toString', 'Cart', 'cart '])('"%s" is no symbol and still draws', (name) => {
  expect(isIconName(name)).toBe(false)
  expect(draw(name)).toBe(draw('help-circle-outline'))
})
