import type { Page } from '@playwright/test'

/** Opens a part of the page that shows every piece of the kit. */
export async function openKit(page: Page, part: string, choices: Record<string, string> = {}) {
  const address = new URLSearchParams({ part, ...choices })
  await page.goto(`/kit.html?${address}`)
  await page.getByRole('combobox').first().waitFor()
  await page.evaluate(() => document.fonts.ready)
}
