import { type BrowserContext, expect, type Locator, type Page } from '@playwright/test'
import type { Cart } from '../../src/cashier/cart/cart-types'
import type { Shop } from './shop'

/** Puts a cart in hand as the cashier tab would, without driving that tab. */
export async function fillCart(shop: Shop, cart: Cart, heldOrderId: string | null = null): Promise<void> {
  await (await shop.bridge()).evaluate((page, held) => page.loadCart(held.cart, held.heldOrderId), {
    cart,
    heldOrderId,
  })
}

export const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
export const radio = (page: Page, name: string) => page.getByRole('radio', { name, exact: true })
export const field = (page: Page, name: string | RegExp) => page.getByRole('textbox', { name, exact: true })

/** Every key that types an amount stands above the footer, without scrolling. */
export async function expectKeysInSight(page: Page): Promise<void> {
  const footer = await page.getByRole('contentinfo').boundingBox()
  const key = await button(page, '0').boundingBox()
  expect((key?.y ?? 0) + (key?.height ?? 0)).toBeLessThanOrEqual((footer?.y ?? 0) + 1)
}

/** Two taps that arrive before anything has been drawn again. */
export function tapTwice(page: Page, name: string): Promise<void> {
  return button(page, name).evaluate((element: HTMLElement) => {
    element.click()
    element.click()
  })
}

/** A set clock stamps each event as it is read, so a busy machine would slow a scanner down to a hand's pace. */
export async function keepPaceOfKeys(context: BrowserContext): Promise<void> {
  await context.addInitScript(() => {
    const own = Object.getOwnPropertyDescriptor(Event.prototype, 'timeStamp')
    if (own) Object.defineProperty(KeyboardEvent.prototype, 'timeStamp', own)
  })
}

/** What comes faster is taken for a scanner. */
export const BY_HAND = { delay: 60 }

/** A hand scanner types each code and Enter into whatever has the focus. */
export const scan = (page: Page, ...codes: string[]) =>
  typeAtPace(page, 1, ...codes.flatMap((code) => [...code, 'Enter']))

/** Keys that are so many milliseconds apart, however busy the machine is; a list's last number goes on. */
export async function typeAtPace(page: Page, pace: number | number[], ...keys: string[]): Promise<void> {
  const paces = [pace].flat()
  const keyboard = await page.context().newCDPSession(page)
  // Seconds, and one ahead: no hand gets from the keys to the scanner as fast as a test does.
  let timestamp = (performance.timeOrigin + performance.now()) / 1000 + 1
  // Sent all at once: waiting for each would put the machine's own pauses between them.
  await Promise.all(
    keys.flatMap((key, place) => {
      timestamp += (paces[place] ?? paces.at(-1) ?? 0) / 1000
      const text = key === 'Enter' ? '\r' : key === 'Tab' ? '' : key
      return [
        keyboard.send('Input.dispatchKeyEvent', { type: 'keyDown', key, text, timestamp }),
        keyboard.send('Input.dispatchKeyEvent', { type: 'keyUp', key, timestamp }),
      ]
    }),
  )
  await keyboard.detach()
}

/** For a button whose first press asks and whose next one goes on, once it is no second half of a double tap. */
export async function pressUntil(button: Locator, sign: Locator): Promise<void> {
  await expect(async () => {
    if (await button.isVisible()) await button.click()
    await expect(sign).toBeVisible({ timeout: 1000 })
  }).toPass()
}
