/*
 * Tests what `run` of `useAction` resolves to and which errors reach `reportError`, without a
 * browser. `Probe` is rendered once to a string and hands its action out, and the tests call `run`
 * after that render has ended. No later render follows, so `busy` and `error` keep their first
 * values and are not checked here.
 */
import { renderToStaticMarkup } from 'react-dom/server'
import { beforeEach, expect, test, vi } from 'vitest'
import { Refusal } from '../../core/support/refusal'
import { type RefusalTexts, refusalTexts } from '../../i18n/refusal-texts'
import { type Action, useAction } from './use-action'

const report = vi.fn()

// All tests share one spy, so its calls are cleared first; otherwise a report from an earlier test
// would break `not.toHaveBeenCalled`.
beforeEach(() => {
  report.mockClear()
  vi.stubGlobal('reportError', report)
})

test('a second press does nothing while the first one runs', async () => {
  // Replaced by the real `resolve` as soon as the first `run()` calls the task, which happens
  // before that call returns.
  let finish = () => {}
  const task = vi.fn(() => new Promise<void>((resolve) => (finish = resolve)))
  const { run } = actionOf(task)
  const first = run()
  // The refused call resolves at once, although the first is still pending.
  expect(await run()).toBe(false)
  finish()
  expect(await first).toBe(true)
  // Shows that the guard is free again. This promise is never settled, so it must not be awaited;
  // the count of 2 is the first and the third call.
  void run()
  expect(task).toHaveBeenCalledTimes(2)
})

test('a failure frees the action and is kept for the support message', async () => {
  const failure = new Error('disk full')
  const task = vi.fn().mockRejectedValueOnce(failure).mockResolvedValueOnce(undefined)
  const { run } = actionOf(task)
  expect(await run()).toBe(false)
  expect(report).toHaveBeenCalledWith(failure)
  expect(await run()).toBe(true)
})

test('a refusal with a text of its own, and the user’s own cancelling, are no failures to keep', async () => {
  class CashError extends Refusal<'short'> {}
  class CardError extends Refusal<'short'> {}
  const refusal = new CashError('short')
  const canceled = new DOMException('closed', 'AbortError')
  const refusals = [
    refusalTexts(CardError, { short: 'payment.failed' }),
    refusalTexts(CashError, { short: 'payment.cashShort' }),
  ]
  expect(await actionOf(() => Promise.reject(refusal), refusals).run()).toBe(false)
  expect(await actionOf(() => Promise.reject(canceled)).run()).toBe(false)
  expect(report).not.toHaveBeenCalled()
  // The same refusal, now without a listed text, counts as an unexpected failure and is reported.
  await actionOf(() => Promise.reject(refusal)).run()
  expect(report).toHaveBeenCalledWith(refusal)
})

function actionOf(task: () => unknown, refusals: RefusalTexts[] = []): Action {
  const seen: Action[] = []
  renderToStaticMarkup(<Probe task={task} refusals={refusals} onDraw={(action) => seen.push(action)} />)
  const [action] = seen
  if (!action) throw new Error('Nothing was drawn')
  return action
}

interface ProbeProps {
  task: () => unknown
  refusals: RefusalTexts[]
  onDraw: (action: Action) => void
}

function Probe({ task, refusals, onDraw }: ProbeProps) {
  onDraw(useAction(task, { refusals }))
  return null
}
