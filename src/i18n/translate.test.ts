/*
 * Checks how texts are fetched, looked up and filled in. The first tests share one copy of the
 * translate module with both languages loaded; the tests about loading import a copy of their own,
 * because what has arrived is kept in module state. The last one reads a screen's source instead
 * of drawing it.
 */
import { readFileSync } from 'node:fs'
import { beforeAll, expect, test, vi } from 'vitest'
import { partOf, type TextKey } from './dictionaries'
import { hasText, loadTexts, type TextParams, translate, wordingKey } from './translate'

// `translate` is synchronous and sees only what has already arrived, so both languages must be in
// before the first case.
beforeAll(async () => {
  await loadTexts('id')
  await loadTexts('en')
})

/**
 * 1204 comes out as "1.204" because numbers from 1000 up are grouped, while 3 stays plain. A
 * placeholder without a value remains visible. The value `{name} $& \` must come through
 * literally: neither filled a second time nor read as a replacement pattern.
 */
const cases: { locale: 'id' | 'en'; key: TextKey; params?: TextParams; text: string }[] = [
  { locale: 'id', key: 'common.save', text: 'Simpan' },
  { locale: 'en', key: 'common.save', text: 'Save' },
  { locale: 'en', key: 'pin.wrong', params: { count: 3 }, text: 'Wrong PIN. 3 tries left.' },
  {
    locale: 'id',
    key: 'cashier.endOfList',
    params: { count: 1204 },
    text: 'Semua produk sudah tampil · 1.204 produk',
  },
  { locale: 'en', key: 'scan.added', text: '{name} added' },
  { locale: 'en', key: 'scan.added', params: { count: 1 }, text: '{name} added' },
  { locale: 'en', key: 'scan.added', params: { name: '{name} $& \\' }, text: '{name} $& \\ added' },
  {
    locale: 'id',
    key: 'customer.overpayBlocked',
    params: { debt: 'Rp 5.000', extra: 'Rp 1.000' },
    text: 'Kasbonnya hanya Rp 5.000. Isi paling banyak Rp 5.000; kelebihan Rp 1.000 dikembalikan ke pelanggan.',
  },
]

test.each(cases)('$locale $key with $params reads “$text”', ({ locale, key, params, text }) => {
  expect(translate(locale, key, params)).toBe(text)
})

test('an edition’s own wording is found, and only where there is one', () => {
  expect(wordingKey('wo.title', 'preorder')).toBe('wo.title.preorder')
  expect(wordingKey('wo.title', 'retail')).toBe('wo.title')
})

// The first three are inherited by every plain object, so a lookup that did not ask for own
// properties would find them.
test.each(['toString', 'constructor', '__proto__', 'no.such.key'])('%s has no text', (key) => {
  expect(hasText(key)).toBe(false)
})

test('a language changed to inside the shop comes whole, in front of it only its first texts', async () => {
  vi.resetModules()
  const texts = await import('./translate')
  await texts.loadFirstTexts('id')
  await texts.changeLanguage('en')
  expect([texts.arrivalOf('id'), texts.arrivalOf('en')]).toEqual(['first texts', 'first texts'])

  await texts.loadTexts('id')
  // The first English texts are still there, but once one language is complete they no longer
  // count as enough. That answer is what makes the next change fetch everything.
  expect(texts.arrivalOf('en')).toBe('nothing')
  await texts.changeLanguage('en')
  expect(texts.arrivalOf('en')).toBe('all texts')
})

test('Indonesian never answers in English, and is all there in an English shop', async () => {
  vi.resetModules()
  const texts = await import('./translate')
  await texts.loadFirstTexts('en')
  // With no Indonesian loaded yet, the key itself is shown.
  expect(texts.translate('id', 'common.save')).not.toBe('Save')
  await texts.loadTexts('en')
  expect(texts.translate('id', 'shift.notOpen')).toBe('Kasir belum dibuka.')
})

test('the tabs, drawn before the first page has come, find their texts', () => {
  const layout = readFileSync('src/screens/(tabs)/_layout.tsx', 'utf8')
  const keys = [...layout.matchAll(/\bt\('([\w.]+)'\)/g)].map(([, key = '']) => key)
  // Without this, a pattern that matched nothing would leave an empty list and the next check
  // would pass.
  expect(keys.length).toBeGreaterThan(3)
  expect(keys.filter((key) => partOf(key) !== 'first')).toEqual([])
})
