/*
 * Checks how the shop passes between two pages of one browser context, and what becomes of work
 * left in the window that loses it. Most tests bring the first window into some state, take the
 * shop in a second one, and look at what the loser shows or still holds; some then change data
 * there and take the shop back. The order of the two windows is what is tested, so the steps wait
 * for visible signs, such as the message that the shop is open elsewhere, before they go on.
 */
import { expect, type Page } from '@playwright/test'
import { cartWith } from '../src/cashier/testing/cart-fixtures'
import { createAppointment, updateAppointment } from '../src/editions/booking/appointments/appointment-store'
import { addService, appointmentInput } from '../src/editions/booking/testing/booking-fixtures'
import { hold, sell } from '../src/sales/testing/sale-fixtures'
import { button, fillCart } from './rig/counter'
import { Shop } from './rig/shop'
import { setUpShop, unlock } from './rig/steps'
import { test } from './rig/test'

const useHere = (page: Page) => page.getByRole('button', { name: 'Pakai di sini' }).click()

test('one window has the shop; it can be taken there and back, and Back still leads from page to page', async ({
  app,
  device,
}) => {
  const { page: first, context } = await device.start({ serviceWorkers: 'block' })
  await first.goto(app.url)
  await setUpShop(first)

  const second = await context.newPage()
  await second.goto(app.url)
  await useHere(second)
  await unlock(second)
  await first.getByText('Toko sedang terbuka di jendela lain').waitFor()

  await first.bringToFront()
  await useHere(first)
  await unlock(first)
  // The trip through Menu and Kupon comes after the shop was lost and regained, so it shows that
  // the history still works in a window that has been through both.
  await first.getByRole('button', { name: 'Menu', exact: true }).click()
  await first.getByRole('button', { name: 'Kupon' }).click()
  await first.waitForURL('**/coupons')
  await first.goBack()
  await first.waitForURL('**/more')
  await first.getByRole('heading', { name: 'Menu', exact: true }).waitFor()
  await first.goBack()
  await first.locator('[aria-current=page]', { hasText: 'Kasir' }).waitFor()
})

test('a window that is still opening the shop hands it over', async ({ app, device }) => {
  // Requests that a service worker makes can pass by page.route, so it is blocked to let the
  // handler below hold back the .wasm file.
  const { page: slow, context } = await device.start({ serviceWorkers: 'block' })
  let letEngineArrive = () => {}
  const held = new Promise<void>((resolve) => {
    letEngineArrive = resolve
  })
  await slow.route('**/*.wasm', async (route) => {
    await held
    await route.continue()
  })
  await slow.goto(app.url)
  // The second window may come only once the first holds a lock; until then there would be nothing
  // to hand over.
  await expect
    .poll(() => slow.evaluate(async () => (await navigator.locks.query()).held?.length))
    .toBeTruthy()
  const second = await context.newPage()
  await second.goto(app.url)
  await useHere(second)
  // The busy button shows that the second window is waiting. If the engine were let through before
  // that, the first could finish opening and this would be an ordinary takeover.
  await second
    .getByRole('button', { name: 'Pakai di sini' })
    .and(second.locator('[aria-busy=true]'))
    .waitFor()
  letEngineArrive()
  await second.getByLabel('Nama toko').waitFor()
  await slow.getByText('Toko sedang terbuka di jendela lain').waitFor()
})

test('what a page still reads when its window lets go comes to nothing, and is no fault', async ({
  openShop,
  context,
}) => {
  const shop = await openShop()
  const bridge = await shop.bridge()
  const db = await bridge.evaluateHandle(({ database }) => database())
  const second = await context.newPage()
  await second.goto('/')
  await useHere(second)
  await shop.page.getByText('Toko sedang terbuka di jendela lain').waitFor()
  // Until the file is closed the query still succeeds, hence the poll. Turning the rejection into
  // text lets the message be compared.
  await expect
    .poll(() => db.evaluate((closed) => closed.getFirst('SELECT 1').catch(String)))
    .toContain('The shop file is closed')

  // The first call leaves its rejection unhandled and the second passes it to reportError, so the
  // error takes both ways by which a page hears of stray failures.
  await db.evaluate((closed) => {
    void closed.getFirst('SELECT 1')
    void closed.getFirst('SELECT 1').catch(reportError)
  })
  // The test itself fails where the page has reported anything.
  expect(await bridge.evaluate(({ recordedError }) => recordedError())).toBeNull()
})

test('a window that gets the shop back offers nothing that the other one has sold, and prints what had failed', async ({
  openShop,
  context,
}) => {
  const shop = await openShop({ hasPrinter: true })
  const cart = cartWith([{ price: 5000 }])
  const heldOrderId = await hold(shop.db, cart)
  // The cart is on the counter under the id of the held order, so that the sale in the second
  // window uses up the very order this one still shows.
  await fillCart(shop, cart, heldOrderId)
  const { id } = await sell(shop.db)
  await shop.open(`/receipt/${id}`)
  const { write } = shop.printer
  let runOutOfPaper = () => {}
  const isPaperOut = new Promise<void>((resolve) => {
    runOutOfPaper = resolve
  })
  // The print job stays pending until runOutOfPaper is called. It therefore fails after the other
  // window has taken the shop and sold, and not while this one still has it.
  shop.printer.write = () => isPaperOut.then(() => Promise.reject(new Error('No paper')))
  await button(shop.page, 'Cetak struk').click()

  const second = new Shop(await context.newPage(), {})
  await second.page.goto('/')
  await useHere(second.page)
  await sell(second.db, { cart, heldOrderId })
  runOutOfPaper()

  await shop.page.bringToFront()
  await useHere(shop.page)
  await unlock(shop.page)
  await button(shop.page, 'Cetak lagi').waitFor()
  // The working printer has to be back before the second try, or that would fail as well.
  shop.printer.write = write
  await button(shop.page, 'Cetak lagi').click()
  await expect(button(shop.page, 'Cetak lagi')).toBeHidden()
  expect(shop.printer.takePrintout().lines).not.toEqual([])
  await shop.open('/cart')
  await expect(shop.page.getByText('Keranjang masih kosong')).toBeVisible()
})

test('an appointment that the other window has changed meanwhile is not paid as it was', async ({
  openShop,
  context,
}) => {
  const shop = await openShop({ edition: 'booking', bookingMode: 'APPOINTMENT' })
  const booked = appointmentInput(await addService(shop.db), Date.now())
  const id = await createAppointment(shop.db, booked)
  await shop.open(`/appointment/${id}`)
  await button(shop.page, 'Selesai & bayar').click()
  await button(shop.page, 'Bayar Rp 80.000').waitFor()

  const second = new Shop(await context.newPage(), { edition: 'booking' })
  await second.page.goto('/')
  await useHere(second.page)
  // Whoever changes it there has the shop by then, also on a busy machine.
  await unlock(second.page)
  // The first window was about to take Rp 80.000. A deposit of 50.000 makes that amount stale, so
  // its cart has to be empty when the shop comes back.
  await updateAppointment(second.db, id, { ...booked, deposit: 50_000 })

  await shop.page.bringToFront()
  await useHere(shop.page)
  await unlock(shop.page)
  await shop.open('/cart')
  await expect(shop.page.getByText('Keranjang masih kosong')).toBeVisible()
})
