/*
 * Drives the settings pages in a browser and checks what each change leaves behind, on the page
 * and, in many places, in the shop's database. A test opens its shop through the `openShop`
 * fixture, which may be called once in a test, and goes from page to page with `shop.open`. Input
 * comes from the page's own controls, while the stores from `src` are called with `shop.db` to
 * read what was really saved. Problems in the page fail a test at its end through the `problems`
 * fixture, unless the test has allowed them.
 */
import { expect, type Page } from '@playwright/test'
import { addProduct } from '../src/catalog/testing/catalog-fixtures'
import { getOwner, listCashiers } from '../src/core/access/user-store'
import { loadSettings } from '../src/core/shop/settings-store'
import { listBankAccounts } from '../src/sales/payment/bank-account-store'
import { OWNER_PIN, typePin, unlock } from './rig/steps'
import { test } from './rig/test'

test('an empty shop gets its demo data after a plain question', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'obat' })
  await shop.open('/settings')
  await button(page, 'Isi data contoh').click()
  // Clicked twice on purpose: the counts and the books below must be those of one filling.
  await button(page, 'Isi data').dblclick()
  // A ratio of 1 asks for the whole message in the window, so one that needs scrolling to be read
  // fails.
  await expect(page.getByText(/9 produk, 16 batch/)).toBeInViewport({ ratio: 1 })
  await shop.expectBalancedBooks()
})

// Runs the same filling twice. The first run is made to fail half way and must leave the shop's
// own product alone, the second must replace it.
test('a shop with records is replaced only after the PIN, and a failure leaves it as it was', async ({
  openShop,
  page,
  problems,
}) => {
  const shop = await openShop()
  await addProduct(shop.db, { name: 'Milik sendiri' })
  const names = async () =>
    (await shop.db.getAll<{ name: string }>('SELECT name FROM products')).map(({ name }) => name)
  // Makes each insert into `expenses` abort, so the filling breaks off inside the database.
  // Whatever it had deleted or written by then has to be undone for the names below to match.
  await shop.db.exec(
    "CREATE TRIGGER full BEFORE INSERT ON expenses BEGIN SELECT RAISE(ABORT, 'Disk is full'); END",
  )
  // The `problems` fixture expects an empty list when the test ends, so the error provoked here
  // has to be allowed before it occurs.
  problems.allow(/Disk is full/)
  await shop.open('/settings')

  await button(page, 'Isi data contoh').click()
  await expect(page.getByRole('heading', { name: 'Hapus semua data?' })).toBeVisible()
  // A wrong PIN must leave the pad open: the right one is typed next with no click between them.
  await typePin(page, '905173')
  await expect(page.getByText('PIN salah.')).toBeVisible()
  await typePin(page, OWNER_PIN)
  await expect(page.getByText('Gagal mengisi data contoh.')).toBeVisible({ timeout: 60_000 })
  expect(await names()).toEqual(['Milik sendiri'])

  // With the trigger still there the second filling would fail like the first.
  await shop.db.exec('DROP TRIGGER full')
  await button(page, 'Isi data contoh').click()
  await typePin(page, OWNER_PIN)
  await expect(page.getByRole('progressbar', { name: 'Mengisi data…' })).toBeVisible()
  await expect(page.getByText(/20 produk/)).toBeVisible({ timeout: 60_000 })
  // The own product is gone. Had the demo data been added to it, there would be 21 names.
  expect(await names()).toHaveLength(20)
  expect(await shop.db.getFirst('SELECT data FROM product_images')).toEqual({
    data: expect.stringMatching(/^data:image\/jpeg;base64,/),
  })
  await shop.expectBalancedBooks()
})

test('two cashiers never get one PIN, and a removed one gives it back', async ({ openShop, page }) => {
  const shop = await openShop({ language: 'en' })
  // Gives each cashier the same PIN, so the second call is refused as long as the first cashier
  // exists.
  const add = async (name: string) => {
    await button(page, 'Add cashier').click()
    await page.getByLabel('Cashier name').fill(name)
    // The letter among the digits must not keep the form from being saved.
    await page.getByLabel('Cashier PIN').fill('73a0518')
    await page.getByRole('textbox', { name: 'Commission' }).fill('2,5')
    // Nothing that this shop sells has a duration.
    await expect(page.getByRole('radio', { name: 'Service items only' })).toHaveCount(0)
    // Both clicks are made in one call inside the page, with no trip back to the test between
    // them. That leaves less time to disable the button than two clicks by Playwright would.
    await button(page, 'Save cashier').evaluate((save: HTMLElement) => [save.click(), save.click()])
  }
  await shop.open('/settings/staff')
  await add('Budi')
  await expect(page.getByRole('button', { name: 'Budi' })).toContainText('Cashier · 2.5% of Net sales')
  await add('Siti')
  await expect(page.getByRole('alert')).toHaveText(/already uses this PIN/)
  // `toMatchObject` also compares the length of an array, so this proves that Siti was not saved
  // and Budi not saved twice. The rate is kept in hundredths of a percent: 2.5 becomes 250.
  expect(await listCashiers(shop.db)).toMatchObject([{ name: 'Budi', commissionRate: 250 }])

  // The refused form is still open and has to be closed before Budi can be reached.
  await button(page, 'Cancel').click()
  await page.getByRole('button', { name: 'Budi' }).click()
  await button(page, 'Remove cashier').click()
  await button(page, 'Delete').click()
  await expect(page.getByText('No cashiers yet')).toBeVisible()
  await add('Siti')
  await expect(page.getByRole('button', { name: 'Siti' })).toBeVisible()
})

// Changes the owner's PIN, adds the first cashier, then locks the app and enters once as each of
// them.
test("the owner's PIN changes only for the old one, and a first cashier can enter at once", async ({
  openShop,
  page,
}) => {
  const [newPin, cashierPin] = ['617294', '730518']
  const shop = await openShop()
  await shop.open('/settings/security')
  await button(page, 'Ganti PIN').click()
  // The new PIN is typed where the old one is asked for, and must be refused.
  await typePin(page, newPin)
  await expect(page.getByText('PIN salah')).toBeVisible()
  await typePin(page, OWNER_PIN)
  // Each heading is awaited before typing, or the first digits could land on the pad of the step
  // before.
  for (const step of ['Buat PIN baru', 'Ulangi PIN']) {
    await page.getByRole('heading', { name: step }).waitFor()
    await typePin(page, newPin)
  }
  await expect(page.getByText('PIN berhasil diganti')).toBeVisible()

  await shop.open('/settings/staff')
  await button(page, 'Tambah kasir').click()
  await page.getByLabel('Nama kasir').fill('Budi')
  await page.getByLabel('PIN kasir').fill(cashierPin)
  await button(page, 'Simpan kasir').click()
  await expect(page.getByRole('button', { name: 'Budi' })).toBeVisible()
  // The lock screen takes nothing but a PIN, so the PIN alone decides whose name the menu shows
  // afterwards.
  for (const [pin, user] of [
    [cashierPin, 'Budi'],
    [newPin, 'Rina'],
  ] as const) {
    await (await shop.bridge()).evaluate((app) => app.lock())
    await unlock(page, pin)
    await shop.open('/more')
    await expect(page.getByText(`${user} · Pocko Retail`)).toBeVisible()
  }
})

test('tax and rounding reach the settings, a wrong rate does not', async ({ openShop, page }) => {
  const shop = await openShop({ language: 'en' })
  await shop.open('/settings/tax')
  await page.getByRole('switch', { name: /^Charge VAT/ }).click()
  await page.getByRole('switch', { name: /^Service charge/ }).click()
  await page.getByLabel('VAT percent').fill('12,5')
  // More than 100 percent, so this field is refused. The VAT rate and the rounding filled in
  // around it are valid.
  await page.getByLabel('Service charge percent').fill('101')
  await page.getByRole('radio', { name: 'Rp 500' }).click()
  await button(page, 'Save').click()
  await expect(page.getByLabel('Service charge percent')).toHaveAttribute('aria-invalid', 'true')
  // One wrong field holds back the whole form: the valid 12.5 and 500 are not saved either.
  expect(await loadSettings(shop.db)).toMatchObject({ taxRate: 0, cashRounding: 0 })

  // With the service charge switched off, its wrong rate no longer stands in the way, and 0 is
  // saved in place of 101.
  await page.getByRole('switch', { name: /^Service charge/ }).click()
  await button(page, 'Save').click()
  await expect(button(page, 'Saved')).toBeVisible()
  expect(await loadSettings(shop.db)).toMatchObject({
    taxRate: 12.5,
    serviceChargeRate: 0,
    cashRounding: 500,
  })
  // After a restart the value has to come from the database, not from what the page still held. It
  // is shown with a decimal comma in English too.
  await shop.restart()
  await shop.open('/settings/tax')
  await expect(page.getByLabel('VAT percent')).toHaveValue('12,5')
})

test('a bank account is added once, changed, and deleted from under its form', async ({ openShop, page }) => {
  const shop = await openShop({ language: 'en' })
  await shop.open('/settings/payments')
  await page.getByRole('radio', { name: 'BRI' }).click()
  // Only four digits once the hyphen is left out, fewer than the six that are needed.
  await page.getByLabel('Account / phone number').fill('12-34')
  await page.getByLabel('Account holder').fill(' Rina ')
  await button(page, 'Add').click()
  await expect(page.getByRole('alert')).toHaveText('Enter 6–20 digits.')
  // Hyphen, dot and space are dropped, which leaves the ten digits 1234567890. The page shows them
  // in groups of four.
  await page.getByLabel('Account / phone number').fill('12-34.5678 90')
  // Two clicks in one call again. The list read further down must hold a single account.
  await button(page, 'Add').evaluate((add: HTMLElement) => [add.click(), add.click()])
  await expect(page.getByText('1234 5678 90')).toBeVisible()
  await expect(page.getByLabel('Account holder')).toHaveValue('')

  await button(page, 'Edit').click()
  await page.getByLabel('Account holder').fill('Rina Wati')
  await page.keyboard.press('Enter')
  await expect(button(page, 'Add')).toBeVisible()
  expect(await listBankAccounts(shop.db)).toMatchObject([
    { bankName: 'BRI', accountNo: '1234567890', accountName: 'Rina Wati' },
  ])

  // The account is deleted while the form is editing it. The form must let go of it, which the
  // empty holder field at the end shows.
  await button(page, 'Edit').click()
  await button(page, 'Delete').click()
  // The page's own button has the same name, so the one that confirms is looked up inside the
  // dialog.
  await page.getByRole('dialog').getByRole('button', { name: 'Delete' }).click()
  await expect(page.getByText('No accounts yet.')).toBeVisible()
  await expect(page.getByLabel('Account holder')).toHaveValue('')
})

test('the logo is kept at once, the profile by its button', async ({ openShop, page }) => {
  const shop = await openShop({ language: 'en' })
  await shop.open('/settings/shop')
  await page.getByLabel('Shop name').fill(' Toko Maju ')
  await page.getByLabel('Owner name').fill('Rina Wati')
  // The wait starts before the click and is awaited after it. Started later, it could miss the
  // event.
  const chooser = page.waitForEvent('filechooser')
  await button(page, 'Choose photo').click()
  await (await chooser).setFiles('assets/editions/retail/icon-192.png')
  await button(page, 'Use photo').click()
  await expect(page.getByRole('img', { name: 'Shop logo' })).toBeVisible()
  // The picture is stored without a press of Save, while the shop name typed earlier is still the
  // old one in the database.
  expect(await loadSettings(shop.db)).toMatchObject({
    shopName: 'Warung Bu Rina',
    shopLogo: expect.stringMatching(/^data:image\/png/),
  })

  await button(page, 'Remove logo').click()
  await button(page, 'Delete').click()
  await button(page, 'Save').click()
  await expect(button(page, 'Saved')).toBeVisible()
  // Save keeps the name without the spaces typed around it.
  expect(await loadSettings(shop.db)).toMatchObject({ shopName: 'Toko Maju', shopLogo: '' })
  expect(await getOwner(shop.db)).toMatchObject({ name: 'Rina Wati' })
})

test('rules of the points outlast switching membership off and on', async ({ openShop, page }) => {
  const shop = await openShop({ language: 'en', settings: { membershipEnabled: 1 } })
  await shop.open('/settings/membership')
  // Left empty and not saved before the switch goes off. It is stored as 0 at the end, when the
  // rules are saved.
  await page.getByLabel('spent earns 1 point').fill('')
  await page.getByRole('switch').click()
  await expect(button(page, 'Save points rules')).toBeHidden()
  await page.getByRole('switch').click()
  // The dot after Rp stands for whatever kind of space the page prints. The sum fits the stored
  // value of a point: 50 × 100 = 5,000.
  await expect(page.getByText(/^50 points = Rp.5.000 off$/)).toBeVisible()
  await button(page, 'Save points rules').click()
  await expect(button(page, 'Saved')).toBeVisible()
  expect(await loadSettings(shop.db)).toMatchObject({
    membershipEnabled: 1,
    pointsEarnPer: 0,
    pointValue: 100,
  })
})

/**
 * The exact name keeps 'Save' from matching 'Saved' or 'Save points rules'. The constant may stand
 * below the tests because their bodies run after the whole module has loaded.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
