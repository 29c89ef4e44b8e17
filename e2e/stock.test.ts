/*
 * Tests how stock comes in, is counted, taken out and written off, by mouse, keyboard and scanner.
 * Products, and in places batches or a sale, are put into the database by fixtures. The pages are
 * then worked as a user would, with double clicks, slips and interruptions, and the result is read
 * from the page or the database. Dates of expiry are judged against the clock given as `now`, so
 * the day counts hold only for that date.
 */
import { expect, type Page } from '@playwright/test'
import { addProduct, readProduct, receiveStock, variantsOf } from '../src/catalog/testing/catalog-fixtures'
import { lineOf, sell } from '../src/sales/testing/sale-fixtures'
import { BY_HAND, pressUntil, scan } from './rig/counter'
import { DESKTOP } from './rig/device'
import { unlock } from './rig/steps'
import { test } from './rig/test'

const now = '2026-03-10T09:00'

test('goods come in by the sack, once, and are counted again', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'bangunan', language: 'en', settings: { costMethod: 'AVERAGE' } })
  // A sack holds 40 kg, while stock and cost are kept per kg.
  const units = [{ name: 'sak', factor: 40 }]
  const { id } = await addProduct(shop.db, { name: 'Semen', unit: 'kg', stock: 80, costPrice: 1000, units })
  await shop.open(`/stock/${id}`)
  // A date that February doesn't have. Together with the missing quantity it must give two
  // messages at once, in the order of the fields.
  await field(page, 'Expiry date').fill('2026-02-30')
  await button(page, 'Save').click()
  await expect(page.getByRole('alert')).toHaveText(['Enter the quantity as a number.', /^Not a valid date/])

  await radio(page, 'sak').click()
  // Two sacks are 80 kg, and 48,000 a sack is 1,200 a kg. With the 80 kg in stock at 1,000 the
  // average is (80,000 + 96,000) / 160 = 1,100.
  await field(page, 'Quantity received').fill('2')
  await field(page, 'Purchase price').fill('48000')
  await field(page, 'Expiry date').fill('31/12/2026')
  await expect(page.getByText('= 80 kg · After saving: 160 kg')).toBeVisible()
  await expect(page.getByText('Cost now Rp 1.000 · Cost after this Rp 1.100')).toBeVisible()
  // A double click must save one delivery. Two would bring the stock to 240.
  await button(page, 'Save').dblclick()
  await expect(page.getByText(/@ Rp 1.200 per unit · Expires 31 Dec 2026/)).toBeVisible()
  await expect(page.getByText('Stock saved.')).toBeInViewport()
  await expect(page.getByRole('alert')).toHaveCount(0)
  expect(await readProduct(shop.db, id)).toMatchObject({ stock: 160, costPrice: 1100 })

  await radio(page, 'Recount').click()
  // Zero is a valid count, not an empty field: it takes the whole 160 out.
  await field(page, 'Actual quantity').fill('0')
  await button(page, 'Save').click()
  await expect(page.getByText('-160', { exact: true })).toBeVisible()
  await shop.expectBalancedBooks()
})

test('a variant is stocked by batch, and its batch is noted, counted and taken out', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'obat', language: 'en', now })
  const product = await addProduct(shop.db, {
    name: 'Sirup',
    stock: 0,
    variants: [{ name: '60 ml' }, { name: '100 ml', stock: 2, costPrice: 500 }],
    obat: { drugClass: null, bpomNo: null, ingredients: null, trackExpiry: true },
  })
  await shop.open(`/stock/${product.id}`)
  await field(page, 'Quantity received').fill('10')
  // A quantity has been typed for the other variant, so the change is held back with a warning.
  // The second click of a double click must not pass for a confirmation.
  await radio(page, '100 ml · 2').dblclick()
  await expect(page.getByRole('alert')).toHaveText(/^The quantity for 60 ml is not saved/)
  await expect(radio(page, '60 ml · 0')).toBeChecked()
  // A deliberate later press does change the variant, and the typed quantity goes along.
  await pressUntil(radio(page, '100 ml · 2'), page.getByRole('radio', { name: '100 ml · 2', checked: true }))
  await expect(field(page, 'Quantity received')).toHaveValue('10')
  await button(page, 'Save').click()
  // The product tracks expiry, so neither the batch number nor the date may be left out.
  await expect(page.getByRole('alert')).toHaveText([/batch number from/, /expiry date from/])
  await field(page, 'Batch / lot').fill('B1')
  // Eight digits without separators are read as year, month and day: 11 March 2026, the day after
  // `now`.
  await field(page, 'Expiry date').fill('20260311')
  await button(page, 'Save').click()
  await expect(page.getByText('1 day left')).toBeVisible()

  await button(page, 'Batch B1').click()
  await button(page, 'Discount note').click()
  await page.getByRole('dialog').getByRole('textbox').fill('30% off')
  await page.keyboard.press('Enter')
  await expect(page.getByText('Note saved.')).toBeVisible()
  await button(page, 'Batch B1').click()
  // Goes into another action and back, to see that the note's dialog still shows the saved text
  // afterwards.
  await button(page, 'Return to supplier').click()
  await button(page, 'Back', 'dialog').click()
  await button(page, 'Discount note').click()
  await expect(page.getByRole('dialog').getByRole('textbox')).toHaveValue('30% off')
  await button(page, 'Back', 'dialog').click()
  await button(page, 'Recount this batch').click()
  // The batch holds the 10 received, so 11 is a difference of +1.
  await field(page, 'Quantity on the shelf').fill('11')
  await button(page, 'Save', 'dialog').click()
  await expect(page.getByText('Difference of +1 pcs saved.')).toBeVisible()

  // The page and the dialog each have a button of this name. The first opens the dialog, the
  // second does the work.
  await button(page, 'Take stock out', 'main').click()
  await field(page, 'Quantity out').fill('3')
  await button(page, 'Take stock out', 'dialog').dblclick()
  // Cost is 500 a piece, so 3 pieces are worth 1,500, and the double click counts once.
  await expect(page.getByText('3 pcs taken out · cost value Rp 1.500')).toBeVisible()
  await expect(page.getByText('Stock without a batch')).toHaveCount(0)
  // 2 without a batch + 10 received + 1 from the recount - 3 taken out = 10. The 2 without a batch
  // are gone, as the check above shows.
  expect(await variantsOf(shop.db, product)).toMatchObject([{ stock: 0 }, { stock: 10 }])
  await shop.expectBalancedBooks()

  await button(page, 'Print labels for the 10 received').click()
  await expect(page).toHaveURL(/labels\/.*qty=10&variantId=.+&expiry=\d+/)
  await shop.open('/expiry')
  await page.getByRole('button', { name: 'Sirup · 100 ml' }).click()
  await page.getByRole('button', { name: /^Open the item/ }).click()
  // The way from the expiry list must lead to the variant of that batch, not to the first one.
  await expect(radio(page, '100 ml · 10')).toBeChecked()
})

test('a cashier writes off an expired batch, and is offered no closed page', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'obat', language: 'en', role: 'CASHIER', now })
  const product = await addProduct(shop.db, { name: 'Parasetamol', stock: 0, costPrice: 3000 })
  // Seen from 10 March these are 3 days past, today, 31 days ahead and far off. The page is
  // expected to leave out the last.
  for (const day of ['03-07', '03-10', '04-10', '12-01']) {
    // A time without a zone is read as local, so each batch expires at midnight where the test
    // runs.
    await receiveStock(shop.db, product, { qty: 4, batchNo: day, expiryAt: Date.parse(`2026-${day}T00:00`) })
  }
  await shop.open('/expiry')
  const chips = page.getByText(/^(today|\d+ days (ago|left))$/)
  await expect(chips).toHaveText(['3 days ago', 'today', '31 days left'])
  await radio(page, 'Expired').click()
  await page.getByRole('button', { name: 'Parasetamol' }).click()
  await expect(button(page, 'Write off as expired')).toBeVisible()
  // The way to the stock page and to the labels is closed to a cashier, so neither button may be
  // offered.
  await expect(page.getByRole('button', { name: /Open the item|Print labels/ })).toHaveCount(0)
  await button(page, 'Write off as expired').click()
  // One more than the batch holds. The refusal must keep the dialog open for the right number.
  await field(page, 'Quantity out').fill('5')
  await button(page, 'Take stock out').click()
  await expect(page.getByRole('alert')).toHaveText(/no more than what is left/)
  await field(page, 'Quantity out').fill('4')
  await button(page, 'Take stock out').click()
  await expect(page.getByText('4 pcs taken out · cost value Rp 12.000')).toBeVisible()
  // The list is still narrowed to expired goods. The batch that expires today is not among them,
  // so nothing is left to show.
  await expect(page.getByRole('heading', { name: 'Nothing is close to expiring' })).toBeVisible()
  await shop.expectBalancedBooks()
})

test('the shelf is counted from the keyboard, and no row leaves while it is typed in', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ language: 'en', viewport: DESKTOP, now })
  for (const name of ['Beras', 'Gula', 'Kopi', 'Teh'])
    await addProduct(shop.db, { name, stock: 10, sku: `X-${name}` })
  await shop.open('/stock/opname')
  await expect(button(page, 'Type a count first')).toBeDisabled()
  // With this filter a row stops matching as soon as it has a count. It must stay nevertheless
  // while the typing goes on, or the next number would end up in the wrong row.
  await radio(page, 'Not counted').click()
  await field(page, 'Real count for Beras').click()
  // Enter moves to the next product. Against a stock of 10 each, 12,5 is 2.5 more, 10 matches, and
  // -8 loses its sign and is 2 less. The last entry is not accepted as a number.
  await page.keyboard.type('12,5\n10\n-8\n1.250,5', BY_HAND)
  await expect(page.getByText(/^(Off by|Matches)/)).toHaveText([
    'Off by +2.5 pcs',
    'Matches',
    'Off by -2 pcs',
  ])
  // It stays uncounted, and keeps none of the others from being saved.
  await expect(field(page, 'Real count for Teh')).toHaveAttribute('aria-invalid', 'true')
  // Leaving the fields lets the filter take effect: the three counted rows go, and the one for Teh
  // remains.
  await page.getByRole('searchbox').click()
  await expect(page.getByRole('textbox')).toHaveCount(1)
  await radio(page, 'Different').click()
  // Matches the code X-Kopi despite the small letters. Sugar has no such code, and rice differs
  // but doesn't match the search.
  await page.getByRole('searchbox').fill('x-k')
  await expect(page.getByRole('textbox')).toHaveCount(1)
  await expect(page.getByRole('textbox')).toHaveValue('8')

  // All three counts are saved, though the search shows only one of them.
  await button(page, 'Save count (3 products)').click()
  await expect(page.getByRole('dialog')).toContainText('(2 differ)')
  await button(page, 'Save').click()
  await expect(page.getByText('3 products counted, 2 changed.')).toBeVisible()
  // Sugar matched its stock, so it is counted but leaves no movement.
  expect(await shop.db.getAll(`SELECT qty_delta, note FROM stock_movements WHERE type = 'ADJUST'`)).toEqual([
    { qty_delta: 2.5, note: 'Stock count 10/03/2026' },
    { qty_delta: -2, note: 'Stock count 10/03/2026' },
  ])
})

// A scanner types like a keyboard, so digits typed after a scan could run on into the number of
// the product before. Checked first on the count page, then on the page that receives goods.
test('what is typed after a refused scan joins no number of the good before', async ({ openShop, page }) => {
  const shop = await openShop({ viewport: DESKTOP })
  await addProduct(shop.db, { name: 'Biskuit', barcode: '8990001', stock: 16 })
  const tea = await addProduct(shop.db, { name: 'Teh', barcode: '8990002', stock: 42 })
  const biscuits = field(page, 'Jumlah sebenarnya Biskuit')
  const teas = field(page, 'Jumlah sebenarnya Teh')
  await shop.open('/stock/opname')
  await scan(page, '8990001')
  await expect(biscuits).toBeFocused()
  await page.keyboard.type('20', BY_HAND)
  // No product has this code. The field of the biscuits must lose the focus, or the 7 typed next
  // would turn 20 into 207.
  await scan(page, '8990009')
  await expect(page.getByText('Kode 8990009 tidak ada di daftar produk')).toBeVisible()
  await page.keyboard.type('7', BY_HAND)
  await expect(biscuits).toHaveValue('20')
  // Whoever has gone on to another count before the answer stays there.
  await biscuits.click()
  // Holding the database keeps the scanned code from being looked up until the callback ends. In
  // the meantime the user has moved to the tea and begun a number.
  await shop.db.exclusiveTransaction(async () => {
    await scan(page, '8990008')
    await teas.click()
    await page.keyboard.type('4', BY_HAND)
  })
  await expect(page.getByText('Kode 8990008 tidak ada di daftar produk')).toBeVisible()
  await page.keyboard.type('2', BY_HAND)
  // The 4 from before the answer and the 2 from after it stand together, so the refusal took no
  // focus away from the tea.
  await expect(teas).toHaveValue('42')

  await shop.open(`/stock/${tea.id}`)
  // The first round scans right after a quantity is typed, the second after Enter has been pressed
  // in that field. In both, the other product must wait until this one is saved.
  for (const typed of ['24', '\n']) {
    await field(page, 'Jumlah masuk').click()
    await page.keyboard.type(typed, BY_HAND)
    await scan(page, '8990001')
    await expect(page.getByText('Simpan dulu yang ini, lalu scan Biskuit lagi.')).toBeVisible()
    // The text may still be that of the scan before.
    await expect(page.locator('input:focus')).toHaveCount(0)
    // Without focus these digits must go nowhere, neither behind the 24 nor into the price.
    await page.keyboard.type('48', BY_HAND)
    await expect(field(page, 'Jumlah masuk')).toHaveValue('24')
    await expect(field(page, 'Harga beli')).toHaveValue('')
  }
})

test('a count outlives the lock and the way back, until it is saved or its stock moves', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ now, settings: { idleLockMinutes: 1 } })
  const product = await addProduct(shop.db, { stock: 10 })
  await shop.open('/stock/opname')
  await page.getByRole('textbox').fill('7')
  // Two minutes on a clock that locks after one.
  await page.clock.fastForward('02:00')
  await unlock(page)
  await shop.open('/stock/opname')
  await expect(page.getByRole('textbox')).toHaveValue('7')
  await button(page, 'Kembali').click()
  // Waits until the page has really been left, so that the next opening builds it anew.
  await expect(page.getByRole('textbox')).toHaveCount(0)
  await shop.open('/stock/opname')
  await expect(page.getByRole('textbox')).toHaveValue('7')
  await button(page, 'Simpan hitungan (1 produk)').click()
  await button(page, 'Simpan').click()
  await button(page, 'Selesai').click()
  await expect(button(page, 'Selesai')).toHaveCount(0)
  await shop.open('/stock/opname')
  // A saved count is used up and must not be offered again.
  await expect(page.getByRole('textbox')).toHaveValue('')

  await page.getByRole('textbox').fill('6')
  await button(page, 'Kembali').click()
  await expect(page.getByRole('textbox')).toHaveCount(0)
  // The sale changes the stock on which the 6 was based, so the kept count no longer holds and
  // must be dropped.
  await sell(shop.db, { lines: [lineOf(product)] })
  await shop.open('/stock/opname')
  await expect(page.getByRole('textbox')).toHaveValue('')
})

/**
 * `within` is needed where a dialog and the page below it have buttons of the same name.
 */
function button(page: Page, name: string, within?: 'dialog' | 'main') {
  return (within ? page.getByRole(within) : page).getByRole('button', { name, exact: true })
}
/**
 * The name includes the stock shown beside a variant, so it changes with each booking: '100 ml ·
 * 2' later becomes '100 ml · 10'.
 */
const radio = (page: Page, name: string) => page.getByRole('radio', { name, exact: true })
const field = (page: Page, name: string) => page.getByRole('textbox', { name })
