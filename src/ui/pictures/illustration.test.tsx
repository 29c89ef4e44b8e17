/*
 * Checks that the pictures are distinct, and how tone, label and icon name are treated.
 */
import { renderToStaticMarkup } from 'react-dom/server'
import { expect, test } from 'vitest'
import { ART_KEYS, artForIcon } from './art-keys'
import { Illustration } from './illustration'
import LaterArt from './illustrations/later'

/**
 * `welcome` is drawn without lazy loading, so static markup already holds the picture.
 */
const draw = (props: Partial<Parameters<typeof Illustration>[0]>) =>
  renderToStaticMarkup(<Illustration art="welcome" {...props} />)

test('every key has a picture of its own', () => {
  // Drawn directly, because inside `Illustration` a lazy picture would leave only its empty
  // fallback in static markup.
  const pictures = ART_KEYS.map((art) => renderToStaticMarkup(<LaterArt art={art} />))
  expect(pictures).not.toContain('')
  // A set drops duplicates, so two keys with the same drawing make it smaller.
  expect(new Set(pictures).size).toBe(ART_KEYS.length)
  expect(pictures.join()).not.toMatch(/NaN|undefined/)
})

test('only the tone "orange" changes the colours', () => {
  expect(draw({ tone: 'green' })).toBe(draw({}))
  expect(draw({ tone: 'orange' })).not.toBe(draw({}))
})

test('a picture is decoration until it has a label', () => {
  // An empty label counts as none.
  expect(draw({ label: '' })).toContain('aria-hidden="true"')
  expect(draw({ label: 'Selamat datang' })).toMatch(/aria-label="Selamat datang" aria-hidden="false"/)
})

test.each([
  ['wifi-outline', 'error'],
  ['cart-outline', 'cart'],
  ['cart', 'empty'],
  ['constructor', 'empty'],
])('the picture for "%s" is "%s"', (icon, art) => {
  expect(artForIcon(icon)).toBe(art)
})
