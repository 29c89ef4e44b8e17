/*
 * Checks how pages behave under keys and above an on-screen keyboard. No real keyboard rises here:
 * a test focuses a field, then lowers the viewport's height by what a keyboard would take, and
 * looks at what is still in sight. Most of the data is put into the shop's database through
 * fixtures before the page under test is opened. The order of focusing and shrinking matters,
 * because the layout is tested for reacting to both. Checks with a ratio of 1 ask for the whole
 * element, not just an edge of it.
 */
import { expect, type Page } from '@playwright/test'
import { cartWith } from '../src/cashier/testing/cart-fixtures'
import { addProduct } from '../src/catalog/testing/catalog-fixtures'
import { addCustomer } from '../src/customers/testing/customer-fixtures'
import { addService } from '../src/editions/booking/testing/booking-fixtures'
import { sell, startShift } from '../src/sales/testing/sale-fixtures'
import { BY_HAND, fillCart } from './rig/counter'
import { DESKTOP } from './rig/device'
import { test } from './rig/test'

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
/**
 * The main element scrolls, not the document, so its own offset is read.
 */
const scrolled = (page: Page) => page.getByRole('main').evaluate((main) => main.scrollTop)

test('keys scroll a page just opened, and not the one below it', async ({ openShop, page }) => {
  const shop = await openShop()
  await shop.open('/more')
  await page.keyboard.press('ArrowDown')
  // One arrow key moves the page by 40 pixels. The same 40 is expected after going back, which
  // shows that the keys pressed on the settings page did not reach this one.
  await expect.poll(() => scrolled(page)).toBe(40)

  await shop.open('/settings/appearance')
  await page.keyboard.press('PageDown')
  await expect.poll(() => scrolled(page)).toBeGreaterThan(400)
  await page.keyboard.press('Home')
  await expect.poll(() => scrolled(page)).toBe(0)

  await page.goBack()
  await expect.poll(() => scrolled(page)).toBe(40)
})

test('keys scroll a long sheet, and the space bar still presses its button', async ({ page }) => {
  await page.goto('/kit.html?part=overlays')
  await button(page, 'Lembar panjang').click()
  const lastLine = page.getByText('Baris 30')
  await expect(lastLine).not.toBeInViewport()
  // Nothing in the sheet is clicked first, so the key must reach its scrolling part from wherever
  // opening it left the focus.
  await page.keyboard.press('End')
  await expect(lastLine).toBeInViewport()
  // Space scrolls a page by default, so a sheet that takes over the scrolling keys could swallow
  // it before the button gets it.
  await button(page, 'Tutup').press('Space')
  await expect(page.getByRole('dialog')).toBeHidden()
})

test('a date is typed as digits, mended in its middle, or picked from the calendar', async ({
  openShop,
  page,
}) => {
  const shop = await openShop()
  await shop.open('/expense/new')
  const date = page.getByRole('textbox', { name: /^Tanggal/ })
  await date.tap()
  await page.keyboard.type('20261', BY_HAND)
  // After five digits the field holds "2026-1", with the dash put in by itself. The first
  // Backspace takes the 1, the second the dash.
  await page.keyboard.press('Backspace')
  await page.keyboard.press('Backspace')
  await expect(date).toHaveValue('2026')
  await page.keyboard.type('0305', BY_HAND)
  await expect(date).toHaveValue('2026-03-05')

  // From the end of 2026-03-05, three steps left put the caret just behind the 03. Two Backspaces
  // remove it and 12 takes its place; the caret must not jump to the end in between.
  for (const key of ['ArrowLeft', 'ArrowLeft', 'ArrowLeft', 'Backspace', 'Backspace', '1', '2']) {
    await page.keyboard.press(key)
  }
  await expect(date).toHaveValue('2026-12-05')
  await page.keyboard.press('Enter')
  const calendar = page.locator('input[type=date]')
  // Enter finishes the typing, and must not hand the focus to the calendar's own input either.
  await expect(date).not.toBeFocused()
  await expect(calendar).not.toBeFocused()

  await expect(calendar).toHaveValue('2026-12-05')
  // The two inputs share one value: the typed date showed up in the calendar, and now a picked one
  // has to show up in the text.
  await calendar.fill('2027-01-31')
  await expect(date).toHaveValue('2027-01-31')
  await button(page, 'Buka kalender').click()
  // The :open selector matches an input while its picker is showing.
  await expect(page.locator('input:open')).toBeAttached()
})

test('above the keyboard of a small phone the footer leaves the page its room', async ({ page }) => {
  // The low height stands for a phone whose keyboard is up. A footer under 80 pixels takes less
  // than a quarter of it.
  await page.setViewportSize({ width: 360, height: 320 })
  await page.goto('/')
  const footerHeight = () => page.locator('[data-footer]').evaluate((footer) => footer.clientHeight)
  await page.getByLabel('Nama toko').fill('Warung Bu Rina')
  expect(await footerHeight()).toBeLessThan(80)
  await expect(page.getByRole('button', { name: /Pulihkan/ })).toBeVisible()
  await button(page, 'Lanjut').click()
  await expect(button(page, 'Kembali')).toBeInViewport()
  expect(await footerHeight()).toBeLessThan(80)
})

test('above the keyboard of a phone on its side the field that is typed into is in sight', async ({
  openShop,
  page,
}) => {
  const side = { width: 740, height: 336 }
  const shop = await openShop({ edition: 'konter', demo: true, viewport: side })
  // Taps a field at full height, lets the keyboard take its part, and looks for the whole field.
  // The height is restored at the end, so that the next call again taps with the keyboard down.
  const expectInSight = async (name: string | RegExp) => {
    const field = page.getByRole('textbox', { name, exact: true })
    await field.tap()
    await page.setViewportSize({ ...side, height: 150 })
    await expect(field).toBeFocused()
    await expect(field).toBeInViewport({ ratio: 1 })
    await page.setViewportSize(side)
  }
  await shop.open('/expense/new')
  await expectInSight('Jumlah')
  await shop.open('/konter/prices')
  await button(page, 'Tambah produk').click()
  await expectInSight('Nama produk')
  await shop.open('/stock/opname')
  const rows = page.getByRole('textbox', { name: /^Jumlah sebenarnya/ })
  // The third row is taken, as one further down is more likely to be covered. Its full label is
  // read from the page because the name is matched exactly.
  await expectInSight((await rows.nth(2).getAttribute('aria-label')) ?? '')
})

test('above the keyboard the tabs and the cart give way to what a search found, until it is tapped', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ viewport: { width: 360, height: 380 } })
  await addProduct(shop.db, { name: 'Kopi' })
  // The product went into the database behind the open page, so the shop is started again before
  // it is searched for.
  await shop.restart()
  const tabs = page.getByRole('navigation')
  await expect(tabs).toBeVisible()
  await page.getByRole('searchbox').fill('kopi')
  await expect(tabs).toBeHidden()
  await page.getByRole('button', { name: /^Kopi/ }).first().click()
  // The height is still 380 here. Tapping the result is what brings the tabs back, not a keyboard
  // that closes.
  await expect(tabs).toBeVisible()
  await expect(page.getByRole('button', { name: /^Lihat keranjang/ })).toBeVisible()
})

test('once Back has closed the keyboard of a small phone, the cart and the tabs are there again', async ({
  openShop,
  page,
}) => {
  // The bars of the browser leave no more of 640 pixels.
  const phone = { width: 360, height: 512 }
  const shop = await openShop({ viewport: phone })
  await fillCart(shop, cartWith([{ name: 'Beras' }]))
  const cart = page.getByRole('button', { name: /^Lihat keranjang/ })
  await page.getByRole('searchbox').tap()
  await page.setViewportSize({ ...phone, height: 310 })
  await expect(cart).toBeHidden()
  // Back leaves the field its focus.
  await page.setViewportSize(phone)
  // The search field still has the focus, so the height alone can tell that the keyboard is gone.
  await expect(cart).toBeVisible()
  await expect(page.getByRole('navigation')).toBeVisible()
})

test('what a restaurant searches shows its name and price above the keyboard', async ({ openShop, page }) => {
  await openShop({ edition: 'fnb', demo: true, viewport: { width: 412, height: 915 } })
  await button(page, 'Soto Ayam').tap()
  await page.getByRole('searchbox').fill('jeruk')
  const price = page.getByText('Rp 7.000', { exact: true })
  // Gives the lower edge of the price. Without a box it is NaN, which fails the comparison below,
  // so the poll goes on until the price is drawn.
  const bottom = async () => {
    const { y, height } = (await price.boundingBox()) ?? { y: Number.NaN, height: 0 }
    return y + height
  }
  const cart = page.getByRole('button', { name: /^Lihat keranjang/ })
  await page.setViewportSize({ width: 412, height: 560 })
  await expect(cart).toBeHidden()
  const tabs = await page.getByRole('navigation').boundingBox()
  // The tabs are still there at this height, so the price has to end above them. Were they
  // missing, the limit would be 0 and the check would fail.
  await expect.poll(bottom).toBeLessThanOrEqual(tabs?.y ?? 0)
  await page.setViewportSize({ width: 360, height: 340 })
  // In the lower window the price just has to end within its 340 pixels.
  await expect.poll(bottom).toBeLessThanOrEqual(340)

  // The window stays low, so the return of the cart and the new table hangs on the search losing
  // its focus.
  await page.getByRole('searchbox').blur()
  await expect(button(page, 'Meja baru')).toBeVisible()
  await expect(cart).toBeVisible()
})

test('the keyboard covers neither the field that it rises for nor what is wrong with it', async ({
  page,
}) => {
  await page.setViewportSize({ width: 360, height: 640 })
  await page.goto('/')
  // Going on without a name is refused: the focus moves to the empty field, and the message about
  // it has to stay in sight once the keyboard is up.
  await button(page, 'Lanjut').click()
  await expect(page.getByLabel('Nama toko')).toBeFocused()
  await page.setViewportSize({ width: 360, height: 380 })
  await expect(page.getByText('Wajib diisi')).toBeInViewport({ ratio: 1 })
})

test('above the keyboard the row that is counted has the room of the search and its filters', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ viewport: { width: 360, height: 640 } })
  for (const name of ['Beras', 'Gula', 'Kopi', 'Teh']) await addProduct(shop.db, { name, stock: 5 })
  await shop.open('/stock/opname')
  const counted = (name: string) => page.getByRole('textbox', { name: `Jumlah sebenarnya ${name}` })
  await counted('Kopi').click()
  await page.setViewportSize({ width: 360, height: 380 })
  await expect(counted('Kopi')).toBeInViewport({ ratio: 1 })
  // The row before the counted one shows whole as well, which takes the room that the search field
  // gives up.
  await expect(counted('Gula')).toBeInViewport({ ratio: 1 })
  await expect(page.getByRole('searchbox')).toBeHidden()
  await counted('Kopi').blur()
  await expect(page.getByRole('searchbox')).toBeVisible()
})

test('above the keyboard a small form shows its own button, which stays under the finger', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ viewport: { width: 360, height: 640 } })
  const { id: customerId } = await addCustomer(shop.db)
  // The sale is put on the customer's account, so that there is something to pay off below.
  await sell(shop.db, { method: 'KASBON', customerId })
  await shop.open(`/customer/${customerId}`)
  await page.getByRole('textbox', { name: 'Jumlah dibayar' }).tap()
  await page.setViewportSize({ width: 360, height: 380 })
  await page.keyboard.type('1000', BY_HAND)
  const record = button(page, 'Catat pembayaran')
  await expect(record).toBeInViewport({ ratio: 1 })
  await expect(button(page, 'Simpan pelanggan')).toBeHidden()
  const { x, y, width, height } = (await record.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 }
  // Touches the point measured before, where a tap on the locator would look the button up again.
  // If the button moved as the field lost its focus, the finger would miss it and no payment would
  // be recorded.
  await page.touchscreen.tap(x + width / 2, y + height / 2)
  await expect(page.getByText('Pembayaran Rp 1.000 dicatat.')).toBeVisible()
})

test('a form that is high for the room above the keyboard shows its button, also once it has grown', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ viewport: { width: 360, height: 640 } })
  await startShift(shop.db)
  await shop.open('/shift')
  // The button that opens the form and the one that ends it have the same name; the check further
  // down means the second.
  await button(page, 'Tutup kasir').click()
  await page.setViewportSize({ width: 360, height: 330 })
  await page.getByLabel('Uang yang dihitung').fill('90000')
  // The difference appears once an amount is filled in and makes the form higher. Field and button
  // both have to fit the 330 pixels even then.
  await expect(page.getByText('Selisih')).toBeVisible()
  await expect(button(page, 'Tutup kasir')).toBeInViewport({ ratio: 1 })
  await expect(page.getByLabel('Uang yang dihitung')).toBeInViewport({ ratio: 1 })
})

test('above the keyboard of a small phone what an order takes in can be added to it', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'preorder', viewport: { width: 360, height: 640 } })
  await addService(shop.db, { name: 'Nasi box', unit: 'box', price: 1_250_000 })
  await shop.open('/work-order/new')
  await page.getByRole('textbox', { name: 'Jumlah' }).tap()
  await page.setViewportSize({ width: 360, height: 380 })
  await page.keyboard.type('20', BY_HAND)
  // The quantity is still being typed: the button has to show without the field being left first,
  // and the field may not be pushed out for it.
  await expect(button(page, 'Tambahkan ke daftar')).toBeInViewport({ ratio: 1 })
  await expect(page.getByRole('textbox', { name: 'Jumlah' })).toBeInViewport({ ratio: 1 })
})

test('above the keyboard of a small phone the button that follows a field is whole, and so is that of a customer sought in vain', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ viewport: { width: 360, height: 640 } })
  await button(page, 'Barang manual').click()
  await page.getByLabel('Nama barang').fill('Ongkos potong')
  await page.getByLabel('Harga').tap()
  await page.setViewportSize({ width: 360, height: 330 })
  await page.keyboard.type('15000', BY_HAND)
  // The price field still has the focus, so the button must be whole before the keyboard goes
  // away.
  await expect(button(page, 'Masukkan ke keranjang')).toBeInViewport({ ratio: 1 })
  await button(page, 'Masukkan ke keranjang').click()

  await shop.open('/cart')
  await page
    .getByRole('button', { name: /pelanggan|umum/i })
    .first()
    .click()
  // The new shop has no customer of this name, so the way to add one takes the place of a result.
  // The window is still 330 high from the form before.
  await page.getByRole('searchbox').fill('tono')
  await expect(button(page, 'Tambah & pilih')).toBeInViewport({ ratio: 1 })
})

test('whoever writes in a form keeps the till open', async ({ openShop, page }) => {
  const shop = await openShop({ now: '2026-03-10T09:00', settings: { idleLockMinutes: 1 } })
  await shop.open('/expense/new')
  const title = page.getByRole('textbox', { name: 'Untuk apa?' })
  await title.focus()
  // Each word is followed by 35 seconds, 105 in all, against a lock after 60. The pauses stay
  // below the limit one by one, so the text gets finished only if typing starts the count anew.
  for (const word of ['Kabel ', 'lampu ', 'teras']) {
    await page.keyboard.type(word, BY_HAND)
    await page.clock.runFor(35_000)
  }
  await expect(title).toHaveValue('Kabel lampu teras')
})

test.describe('with a mouse', () => {
  // Without touch the browser behaves as on a desktop, where a click leaves the focus on the
  // button.
  test.use({ hasTouch: false })

  test('keys press no button that was clicked until they lead back to it, and once however long they are held', async ({
    openShop,
    page,
  }) => {
    const shop = await openShop({ viewport: DESKTOP })
    await addProduct(shop.db, { name: 'Beras' })
    await shop.restart()
    const { keyboard } = page
    await button(page, 'Beras').click()
    // Expected to do nothing, though the button was just clicked. Someone who scans or types after
    // a click would otherwise add the product again.
    await keyboard.press('Enter')
    await keyboard.press('Space')
    await keyboard.press('Tab')
    await keyboard.press('Shift+Tab')
    await expect(button(page, 'Beras')).toBeFocused()
    // Pressing a key that is already down counts as a repeat, as when it is held. The click added
    // one and the held Enter adds one more, hence the quantity of 2.
    for (let repeat = 0; repeat < 3; repeat++) await keyboard.down('Enter')
    await keyboard.up('Enter')
    await expect(page.getByRole('textbox', { name: 'Jumlah Beras' })).toHaveValue('2')

    // A button that a dialog gives the focus back to is pressed again.
    const dialog = page.getByRole('dialog', { name: 'Barang manual' })
    await button(page, 'Barang manual').focus()
    // The button is focused once, before the loop. Space in the second round works only if Escape
    // gave the focus back and the button accepts keys again.
    for (const key of ['Enter', 'Space']) {
      await keyboard.press(key)
      await expect(dialog).toBeVisible()
      await keyboard.press('Escape')
      await expect(dialog).toBeHidden()
    }
  })

  test('a field in a low window stays where it is pressed, so that its text can be marked', async ({
    openShop,
    page,
  }) => {
    const shop = await openShop({ viewport: { width: 1280, height: 590 } })
    await shop.open('/expense/new')
    const amount = page.getByRole('textbox', { name: 'Jumlah' })
    const { x, y, height } = (await amount.boundingBox()) ?? { x: 0, y: 0, height: 0 }
    // Presses near the left end of the field and keeps the button down, as at the start of marking
    // text. If the page scrolled now, the pointer would end up over something else.
    await page.mouse.move(x + 20, y + height / 2)
    await page.mouse.down()
    // A page that moves does so with the next frame.
    await page.evaluate(
      () => new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn))),
    )
    // Compared exactly, after two frames in which a scroll would have been drawn.
    expect((await amount.boundingBox())?.y).toBe(y)
  })
})

test('above the keyboard of a small phone a quantity in the cart keeps the name of its product', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ viewport: { width: 360, height: 640 } })
  await fillCart(shop, cartWith([{ name: 'Beras' }, { name: 'Gula' }]))
  await shop.open('/cart')
  await page.getByRole('textbox', { name: 'Jumlah Gula' }).tap()
  await page.setViewportSize({ width: 360, height: 330 })
  await page.keyboard.type('12', BY_HAND)
  await expect(page.getByText('Gula', { exact: true })).toBeInViewport({ ratio: 1 })
  // No Enter or change of focus comes before this, so the total has to follow the quantity while
  // it is being typed.
  await expect(button(page, 'Bayar Rp 130.000')).toBeInViewport({ ratio: 1 })
})

test('the return key that ends a dialog does not press the button that opened it', async ({
  openShop,
  page,
}) => {
  await openShop()
  await button(page, 'Barang manual').click()
  await page.getByLabel('Nama barang').fill('Ongkos potong')
  await page.getByLabel('Harga').fill('15000')
  // Enter in a field sends the dialog off and closes it. If the focus returned to the opening
  // button within the same key press, that button could be pressed too and the dialog would be
  // back.
  await page.getByLabel('Jumlah').press('Enter')
  // The cart is awaited first: it shows that the item was taken in before the dialog is checked to
  // be gone.
  await expect(page.getByRole('button', { name: /^Lihat keranjang/ })).toBeVisible()
  await expect(page.getByRole('dialog')).toBeHidden()
})

test('above the keyboard nothing lies over what a search found, and the way to add stays where it found nothing', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ viewport: { width: 360, height: 380 } })
  await addCustomer(shop.db, { name: 'Tini' })
  await shop.open('/customers')
  const add = button(page, 'Pelanggan')
  await expect(add).toBeVisible()
  await page.getByRole('searchbox').fill('tini')
  // With a customer found, the button would lie over the result in this low window, so it makes
  // way.
  await expect(add).toBeHidden()
  await page.getByRole('searchbox').fill('tono')
  await expect(page.getByText('Pelanggan tidak ditemukan.')).toBeInViewport({ ratio: 1 })
  // With nothing found, the button is back, and the name that was searched for goes along into the
  // new customer's form.
  await add.click()
  await expect(page.getByRole('textbox', { name: 'Nama', exact: true })).toHaveValue('tono')
})
