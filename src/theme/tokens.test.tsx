/*
 * Checks that tokens, sheets and hooks follow the settings, and that equal choices give the same
 * object. That identity carries weight: makeStyles keeps its sheets by tokens object, and the
 * running theme is replaced only when that object differs.
 */
import { renderToStaticMarkup } from 'react-dom/server'
import { expect, test, vi } from 'vitest'
import { holdSettings } from '../core/shop/app-store'
import { type DesignTokens, tokensOf } from './design-tokens'
import { makeStyles, useResolvedScheme, useTheme } from './tokens'

const MODERN = { colorMode: 'light', colorPalette: 'indigo', posTheme: 'modern' }

test('the same choice is the same record, whichever way it came about', () => {
  const tokens = tokensOf(MODERN, 'light')
  // A mode chosen outright wins over the system, so dark changes nothing here.
  expect(tokensOf({ ...MODERN }, 'dark')).toBe(tokens)
  expect(tokensOf({ ...MODERN, colorMode: 'system' }, 'light')).toBe(tokens)
  expect(tokensOf({ ...MODERN, colorMode: 'system' }, 'dark')).not.toBe(tokens)
})

test.each([
  { posTheme: 'compact', sizes: [12, 15, 14, 19, 24, 30] },
  { posTheme: 'touch', sizes: [15, 18, 17, 23, 30, 36] },
])('$posTheme scales the text', ({ posTheme, sizes }) => {
  const { fs } = tokensOf({ ...MODERN, posTheme }, 'light')
  expect([fs.caption, fs.body, fs.label, fs.heading, fs.title, fs.display]).toEqual(sizes)
})

test('cards take their edge from the look', () => {
  expect(tokensOf({ ...MODERN, posTheme: 'warung' }, 'light').card).toEqual({
    backgroundColor: '#fffaf0',
    borderColor: '#d9c8a2',
    borderWidth: 1.5,
    borderStyle: 'dashed',
  })
})

const factory = vi.fn(({ sp, r }: DesignTokens) => ({ card: { padding: sp.lg, borderRadius: r.md } }))
const useStyles = makeStyles(factory)
/**
 * A set tells objects apart by identity, so one entry at the end means that both cards got the
 * same sheet, not merely equal ones.
 */
const seen = new Set<unknown>()

function Card() {
  seen.add(useStyles())
  return null
}

test('a module makes its styles once for all who draw with them', () => {
  renderToStaticMarkup([1, 2].map((key) => <Card key={key} />))
  expect(factory).toHaveBeenCalledOnce()
  expect([...seen]).toEqual([{ card: { padding: 16, borderRadius: 14 } }])
})

function Probe() {
  return `${useResolvedScheme()} ${useTheme().accent}`
}

test('what is drawn follows the settings', () => {
  holdSettings({ colorMode: 'light', colorPalette: 'daun', posTheme: 'modern' })
  expect(renderToStaticMarkup(<Probe />)).toBe('light #15803d')
  // Only the look is handed over, yet the scheme turns dark: it is worked out from the look as
  // well as the mode. The running theme has already followed when the next line draws.
  holdSettings({ posTheme: 'noir' })
  expect(renderToStaticMarkup(<Probe />)).toBe('dark #4ade80')
})
