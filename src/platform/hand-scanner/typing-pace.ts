export interface TypedKey {
  key: string
  /** Milliseconds. */
  at: number
}

/** Milliseconds. A wireless scanner stumbles now and then, but never for so long. */
export const PAUSE = 250

export const isEnd = (key: string | undefined) => key === 'Enter' || key === 'Tab'

/**
 * Where in these keys, which followed each other without a pause, a code begins that no hand has typed; -1 for
 * nowhere. An Enter or a tab may end it. `isText`: some went into a field for words, where much is typed at a
 * stretch.
 */
export function findCode(run: readonly TypedKey[], isText: boolean): number {
  const isSlow = run.map(({ at }, place) => at - (run[place - 1]?.at ?? 0) >= SCANNED_STEP)
  // A hand may have typed right before it. But a scanner may stumble after its first key, too.
  const checked = run.findIndex(
    (_, place) => (place === 0 || isSlow[place]) && hasCheckDigit(run.slice(place)),
  )
  const start = checked >= 0 ? checked : Math.max(0, isSlow.indexOf(false, 1) - 1)
  return [start, 0].find((place) => isScanned(run.slice(place), isText)) ?? -1
}

/** The same while more keys may follow, for a pad that asks after each: `known` is what it was told last. */
export function findBegunCode(run: readonly TypedKey[], known: number): number {
  const found = findCode(run, false)
  if (found >= 0 || known >= 0) return found >= 0 ? found : known
  const [first, second, third] = run.slice(-3)
  if (!first || !second || !third || third.at - first.at >= 2 * BURST_STEP) return -1
  // The "000" key of a number pad sends its zeros at once.
  return first.key + second.key + third.key === '000' ? -1 : run.length - 3
}

function isScanned(run: readonly TypedKey[], isText: boolean): boolean {
  const isEnded = isEnd(run.at(-1)?.key)
  // A scanner may be set to the pace of a hand; but nobody writes such a number without a dot or a comma.
  const keys = run.slice(0, run.length - Number(isEnded)).map(({ key }) => key)
  if (!isText && keys.length > LONGEST_NUMBER && !WRITTEN_OUT.test(keys.join(''))) return true

  const steps = run.flatMap(({ key, at }, place) => {
    const before = run[place - 1]
    // The "000" key of a number pad sends its zeros at once.
    return !before || (key === '0' && before.key === '0') ? [] : at - before.at
  })
  const time = steps.reduce((sum, step) => sum + step, 0)
  // A hand drums a few keys, and the end of a word, as fast as some scanners.
  const longLimit = hasCheckDigit(run) ? BARCODE_STEP : SCANNED_STEP
  const limit = steps.length >= 6 ? longLimit : isText ? BURST_STEP : SHORT_CODE_STEP
  return steps.length >= (isEnded ? 3 : 5) && time < limit * steps.length
}

const LONGEST_NUMBER = 11
/** An amount, such as "Rp 1.250.000" or "1.250.000,00", or the end of one. */
const WRITTEN_OUT = /^r?p?\d*[., ][\d., ]*$/i
/** Milliseconds from key to key; on average no hand is as fast. */
const SCANNED_STEP = 50
/** A hand is not as fast either with a whole barcode, which is nothing but digits. */
const BARCODE_STEP = 80
const SHORT_CODE_STEP = 35
const BURST_STEP = 15

/**
 * Whether the keys are a whole EAN or UPC: such a number ends with a digit that follows from the others. One of 14
 * may as well be the last zero of a price and the 13 that were scanned behind it.
 */
function hasCheckDigit(run: readonly TypedKey[]): boolean {
  const digits = run.flatMap(({ key }) => (isEnd(key) ? [] : key))
  if (!/^(\d{8}|\d{12,13})$/.test(digits.join(''))) return false
  const sum = digits.reverse().reduce((sum, digit, place) => sum + Number(digit) * (place % 2 ? 3 : 1), 0)
  return sum % 10 === 0
}
