import { useCallback, useInsertionEffect, useRef, useState } from 'react'
import type { TextKey } from '../../i18n/dictionaries'
import { useT } from '../../i18n/use-t'

export interface Action<Args extends readonly unknown[] = []> {
  /** Starts the task; a second call while it runs does nothing. True once the task has succeeded. */
  run: (...args: Args) => Promise<boolean>
  busy: boolean
  /** Why it failed the last time, in the user's words. */
  error: string | null
  clearError: () => void
}

/**
 * Everything a user sets off that writes, prints, sends or shares. Hand the result to a `Button`,
 * which then shows that it works and what went wrong.
 *
 * A refusal that carries a `reason` (or a `code`) shows the text that `reasons` has for it; any
 * other failure shows the general text and is kept for the support message.
 */
export function useAction<Args extends readonly unknown[]>(
  task: (...args: Args) => unknown,
  { reasons }: { reasons?: Readonly<Record<string, TextKey>> } = {},
): Action<Args> {
  const t = useT()
  const [busy, setBusy] = useState(false)
  const [errorKey, setErrorKey] = useState<TextKey | null>(null)
  const isRunning = useRef(false)
  const latest = useRef({ task, reasons })
  useInsertionEffect(() => {
    latest.current = { task, reasons }
  })

  const run = useCallback(async (...args: Args) => {
    if (isRunning.current) return false
    isRunning.current = true
    setErrorKey(null)
    try {
      const result = latest.current.task(...args)
      if (result instanceof Promise) {
        setBusy(true)
        await result
      }
      return true
    } catch (error) {
      // The user closed the system's own sheet: that is an answer, not a failure.
      if (isAbort(error)) return false
      const key = textOfReason(error, latest.current.reasons)
      // It reaches the recorder of the last error as an uncaught one would.
      if (!key) reportError(error)
      setErrorKey(key ?? 'common.error')
      return false
    } finally {
      isRunning.current = false
      setBusy(false)
    }
  }, [])

  const clearError = useCallback(() => setErrorKey(null), [])
  return { run, busy, error: errorKey && t(errorKey), clearError }
}

function textOfReason(error: unknown, reasons: Readonly<Record<string, TextKey>> = {}): TextKey | undefined {
  if (!(error instanceof Error)) return undefined
  const name = 'reason' in error ? error.reason : 'code' in error ? error.code : undefined
  return typeof name === 'string' && Object.hasOwn(reasons, name) ? reasons[name] : undefined
}

const isAbort = (error: unknown) => error instanceof DOMException && error.name === 'AbortError'
