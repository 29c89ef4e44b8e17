/*
 * Renders each preview to a string of HTML and searches it for pieces of inline style, so no
 * browser is needed. Changing a width or height in the drawn blocks can break a count here even
 * where the preview still looks right.
 */
import { renderToStaticMarkup } from 'react-dom/server'
import { expect, test } from 'vitest'
import { composeColors } from '../colors/compose-colors'
import { POS_THEMES, type PosThemeId } from '../looks'
import { scaledLook } from './preview-blocks'
import { ThemePreview } from './theme-preview'

test.each([
  ['classic', { radius: { sm: 5, md: 6, lg: 9, pill: 99 }, hair: 1 }],
  ['compact', { radius: { sm: 2, md: 3, lg: 4, pill: 3 }, hair: 1 }],
  ['contrast', { radius: { sm: 3, md: 4, lg: 4, pill: 4 }, hair: 2 }],
  ['boutique', { radius: { sm: 0, md: 0, lg: 0, pill: 0 }, hair: 0 }],
] as const)('%s keeps its shape at the size of the preview', (id, scaled) => {
  expect(scaledLook(POS_THEMES[id])).toEqual(scaled)
})

// Widths and heights that only the product tiles of that kind have.
test.each([
  { id: 'modern', tile: 'width:47%', tiles: 2 },
  { id: 'catalog', tile: 'height:13px', tiles: 4 },
  { id: 'pro', tile: 'width:22%;height:26px', tiles: 8 },
  { id: 'receipt', tile: 'width:30.333', tiles: 6 },
  { id: 'contrast', tile: 'height:34px', tiles: 4 },
] as const)('$id shows $tiles products', ({ id, tile, tiles }) => {
  // Splitting gives one piece more than the fragment occurs: two tiles leave three pieces.
  expect(preview(id).split(tile)).toHaveLength(tiles + 1)
})

test('the gradient of a look lies on the cart bar alone', () => {
  // Two pieces mean one occurrence, so no tile or mark carries a second gradient.
  expect(preview('aurora').split('linear-gradient')).toHaveLength(2)
  expect(preview('modern')).not.toContain('gradient')
})

test('centred photo captions have no add button', () => {
  const dot = 'width:9px'
  expect(POS_THEMES.kawaii.photo.add).toBe('dot')
  expect(preview('kawaii')).not.toContain(dot)
  // This shows that the fragment does occur where the button is drawn; without it, the check above
  // would pass for any misspelt width.
  expect(preview('market')).toContain(dot)
})

function preview(id: PosThemeId): string {
  return renderToStaticMarkup(<ThemePreview look={POS_THEMES[id]} c={composeColors('indigo', id, 'light')} />)
}
