/*
 * Makes a whole sale without pointer or touch, once on a phone and once on a desktop. The steps
 * run in order on one page, and each starts from the focus and the cart that the step before left
 * behind. Movement goes through tabTo(), which presses one key at a time and checks after each
 * press that the focused element can be seen and is marked; press() adds the Enter. A control that
 * is hard to reach therefore fails the test even if it works once reached.
 */
import { expect, type Locator, type Page } from '@playwright/test'
import { addProduct } from '../src/catalog/testing/catalog-fixtures'
import { expectAccessible } from './rig/accessibility'
import { BY_HAND, button, field, radio } from './rig/counter'
import { DESKTOP, PHONE } from './rig/device'
import { OWNER_PIN } from './rig/steps'
import { test } from './rig/test'

for (const [size, viewport] of Object.entries({ phone: PHONE, desktop: DESKTOP })) {
  test(`a sale is made with the keyboard alone on a ${size}`, async ({ openShop, page }) => {
    const shop = await openShop({ viewport })
    const { keyboard } = page
    const search = page.getByRole('searchbox')
    // More than anybody would tab through on the way to the cart.
    for (let count = 0; count < 30; count++) await addProduct(shop.db, { name: `Teh ${count}` })
    await addProduct(shop.db, { name: 'Beras', price: 9000 })
    const variants = [
      { name: 'Kecil', price: 10_000, stock: 4 },
      { name: 'Besar', price: 15_000, stock: 4 },
    ]
    await addProduct(shop.db, { name: 'Roti', trackStock: true, variants })

    await test.step('unlock and open the shift', async () => {
      // The products were written straight to the database, and the reload also brings up the PIN
      // screen. The PIN is typed with no field sought first, so its heading has to be there before
      // the keys go out.
      await page.reload()
      await page.getByRole('heading', { name: 'Masukkan PIN' }).waitFor()
      // Many end a PIN with Enter.
      await keyboard.type(`${OWNER_PIN}\n`, BY_HAND)
      await press(button(page, 'Buka kasir'))
      await tabTo(field(page, 'Uang awal di laci'))
      await keyboard.type('50000\n', BY_HAND)
      await expect(page.getByText('Uang di laci seharusnya')).toBeVisible()
      await expectAccessible(page)
      await press(button(page, 'Kembali'), 'Shift+Tab')
      // Leaving the shift page has to give the focus back to a button from which tabbing can go
      // on.
      await expect(button(page, 'Kasir buka')).toBeFocused()
    })

    await test.step('find a product, and one with variants', async () => {
      await tabTo(search)
      // Enter puts the match in the cart and empties the field; the quantity of Beras is changed
      // later on.
      await keyboard.type('ber\n', BY_HAND)
      await expect(search).toHaveValue('')
      await keyboard.type('rot', BY_HAND)
      await expect(button(page, 'Beras')).toBeHidden()
      await press(button(page, 'Roti'))
      await tabTo(page.getByRole('dialog').getByRole('radio').first())
      await keyboard.press('ArrowRight')
      await expect(radio(page, 'Besar')).toBeChecked()
      await expectAccessible(page)
      await press(button(page, /^Tambah · /))
      await expect(button(page, 'Roti')).toBeFocused()
      await tabTo(search, 'Shift+Tab')
      // One Backspace clears all of "rot", because tabbing into a field selects its text. Were a
      // single letter removed, "ro" would still hide Beras.
      await keyboard.press('Backspace')
      await expect(button(page, 'Beras')).toBeVisible()
    })

    await test.step('change a quantity and pay', async () => {
      await press(page.getByRole('link', { name: 'Lihat keranjang' }))
      await tabTo(field(page, /^Jumlah Beras/))
      await keyboard.type('3\n', BY_HAND)
      await expectAccessible(page)
      // Three Beras at 9,000 and one large Roti at 15,000 make 42,000, so 50,000 in cash gives
      // 8,000 back. The dot after Rp stands for whichever kind of space is printed.
      await press(button(page, /^Bayar Rp.42\.000/))
      await expect(radio(page, 'Tunai')).toBeChecked()
      // No tabTo() comes first: the payment form itself must have put the focus in the amount.
      await keyboard.type('50000', BY_HAND)
      await expectAccessible(page)
      await press(button(page, 'Selesaikan transaksi'))
      await expect(page.getByRole('group', { name: 'Kembalian' })).toContainText(/Rp.8\.000/)
      await expectAccessible(page)
    })

    await test.step('the next sale', async () => {
      await press(button(page, 'Transaksi baru'))
      await expect(search).toBeVisible()
      // Polled, since the focus may arrive a little after the search field shows.
      await expect.poll(() => isFocusOnPage(page)).toBe(true)
      await keyboard.type('ber\n', BY_HAND)
      await expect(button(page, '-')).toHaveAccessibleDescription('Beras')
    })
    await shop.expectBalancedBooks()
  })
}

/**
 * Less than the 30 Teh products, so a way to the cart that leads through each tile fails.
 */
const MOST_STOPS = 25

async function press(target: Locator, key?: string) {
  await tabTo(target, key)
  await target.page().keyboard.press('Enter')
}

/** Goes there without leaving the page, over stops that can all be seen. */
async function tabTo(target: Locator, key = 'Tab') {
  const page = target.page()
  await expect(target).toBeVisible()
  // The focus is compared before a key is pressed, so a target that already has it costs no stop.
  for (let stops = 0; stops < MOST_STOPS; stops++) {
    if (await target.evaluate((element) => element === document.activeElement)) return
    await page.keyboard.press(key)
    await expect.poll(() => page.evaluate(whatHidesFocus), `on the way to ${target}`).toBeNull()
  }
  throw new Error(`${target} is more than ${MOST_STOPS} stops away`)
}

/**
 * With nothing focused, the browser reports the body as the active element, which does not count
 * as a place on the page.
 */
const isFocusOnPage = (page: Page) =>
  page.evaluate(() => document.activeElement !== document.body && document.activeElement?.checkVisibility())

/**
 * Runs inside the browser, so it can use nothing from this module. Null means that all is well; a
 * text says what is wrong and shows up in the failed poll.
 */
function whatHidesFocus(): string | null {
  const focused = document.activeElement
  if (!focused || focused === document.body) return 'The focus has left the page'
  const name = focused.ariaLabel ?? focused.textContent
  const { x, y, width, height } = focused.getBoundingClientRect()
  // Looks at what lies on top in the middle of the element. Outside the viewport that is null,
  // which no parent contains, so scrolled-away elements are reported as well. Asking the parent
  // lets a sibling, such as a layer of the same control, lie on top.
  const onTop = document.elementFromPoint(x + width / 2, y + height / 2)
  if (!focused.parentElement?.contains(onTop)) return `"${name}" is covered or out of sight`
  // A tile has it around its whole card, on a piece of its own. A text field glows instead, by itself or on its frame.
  const hasRing =
    [focused, ...focused.querySelectorAll('*')].some(
      (part) => getComputedStyle(part).outlineStyle !== 'none',
    ) ||
    (focused.matches('input') &&
      [focused, focused.parentElement].some((part) => getComputedStyle(part).boxShadow !== 'none'))
  return hasRing ? null : `"${name}" has no ring`
}
