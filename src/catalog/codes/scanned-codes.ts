import { useEffect, useEffectEvent } from 'react'
import type { ScanNote } from './scan-note'

type Answer = ScanNote | null | false

interface CodeTaker {
  /** Answers with a note to show, with null where the page itself shows it, and with false if it is not for it. */
  take: (code: string) => Answer | Promise<Answer>
  /** Also while a sheet or a dialog is open over the page. */
  isUnderSheets: boolean
}

/**
 * What a page makes of a code that a hand scanner types while no text field waits for it. A page that says
 * nothing here sells nothing, and says so.
 */
export function useScannedCodes(onCode: CodeTaker['take'], { isUnderSheets = false } = {}): void {
  const take = useEffectEvent(onCode)
  useEffect(() => {
    const taker: CodeTaker = { take: (code) => take(code), isUnderSheets }
    takers.add(taker)
    return () => void takers.delete(taker)
  }, [isUnderSheets])
}

/** A covered page has none: the last one belongs to the page in sight. */
export const codeTaker = (): CodeTaker | undefined => [...takers].at(-1)

const takers = new Set<CodeTaker>()
