import type { BrowserContext, Page } from '@playwright/test'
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

/** A hand scanner types each code and Enter into whatever has the focus, at its pace however busy the machine is. */
export async function scan(page: Page, ...codes: string[]): Promise<void> {
  const keyboard = await page.context().newCDPSession(page)
  // Seconds, and one ahead: no hand gets from the keys to the scanner as fast as a test does.
  let timestamp = (performance.timeOrigin + performance.now()) / 1000 + 1
  for (const key of codes.flatMap((code) => [...code, 'Enter'])) {
    timestamp += 0.001
    const text = key === 'Enter' ? '\r' : key
    await keyboard.send('Input.dispatchKeyEvent', { type: 'keyDown', key, text, timestamp })
    await keyboard.send('Input.dispatchKeyEvent', { type: 'keyUp', key, timestamp })
  }
  await keyboard.detach()
}
