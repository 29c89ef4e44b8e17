export interface TypedKey {
  key: string
  /** Milliseconds. */
  at: number
}

/** Milliseconds. A wireless scanner stumbles now and then, but never for so long. */
export const PAUSE = 250

export const isEnd = (key: string | undefined) => key === 'Enter' || key === 'Tab'

/**
 * Whether no hand has typed these keys, which followed each other without a pause; an Enter or a tab may end them.
 * `isText`: some went into a field for words, where much is typed at a stretch.
 */
export function isScanned(run: readonly TypedKey[], isText: boolean): boolean {
  const isEnded = isEnd(run.at(-1)?.key)
  // A scanner may be set to the pace of a hand; but nobody writes such a number.
  if (!isText && run.length - Number(isEnded) > LONGEST_NUMBER) return true

  const steps = run.flatMap(({ key, at }, place) => {
    const before = run[place - 1]
    // The "000" key of a number pad sends its zeros at once.
    return !before || (key === '0' && before.key === '0') ? [] : at - before.at
  })
  const time = steps.reduce((sum, step) => sum + step, 0)
  return steps.length >= (isEnded ? 3 : 5) && time < SCANNED_STEP * steps.length
}

const LONGEST_NUMBER = 11
/** Milliseconds from key to key; on average no hand is as fast. */
const SCANNED_STEP = 50
