/*
 * Drives the reminder and appointment pages with a clock that the test sets. The first test sends
 * every reminder of a demo shop, taking each chat from an exposed `open` instead of a new window,
 * and counts them down by leaving and returning. The second keeps pages open across midnight and
 * checks which day they then show.
 */
import { expect, type Page } from '@playwright/test'
import { addCustomer } from '../src/customers/testing/customer-fixtures'
import { createAppointment } from '../src/editions/booking/appointments/appointment-store'
import { addService, appointmentInput, march } from '../src/editions/booking/testing/booking-fixtures'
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
  // The label carries the number of reminders left, so "Kirim semua (3)" gives 3. With a single
  // one, the order of sending would not be tested.
  const count = Number((await sendAll.textContent())?.replace(/\D/g, ''))
  expect(count).toBeGreaterThan(1)

  // Pressed again without leaving, it opens the same chat and marks nothing.
  await sendAll.click()
  // With the press above there are count + 1 chats: the first two are equal, and each return
  // brings the next customer. That leaves count different addresses.
  for (let left = count; left > 0; left--) {
    await button(page, `Kirim semua (${left})`).click()
    await leaveAndReturn(page)
  }
  await expect(page.getByText(/tidak ada lagi yang bisa dikirim$/)).toBeVisible()
  await expect(sendAll).toBeHidden()
  expect(chats[0]).toMatch(/^https:\/\/wa\.me\/62\d+\?text=Halo/)
  expect(chats[1]).toBe(chats[0])
  expect(new Set(chats).size).toBe(count)

  // The marks have to outlast the page, so they are looked for again after a restart.
  await shop.restart()
  await shop.open('/reminders')
  await expect(page.getByText(/tidak ada lagi yang bisa dikirim$/)).toBeVisible()
})

test('pages that stay open over night show the new day, or the one that was chosen', async ({
  openShop,
  page,
}) => {
  const settings = { autoLockMinutes: 0 }
  const shop = await openShop({
    edition: 'booking',
    bookingMode: 'APPOINTMENT',
    now: '2026-03-10T23:59',
    settings,
  })
  const customerId = (await addCustomer(shop.db, { name: 'Budi', phone: '081234567890' })).id
  // The appointment is on 12 March: too far off on the 10th, due for a reminder from the 11th.
  await createAppointment(shop.db, appointmentInput(await addService(shop.db), march(12, 9), { customerId }))
  await shop.open('/reminders')
  await expect(page.getByText('Budi')).toBeHidden()
  await shop.setClock('2026-03-11T00:00')
  // Setting the clock alone runs no timers; a minute of forwarding lets the page notice the new
  // day.
  await page.clock.fastForward('01:00')
  await expect(page.getByText('Budi').first()).toBeVisible()

  await shop.open('/appointments')
  await expect(page.getByText('Rabu, 11 Mar 2026')).toBeVisible()
  await shop.setClock('2026-03-12T00:00')
  await page.clock.fastForward('01:00')
  await expect(page.getByText('Kamis, 12 Mar 2026')).toBeVisible()
  // From here the day is a chosen one, the 11th, and midnight must not move it until "Hari ini" is
  // pressed.
  await button(page, 'Hari sebelumnya').click()
  await shop.setClock('2026-03-13T00:00')
  await page.clock.fastForward('01:00')
  await expect(page.getByText('Rabu, 11 Mar 2026')).toBeVisible()
  await button(page, 'Hari ini').click()
  await expect(page.getByText('Jumat, 13 Mar 2026')).toBeVisible()
})

function leaveAndReturn(page: Page) {
  return page.evaluate(() => {
    window.dispatchEvent(new Event('blur'))
    window.dispatchEvent(new Event('focus'))
  })
}
