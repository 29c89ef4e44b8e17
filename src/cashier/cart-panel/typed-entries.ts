import { createContext, useCallback, useContext, useEffect, useEffectEvent, useRef, useState } from 'react'
import { useT } from '../../i18n/use-t'
import { DOUBLE_TAP_MS } from '../../platform/double-tap'
import { useAction } from '../../ui/controls/use-action'

/** Gives why it was refused, in the user's words, or null. */
type Enter = () => Promise<string | null>

export const TypedEntriesContext = createContext<(enter: Enter) => () => void>(() => () => undefined)

/**
 * For what is typed in the cart panel and has a button of its own, such as a coupon's code. While there is a `text`,
 * holding and paying enter it first: nobody shall take it for entered.
 */
export function useTypedEntry(text: string, enter: Enter): void {
  const register = useContext(TypedEntriesContext)
  const latest = useEffectEvent(enter)
  useEffect(() => {
    if (text) return register(() => latest())
  }, [register, text])
}

interface Refused {
  reason: string
  at: number
}

const NONE: readonly Refused[] = []

/** What the panel that the entries stand in does with them. */
export function useTypedEntries() {
  const t = useT()
  const entries = useRef(new Set<Enter>())
  /** Each refusal that was told, the latest last. */
  const [refused, setRefused] = useState<readonly Refused[]>(NONE)
  const register = useCallback((enter: Enter) => {
    entries.current.add(enter)
    return () => {
      entries.current.delete(enter)
      setRefused(NONE)
    }
  }, [])
  const enterAll = useAction(async (goOn: () => void) => {
    for (const enter of [...entries.current]) {
      const reason = await enter()
      if (reason === null) continue
      const told = refused.find((one) => one.reason === reason)
      if (!told) return setRefused([...refused, { reason, at: performance.now() }])
      if (performance.now() - told.at < DOUBLE_TAP_MS) return
    }
    goOn()
  })
  const last = refused.at(-1)
  return {
    register,
    error: last ? `${last.reason} ${t('cart.goOnWithout')}` : enterAll.error,
    /** What is refused says so first; at the next press it is left behind. */
    enterBefore: (goOn: () => void) => (entries.current.size > 0 ? void enterAll.run(goOn) : goOn()),
  }
}
