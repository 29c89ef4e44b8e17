/*
 * Plays sequences of focus and visibility events to `onReturn` and counts its callbacks. Plain
 * event targets take the place of the document and the window.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { onReturn } from './app-state'

afterEach(() => vi.unstubAllGlobals())

// In the third row `visible` already ends the listening, so the later blur and focus add nothing.
// `forget` works before leaving but not after.
test.each([
  { steps: 'focus visible', calls: 0 },
  { steps: 'blur focus', calls: 1 },
  { steps: 'blur hidden visible focus blur focus', calls: 1 },
  { steps: 'forget hidden visible', calls: 0 },
  { steps: 'hidden forget visible', calls: 1 },
])('$steps calls back $calls times', ({ steps, calls }) => {
  const [page, frame] = [new EventTarget(), new EventTarget()]
  vi.stubGlobal('document', page)
  vi.stubGlobal('window', frame)
  const listener = vi.fn()
  const forget = onReturn(listener)
  for (const step of steps.split(' ')) {
    if (step === 'forget') forget()
    else if (step === 'blur' || step === 'focus') frame.dispatchEvent(new Event(step))
    else Object.assign(page, { visibilityState: step }).dispatchEvent(new Event('visibilitychange'))
  }
  expect(listener).toHaveBeenCalledTimes(calls)
})
