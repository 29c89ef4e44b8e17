/** A light touch confirmed: a key, a step of a quantity. */
export const tick = () => vibrate(8)

/** Something was completed. */
export const success = () => vibrate([12, 60, 24])

/** Something needs attention. */
export const warning = () => vibrate([30, 80, 30])

/** An entry was refused. */
export const refusal = () => vibrate(60)

/** A scanned code was taken. */
export const scanTaken = () => vibrate(40)

/** A scanned code was not taken: felt also by someone who does not look at the screen. */
export const scanRefused = () => vibrate([60, 60, 60])

// A device without a motor, or a page not touched yet, gives no cue; nobody waits for one.
function vibrate(pattern: number | number[]) {
  try {
    navigator.vibrate?.(pattern)
  } catch {
    // Browsers may refuse it by policy.
  }
}
