/*
 * Tries out the charts of a kit page by touch, mouse and keys, then measures their layout in
 * narrow and wide windows. The helpers find a chart by the name of its region and read the picked
 * value from the live text beside it. Positions are taken from the rendered boxes, so the gestures
 * follow the size of the chart, and the label check runs as a function inside the page.
 */
import { expect, type Page } from '@playwright/test'
import { DESKTOP } from './rig/device'
import { openKit } from './rig/kit'
import { test } from './rig/test'

const section = (page: Page, name: string) => page.getByRole('region', { name, exact: true })
const chart = (page: Page, name: string) => section(page, name).getByRole('img')
const readout = (page: Page, name: string) => section(page, name).locator('[aria-live]')
const choose = (page: Page, name: string) => page.getByRole('radio', { name, exact: true }).click()

/**
 * Scrolls first, since the box is relative to the viewport, as are the touch points made from it.
 * toJSON gives a plain object that can pass from the page to the test.
 */
async function boxOf(page: Page, name: string) {
  await chart(page, name).scrollIntoViewIfNeeded()
  return chart(page, name).evaluate((element) => element.getBoundingClientRect().toJSON())
}

test('a finger picks along the line and scrolls across it; new data ends the pick', async ({ page }) => {
  await openKit(page, 'charts')
  const { x, y, width } = await boxOf(page, 'Line')
  // Raw touch events come from a DevTools session, because the page's own touchscreen is used for
  // taps, not drags.
  const browser = await page.context().newCDPSession(page)
  const swipe = async (left: number, top: number, dx: number, dy: number) => {
    // Step 0 puts the finger down; steps 1 to 8 each move it an eighth of the way, so the last
    // lands exactly on left + dx, top + dy.
    for (let step = 0; step <= 8; step++) {
      await browser.send('Input.dispatchTouchEvent', {
        type: step === 0 ? 'touchStart' : 'touchMove',
        touchPoints: [{ x: left + (dx * step) / 8, y: top + (dy * step) / 8 }],
      })
    }
    await browser.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  }

  // Ends at x + 100 + width - 90, which is 10 pixels past the right edge, and must still hold the
  // last day.
  await swipe(x + 100, y + 40, width - 90, 0)
  await expect(readout(page, 'Line')).toHaveText(
    /Sel, 26 Mei 2026.*Rp 1.325.000.*Periode sebelumnya: Rp.672.000/,
  )
  // Starts far left of the picked day, but a vertical move belongs to the page: it scrolls and
  // leaves the pick as it was.
  await swipe(x + 100, y + 100, 0, -90)
  await expect.poll(async () => (await chart(page, 'Line').boundingBox())?.y).toBeLessThan(y)
  await expect(readout(page, 'Line')).toContainText('26 Mei')

  // The first choice ends the pick, and the second must not bring it back.
  for (const series of ['month', 'week']) {
    await choose(page, series)
    await expect(readout(page, 'Line')).toContainText('Sentuh atau geser')
  }
})

test('bars, hours and slices answer to the mouse and to keys', async ({ page }) => {
  await openKit(page, 'charts')
  const lastBar = { position: { x: (await boxOf(page, 'Bars')).width - 10, y: 20 } }
  await chart(page, 'Bars').click(lastBar)
  await expect(readout(page, 'Bars')).toContainText('Rp 1.325.000')
  // A second click on the same bar lets go of it.
  await chart(page, 'Bars').click(lastBar)
  await expect(readout(page, 'Bars')).toContainText('Sentuh')
  // These keys go to whatever has the focus, which is the chart since the click.
  for (const key of ['Home', 'ArrowLeft', 'ArrowRight']) await page.keyboard.press(key)
  await expect(readout(page, 'Bars')).toContainText('Rp 1.210.000')

  await chart(page, 'Hours').press('End')
  await expect(readout(page, 'Hours')).toContainText('23.00–00.00')

  await chart(page, 'Donut').click({ position: { x: 167, y: 110 } })
  // Looked up anew at each use: once Enter releases the slice, no button is pressed and the
  // locator finds nothing, which counts as hidden.
  const slice = section(page, 'Donut').getByRole('button', { pressed: true })
  await expect(slice).toContainText('Rp 1.480.000')
  await slice.press('Enter')
  await expect(slice).toBeHidden()
})

const LOOKS: Record<string, string>[] = [
  { posTheme: 'modern' },
  { posTheme: 'receipt', locale: 'en' },
  { size: '150' },
]

for (const look of LOOKS) {
  test(`no label touches another or leaves its card: ${Object.values(look).join(' ')}`, async ({ page }) => {
    await page.setViewportSize({ width: 340, height: 700 })
    await openKit(page, 'charts', look)
    for (const series of ['week', 'one', 'many', 'zeros', 'negatives', 'billions']) {
      await choose(page, series)
      // Polling gives the layout time to settle after the change of series; the series name marks
      // a failure.
      await expect.poll(() => page.evaluate(misplacedLabels), series).toEqual([])
    }
  })
}

/**
 * Returns the texts of labels that overlap another or stick out sideways. It is sent to the
 * browser as source, so it must not use anything declared outside itself.
 */
function misplacedLabels(): string[] {
  const pictures = document.querySelectorAll('[role=img][tabindex], [aria-label="Tab chart"]')
  // Without this, a chart that failed to draw would have no labels and pass.
  if (pictures.length !== 4) return ['a chart is missing']
  return [...pictures].flatMap((picture) => {
    const card = (picture.closest('section') ?? picture).getBoundingClientRect()
    // Takes outermost spans only, as a nested span would overlap its own parent. Empty and
    // invisible ones are dropped.
    const labels = [...picture.querySelectorAll('span:not(span span)')]
      .filter((span) => span.textContent && span.checkVisibility({ visibilityProperty: true }))
      .map((span) => ({ text: span.textContent, box: span.getBoundingClientRect() }))
    // Strict comparisons let edges meet: a label ending at 50 does not touch one starting at 50.
    const touches = (a: DOMRect, b: DOMRect) =>
      a !== b && a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom
    return labels
      .filter(
        ({ box }) =>
          box.left < card.left || box.right > card.right || labels.some((other) => touches(box, other.box)),
      )
      .map(({ text }) => text)
  })
}

test('sections pair up on a wide page, and a long table goes on to its last row', async ({ page }) => {
  await page.setViewportSize(DESKTOP)
  await openKit(page, 'charts')
  const widths = ['Line', 'Values', 'Table'].map(
    async (name) => (await section(page, name).boundingBox())?.width,
  )
  const [half, values, whole = 0] = await Promise.all(widths)
  // Two halves with 12 pixels between them: a whole of 1012 gives 500 each. A missing table makes
  // whole 0 and the expected width -6, which no section can have.
  expect([half, values]).toEqual([whole / 2 - 6, whole / 2 - 6])

  await choose(page, 'many')
  await page.getByRole('row', { name: /^Periode Total/ }).scrollIntoViewIfNeeded()
  await expect(page.locator('tbody tr')).toHaveCount(400)
})
