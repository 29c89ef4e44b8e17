/*
 * Exercises both locks on fake time: the pure decision made when the app returns from the
 * background, and the polling watch that locks an app nobody touches. The fake timers drive
 * Date.now() and the watch's ten-second interval together, so advancing them ages the last touch
 * and runs the polls. A stubbed document moves the app between foreground and background.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { locksOnReturn } from './auto-lock'
import { noteTouch, watchIdleness } from './idle-lock'

const MINUTE = 60_000

/**
 * Stands in for `document`; the state is set before the event goes out, so that a listener reads
 * the new one.
 */
class Page extends EventTarget {
  visibilityState = 'visible'
  show(visibilityState: 'visible' | 'hidden') {
    this.visibilityState = visibilityState
    this.dispatchEvent(new Event('visibilitychange'))
  }
}

let page: Page

beforeEach(() => {
  vi.useFakeTimers()
  page = new Page()
  vi.stubGlobal('document', page)
})

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

// The last two rows are the special cases: 0 minutes is off, and a negative time away is a clock
// set back.
test.each([
  { minutes: 5, away: 5 * MINUTE - 1, locks: false },
  { minutes: 5, away: 5 * MINUTE, locks: true },
  { minutes: 0, away: 900 * MINUTE, locks: false },
  { minutes: 5, away: -60 * MINUTE, locks: true },
])('set to $minutes minutes, a return after $away ms locks: $locks', ({ minutes, away, locks }) => {
  expect(locksOnReturn('active', 1000, 1000 + away, minutes)).toBe(locks)
})

test('a return that no leaving came before never locks', () => {
  expect(locksOnReturn('active', null, 900 * MINUTE, 5)).toBe(false)
})

test('nobody there for a minute locks; a touch starts the minute again', () => {
  const lock = vi.fn()
  const stop = watchIdleness(1, lock)
  vi.advanceTimersByTime(50_000)
  noteTouch()
  // 100 seconds after the start but only 50 after the touch; the poll at 110 seconds is the first
  // to find a full minute.
  vi.advanceTimersByTime(50_000)
  expect(lock).not.toHaveBeenCalled()
  vi.advanceTimersByTime(10_000)
  expect(lock).toHaveBeenCalledOnce()
  stop()
  vi.advanceTimersByTime(10 * MINUTE)
  expect(lock).toHaveBeenCalledOnce()
})

test('a clock set back does not keep an untouched app open', () => {
  const lock = vi.fn()
  const stop = watchIdleness(1, lock)
  vi.setSystemTime(Date.now() - 60 * MINUTE)
  vi.advanceTimersByTime(MINUTE)
  // Not "once": every poll in that minute finds the clock far off and calls `lock` again.
  expect(lock).toHaveBeenCalled()
  stop()
})

test('time in the background is not idle time', () => {
  const lock = vi.fn()
  const stop = watchIdleness(1, lock)
  page.show('hidden')
  vi.advanceTimersByTime(30 * MINUTE)
  // Coming back counts as a touch, so the minute runs from here and the 30 minutes away are
  // dropped.
  page.show('visible')
  vi.advanceTimersByTime(50_000)
  expect(lock).not.toHaveBeenCalled()
  vi.advanceTimersByTime(10_000)
  expect(lock).toHaveBeenCalledOnce()
  stop()
})

test('what stands open in a locked app closes after a time in the background, too', () => {
  const close = vi.fn()
  const stop = watchIdleness(5, close, { countsAway: true })
  page.show('hidden')
  vi.advanceTimersByTime(5 * MINUTE)
  expect(close).not.toHaveBeenCalled()
  page.show('visible')
  // With `countsAway` the return itself looks at the idle time, so this needs no further poll.
  expect(close).toHaveBeenCalledOnce()
  stop()
})
