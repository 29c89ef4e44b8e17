/*
 * Works the cashier page as a customer is served: finding products on the tiles, choosing
 * variants, units and options, and watching the total on the cart bar or the docked pay button.
 * Products are written straight to the database, and the shop is then restarted so that the tiles
 * show them. Several tests deal with touch itself, using a paused clock or raw touch events to
 * place a second tap exactly where the layout has just changed. The last one measures the tiles
 * inside the page for each look and view at two screen sizes.
 */
import { expect, type Locator, type Page } from '@playwright/test'
import { cartWith } from '../src/cashier/testing/cart-fixtures'
import { saveAddonGroup } from '../src/catalog/options/addon-store'
import { createCategory } from '../src/catalog/products/category-store'
import { addProduct } from '../src/catalog/testing/catalog-fixtures'
import { hold, startShift } from '../src/sales/testing/sale-fixtures'
import { POS_THEME_IDS } from '../src/theme/looks'
import { BY_HAND, fillCart } from './rig/counter'
import { DESKTOP, PHONE } from './rig/device'
import { test } from './rig/test'

/**
 * An exact name keeps "Tambah" from matching longer labels. A regular expression ignores the
 * option and has to bring its own anchors.
 */
const button = (within: Page | Locator, name: string | RegExp) =>
  within.getByRole('button', { name, exact: true })
const cartBar = (page: Page) => button(page, 'Lihat keranjang')
/**
 * The description marks the product's own button; others in the row, such as the minus, are not
 * matched, so one match is one product.
 */
const tiles = (page: Page) => page.locator('[data-row] button[aria-describedby]')

test('tiles fill the cart, and search, category, sort and filter narrow them', async ({ openShop, page }) => {
  const shop = await openShop()
  await expect(page.getByText('coba dulu dengan data contoh')).toBeVisible()
  const categoryId = await createCategory(shop.db, 'Minuman')
  await addProduct(shop.db, { name: 'Beras', price: 9000 })
  await addProduct(shop.db, { name: 'Garam', price: 2000, stock: 0 })
  await addProduct(shop.db, { name: 'Kopi', price: 10_000, discountPrice: 8000, categoryId })
  await shop.restart()

  await expect(button(page, 'Garam')).toBeDisabled()
  // Two coffees at their discounted 8,000 and one rice at 9,000 make 25,000. The dot after Rp in
  // these patterns stands for whatever kind of space is printed there.
  await button(page, 'Kopi').dblclick()
  await button(page, 'Beras').tap()
  await expect(cartBar(page)).toHaveText(/^3.*Rp.25\.000/)
  // Each minus has the same name, so its description tells which product it belongs to.
  await page.getByRole('button', { name: '-', description: 'Kopi' }).tap()
  await expect(cartBar(page)).toHaveText(/^2.*Rp.17\.000/)

  await page.getByRole('radio', { name: 'Minuman' }).tap()
  await expect(tiles(page)).toHaveText([/Kopi/])
  await page.getByRole('searchbox').fill('xyz')
  await expect(page.getByText('Produk tidak ditemukan.').last()).toBeVisible()
  // Nothing in this category, so it is looked for in all of them.
  await page.getByRole('searchbox').fill('ber')
  await expect(tiles(page)).toHaveText([/Beras/])
  // Enter puts the single match into the cart: 17,000 plus another rice at 9,000 is the 26,000
  // expected below.
  await page.getByRole('searchbox').press('Enter')
  await page.getByRole('radio', { name: 'Semua' }).tap()
  await expect(page.getByRole('searchbox')).toHaveValue('')
  await expect(cartBar(page)).toHaveText(/^3.*Rp.26\.000/)

  await button(page, 'Urutkan & filter').tap()
  await page.getByRole('radio', { name: 'Harga terendah' }).tap()
  await page.getByRole('radio', { name: 'Ada di keranjang' }).tap()
  await button(page, 'Terapkan').tap()
  await expect(button(page, 'Urutkan & filter (2)')).toBeVisible()
  // Coffee comes first by its discounted 8,000, not its regular 10,000. Salt would be cheaper
  // still, but it is not in the cart.
  await expect(tiles(page)).toHaveText([/Kopi/, /Beras/])
  await expect(page.getByText('Semua produk sudah tampil · 2 produk')).toBeVisible()

  // A turned tablet keeps the cart and what was typed.
  await page.getByRole('searchbox').fill('kop')
  // At this width the cart is docked, so its pay button takes the place of the bar.
  await page.setViewportSize(DESKTOP)
  await expect(button(page, /^Bayar.*26\.000/)).toBeVisible()
  await expect(cartBar(page)).toBeHidden()
  await expect(page.getByRole('searchbox')).toHaveValue('kop')
})

test('what was searched for one customer is gone for the next', async ({ openShop, page }) => {
  const shop = await openShop()
  await addProduct(shop.db, { name: 'Beras', price: 9000 })
  await addProduct(shop.db, { name: 'Kopi', price: 8000 })
  await shop.restart()
  const search = page.getByRole('searchbox')
  const findRice = async () => {
    await search.fill('ber')
    await expect(tiles(page)).toHaveText([/Beras/])
    await button(page, 'Beras').tap()
  }

  await findRice()
  await cartBar(page).tap()
  // Looking into the cart and coming back is still the same customer, so the search stays. The
  // finished sale further down is what clears it.
  await page.goBack()
  await expect(search).toHaveValue('ber')
  await cartBar(page).tap()
  await button(page, /^Bayar/).tap()
  await button(page, /^Selesaikan/).tap()
  await button(page, 'Transaksi baru').tap()
  await expect(tiles(page)).toHaveText([/Beras/, /Kopi/])
  await expect(search).toHaveValue('')

  await page.setViewportSize(DESKTOP)
  await findRice()
  await button(page, 'Urutkan & filter').tap()
  await page.getByRole('radio', { name: 'Ada di keranjang' }).tap()
  await button(page, 'Terapkan').tap()
  // Holding the order ends this customer's turn too, and has to clear both the search and the
  // filter, or the coffee would stay hidden.
  await button(page, 'Simpan pesanan').tap()
  await expect(tiles(page)).toHaveText([/Beras/, /Kopi/])

  // Whoever takes the wrong product out again still looks for the right one.
  await findRice()
  await button(page, 'Urutkan & filter').tap()
  await page.getByRole('radio', { name: 'Ada di keranjang' }).tap()
  await button(page, 'Terapkan').tap()
  await button(page, 'Kosongkan').tap()
  // The search still narrows the list, but the filter on the cart's contents must have gone: with
  // an empty cart it would show nothing.
  await expect(tiles(page)).toHaveText([/Beras/])
})

test('what is typed right after a tap is searched for, in a restaurant too, and in every category', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'fnb' })
  await addProduct(shop.db, { name: 'Es Teh', categoryId: await createCategory(shop.db, 'Minuman') })
  // Out of stock and in no category: it can be found just by looking beyond the chosen one.
  await addProduct(shop.db, { name: 'Soto', stock: 0 })
  await shop.restart()
  await page.getByRole('radio', { name: 'Minuman' }).tap()
  await button(page, 'Es Teh').tap()
  // No field was tapped before this, so the keys have to find their way to the search by
  // themselves.
  await page.keyboard.type('soto', BY_HAND)
  await expect(tiles(page)).toHaveText([/Soto/])
  await page.keyboard.press('Enter')
  await expect(page.getByText(/^Soto habis/)).toBeVisible()
  // Nothing was added, so the text stays for the cashier to correct.
  await expect(page.getByRole('searchbox')).toHaveValue('soto')
})

test('the header tells of the shift and of held orders, and the view is kept', async ({ openShop, page }) => {
  const shop = await openShop({ role: 'CASHIER', now: '2026-03-10T09:00' })
  await expect(page.getByText('Tambahkan dulu di tab Produk.')).toBeVisible()
  await expect(button(page, 'Buka kasir')).toBeVisible()
  await page.getByRole('radio', { name: 'Ringkas' }).tap()
  // Shift and held order are made behind the page's back; the restart shows them, and proves that
  // the compact view was stored.
  await startShift(shop.db)
  await hold(shop.db)
  await shop.restart()
  await expect(page.getByRole('radio', { name: 'Ringkas' })).toBeChecked()
  await expect(button(page, 'Kasir buka')).toBeVisible()
  await expect(button(page, 'Pesanan tersimpan (1)')).toBeVisible()

  await shop.open('/more')
  // The clock moves on while another page is open. Back at the cashier, the shift started on the
  // 10th counts as yesterday's.
  await shop.setClock('2026-03-11T07:00')
  await shop.open('/')
  await expect(button(page, 'Tutup kasir kemarin')).toBeVisible()
})

test('a custom item keeps what was typed until it is added', async ({ openShop, page }) => {
  await openShop()
  await button(page, 'Barang manual').tap()
  await page.getByLabel('Nama barang').fill(' Kardus ')
  await button(page, 'Masukkan ke keranjang').tap()
  await expect(page.getByRole('alert')).toHaveText('Wajib diisi')
  // Closing the sheet after the missing price was reported must not lose the name, which the
  // second visit relies on.
  await page.keyboard.press('Escape')

  await button(page, 'Barang manual').tap()
  await page.getByLabel('Harga').fill('3000')
  // Too small a quantity to be added. The sheet has to stay open, or the next quantity could not
  // be filled in.
  await page.getByLabel('Jumlah').fill('0,0004')
  await button(page, 'Masukkan ke keranjang').tap()
  await page.getByLabel('Jumlah').fill('1,5')
  await button(page, 'Masukkan ke keranjang').tap()
  // 1.5 × 3,000 is 4,500. After a successful add the sheet starts empty again.
  await expect(cartBar(page)).toHaveText(/^1,5.*Rp.4\.500/)
  await button(page, 'Barang manual').tap()
  await expect(page.getByLabel('Nama barang')).toHaveValue('')
})

test('a product with options is added once every required choice is made', async ({ openShop, page }) => {
  const shop = await openShop({ viewport: DESKTOP })
  const topping = await saveAddonGroup(shop.db, {
    ...{ id: null, name: 'Topping', isRequired: true, multiple: true, allowQty: true },
    options: ['Keju', 'Cokelat'].map((name) => ({
      id: null,
      name,
      price: 2000,
      isDefault: false,
      isAvailable: true,
    })),
  })
  const variants = [
    { name: 'Kecil', price: 10_000, stock: 0 },
    { name: 'Besar', price: 15_000, stock: 4 },
  ]
  await addProduct(shop.db, { name: 'Roti', trackStock: true, variants, addonGroupIds: [topping] })
  await shop.restart()

  await button(page, 'Roti').click()
  const sheet = page.getByRole('dialog')
  await expect(sheet.getByRole('radio', { name: 'Kecil' })).toBeDisabled()
  await expect(sheet.getByRole('alert')).toHaveText('Pilih varian dulu')
  await sheet.getByRole('radio', { name: 'Besar' }).click()
  await expect(sheet.getByRole('alert')).toHaveText('Lengkapi: Topping')
  await expect(button(sheet, /^Tambah/)).toBeDisabled()
  await sheet.getByRole('checkbox', { name: 'Keju' }).click()
  // One plus belongs to the topping and one to the bread, so both go to two: 2 × (15,000 + 2 ×
  // 2,000) = 38,000.
  for (const plus of await button(sheet, '+').all()) await plus.click()
  await button(sheet, /^Tambah · Rp.38\.000/).click()
  await expect(page.getByRole('region', { name: 'Keranjang' })).toContainText(/Roti · Besar.*Keju x2/)
  await expect(button(page, /^Bayar.*38\.000/)).toBeVisible()
})

test('the options of a dish stand still while what is required gets chosen', async ({ openShop, page }) => {
  await openShop({ edition: 'fnb', demo: true, viewport: { width: 360, height: 640 } })
  await button(page, 'Ayam Geprek').tap()
  const sheet = page.getByRole('dialog')
  await expect(sheet.getByRole('alert')).toHaveText('Lengkapi: Level pedas')
  const hot = sheet.getByRole('radio', { name: 'Pedas', exact: true })
  // The notice about the missing choice goes away once it is made. Comparing the position before
  // and after shows that the options did not shift under the finger.
  const before = await hot.boundingBox()
  await hot.tap()
  await expect(button(sheet, /^Tambah/)).toBeEnabled()
  expect(await hot.boundingBox()).toEqual(before)
})

test('the second half of a double tap on a sheet does not reach the tab below it', async ({
  openShop,
  page,
}) => {
  // The clock is moved ahead by an hour below, and the lock for idle time must not come in
  // between.
  await openShop({
    edition: 'fnb',
    demo: true,
    now: '2026-03-10T09:00',
    viewport: { width: 360, height: 640 },
    settings: { autoLockMinutes: 0 },
  })
  await button(page, 'Es Jeruk').click()
  const add = button(page, /^Tambah · Rp/)
  await expect(add).toBeEnabled()
  // However slow the machine, the second tap comes at once.
  await page.clock.pauseAt('2026-03-10T10:00')
  await add.tap()
  // A tap at bare coordinates, without the wait for an element that a locator makes. It lands near
  // the bottom edge, where the tabs lie once the sheet is gone.
  await page.touchscreen.tap(250, 600)
  await page.clock.runFor(1000)
  await expect(button(page, 'Kasir')).toHaveAttribute('aria-current', 'page')
  await expect(button(page, 'Lihat keranjang')).toBeVisible()
})

test('a product that is tapped twice is added twice, whatever its first tap moves or puts above it', async ({
  openShop,
  page,
}) => {
  const phone = { width: 360, height: 640 }
  const now = '2026-03-10T09:00'
  await openShop({ demo: true, now, viewport: phone, settings: { autoLockMinutes: 0 } })
  // However slow the machine, the second tap comes at once.
  await page.clock.pauseAt('2026-03-10T10:00')
  // Looks for the count on the tile of that product alone, so a 2 in the cart bar does not satisfy
  // it.
  const countOf = (name: string) =>
    page.locator('[data-row] > *').filter({ hasText: name }).getByText('2', { exact: true })

  // Under the bar of the cart, which comes with the first product.
  await page.touchscreen.tap(180, 520)
  await expect(cartBar(page)).toBeVisible()
  await page.clock.runFor(50)
  // A few pixels off and 50 ms later, as a finger would do it. By now the cart bar covers this
  // spot, yet the tap belongs to the tile.
  await page.touchscreen.tap(184, 516)
  await expect(countOf('Gula Pasir 1 kg')).toBeVisible()

  // In the corner, where the first one brings the minus.
  await page.clock.runFor(1000)
  const corner = await button(page, 'Beras Premium 5 kg').boundingBox()
  // Just inside the tile's corner. After the first tap the minus appears there, and a second tap
  // that reached it would take the product out again.
  const [x, y] = [(corner?.x ?? 0) + 16, (corner?.y ?? 0) + 16]
  await page.touchscreen.tap(x, y)
  await expect(button(page, '-').first()).toBeVisible()
  await page.clock.runFor(50)
  await page.touchscreen.tap(x, y)
  await expect(countOf('Beras Premium 5 kg')).toBeVisible()

  // Above the keyboard, which goes: the categories come to where the tile was.
  await page.getByRole('searchbox').fill('susu')
  await page.clock.runFor(1000)
  // Stands in for the on-screen keyboard, which leaves less height; the full size comes back
  // between the two taps.
  await page.setViewportSize({ width: 360, height: 340 })
  await expect(page.getByRole('navigation')).toBeHidden()
  await page.touchscreen.tap(180, 225)
  await page.setViewportSize(phone)
  await page.clock.runFor(50)
  await page.touchscreen.tap(180, 225)
  await expect(countOf('Susu Cokelat')).toBeVisible()

  // A busy device hears both before it has drawn anything that could catch the second.
  await page.getByRole('searchbox').fill('teh')
  await page.clock.runFor(1000)
  const tea = await page.getByRole('button', { name: /^Teh/ }).first().boundingBox()
  await page.evaluate(
    async ({ x, y }) => {
      // The target is looked up anew for each click. Awaiting null lets pending promise callbacks
      // run between them, but no frame is drawn.
      for (const detail of [1, 2]) {
        const tap = new MouseEvent('click', { bubbles: true, clientX: x, clientY: y, detail })
        document.elementFromPoint(x, y)?.dispatchEvent(tap)
        await null
      }
    },
    { x: (tea?.x ?? 0) + 16, y: (tea?.y ?? 0) + 16 },
  )
  await expect(countOf('Teh')).toBeVisible()
})

test('thumbs that overlap lose no tap, neither on products nor on the cash keys', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ viewport: { width: 360, height: 640 } })
  for (const name of ['Air', 'Beras', 'Gula', 'Kopi', 'Susu', 'Teh']) await addProduct(shop.db, { name })
  await shop.restart()
  // Playwright's own touchscreen taps with one finger, so overlapping touches are sent through the
  // DevTools protocol.
  const glass = await page.context().newCDPSession(page)
  /** The second is down before the first has left. */
  const tapBoth = async (spots: { x: number; y: number }[], meanwhile?: () => Promise<void>) => {
    const points = spots.map((spot, id) => ({ ...spot, id }))
    // At one time: on a busy machine a finger would lie there long enough for a long press.
    const timestamp = Date.now() / 1000
    const touch = (type: 'touchStart' | 'touchEnd', touchPoints: typeof points) =>
      glass.send('Input.dispatchTouchEvent', { type, touchPoints, timestamp })
    await touch('touchStart', points.slice(0, 1))
    // The list names each finger that is down, so the first is sent again along with the second;
    // the empty list at the end lifts both.
    await touch('touchStart', points)
    await meanwhile?.()
    await touch('touchEnd', [])
  }
  // The bar that comes with the first product lies over the second.
  const tiles = [60, 180].map((x) => ({ x, y: 520 }))
  await tapBoth(tiles)
  await expect(page.getByText('1', { exact: true })).toHaveCount(2)

  // What keeps double taps off may go while it is touched.
  await page.evaluate(() => {
    // A cover made by the test itself, so that one is certain to lie there when the thumbs come
    // down. It is removed before they lift, and both taps must still count.
    const cover = document.createElement('div')
    cover.dataset.tapCover = ''
    cover.style.cssText = 'position: fixed; inset: 0'
    document.body.append(cover)
  })
  const others = tiles.map(({ x }) => ({ x, y: 320 }))
  await tapBoth(others, () =>
    page.locator('[data-tap-cover]').evaluateAll((covers) => {
      for (const cover of covers) cover.remove()
    }),
  )
  // Two more products at one each, besides the two from before.
  await expect(page.getByText('1', { exact: true })).toHaveCount(4)

  await page.getByRole('button', { name: 'Barang manual' }).tap()
  const price = await page.getByLabel(/^Harga/).boundingBox()
  // One thumb lands above the sheet, the other on the price, which must get the focus all the
  // same. With both above it, the sheet closes.
  await tapBoth([
    { x: 180, y: 20 },
    { x: (price?.x ?? 0) + 40, y: (price?.y ?? 0) + 20 },
  ])
  await expect(page.locator('input:focus-visible')).toHaveAccessibleName(/^Harga/)
  await tapBoth(tiles.map(({ x }) => ({ x, y: 20 })))
  await expect(page.getByRole('dialog')).toBeHidden()

  await fillCart(shop, cartWith([{ price: 12_000 }]))
  await shop.open('/payment')
  const keys = await Promise.all(['5', '000'].map((key) => button(page, key).boundingBox()))
  await tapBoth(keys.map((box) => ({ x: (box?.x ?? 0) + 20, y: (box?.y ?? 0) + 20 })))
  // Both keys count, and in the order they were pressed: a lost or swapped "000" would leave just
  // 5.
  await expect(page.getByText('Rp 5.000', { exact: true })).toBeVisible()
})

test('a container goes out against an empty or for a deposit', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'agen' })
  // Two pieces reach the wholesale quantity, so they cost 2 × 18,000 = 36,000, with a deposit of 2
  // × 30,000 = 60,000.
  const prices = { price: 20_000, grosirPrice: 18_000, grosirMinQty: 2 }
  await addProduct(shop.db, { name: 'Galon', ...prices, container: { deposit: 30_000, emptyStock: 0 } })
  await shop.restart()
  await button(page, 'Galon').tap()
  const sheet = page.getByRole('dialog')
  await expect(sheet).toContainText('Perlu pelanggan')
  await sheet.getByRole('radio', { name: 'Beli kemasan baru' }).tap()
  await button(sheet, 'Tambah').tap()
  await button(sheet, /^Tambah · Rp.36\.000 \+ jaminan Rp.60\.000/).tap()
  // The bar shows the goods alone; the deposit is not part of this total.
  await expect(cartBar(page)).toHaveText(/^2.*Rp.36\.000/)
})

test('a unit that is sold whole takes a whole quantity', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'bangunan' })
  const units = [{ name: 'sak', factor: 40, price: 60_000, allowDecimal: false }]
  await addProduct(shop.db, { name: 'Semen', unit: 'kg', price: 2000, stock: 400, units })
  await shop.restart()
  await button(page, 'Semen').tap()
  const sheet = page.getByRole('dialog')
  // Two commas make no number, so it counts as 0 and cannot be added.
  await sheet.getByLabel('Jumlah').fill('1,2,3')
  await expect(button(sheet, /^Tambah 0 kg/)).toBeDisabled()
  await sheet.getByLabel('Jumlah').fill('2,5')
  await expect(button(sheet, /^Tambah 2,5 kg · Rp.5\.000/)).toBeEnabled()
  // The 2,5 that was typed for kilos becomes 3 whole sacks: 3 × 40 kg is 120 kg of stock, and 3 ×
  // 60,000 is 180,000.
  await sheet.getByRole('radio', { name: /^sak/ }).tap()
  await expect(sheet).toContainText('Mengurangi stok 120 kg')
  await button(sheet, /^Tambah 3 sak/).tap()
  await expect(cartBar(page)).toHaveText(/^3.*Rp.180\.000/)

  await button(page, 'Semen').tap()
  await expect(sheet).toBeVisible()
  // Typed without tapping the field, so the opened sheet must take the keys itself. The line break
  // presses Enter and adds 2.5 kg for 5,000.
  await page.keyboard.type('2,5\n', BY_HAND)
  await expect(cartBar(page)).toHaveText(/Rp.185\.000/)
  await expect(sheet).toBeHidden()

  // The search takes the next name at once.
  for (const text of ['sem\n', '1\n', 'sem\n', '1\n']) {
    await page.keyboard.type(text, BY_HAND)
    await expect(sheet).toBeVisible({ visible: text !== '1\n' })
  }
  await expect(cartBar(page)).toHaveText(/Rp.189\.000/)
})

test('in every look and view no price is cut, and a tap moves no tile', async ({ openShop, page }) => {
  const shop = await openShop()
  const name = 'Sepeda Motor Listrik Roda Tiga Edisi Terbatas Warna Merah'
  const categoryId = await createCategory(shop.db, 'Kendaraan')
  // A long name with nine-digit prices is the tight case. It shows a regular and a discounted
  // price, and with the tea's one that makes the three prices counted below.
  await addProduct(shop.db, { name, categoryId, price: 999_999_999, discountPrice: 987_654_321, stock: 3 })
  await addProduct(shop.db, { name: 'Teh', price: 125_000, grosirPrice: 110_000, grosirMinQty: 10 })
  await shop.restart()

  // Each theme is tried with its own view, and the three fixed views are tried in one theme.
  const looks = [
    ...POS_THEME_IDS.map((posTheme) => ({ posTheme, cashierView: 'theme' })),
    ...['thumbnail', 'list', 'compact'].map((cashierView) => ({ posTheme: 'modern', cashierView })),
  ]
  // Faults are gathered and not thrown at once, so one run names each combination that fails.
  const faults: string[] = []
  for (const viewport of [PHONE, DESKTOP]) {
    await page.setViewportSize(viewport)
    for (const look of looks) {
      await shop.changeSettings(look)
      await shop.open('/')
      const found = await page.evaluate(tapAndMeasure)
      faults.push(...found.map((fault) => `${Object.values(look)} at ${viewport.width}: ${fault}`))
      // Not every kind of tile has a minus.
      await shop.changeSettings({ cashierView: 'compact' })
      await button(page, '-').dispatchEvent('click')
    }
  }
  expect(faults).toEqual([])
})

/** Runs in the page: puts the first product into the cart, and tells what is wrong then. */
async function tapAndMeasure(): Promise<string[]> {
  // Playwright sends the source of this function into the page, so it can use nothing from the
  // module around it.
  const all = (selector: string) => [...document.querySelectorAll<HTMLElement>(selector)]
  const heights = () =>
    all('[data-row]')
      .map((row) => row.offsetHeight)
      .join()
  const before = heights()
  all('[data-row] button')[0]?.click()
  // One frame is awaited so that the tile has been redrawn with its count before anything is
  // measured.
  await new Promise(requestAnimationFrame)
  // The struck-out regular price counts too, hence the s element.
  const prices = all('[data-row] :is(span, s)').filter(({ textContent }) => /^Rp.\d/.test(textContent))
  const faults = [
    prices.length !== 3 && `${prices.length} prices`,
    heights() !== before && `rows of ${before} became ${heights()}`,
    ...prices.map((price) => {
      const tile = price.closest('[data-row] > *')?.getBoundingClientRect()
      const { left, right } = price.getBoundingClientRect()
      // Cut means reaching past the side of its tile or being wider than its own box; one pixel is
      // allowed for rounding.
      const isCut =
        !tile || left < tile.left || right > tile.right || price.scrollWidth > price.clientWidth + 1
      return isCut && `${price.textContent} is cut`
    }),
  ]
  // A check that found nothing wrong yields false, so what remains are the messages.
  return faults.filter((fault) => fault !== false)
}
