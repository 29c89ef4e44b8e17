/*
 * Checks the composed theme in two ways. Tables compare single colours of chosen palettes and
 * looks with exact values, which pins the order of the composing steps. A sweep over every
 * palette, look and scheme then measures the contrast of the main text and ground pairs, and holds
 * the weak ones against the WEAK list.
 */
import { expect, test } from 'vitest'
import { POS_THEME_IDS, posTheme } from '../looks'
import { Colors } from './base-colors'
import { contrastRatio, mixHex } from './color-math'
import { composeColors, schemeFor } from './compose-colors'
import { COLOR_PALETTES } from './palettes'
import type { ThemeColors } from './theme-colors'

// A dark look overrules mode and system. An unknown look falls back to one that is not dark, and a
// mode other than light or dark follows the system, where null means light.
test.each([
  { look: 'midnight', mode: 'light', system: 'light', scheme: 'dark' },
  { look: 'modern', mode: 'light', system: 'dark', scheme: 'light' },
  { look: 'modern', mode: 'system', system: 'dark', scheme: 'dark' },
  { look: 'modern', mode: 'system', system: null, scheme: 'light' },
  { look: 'gone', mode: 'sepia', system: 'dark', scheme: 'dark' },
] as const)('$look in mode $mode on a $system system is $scheme', ({ look, mode, system, scheme }) => {
  expect(schemeFor(look, mode, system)).toBe(scheme)
})

test('the look without colours leaves the palette alone', () => {
  expect(composeColors('indigo', 'classic', 'light')).toEqual({ ...Colors.light, heroFrom: '#211f73' })
})

test('unknown ids give the default palette in the default look', () => {
  expect(composeColors('', 'gone', 'dark')).toEqual(composeColors('indigo', 'modern', 'dark'))
})

// The kawaii rows show the order of the steps: `select` equals the tinted accentSoft #e6e5ff and
// not the palette's own #f0efff, and the dark borders are mixed from the tinted background. In the
// mono row `highlight` keeps the palette's colour, because that look replaces the accents but not
// the highlight.
test.each([
  {
    what: ['daun', 'modern', 'light'],
    colors: { text: '#15171c', select: '#15803d', selectText: '#ffffff', heroFrom: '#093a1b' },
  },
  {
    what: ['indigo', 'kawaii', 'light'],
    colors: {
      background: '#f0f0ff',
      surface: '#f6f6ff',
      accentSoft: '#e6e5ff',
      border: '#c5c3ff',
      cardBorder: '#d7d6ff',
      select: '#e6e5ff',
    },
  },
  {
    what: ['indigo', 'kawaii', 'dark'],
    colors: {
      background: '#15162d',
      surface: '#161933',
      accentSoft: '#23264a',
      border: '#3e3d81',
      cardBorder: '#34336c',
    },
  },
  {
    what: ['indigo', 'aurora', 'light'],
    colors: { gradient: 'linear-gradient(135deg, #4945ff, #9b51d8)', backgroundElement: '#ffffffd9' },
  },
  {
    what: ['jeruk', 'contrast', 'light'],
    colors: { select: '#ffe600', selectBorder: '#000000', strongFill: '#000000', strongText: '#ffe600' },
  },
  {
    what: ['jeruk', 'contrast', 'dark'],
    colors: { select: '#ffe600', selectBorder: '#ffffff', strongFill: '#ffe600', strongText: '#000000' },
  },
  { what: ['indigo', 'natural', 'light'], colors: { strongFill: '#2a2925', strongText: '#fbf8f3' } },
  {
    what: ['indigo', 'mono', 'light'],
    colors: { accent: '#111111', select: '#111111', strongFill: '#111111', highlight: '#4945ff' },
  },
  {
    what: ['daun', 'kaca', 'light'],
    colors: { background: '#deede4', accentSoft: '#deede4', cardBorder: '#cce3d4' },
  },
] as const)('$what', ({ what: [palette, look, scheme], colors }) => {
  // Compares just the fields that a row lists.
  expect(composeColors(palette, look, scheme)).toMatchObject(colors)
})

// WCAG asks for 4.5. These stay below it, though never below the 3 of large text.
const WEAK = {
  text: [],
  textOnCard: [],
  textSecondary: [],
  onAccent: ['indigo dark'],
  selectText: [
    'cabai light',
    'daun light',
    'indigo dark',
    'jeruk light',
    'kunyit light',
    'laguna light',
    'samudra light',
    'senja light',
    'terakota light',
    'tokova light',
    'zaitun light',
  ],
  strongText: ['indigo dark'],
  onHero: [],
}

test('text is readable in every palette, look and scheme', () => {
  const weak: Record<string, Set<string>> = Object.fromEntries(
    Object.keys(WEAK).map((pair) => [pair, new Set()]),
  )
  for (const palette of COLOR_PALETTES) {
    for (const look of POS_THEME_IDS) {
      // A dark look is drawn in no other scheme, so its light colours are not measured.
      for (const scheme of posTheme(look).dark ? (['dark'] as const) : (['light', 'dark'] as const)) {
        const colors = composeColors(palette, look, scheme)
        for (const [pair, [text, ground]] of Object.entries(mainPairs(colors))) {
          const ratio = contrastRatio(text, ground)
          expect(ratio, `${pair} of ${palette} in ${look} ${scheme}`).toBeGreaterThan(3)
          // The look is left out of the name, so one weak look is enough to list a palette and
          // scheme, and the set keeps it from being listed twice.
          if (ratio < 4.5) weak[pair]?.add(`${palette} ${scheme}`)
        }
      }
    }
  }
  // The lists must match exactly: a new weak pair fails, and so does an entry in WEAK that has
  // become readable. Both sides have to be sorted for that.
  expect(Object.fromEntries(Object.entries(weak).map(([pair, names]) => [pair, [...names].sort()]))).toEqual(
    WEAK,
  )
})

/**
 * Contrast needs opaque colours, so whatever may be see-through is first laid over its ground. The
 * keys are tied to those of WEAK, so a pair has to be added in both places. The hero text is
 * measured against `heroTo` alone.
 */
function mainPairs(c: ThemeColors): Record<keyof typeof WEAK, [text: string, ground: string]> {
  // Some looks have a see-through card, such as #ffffffd9, which shows the background through it.
  const card = seenOver(c.backgroundElement, c.background)
  return {
    text: [c.text, c.background],
    textOnCard: [c.text, card],
    textSecondary: [c.textSecondary, card],
    onAccent: [c.onAccent, c.accent],
    selectText: [c.selectText, c.select],
    strongText: [seenOver(c.strongText, c.strongFill), c.strongFill],
    onHero: [c.onHero, c.heroTo],
  }
}

function seenOver(color: string, ground: string): string {
  // Nine characters mean "#rrggbbaa": d9 is 217, and 217 / 255 gives an alpha of about 0.85.
  const alpha = color.length === 9 ? Number.parseInt(color.slice(7), 16) / 255 : 1
  return mixHex(ground, color.slice(0, 7), alpha)
}
