/*
 * What the app wears and says is checked in the browser: the colour theme after quick key presses,
 * the language set on the document, and the fit of the subtitles on a narrow screen. Colours and
 * heights are read from the rendered page, as the markup alone would not show them.
 */
import { expect } from '@playwright/test'
import { pageSubtitles } from '../src/i18n/texts/page-subtitles'
import { test } from './rig/test'

test('the last of several quick choices holds, and the other tabs wear it too', async ({
  openShop,
  page,
}) => {
  await openShop()
  const colorOfTabs = () => page.locator('nav').evaluate((bar) => getComputedStyle(bar).backgroundColor)
  const before = await colorOfTabs()

  await page.getByRole('button', { name: 'Menu', exact: true }).click()
  await page.getByRole('button', { name: 'Pengaturan', exact: true }).click()
  await page.getByRole('button', { name: /^Tampilan/ }).click()
  await page.getByRole('radio', { name: 'Semua' }).click()
  await page.getByTestId('pos-theme-rosepine').press('ArrowLeft')
  // With the press above this makes four moves. They follow each other without a wait, so a choice
  // that is saved late could overwrite a newer one.
  for (let moves = 0; moves < 3; moves++) await page.keyboard.press('ArrowLeft')
  const chosen = page.getByTestId('pos-theme-laut')
  await expect(chosen).toBeFocused()
  await page.locator('[data-testid=pos-theme-laut][aria-checked=true]').waitFor()

  await page.goBack()
  await page.goBack()
  await page.getByRole('button', { name: 'Kasir', exact: true }).click()
  // Polled, because the new colour may arrive a moment after the tab has opened.
  await expect.poll(colorOfTabs).toBe('rgb(14, 32, 35)')
  expect(before).toBe('rgb(255, 255, 255)')
})

test('the document names the language of the shop', async ({ openShop, page }) => {
  const shop = await openShop({ language: 'en' })
  await expect(page.locator('html')).toHaveAttribute('lang', 'en')
  await shop.open('/settings/preferences')
  await page.getByRole('radio', { name: 'Bahasa Indonesia' }).click()
  await expect(page.locator('html')).toHaveAttribute('lang', 'id')
})

test('the line under a page title stays one line on a small phone', async ({ openShop, page }) => {
  // These say more than fits, and are to stay as they are.
  const long =
    /^sub\.(gold\.rates|konter|konter\.prices|arena\.index|settings\.receipt|kos\.index|kos\.bills)\.desc$/
  // Each key holds a text for each language, and both have to fit.
  const texts = Object.entries(pageSubtitles).flatMap(([key, both]) => (long.test(key) ? [] : both))
  const shop = await openShop({ viewport: { width: 360, height: 640 } })
  await shop.open('/customers')
  const line = page.getByText(pageSubtitles['sub.customers.desc'][0])
  // Runs in the browser, so the texts are handed over as an argument. The customers' subtitle sets
  // the measure and must itself fit on one line.
  const wrapping = await line.evaluate((element, texts) => {
    const height = element.clientHeight
    return texts.filter((text) => {
      // Each text is put into the same element, so font and width are those of the real page.
      element.textContent = text
      return element.clientHeight > height
    })
  }, texts)
  expect(wrapping).toEqual([])
})
