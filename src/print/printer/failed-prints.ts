import { createStore } from 'zustand/vanilla'
import type { ShopDatabase } from '../../core/database/database'
import { guardUnload } from '../../platform/unload-guard'

/** A print that failed after its page was left, so that the page tells nobody. */
interface FailedPrint {
  /** What it prints: a later print of the same takes its place. */
  key: string
  /** As the user knows the paper. */
  name: string
  error: unknown
  /** With the handle of the moment: another window may have had the shop since. */
  again: (db: ShopDatabase) => Promise<void>
}

/** They stay until they are seen, wherever the user is; oldest first. */
export const failedPrints = createStore<{ prints: readonly FailedPrint[] }>(() => ({ prints: [] }))

export function tellFailedPrint(print: FailedPrint): void {
  forgetFailedPrint(print.key)
  failedPrints.setState(({ prints }) => ({ prints: [...prints, print] }))
}

export function forgetFailedPrint(key: string): void {
  const { prints } = failedPrints.getState()
  if (prints.some((print) => print.key === key))
    failedPrints.setState({ prints: prints.filter((print) => print.key !== key) })
}

failedPrints.subscribe(({ prints }) => guardUnload('failed-print', prints.length > 0))
