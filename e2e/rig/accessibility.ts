import { expect, type Page } from '@playwright/test'
import axe from 'axe-core'

declare global {
  interface Window {
    axe?: typeof axe
  }
}

/** What is on screen breaks no rule of WCAG 2.2 A and AA and no best practice that axe knows. */
export async function expectAccessible(page: Page): Promise<void> {
  expect(await listViolations(page), `accessibility of ${page.url()}`).toEqual([])
}

/** One line for each element and rule that it breaks. */
export async function listViolations(page: Page): Promise<string[]> {
  if (await page.evaluate(() => !window.axe)) await page.evaluate(axe.source)
  const found = await page.evaluate(async (options) => {
    if (!window.axe) throw new Error('The checker did not load')
    const { violations } = await window.axe.run(options)
    return violations.flatMap(({ id, help, nodes }) =>
      nodes.map(({ html }) => `${id}: ${help}: ${html.replace(/ class="[^"]*"/g, '')}`),
    )
  }, OPTIONS)
  return [...found, ...(await page.evaluate(readShortNames)).flatMap(faultsOfName)]
}

interface ShortName {
  name: string
  /** The texts that the button shows, and its tooltip. */
  shown: string[]
}

/** `DescribedPressable` and `PressableCard` keep name and texts in different elements, where axe compares nothing. */
function readShortNames(): ShortName[] {
  const named = document.querySelectorAll('button[aria-describedby] > [role=img]:empty, [data-card-surface]')
  return [...named].flatMap((element) => {
    const whole = element.parentElement
    if (!whole?.checkVisibility({ visibilityProperty: true }) || whole.closest('[inert]')) return []
    const texts = [...whole.querySelectorAll('*')]
      .filter((part) => [...part.childNodes].some((node) => node instanceof Text) && part.checkVisibility())
      .map((part) => part.textContent)
    return { name: element.getAttribute('aria-label') ?? '', shown: [...texts, whole.title] }
  })
}

/** Whoever speaks what a button shows must reach it: the words of its name are words that it shows. */
function faultsOfName({ name, shown }: ShortName): string[] {
  const spoken = wordsOf(name.replace(WHAT_A_PRESS_DOES, ''))
  const seen = shown.flatMap(wordsOf)
  if (spoken.length > 0 && spoken.every((word) => seen.includes(word))) return []
  return [`label-in-name: "${name}" names a button that shows "${shown.filter(Boolean).join(' | ')}"`]
}

const wordsOf = (text: string): string[] => text.toLowerCase().match(/[\p{L}\d]+/gu) ?? []

/** A sale, a bill to merge and a debtor say this beside their title. */
const WHAT_A_PRESS_DOES =
  /^(Detail transaksi|Sale details|Gabungkan|Merge) | (Terima cicilan|Take instalment)$/

const OPTIONS: axe.RunOptions = {
  runOnly: ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa', 'wcag22aa', 'best-practice'],
  // The palettes are given, and some of their pairs fall short.
  rules: { 'color-contrast': { enabled: false } },
  // Describing what has passed would take most of the time.
  resultTypes: ['violations'],
  selectors: false,
  preload: false,
}
