/*
 * Renders the price tag and the wholesale pill to static markup and compares the words a reader
 * meets.
 */
import type { ReactNode } from 'react'
import { renderToStaticMarkup } from 'react-dom/server'
import { expect, test } from 'vitest'
import { wordsOf } from '../../ui/testing/words-of'
import { GrosirPill } from './grosir-pill'
import { PriceTag } from './price-tag'

// A discountPrice of 12.000 over a price of 10.000 stands alone: nothing is struck through when
// the promo isn't lower.
test.each([
  [{ price: 10_000 }, true, 'Rp 10.000'],
  [{ price: 10_000, discountPrice: 8000 }, true, 'Rp 8.000|Rp 10.000'],
  [{ price: 10_000, discountPrice: 12_000 }, true, 'Rp 12.000'],
  [{ price: 10_000, discountPrice: 8000 }, false, 'Rp 10.000'],
])('%o with its promo shown: %s reads %s', (product, showPromo, words) => {
  expect(wordsOf(draw(<PriceTag product={product} showPromo={showPromo} />))).toBe(words)
})

test('the short wholesale flag is read in full', () => {
  const markup = draw(<GrosirPill icon qty="10" text="Grosir ≥ 10" price="Rp 9.000" />)
  // The visible text is only ≥10, so the rule and the price have to come from the label.
  expect(markup).toContain('aria-label="Grosir ≥ 10 Rp 9.000"')
  expect(wordsOf(markup)).toBe('≥10')
})

const draw = (element: ReactNode) => renderToStaticMarkup(element)
