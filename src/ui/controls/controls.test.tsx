/*
 * Renders controls to static HTML strings and checks the words, roles and ARIA attributes in them.
 * Nothing is mounted, so effects do not run and no press is simulated: every state under test
 * comes in through props or the store. The texts are loaded once, while the look is set again
 * before each test, because the store keeps its settings from one test to the next.
 */
import type { ReactNode } from 'react'
import { renderToStaticMarkup } from 'react-dom/server'
import { beforeAll, beforeEach, expect, test } from 'vitest'
import { useAppStore } from '../../core/shop/app-store'
import { loadTexts } from '../../i18n/translate'
import { TextField } from '../fields/text-field'
import { ListRow, ListSection } from '../lists/list-rows'
import { wordsOf } from '../testing/words-of'
import { Button } from './button'
import { ChipGroup, MultiChipGroup } from './chips'
import { SwitchRow } from './switch-row'

beforeAll(() => loadTexts('id'))
// Without this reset, the capitals of `boutique` from the first test would reach the later ones
// that compare visible words.
beforeEach(() => choose('modern'))

test('a look in capitals leaves the spoken label alone', () => {
  choose('boutique')
  const markup = draw(<Button label="Simpan" />)
  expect(markup).toContain('aria-label="Simpan"')
  expect(wordsOf(markup)).toBe('SIMPAN')
})

test('a busy button takes no press and still says what it is', () => {
  const markup = draw(<Button loading label="Simpan" />)
  // The lookaheads accept the three attributes in any order, and `[^>]*` keeps the search inside
  // the one opening tag.
  expect(markup).toMatch(
    /<button(?=[^>]*aria-disabled="true")(?=[^>]*aria-busy="true")(?=[^>]*aria-label="Simpan")/,
  )
  // The spinner takes the place of the text, so the name survives only in `aria-label`.
  expect(wordsOf(markup)).toBe('')
})

test('a failed action shows its reason under the button', () => {
  const action = {
    run: async () => false,
    busy: false,
    error: 'Uangnya kurang.',
    refusal: null,
    clearError: () => {},
  }
  expect(wordsOf(draw(<Button label="Bayar" action={action} />))).toBe('Bayar|Uangnya kurang.')
})

test('the keyboard reaches a radio group once: at its choice, or at its first chip', () => {
  const options = [
    { value: 1, label: 'Satu' },
    { value: 2, label: 'Dua' },
  ]
  // Finds the first `tabindex="0"` and returns the next label after it. For the value 2 the first
  // chip has -1, so the match starts at the second and gives "Dua".
  const stopOf = (value: number | null) =>
    draw(<ChipGroup options={options} value={value} onChange={() => {}} />).match(
      /tabindex="0"[\s\S]*?(Satu|Dua)/i,
    )?.[1]
  expect([stopOf(null), stopOf(1), stopOf(2)]).toEqual(['Satu', 'Satu', 'Dua'])
})

test('several choices are checkboxes', () => {
  const days = ['Senin', 'Rabu'].map((value) => ({ value, label: value }))
  const markup = draw(<MultiChipGroup options={days} selected={['Rabu']} onToggle={() => {}} />)
  expect(markup.match(/role="checkbox" aria-checked="(true|false)"/g)).toEqual([
    'role="checkbox" aria-checked="false"',
    'role="checkbox" aria-checked="true"',
  ])
})

test('a switch is named by its label and explained by its text', () => {
  const markup = draw(<SwitchRow label="Bunyi" body="Saat dibayar." value onChange={() => {}} />)
  // The id is generated while rendering, so it is read from the markup instead of being written
  // down here.
  const id = /aria-describedby="([^"]+)"/.exec(markup)?.[1]
  expect(markup).toContain('role="switch" aria-checked="true" aria-label="Bunyi"')
  expect(markup).toContain(`id="${id}"`)
})

test('a wrong field is tied to its error', () => {
  const markup = draw(<TextField label="Nama" hint="opsional" value="" error="Isi nama." />)
  const id = /aria-describedby="([^"]+)"/.exec(markup)?.[1]
  expect(markup).toContain('aria-invalid="true"')
  expect(markup).toMatch(new RegExp(`id="${id}"[^>]*>Isi nama\\.`))
  expect(wordsOf(markup)).toBe('Nama| |(opsional)|Isi nama.')
})

test('rows left out by a condition leave no line behind', () => {
  const row = <ListRow icon="cart-outline" title="Baris" />
  // Whole markups are compared, so a divider left behind by `false` or `null` would show as a
  // difference.
  const section = (children: ReactNode) => draw(<ListSection>{children}</ListSection>)
  expect(section([row, false, row])).toBe(section([row, row]))
  expect(section([false, row, null])).toBe(section(row))
})

test('a row without an action is no button, and a badge takes the place of the chevron', () => {
  // Splitting gives one piece more than there are icons. A pressable row has two, its own and the
  // chevron; with a badge only its own is left.
  const iconsIn = (markup: string) => markup.split('<svg').length - 1
  expect(draw(<ListRow icon="cart-outline" title="Info" />)).not.toContain('<button')
  expect(iconsIn(draw(<ListRow icon="cart-outline" title="Buka" onPress={() => {}} />))).toBe(2)
  const badged = draw(<ListRow icon="cart-outline" title="Buka" badge="Baru" onPress={() => {}} />)
  expect(badged).toContain('<button')
  expect(iconsIn(badged)).toBe(1)
})

const draw = (element: ReactNode) => renderToStaticMarkup(element)

const choose = (posTheme: string) =>
  useAppStore.setState(({ settings }) => ({ settings: { ...settings, posTheme } }))
