import { useCallback, useInsertionEffect, useRef, useState } from 'react'
import { Refusal } from '../../core/support/refusal'
import type { TextKey } from '../../i18n/dictionaries'
import { failureTextOf } from '../../i18n/failure-text'
import type { RefusalTexts } from '../../i18n/refusal-texts'
import type { Translator } from '../../i18n/translate'
import { useTermT } from '../../i18n/use-t'
import { isClosedByUser } from '../../platform/files/share-sheet'

export interface Action<Args extends readonly unknown[] = []> {
  /** Starts the task; a second call while it runs does nothing. True once the task has succeeded. */
  run: (...args: Args) => Promise<boolean>
  busy: boolean
  /** Why it failed the last time, in the user's words. */
  error: string | null
  /** The refusal behind `error`, for a form that shows it under the field it is about. */
  refusal: Refusal | null
  clearError: () => void
}

export interface ActionOptions {
  /** The texts of the refusals that the task can end in: `[SALE_REFUSALS, TABLE_BILL_REFUSALS]`. */
  refusals?: readonly RefusalTexts[]
  /** In place of the general text, for every other failure. */
  failureText?: TextKey
}

/**
 * Everything a user sets off that writes, prints, sends or shares. Hand the result to a `Button`,
 * which then shows that it works and what went wrong.
 *
 * One of its `refusals` shows its own text; any other failure shows the general text and is kept for
 * the support message.
 */
export function useAction<Args extends readonly unknown[]>(
  task: (...args: Args) => unknown,
  { refusals = [], failureText = 'common.error' }: ActionOptions = {},
): Action<Args> {
  const t = useTermT()
  const [busy, setBusy] = useState(false)
  const [failure, setFailure] = useState<{ cause: unknown } | null>(null)
  const isRunning = useRef(false)
  const latest = useRef({ task, refusals, t })
  useInsertionEffect(() => {
    latest.current = { task, refusals, t }
  })

  const run = useCallback(async (...args: Args) => {
    if (isRunning.current) return false
    isRunning.current = true
    setFailure(null)
    try {
      const result = latest.current.task(...args)
      if (result instanceof Promise) {
        setBusy(true)
        await result
      }
      return true
    } catch (error) {
      // The user closed the system's own sheet: that is an answer, not a failure.
      if (isClosedByUser(error)) return false
      // It reaches the recorder of the last error as an uncaught one would.
      if (refusalText(error, latest.current.refusals, latest.current.t) === null) reportError(error)
      setFailure({ cause: error })
      return false
    } finally {
      isRunning.current = false
      setBusy(false)
    }
  }, [])

  const clearError = useCallback(() => setFailure(null), [])
  const error =
    failure && (refusalText(failure.cause, refusals, t) ?? failureTextOf(failure.cause, t, failureText))
  const refusal = failure?.cause instanceof Refusal ? failure.cause : null
  return { run, busy, error, refusal, clearError }
}

function refusalText(error: unknown, refusals: readonly RefusalTexts[], t: Translator): string | null {
  return refusals.map((texts) => texts.textOf(error, t)).find((text) => text !== null) ?? null
}
