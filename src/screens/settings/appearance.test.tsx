/*
 * Renders the appearance screen to static markup for different stored settings and checks which
 * radios are chosen and which colours they show. Each test calls draw with the settings that
 * matter to it and reads the answer by radio name. No browser is involved, so taps and effects are
 * not covered, only the first drawing.
 */
import { renderToStaticMarkup } from 'react-dom/server'
import { beforeAll, expect, test } from 'vitest'
import { DatabaseContext } from '../../core/database/database-context'
import { useAppStore } from '../../core/shop/app-store'
import type { SettingsPatch } from '../../core/shop/settings-store'
import { openEmptyDatabase } from '../../core/testing/test-shop'
import { loadTexts } from '../../i18n/translate'
import { PageContext } from '../../platform/navigation/page'
import { AppearanceScreen } from './appearance'

const db = openEmptyDatabase()
const PAGE = {
  key: 'page',
  name: 'settings/appearance',
  path: '/settings/appearance',
  params: {},
  hasPageBelow: true,
  settled: true,
}

// Expected labels such as 'Ikuti HP' and 'Kasir' are those of the 'id' texts, which must be loaded
// before anything is drawn.
beforeAll(() => loadTexts('id'))

test('the screen opens at the group of the look in use', () => {
  const page = draw({ posTheme: 'receipt' })
  // Names come in page order: colour mode, palette, group of looks, look.
  expect(page.chosen).toEqual(['Ikuti HP', 'palette-indigo', 'Kasir', 'pos-theme-receipt'])
  expect(page.looks).toHaveLength(9)
  // Tags are removed first, so the count is found even if markup splits the sentence.
  expect(page.markup.replace(/<[^>]+>/g, '')).toContain('9 tema')
})

test('a dark look leaves the mode chosen, and the other looks show what that mode will give', () => {
  const page = draw({ posTheme: 'noir', colorMode: 'light' })
  expect(page.chosen).toEqual(['Terang', 'palette-indigo', 'Gelap', 'pos-theme-noir'])
  expect(page.partOf('palette-daun')).toContain('#4ade80')

  // The look in use is modern here because only the cards of the open group are drawn, and the
  // page opens at the group of the look in use.
  const lightLooks = draw({ posTheme: 'modern', colorMode: 'light' })
  expect(lightLooks.partOf('pos-theme-modern')).toContain('background-color:#f2f3f5')
  expect(lightLooks.partOf('palette-daun')).toContain('#15803d')
})

test('choices that this version does not know leave everything open and show their keys', () => {
  const page = draw({ posTheme: 'gone', colorPalette: 'lost', colorMode: 'sepia' })
  // Only the group filter still has a chosen chip, as it falls back to the popular group.
  expect(page.chosen).toEqual(['Populer'])
  expect(page.markup).toContain('posTheme.gone')
  expect(page.markup).toContain('palette.lost')
})

/** Draws the page of a shop with these settings, and names what is chosen on it. */
function draw(patch: SettingsPatch) {
  // Markup is drawn from the state in which the store began; the theme follows the current one.
  const began = useAppStore.getInitialState()
  // The change to the initial state outlasts the test, so the defaults are laid over it on each
  // draw; without them a palette set by one test would leak into the next.
  const settings = { ...began.settings, ...DEFAULTS, ...patch }
  Object.assign(began, { settings })
  useAppStore.setState({ settings })
  const markup = renderToStaticMarkup(
    <DatabaseContext value={db}>
      <PageContext value={PAGE}>
        <AppearanceScreen />
      </PageContext>
    </DatabaseContext>,
  )
  const radios = markup.match(/<button[^>]*role="radio".*?<\/button>/gs) ?? []
  // A radio with a test id goes by that id, a plain chip by its visible text.
  const nameOf = (radio: string) => radio.match(/data-testid="([^"]+)/)?.[1] ?? radio.replace(/<[^>]+>/g, '')
  return {
    markup,
    looks: radios.filter((radio) => nameOf(radio).startsWith('pos-theme-')),
    chosen: radios.filter((radio) => radio.includes('aria-checked="true"')).map(nameOf),
    // Gives undefined for a radio that is not drawn, such as a look outside the open group.
    partOf: (name: string) => radios.find((radio) => nameOf(radio) === name),
  }
}

const DEFAULTS = { colorMode: 'system', colorPalette: 'indigo', posTheme: 'modern' }
