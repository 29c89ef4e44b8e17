import { openDevice, PHONE } from '../e2e/rig/device'
import { type Bridge, pageDatabase } from '../e2e/rig/page-database'
import { cachedBuild } from '../scripts/cached-build.mjs'
import { serveBuild } from '../scripts/serve.mjs'
import { EMPTY_CART } from '../src/cashier/cart/cart-types'
import { listProducts } from '../src/catalog/products/product-store'
import { lineOf } from '../src/sales/testing/sale-fixtures'
import { summarise } from './compare'
import { growShop } from './grow-shop'
import { type Row, timeRow } from './table'

const SLOW_DOWN = 4
const ROUNDS = 11
/** In milliseconds: what the sale may add to the opening of a page. */
const ALLOWANCE = 100

/** From the tap that finishes a sale of 20 lines to its result on the screen, in a shop with 100,000 sales. */
export async function measurePayment(): Promise<Row> {
  const server = await serveBuild(cachedBuild('switcher'))
  const device = await openDevice()
  try {
    const { page, context } = await device.start({ viewport: PHONE, reducedMotion: 'no-preference' })
    await page.goto(server.url)
    const bridge: Bridge = await page.evaluateHandle("import('/bridge.js')")
    const db = pageDatabase(async () => bridge)
    await bridge.evaluate((app) => app.setUp({ autoLockMinutes: 0 }, false))
    await growShop(db, { products: 10_000, customers: 2000, sales: 100_000, photos: 500 })
    const lines = (await listProducts(db)).slice(0, 20).map((product) => lineOf(product))
    await bridge.evaluate((app) => app.enter('OWNER'))
    const devTools = await context.newCDPSession(page)
    await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOW_DOWN })

    const pairs: [number, number][] = []
    for (let round = 0; round < ROUNDS; round++) {
      const { sale, emptyPage } = await bridge.evaluate(timeRound, { ...EMPTY_CART, lines })
      // The first round fetches the pages.
      if (round > 0) pairs.push([sale, emptyPage + ALLOWANCE])
    }
    const name = 'Finish a sale to its result page, CPU 4 times slower'
    return timeRow(name, summarise(pairs), `opening an empty page, and ${ALLOWANCE} ms`, 1)
  } finally {
    await device.discard()
    await server.stop()
  }
}

/** Runs in the page. Each time ends when the frame that shows the page has been painted. */
async function timeRound(app: Awaited<ReturnType<Bridge['jsonValue']>>, cart: typeof EMPTY_CART) {
  const isShown = (text: string) =>
    [...document.querySelectorAll('.nav-layer:last-of-type, .nav-layer:has(+ .nav-shield)')].some((layer) =>
      layer.textContent?.includes(text),
    )
  async function timeTo(text: string, tap: () => void) {
    const start = performance.now()
    tap()
    do {
      await new Promise(requestAnimationFrame)
      if (performance.now() - start > 30_000) throw new Error(`"${text}" was not shown`)
    } while (!isShown(text))
    await new Promise((resolve) => setTimeout(resolve))
    return performance.now() - start
  }
  async function rest() {
    do await app.settle()
    while (document.querySelector('.nav-shield'))
  }

  app.loadCart(cart, null)
  app.open('/cart')
  await rest()
  app.push('/payment')
  await rest()
  const finish = document.querySelector<HTMLElement>('button[aria-label="Selesaikan transaksi"]')
  const sale = await timeTo('Transaksi berhasil', () => finish?.click())
  await rest()

  // Without a cart the payment page is as good as empty, and reads nothing.
  app.open('/cart')
  await rest()
  const emptyPage = await timeTo('Pembayaran', () => app.push('/payment'))
  await rest()
  app.open('/')
  await rest()
  return { sale, emptyPage }
}
