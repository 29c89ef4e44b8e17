/*
 * Holds the logos to their files and to the shop's settings: it reads each wordmark from disk and
 * renders the components to static markup. The tests of the shop logo first patch the settings in
 * the store's initial state. That object is shared by the whole file, so a patch stays in place
 * until the next call of `given`.
 */
import { readFileSync } from 'node:fs'
import { renderToStaticMarkup } from 'react-dom/server'
import { expect, test } from 'vitest'
import { EDITION_IDS } from '../../core/edition/editions'
import { useAppStore } from '../../core/shop/app-store'
import { EDITION_LOGOS, TokovaLogo } from './brand-logos'
import { ShopLogo } from './shop-logo'

// Markup is drawn from the state in which a store began.
const began = useAppStore.getInitialState()
/**
 * Taken before any patch, so that each `given` starts from the first settings and patches do not
 * add up.
 */
const { settings } = began
const given = (patch: Partial<typeof settings>) =>
  Object.assign(began, { settings: { ...settings, ...patch } })

test.each(EDITION_IDS)('both wordmarks of %s exist in the proportions that the app lays out', (id) => {
  for (const address of [EDITION_LOGOS[id].light, EDITION_LOGOS[id].white]) {
    // The dot makes a rooted address relative to the working directory; a query at its end is no
    // part of the file name.
    const picture = readFileSync(`.${address.replace(/\?.*/, '')}`, 'utf8')
    const [, width, height] = picture.match(/viewBox="0 0 ([\d.]+) ([\d.]+)"/) ?? []
    // Without a matching `viewBox` both numbers are NaN and this fails. Three digits allow a
    // difference below 0.0005.
    expect(Number(width) / Number(height)).toBeCloseTo(EDITION_LOGOS[id].ratio, 3)
    expect(picture).not.toContain('NaN')
  }
})

test('the wordmark is white on a band, the mark the same everywhere', () => {
  expect(renderToStaticMarkup(<TokovaLogo />)).toContain('logo.svg')
  expect(renderToStaticMarkup(<TokovaLogo onDark />)).toContain('logo-white.svg')
  const mark = renderToStaticMarkup(<TokovaLogo variant="mark" />)
  expect(mark).toContain('aria-label="Tokova"')
  expect(renderToStaticMarkup(<TokovaLogo variant="mark" onDark />)).toBe(mark)
})

test('a shop shows its logo, else its initials, else nothing where nothing is wanted', () => {
  given({ shopName: 'Warung Bu Sri' })
  // Three words, yet two letters: the third initial is dropped.
  expect(renderToStaticMarkup(<ShopLogo />)).toContain('>WB<')
  expect(renderToStaticMarkup(<ShopLogo hideWithoutLogo />)).toBe('')
  given({ shopName: 'Warung Bu Sri', shopLogo: 'data:image/png;base64,AAAA' })
  expect(renderToStaticMarkup(<ShopLogo hideWithoutLogo />)).toContain('src="data:image/png;base64,AAAA"')
})

test('a logo setting that names an address outside loads nothing', () => {
  given({ shopLogo: 'https://example.com/logo.png' })
  expect(renderToStaticMarkup(<ShopLogo />)).not.toContain('<img')
})
