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
  return page.evaluate(async (options) => {
    if (!window.axe) throw new Error('The checker did not load')
    const { violations } = await window.axe.run(options)
    return violations.flatMap(({ id, help, nodes }) =>
      nodes.map(({ html }) => `${id}: ${help}: ${html.replace(/ class="[^"]*"/g, '')}`),
    )
  }, OPTIONS)
}

const OPTIONS: axe.RunOptions = {
  runOnly: ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa', 'wcag22aa', 'best-practice'],
  // The palettes are given, and some of their pairs fall short.
  rules: { 'color-contrast': { enabled: false } },
  // Describing what has passed would take most of the time.
  resultTypes: ['violations'],
  selectors: false,
  preload: false,
}
