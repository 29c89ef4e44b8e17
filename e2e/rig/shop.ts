import { expect, type Page, type ViewportSize } from '@playwright/test'
import type { Role } from '../../src/core/access/permissions'
import type { BookingMode } from '../../src/core/edition/booking-mode'
import { EDITIONS, type EditionId, replaceEdition } from '../../src/core/edition/editions'
import { applyFeatureSettings } from '../../src/core/edition/features'
import type { SettingsPatch } from '../../src/core/shop/settings-store'
import type { Locale } from '../../src/i18n/locale'
import type { SerialLink } from '../../src/platform/serial/serial-link'
import { PaperLink } from '../../src/print/testing/paper-link'
import { checkBooks } from '../../src/sales/testing/check-books'
import { DESKTOP, PHONE } from './device'
import { setFixtureClock } from './fixture-clock'
import { type Bridge, pageDatabase } from './page-database'

export interface ShopOptions {
  edition?: EditionId
  bookingMode?: BookingMode
  language?: Locale
  viewport?: ViewportSize
  /** Who has unlocked it: Rina, the owner, or Budi, a cashier. */
  role?: Role
  settings?: SettingsPatch
  /** Whether the test printer has been chosen in the settings. It is paired in any case. */
  hasPrinter?: boolean
  /** Fills it with the edition's demo data, laid out from `now`. */
  demo?: boolean
  /** The time at which the test begins, such as "2026-03-10T09:00". */
  now?: string
}

/** A shop that is set up and unlocked, as a test reaches into it. */
export class Shop {
  readonly db = pageDatabase(() => this.bridge())
  readonly printer: PaperLink
  private connected: Promise<Bridge> | undefined

  constructor(
    readonly page: Page,
    private readonly options: ShopOptions,
  ) {
    this.printer = new PaperLink(undefined, options.settings?.paperWidthMm)
    page.on('domcontentloaded', () => {
      this.connected = undefined
    })
  }

  async start(): Promise<void> {
    const { edition = 'retail', bookingMode, language, viewport, role, hasPrinter, now } = this.options
    const printer = hasPrinter && { printerName: 'Paper', printerAddress: this.printer.address }
    const settings = { bookingMode, locale: language, ...printer, ...this.options.settings }
    // Stores and fixtures that the test calls ask for features too.
    replaceEdition(EDITIONS[edition])
    applyFeatureSettings(settings)

    if (viewport) await this.page.setViewportSize(viewport)
    if (now) await this.setClock(now)
    await this.page.addInitScript((id) => {
      if (location.protocol === 'http:') localStorage.devEdition ??= id
    }, edition)
    await this.page.exposeFunction('callPrinter', (name: keyof SerialLink, values: unknown[]) =>
      Reflect.apply(this.printer[name], this.printer, values),
    )
    await this.page.goto('/')
    await (await this.bridge()).evaluate((page, shop) => page.setUp(shop.settings, shop.hasCashier), {
      settings,
      hasCashier: role === 'CASHIER',
    })
    if (this.options.demo) await (await this.bridge()).evaluate((page) => page.loadDemoData())
    await this.enter()
  }

  /** Opens a page above the tabs, or a tab, and waits until it has loaded. Fails where a guard forbids it. */
  async open(path: string): Promise<void> {
    await (await this.bridge()).evaluate((page, to) => page.open(to), path)
    await this.settle()
  }

  /** Starts the app again and unlocks it: only what was saved is still there. */
  async restart(): Promise<void> {
    await this.page.reload()
    await this.enter()
  }

  async changeSettings(patch: SettingsPatch): Promise<void> {
    if (patch.bookingMode) applyFeatureSettings(patch)
    await (await this.bridge()).evaluate((page, settings) => page.changeSettings(settings), patch)
  }

  /** Sets the time of the page and of the fixtures; it runs on from there. */
  async setClock(time: string | number): Promise<void> {
    const at = new Date(time).getTime()
    setFixtureClock(at)
    await this.page.clock.setSystemTime(at)
  }

  async expectBalancedBooks(): Promise<void> {
    expect(await checkBooks(this.db)).toEqual([])
  }

  /** Writes what is on screen as `<path>-phone-light.png` and so on: in both sizes, light and dark. */
  async shoot(path: string): Promise<void> {
    const before = this.page.viewportSize() ?? PHONE
    for (const [size, viewport] of Object.entries({ phone: PHONE, desktop: DESKTOP })) {
      await this.page.setViewportSize(viewport)
      for (const colorScheme of ['dark', 'light'] as const) {
        await this.page.emulateMedia({ colorScheme })
        await this.settle()
        await this.page.screenshot({ path: `${path}-${size}-${colorScheme}.png`, animations: 'disabled' })
      }
    }
    await this.page.setViewportSize(before)
  }

  /** What runs inside the page; see `bridge.ts`. */
  bridge(): Promise<Bridge> {
    this.connected ??= this.page.evaluateHandle("import('/bridge.js')")
    return this.connected
  }

  private async enter() {
    await (await this.bridge()).evaluate((page, role) => page.enter(role), this.options.role ?? 'OWNER')
    await this.settle()
  }

  private async settle() {
    await (await this.bridge()).evaluate((page) => page.settle())
  }
}
