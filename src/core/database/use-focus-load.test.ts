/*
 * Drives `createFocusLoad` without React: a test calls `focus` by hand, as the page's effect
 * would, and reads the outcome from `state`. Two things decide whether a repeated `focus` loads
 * again here, the faked date and the count of writes, which `trackWrites` makes the empty database
 * raise. That count belongs to the module, so the load sees it without being given the database.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { openEmptyDatabase } from '../testing/test-shop'
import type { ShopDatabase } from './database'
import { createFocusLoad } from './use-focus-load'
import { trackWrites } from './write-counter'

let db: ShopDatabase

beforeEach(() => {
  // Whatever passes a midnight loads again.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 2, 10, 9) })
  db = openEmptyDatabase()
  trackWrites(db)
})

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

/**
 * Moves the date alone. Timers stay real, so `vi.waitFor` can still poll.
 */
const passTime = (milliseconds: number) => vi.setSystemTime(Date.now() + milliseconds)

test('a screen that comes back loads again after a write, after a minute or for something else', async () => {
  const load = createFocusLoad<string>()
  const january = vi.fn(async () => 'january')
  const february = vi.fn(async () => 'february')

  load.focus('january', january)
  // An answer is fresh while its age is below 60,000 ms: at 59,999 nothing loads, and the one
  // millisecond more below makes it stale.
  passTime(59_999)
  load.focus('january', january)
  expect(january).toHaveBeenCalledTimes(1)
  passTime(1)
  load.focus('january', january)
  expect(january).toHaveBeenCalledTimes(2)
  // No time passes here, so the third load comes from the raised write count alone.
  await db.exec('CREATE TABLE notes (text TEXT)')
  load.focus('january', january)
  expect(january).toHaveBeenCalledTimes(3)
  load.focus('february', february)
  expect(february).toHaveBeenCalledTimes(1)
  await vi.waitFor(() => expect(load.state.getState()).toMatchObject({ data: 'february', loading: false }))
})

// One second is far below the minute, so only the change of day can cause the second load.
test('a screen that comes back on another day loads again, however soon', () => {
  vi.setSystemTime(new Date(2026, 2, 10, 23, 59, 59))
  const load = createFocusLoad<string>()
  const loader = vi.fn(async () => 'today')
  load.focus('sales', loader)
  passTime(1000)
  load.focus('sales', loader)
  expect(loader).toHaveBeenCalledTimes(2)
})

test('an answer that a newer request has overtaken is dropped', async () => {
  const answers: ((text: string) => void)[] = []
  const load = createFocusLoad<string>()
  // `run` reaches the read before its first await, so both resolvers are in `answers` at once: 0
  // from `focus`, 1 from `reload`.
  load.focus('sales', () => new Promise<string>((resolve) => answers.push(resolve)))
  void load.reload()
  answers[1]?.('newer')
  await vi.waitFor(() => expect(load.state.getState().data).toBe('newer'))
  answers[0]?.('older')
  // The older read's continuation was queued before this one, so it has run by the next line.
  await Promise.resolve()
  expect(load.state.getState().data).toBe('newer')
})

test('a refresh keeps what is shown, also when it fails; another subject has it only as the earlier answer', async () => {
  const load = createFocusLoad<string>()
  const loader = vi.fn(async () => 'sales')
  const record = vi.fn()
  vi.stubGlobal('reportError', record)
  load.focus('sales', loader)
  await vi.waitFor(() => expect(load.state.getState().loading).toBe(false))

  const failure = new Error('no such table')
  loader.mockRejectedValueOnce(failure)
  void load.reload()
  // The state changes before the read is awaited, so this holds right after the call.
  expect(load.state.getState()).toMatchObject({ data: 'sales', loading: true })
  await vi.waitFor(() =>
    expect(load.state.getState()).toMatchObject({ data: 'sales', failed: true, loading: false }),
  )
  expect(record).toHaveBeenCalledWith(failure)

  // This read never ends, so `refunds` has no answer of its own to hand on and `shifts` still gets
  // `sales` as the earlier one.
  load.focus('refunds', () => new Promise(() => {}))
  load.focus('shifts', () => Promise.reject(failure))
  expect(load.state.getState()).toMatchObject({ data: undefined, earlier: 'sales', failed: false })
  await vi.waitFor(() =>
    expect(load.state.getState()).toMatchObject({ data: undefined, earlier: undefined, failed: true }),
  )
})
