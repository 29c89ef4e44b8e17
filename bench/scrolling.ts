import type { CDPSession, Page } from 'playwright-core'
import { against } from './compare'
import { type Row, timeRow } from './table'

/** In milliseconds. */
export const FRAME = 1000 / 60

const FRAMES = 300
const PIXELS_A_FRAME = 20

/**
 * What the eye gets from a scroll gesture over the page's long list. The browser moves the list beside the
 * page's thread, so a frame is lost when it is not drawn, or when the list has run past its last whole row.
 */
export async function gestureRow(name: string, page: Page, devTools: CDPSession): Promise<Row> {
  const browser = page.context().browser()
  if (!browser) throw new Error('No browser to trace')
  const list = await page.evaluateHandle(findList)
  const watch = await list.evaluateHandle(watchForGaps, PIXELS_A_FRAME)
  const { x, y } = await list.evaluate((element) => {
    const { left, top, width, height } = element.getBoundingClientRect()
    return { x: left + width / 2, y: top + height / 2 }
  })

  await browser.startTracing(page, { categories: ['-*', 'disabled-by-default-devtools.timeline.frame'] })
  await devTools.send('Input.synthesizeScrollGesture', {
    x,
    y,
    yDistance: -FRAMES * PIXELS_A_FRAME,
    speed: (PIXELS_A_FRAME * 1000) / FRAME,
    // By the wheel: asked for as a touch, the gesture leaves the list where it is in our headless browser.
    gestureSourceType: 'mouse',
  })
  const drawn = drawnFrames(await browser.stopTracing())
  const { distance, blank } = await watch.evaluate((stop) => stop())
  if (distance < 0.95 * FRAMES * PIXELS_A_FRAME) throw new Error(`The list moved by ${distance} pixels only`)

  // Before and after the gesture nothing moves, and nothing is drawn.
  const moving = drawn.slice(EDGE, -EDGE)
  const due = (moving.at(-1) ?? Number.NaN) - (moving[0] ?? Number.NaN) + 1
  const dropped = due - moving.length
  return timeRow(
    `${name} (of ${due}: ${dropped} dropped, ${blank} with a gap)`,
    against((FRAME * due) / (due - dropped - blank), FRAME),
    "the screen's frame",
    1,
  )
}

/** How the page's own thread keeps up when it has to move the list itself: the room left for a tap meanwhile. */
export async function scriptRow(name: string, page: Page): Promise<Row> {
  const list = await page.evaluateHandle(findList)
  const still = await list.evaluate(timeFrames, { count: FRAMES, pixels: 0 })
  const moving = await list.evaluate(timeFrames, { count: FRAMES, pixels: PIXELS_A_FRAME })
  const late = moving.filter((time) => time > 1.5 * FRAME).length
  return timeRow(
    `${name} (of ${FRAMES}: ${late} late)`,
    against(mean(moving), mean(still)),
    'a frame while nothing moves',
    1,
  )
}

/** Frames at either end of a trace that are not counted. */
const EDGE = 5

interface Trace {
  traceEvents: { name: string; args?: { frameSeqId?: number; layerTreeId?: number } }[]
}

/** The running numbers of the page's frames that were drawn, in their order. */
function drawnFrames(trace: Buffer): number[] {
  const { traceEvents }: Trace = JSON.parse(trace.toString())
  const draws = traceEvents.flatMap(({ name, args }) => (name === 'DrawFrame' && args ? [args] : []))
  // The browser's own window draws too, but seldom.
  const tree = draws[draws.length >> 1]?.layerTreeId
  const numbers = draws.flatMap(({ layerTreeId, frameSeqId }) => (layerTreeId === tree && frameSeqId) || [])
  return [...new Set(numbers)].sort((a, b) => a - b)
}

/** This and the next two run in the page. */
function findList(): Element {
  let list = document.querySelector('[data-row]')
  while (list && getComputedStyle(list).overflowY !== 'auto') list = list.parentElement
  if (!list) throw new Error('No long list')
  return list
}

/** Gives the function that ends the watch. */
function watchForGaps(list: Element, pixelsAFrame: number) {
  const start = list.scrollTop
  const bottom = list.getBoundingClientRect().bottom
  // How far the list could be scrolled at each look without showing a gap.
  const reaches: number[] = []
  let [blank, lastTop] = [0, start]
  const look = () => {
    const top = list.scrollTop
    // What the last look found was still being painted while the screen moved here.
    const reach = reaches.at(-2) ?? top
    if (top > reach) blank += Math.ceil((top - Math.max(reach, lastTop)) / pixelsAFrame)
    // A row with a height of its own is still being filled.
    const last = [...list.querySelectorAll<HTMLElement>('[data-row]')].findLast((row) => !row.style.height)
    reaches.push(top + (last?.getBoundingClientRect().bottom ?? 0) - bottom)
    lastTop = top
  }
  list.addEventListener('scroll', look)
  return () => {
    list.removeEventListener('scroll', look)
    return { distance: list.scrollTop - start, blank }
  }
}

async function timeFrames(list: Element, { count, pixels }: { count: number; pixels: number }) {
  const times: number[] = []
  let last = await new Promise(requestAnimationFrame)
  while (times.length < count) {
    list.scrollTop += pixels
    const now = await new Promise(requestAnimationFrame)
    times.push(now - last)
    last = now
  }
  return times
}

const mean = (values: readonly number[]) => values.reduce((sum, value) => sum + value, 0) / values.length
