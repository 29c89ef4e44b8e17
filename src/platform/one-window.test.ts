/*
 * Plays both windows in one process: the stubbed lock manager grants each request at once, the
 * broadcast reaches the first holder's listener, and rejecting the first request acts as the theft
 * of its lock.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { claimWindow, takeOver } from './one-window'

afterEach(() => vi.unstubAllGlobals())

test('a window that was asked to step back, and then lost its lock, steps back once', async () => {
  const thefts: (() => void)[] = []
  const request = (_name: string, _options: LockOptions, task: (lock: object) => unknown) => {
    void task({})
    return new Promise((_resolve, reject) => {
      thefts.push(() => reject(new DOMException('The lock was stolen', 'AbortError')))
    })
  }
  vi.stubGlobal('navigator', { locks: { request } })
  const stepBack = vi.fn(() => Promise.resolve())
  await claimWindow(stepBack)

  await takeOver(() => Promise.resolve())
  await vi.waitFor(() => expect(stepBack).toHaveBeenCalled())
  thefts[0]?.()
  // The rejection is handled in a later turn, so a second call would show only after a pause.
  await new Promise((resolve) => setTimeout(resolve, 20))
  expect(stepBack).toHaveBeenCalledOnce()
})
