import { useEffect, useEffectEvent } from 'react'
import { wait } from '../../platform/wait'
import type { ScanNote } from './scan-note'

type Answer = ScanNote | null | false

interface CodeTaker {
  /** Answers with a note to show, with null where the page itself shows it, and with false if it is not for it. */
  take: (code: string) => Answer | Promise<Answer>
  /** Goods are sold or paid here: a code is a product first, wherever the cursor stands and whatever is open. */
  isTill: boolean
}

/**
 * What a page makes of a code that a hand scanner types while no text field waits for it. A page that says
 * nothing here sells nothing, and says so.
 */
export function useScannedCodes(onCode: CodeTaker['take'], { isTill = false } = {}): void {
  const take = useEffectEvent(onCode)
  useEffect(() => {
    const taker: CodeTaker = { take: (code) => take(code), isTill }
    takers.add(taker)
    greet(taker)
    return () => void takers.delete(taker)
  }, [isTill])
}

/** A covered page has none: the last one belongs to the page in sight. */
export const codeTaker = (): CodeTaker | undefined => [...takers].at(-1)

/** Gives a code to the page that comes into sight next. To be called before the way there. */
export async function passCodeOn(code: string): Promise<Answer> {
  const arrival = new Promise<CodeTaker>((resolve) => {
    greet = resolve
  })
  const next = await Promise.race([arrival, wait(PATIENCE)])
  return next ? next.take(code) : false
}

const takers = new Set<CodeTaker>()
let greet: (taker: CodeTaker) => void = () => {}
/** Milliseconds: the app may have locked on the way, and later the code would be somebody else's. */
const PATIENCE = 5000
