/*
 * Drives the parts that openKit opens by name and checks what shows only in a running browser:
 * caret, focus, scrolling, measured text. Elements are found by their Indonesian labels, mostly
 * through button, and focused tells where the keyboard is. Texts such as "Ditutup 1 kali" are
 * counters on the page itself, so a test can tell an action that ran once from one that ran twice
 * or not at all.
 */
import type { Page } from '@playwright/test'
import { expect } from '@playwright/test'
import { DESKTOP } from './rig/device'
import { openKit } from './rig/kit'
import { typePin } from './rig/steps'
import { test } from './rig/test'

/**
 * The exact match keeps "Hapus" in a dialog apart from the opener "Hapus produk".
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
/**
 * With nothing focused the active element is normally the body, whose text is that of the whole
 * page, so a comparison with one label then fails.
 */
const focused = (page: Page) => page.evaluate(() => document.activeElement?.textContent)

test('an amount keeps the caret behind the digit just typed, and drops the fraction of a pasted one', async ({
  page,
}) => {
  await openKit(page, 'fields')
  const price = page.getByLabel('Harga jual')
  // The expected digits fit a field that starts at 1.250.000. Caret 3 stands behind the 2, so 9
  // gives 12.950.000 and 7 gives 129.750.000. Each digit can bring a new dot, and the caret has to
  // move along with it. Backspace then takes the 7, and the two Deletes take the 5 and a 0, which
  // leaves 129.000.
  await price.evaluate((input: HTMLInputElement) => {
    input.focus()
    input.setSelectionRange(3, 3)
  })
  await page.keyboard.type('97')
  await expect(price).toHaveValue('129.750.000')
  await page.keyboard.press('Backspace')
  await page.keyboard.press('Delete')
  await page.keyboard.press('Delete')
  await expect(price).toHaveValue('129.000')

  // The amount goes through the clipboard because fill would set the value without a paste. If the
  // comma were merely stripped, the digits would read 125.000.050.
  const name = page.getByLabel('Nama produk')
  await name.fill('Rp 1.250.000,50')
  await name.press('Control+a')
  await name.press('Control+x')
  await price.press('Control+a')
  await price.press('Control+v')
  await expect(price).toHaveValue('1.250.000')
})

test('whoever enters an amount types over the old one', async ({ page }) => {
  await openKit(page, 'fields')
  const price = page.getByLabel('Harga jual')
  // The field is never cleared here, so 17.000 comes out only if the first digit replaces the old
  // amount. The second round enters by mouse after the focus has been elsewhere.
  await price.tap()
  await page.keyboard.type('17000')
  await expect(price).toHaveValue('17.000')
  await page.getByLabel('Nama produk').click()
  await price.click()
  await page.keyboard.type('18500')
  await expect(price).toHaveValue('18.500')
})

test('Escape and Back close a dialog once and give the focus back', async ({ page }) => {
  await openKit(page, 'overlays')
  const ways = [
    () => page.keyboard.press('Escape'),
    // What the system's Back does to the topmost dialog.
    () => page.evaluate(() => document.querySelector<HTMLDialogElement>('dialog[open]')?.requestClose()),
  ]
  // Both rounds share one page and the counter runs on: 1 after Escape, 2 after Back. A close that
  // is reported twice would run ahead of the index.
  for (const [index, close] of ways.entries()) {
    await button(page, 'Pilihan').click()
    await page.getByRole('dialog').waitFor()
    await close()
    await page.getByRole('dialog').waitFor({ state: 'detached' })
    await page.getByText(`Ditutup ${index + 1} kali`, { exact: true }).waitFor()
    // Polled, since the focus may return a moment after the dialog has left.
    await expect.poll(() => focused(page)).toBe('Pilihan')
  }
})

// Each entry pairs the button that opens a dialog with the step that confirms it, and becomes a
// test of its own.
for (const [opener, confirm] of Object.entries({
  'Hapus produk': (page: Page) => button(page, 'Hapus').click(),
  'Minta PIN': (page: Page) => typePin(page, '482913'),
})) {
  test(`${opener}: what runs already cannot be called off by Back`, async ({ page }) => {
    // The clock has to be in place before the page loads, so that the page's timers run on it. It
    // is paused further down at a moment ahead of the page's time, because it cannot be set back.
    await page.clock.install()
    await openKit(page, 'overlays')
    await button(page, opener).click()
    await page.getByRole('dialog').waitFor()
    // The work ends when the test says so.
    await page.clock.pauseAt(Date.now() + 60_000)
    await confirm(page)
    // Only 300 ms pass, so whatever is due later stays pending while Escape is pressed.
    await page.clock.runFor(300)
    // The browser lets a page refuse only the first times.
    for (let press = 0; press < 3; press++) await page.keyboard.press('Escape')
    await page.getByRole('dialog').waitFor()
    // Still 0: the presses neither closed the dialog nor reported a close. Once time runs again,
    // the dialog leaves by itself and is counted once.
    await page.getByText('Ditutup 0 kali', { exact: true }).waitFor()
    await page.clock.resume()
    await page.getByRole('dialog').waitFor({ state: 'detached' })
    await page.getByText('Ditutup 1 kali', { exact: true }).waitFor()
  })
}

test('a covered page comes back with its dialog, what was typed into it, and its rows as they were', async ({
  page,
}) => {
  // Hides the page and shows it again. The locator is looked up anew at each try, so "detached" is
  // met as soon as no section is visible, whether removed or merely hidden. The force option skips
  // the checks that an open dialog above the select could fail.
  const cover = async () => {
    await page.getByLabel('covered').selectOption('yes', { force: true })
    await page.locator('section:visible').first().waitFor({ state: 'detached' })
    await page.getByLabel('covered').selectOption('', { force: true })
  }
  await openKit(page, 'overlays')
  await button(page, 'Pilihan').click()
  await page.getByLabel('Catatan').fill('Tanpa gula')
  await cover()
  await expect(page.getByLabel('Catatan')).toHaveValue('Tanpa gula')
  await page.getByText('Ditutup 0 kali', { exact: true }).waitFor()

  await openKit(page, 'controls')
  const row = page.getByRole('radiogroup', { name: 'Periode' }).nth(1)
  // The row must overflow by at least 150 pixels, or the scroll would stop short and the last
  // check fail.
  await row.evaluate((element) => element.scrollBy(150, 0))
  await cover()
  expect(await row.evaluate((element) => element.scrollLeft)).toBe(150)
})

test('a double tap runs an action once; a failed one says so, keeps the focus and is free again', async ({
  page,
  problems,
}) => {
  problems.allow(/Sample/)
  await openKit(page, 'controls')
  const slow = button(page, 'Lama (1,5 detik)')
  // Both clicks happen in one call with no paint between them, so the lock has to hold from the
  // first click on.
  await slow.evaluate((element: HTMLElement) => {
    element.click()
    element.click()
  })
  await page.getByText('Dijalankan 1 kali').waitFor()
  await slow.click()
  await page.getByText('Dijalankan 2 kali').waitFor()

  await button(page, 'Gagal').press('Enter')
  await page.getByRole('alert').waitFor()
  await expect.poll(() => focused(page)).toBe('Gagal')
  // The key goes to the page, not to the button, so it works only if the focus stayed. The alert
  // has to vanish and return, which tells the second failure from what the first left behind.
  await page.keyboard.press('Enter')
  await page.getByRole('alert').waitFor({ state: 'detached' })
  await page.getByRole('alert').waitFor()
})

test('arrow keys choose within a radio group, and Tab leaves it', async ({ page }) => {
  await openKit(page, 'controls')
  const group = page.getByRole('radiogroup', { name: 'Periode' }).first()
  const chosen = () => group.getByRole('radio', { checked: true }).innerText()
  await group.getByRole('radio', { name: '7 hari' }).focus()
  await page.keyboard.press('ArrowRight')
  // Choice and focus are compared together, because an arrow key has to move both.
  expect([await chosen(), await focused(page)]).toEqual(['Bulan ini', 'Bulan ini'])
  for (let press = 0; press < 3; press++) await page.keyboard.press('ArrowLeft')
  expect([await chosen(), await focused(page)]).toEqual(['Pilih tanggal', 'Pilih tanggal'])
  await page.keyboard.press('Tab')
  expect(await group.evaluate((element) => element.contains(document.activeElement))).toBe(false)
})

test('a list of 10,000 rows of unequal height never jumps, and keeps its place in another width', async ({
  page,
}) => {
  await page.setViewportSize(DESKTOP)
  await openKit(page, 'pages')
  const { jumps, top } = await page.evaluate(async () => {
    let list = document.querySelector('[data-row]')?.parentElement
    // Climbs from a row to the nearest ancestor whose content is taller than itself, which is the
    // one that scrolls.
    while (list && list.scrollHeight <= list.clientHeight) list = list.parentElement
    if (!list) throw new Error('Nothing scrolls')
    const settle = async () => {
      // Each promise is resolved by the next animation frame. Four of them give the list time to
      // draw and measure.
      for (let frame = 0; frame < 4; frame++) await new Promise(requestAnimationFrame)
    }
    const rowAtTop = () => {
      const edge = list.getBoundingClientRect().top
      const rows = [...list.querySelectorAll('[data-row]')]
      return rows.find((row) => row.getBoundingClientRect().top >= edge) ?? list
    }
    list.scrollTop = list.scrollHeight / 2
    await settle()
    const jumps: number[] = []
    for (let step = 0; step < 15; step++) {
      const row = rowAtTop()
      // Scrolling up by 150 must move a row down by 150. A row at 210 belongs at 360; found at
      // 372, it counts as a jump of 12.
      const expected = row.getBoundingClientRect().top + 150
      list.scrollTop -= 150
      await settle()
      jumps.push(Math.round(row.getBoundingClientRect().top - expected))
    }
    return { jumps, top: rowAtTop().textContent ?? '' }
  })
  expect(jumps).toEqual(jumps.map(() => 0))

  const name = /Produk \d+/.exec(top)?.[0] ?? ''
  await page.setViewportSize({ width: 1900, height: 800 })
  // A row that names two products is the sign that the wide layout has been drawn; measuring
  // earlier would read the old one.
  await page
    .locator('[data-row]', { hasText: /Produk.*Produk/ })
    .first()
    .waitFor()
  // Without a box y is NaN, and both comparisons fail.
  const { y = Number.NaN } = (await page.getByText(name).first().boundingBox()) ?? {}
  expect(y).toBeGreaterThan(0)
  expect(y).toBeLessThan(300)
})

test('no button is cut in type half as large again', async ({ page }) => {
  for (const part of ['controls', 'lists', 'overlays', 'pages']) {
    await openKit(page, part, { size: '150' })
    // The largest, the widest and one in capitals.
    for (const look of ['touch', 'contrast', 'metro']) {
      await page.getByLabel('posTheme').selectOption(look)
      // Widths measured before the fonts are loaded would be those of a fallback.
      await page.evaluate(() => document.fonts.ready)
      // Checks the buttons and the boxes inside them, since an inner box can cut its text while
      // the button fits. One pixel is allowed for rounding.
      const cut = await page.locator('button:visible').evaluateAll((buttons) =>
        buttons
          .flatMap((button) => [button, ...button.querySelectorAll('span, div')])
          // An empty span widens what a finger may hit.
          .filter((box) => !box.querySelector(':scope > span:empty'))
          .filter((box) => box.scrollWidth > box.clientWidth + 1 || box.scrollHeight > box.clientHeight + 1)
          .map((box) => `${box.tagName} ${box.textContent}`),
      )
      expect(cut, `${part} in ${look}`).toEqual([])
    }
  }
})

test('type follows the text size of the system, up to half as large again', async ({ page }) => {
  await openKit(page, 'text')
  const system = await page.context().newCDPSession(page)
  const sizeAt = async (scale: number) => {
    await system.send('Emulation.setEmulatedOSTextScale', { scale })
    return page
      .getByText('Kopi susu gula aren body')
      .evaluate((text) => Number.parseFloat(getComputedStyle(text).fontSize))
  }
  // The scales are set one after the other. At 2 the type stops at one and a half: 16 pixels would
  // become 24, not 32.
  const [normal, larger, largest] = [await sizeAt(1), await sizeAt(1.3), await sizeAt(2)]
  expect(larger).toBeGreaterThan(normal)
  expect(largest).toBe(normal * 1.5)
  await system.detach()
})

test('a long figure shrinks to its line with all its digits, also when it is fitted again', async ({
  page,
}) => {
  await openKit(page, 'text')
  const figure = page.getByText('Rp 98.750.000', { exact: true })
  const widths = () =>
    figure.evaluate((line) => {
      // A range measures the letters themselves, while the element's own box is the room they
      // have.
      const letters = document.createRange()
      letters.selectNodeContents(line)
      return { letters: letters.getBoundingClientRect().width, line: line.getBoundingClientRect().width }
    })
  const first = await widths()
  expect(first.letters).toBeLessThanOrEqual(first.line)
  // Sends the event that arriving fonts cause, to have the figure fitted again. A fit that started
  // from the shrunken type could end up narrower.
  await page.evaluate(() => document.fonts.dispatchEvent(new Event('loadingdone')))
  expect(await widths()).toEqual(first)
})

test('the bar of the system keeps the colour of the header when the scheme changes', async ({ page }) => {
  await openKit(page, 'look', { colorMode: 'light' })
  const colors = () =>
    page.evaluate(() => ({
      bar: document.querySelector<HTMLMetaElement>('meta[name=theme-color]')?.content,
      page: document.documentElement.style.getPropertyValue('--page-background'),
    }))
  const light = await colors()
  expect(light.bar).not.toBe(light.page)
  await page.getByLabel('colorMode').selectOption('dark')
  // The page colour is awaited but the bar is then read once, so both have to change together.
  await expect.poll(async () => (await colors()).page).not.toBe(light.page)
  const dark = await colors()
  expect(dark.bar).not.toBe(dark.page)
})
