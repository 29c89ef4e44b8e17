import { expect, type Page } from '@playwright/test'
import { button } from './rig/counter'
import { test } from './rig/test'

test('reminders go out one after the other, each marked on the return from its chat', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'kos', demo: true, now: '2026-03-10T09:00' })
  await shop.open('/reminders')
  const chats: string[] = []
  await page.exposeFunction('open', (url: string) => void chats.push(url))
  const sendAll = page.getByRole('button', { name: /^Kirim semua/ })
  const count = Number((await sendAll.textContent())?.replace(/\D/g, ''))
  expect(count).toBeGreaterThan(1)

  // Pressed again without leaving, it opens the same chat and marks nothing.
  await sendAll.click()
  for (let left = count; left > 0; left--) {
    await button(page, `Kirim semua (${left})`).click()
    await leaveAndReturn(page)
  }
  await expect(page.getByText(/pengingat sudah dikirim$/)).toBeVisible()
  await expect(sendAll).toBeHidden()
  expect(chats[0]).toMatch(/^https:\/\/wa\.me\/62\d+\?text=Halo/)
  expect(chats[1]).toBe(chats[0])
  expect(new Set(chats).size).toBe(count)

  await shop.restart()
  await shop.open('/reminders')
  await expect(page.getByText(/pengingat sudah dikirim$/)).toBeVisible()
})

function leaveAndReturn(page: Page) {
  return page.evaluate(() => {
    window.dispatchEvent(new Event('blur'))
    window.dispatchEvent(new Event('focus'))
  })
}
