/*
 * Plays touches of one or two fingers with exact timing on a phone-sized page, and checks that
 * lists hold still and that taps count in the right order. `fingerOn` turns a button into a point
 * on the glass, and `touch` sends a sequence of such points straight to the browser's input. The
 * last test sends a click with an old time stamp instead, to stand for a phone that lags.
 */
import { expect, type Page } from '@playwright/test'
import { addProduct } from '../src/catalog/testing/catalog-fixtures'
import { button } from './rig/counter'
import { test } from './rig/test'

const PHONE = { width: 360, height: 640 }

interface Finger {
  x: number
  y: number
  id: number
}

const fingerOn = async (page: Page, name: string, id: number): Promise<Finger> => {
  // Measured at the moment of the call, so a list that scrolls afterwards leaves the point behind.
  // A button without a box gives the point 30, 20 and no error.
  const box = await button(page, name).boundingBox()
  return { x: (box?.x ?? 0) + 30, y: (box?.y ?? 0) + 20, id }
}

/** Touches at the given milliseconds, however busy the machine is; each names the fingers that lie there then. */
async function touch(
  page: Page,
  steps: [type: 'touchStart' | 'touchMove' | 'touchEnd', after: number, ...fingers: Finger[]][],
): Promise<void> {
  const glass = await page.context().newCDPSession(page)
  // The protocol counts time stamps in seconds, so a step at 110 ms is sent as `began` + 0.11. The
  // gaps come from these stamps and not from when the calls arrive.
  const began = Date.now() / 1000
  for (const [type, after, ...touchPoints] of steps)
    await glass.send('Input.dispatchTouchEvent', { type, touchPoints, timestamp: began + after / 1000 })
  await glass.detach()
}

test('the products stay where they are under two thumbs', async ({ openShop, page }) => {
  const shop = await openShop({ viewport: PHONE })
  for (let count = 10; count < 40; count++) await addProduct(shop.db, { name: `Teh ${count}` })
  await shop.restart()
  await button(page, 'Teh 19').evaluate((tile) => tile.scrollIntoView())
  const above = await fingerOn(page, 'Teh 19', 0)
  const left = await fingerOn(page, 'Teh 22', 1)
  // Takes id 0 again, which `above` had. No step names both of them.
  const right = await fingerOn(page, 'Teh 24', 0)
  // Each thumb comes down before the last one has left.
  await touch(page, [
    ['touchStart', 0, above],
    ['touchStart', 110, above, left],
    ['touchEnd', 150, above],
    ['touchStart', 220, left, right],
    ['touchEnd', 260, left],
    ['touchEnd', 370, right],
  ])
  // Measures the tile anew, with id 1 again so that the whole object can be compared. Had the list
  // scrolled, `y` would differ.
  expect(await fingerOn(page, 'Teh 22', 1)).toEqual(left)
})

test('two thumbs press in the order in which they touched, but none that slides', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ viewport: PHONE })
  for (const name of ['Air', 'Beras']) await addProduct(shop.db, { name, price: 4000 })
  await shop.restart()
  /** The second comes and goes while the first lies there. */
  const tapWithin = async (first: string, second: string, slide = 0) => {
    const [one, two] = [await fingerOn(page, first, 0), await fingerOn(page, second, 1)]
    // The same finger, moved sideways by `slide` pixels. With 0 the move stays on the spot and the
    // touch remains a tap.
    const later = { ...one, x: one.x + slide }
    await touch(page, [
      ['touchStart', 0, one],
      ['touchStart', 70, one, two],
      ['touchEnd', 130, two],
      ['touchMove', 150, later],
      ['touchEnd', 180, later],
    ])
  }
  await button(page, 'Air').tap()
  await tapWithin('Beras', 'Lihat keranjang')
  // Without the second product it is "Bayar Rp 4.000".
  await button(page, 'Bayar Rp 8.000').tap()
  await tapWithin('1', '2')
  // The 5 slides 40 pixels and must not count, while the 0 tapped meanwhile must. After "12" this
  // leaves "120".
  await tapWithin('5', '0', 40)
  await button(page, '00').or(button(page, '000')).tap()
  // "120" and the zeros: swapped, it began with 21, and the one that slid would stand there too.
  await expect(page.getByText('Rp 112.000', { exact: true })).toBeVisible()
})

test('a tap that a busy phone hears late does not swallow the next one', async ({ openShop, page }) => {
  await openShop({ viewport: PHONE })
  const covers = await button(page, 'Barang manual').evaluate(async (pressed) => {
    const { x, y } = pressed.getBoundingClientRect()
    const tap = new MouseEvent('click', { bubbles: true, clientX: x + 9, clientY: y + 9, detail: 1 })
    // `timeStamp` can only be read on an event, so a property of the object's own has to hide it.
    // The click then seems half a second old.
    Object.defineProperty(tap, 'timeStamp', { value: performance.now() - 500 })
    pressed.dispatchEvent(tap)
    // Looks once a frame and counts the covers as soon as the dialog is open, before a cover could
    // go away by itself.
    while (!document.querySelector('dialog[open]')) await new Promise(requestAnimationFrame)
    return document.querySelectorAll('[data-tap-cover]').length
  })
  expect(covers).toBe(0)
})
