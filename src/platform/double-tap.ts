/** How long after a tap another one may still be its second half. */
export const DOUBLE_TAP_MS = 400

/** For a button that is tapped once for each piece: it gets the quick taps that follow its first. */
export const TAPPED_AGAIN = { 'data-tapped-again': true }

/**
 * Remembers where the last taps went, until the returned function is called. Where the button that was tapped goes
 * away, moves or is covered, at once or when its work is done, something else is under the thumb: an error has
 * pushed the page down, the keyboard has left, the bar of a cart has come. That was not meant either.
 */
export function watchTaps(): () => void {
  function follow(event: MouseEvent) {
    const { target, detail, timeStamp: sent, clientX: x, clientY: y } = event
    // A press by a key is nowhere.
    if (!detail || !(target instanceof Element)) return
    const before = taps.find((tap) => isNear(tap, x, y))
    // On a busy device both halves of a double tap are there before anything can be covered.
    const isSecondHalf = before && sent - before.sent < DOUBLE_TAP_MS && (before.hasLedOn || hasGone(before))
    const hasMissed = target.matches(COVER) || isSecondHalf
    const pressed = hasMissed ? (before ? meantBy(before) : null) : target.closest('button')
    if (hasMissed) {
      event.preventDefault()
      event.stopPropagation()
      if (!pressed) return
    }
    taps = [
      ...taps.filter((tap) => isFresh(tap) && !isNear(tap, x, y)),
      { at: performance.now(), sent, x, y, pressed },
    ]
    if (hasMissed) pressed?.click()
    look()
  }
  // A pointer comes over a thing before it presses it, and frames may be slow.
  const lookAgain = () => taps.some(isFresh) && look()
  window.addEventListener('click', follow, true)
  window.addEventListener('pointerover', lookAgain, true)
  return () => {
    window.removeEventListener('click', follow, true)
    window.removeEventListener('pointerover', lookAgain, true)
  }
}

/**
 * To be called when a page or a dialog has come or gone. What stands under the thumbs now was not meant by the taps
 * that led there, such as the button that finishes a sale where "Pay" was: for as long as a second tap may follow,
 * it hits nothing.
 */
export function coverTappedSpot(): void {
  for (const tap of taps) {
    tap.hasLedOn = true
    coverSpot(tap)
  }
}

/** Covers what has come where a tapped button was, for as long as something may come. */
function look(): void {
  for (const tap of taps) if (hasGone(tap)) coverSpot(tap)
  cancelAnimationFrame(nextLook)
  if (taps.some(isFresh)) nextLook = requestAnimationFrame(look)
}

const hasGone = ({ pressed, x, y }: Tap) =>
  pressed !== null && !pressed.contains(document.elementFromPoint(x, y))

function meantBy({ pressed, x, y }: Tap): HTMLElement | null {
  const top = document.elementsFromPoint(x, y).find((element) => !element.matches(COVER))
  return pressed && top && isMeantBelow(pressed, top) ? pressed : null
}

/** A button for one more piece gets the taps that something else has taken, as long as its page or sheet is in front. */
export const isMeantBelow = (button: Element, top: Element) =>
  button.matches('[data-tapped-again]') && frameOf(button) === frameOf(top)

const frameOf = (element: Element) => element.closest('[data-page], dialog')

function coverSpot({ sent, x, y }: Tap): void {
  const rest = sent + DOUBLE_TAP_MS - performance.now()
  if (rest <= 0 || document.elementFromPoint(x, y)?.matches(COVER)) return
  // An open dialog stands above everything outside of it, so each has a cover of its own.
  for (const layer of [document.body, ...document.querySelectorAll('dialog:modal')]) {
    const cover = document.createElement('div')
    cover.dataset.tapCover = ''
    Object.assign(cover.style, {
      position: 'fixed',
      left: `${x - THUMB / 2}px`,
      top: `${y - THUMB / 2}px`,
      width: `${THUMB}px`,
      height: `${THUMB}px`,
    })
    // The field that a dialog has just chosen keeps the focus, and with it the keyboard.
    cover.addEventListener('mousedown', (event) => event.preventDefault())
    layer.append(cover)
    setTimeout(() => cover.remove(), rest)
  }
}

export const COVER = '[data-tap-cover]'

interface Tap {
  /** When it was heard, and when the finger made it: a busy device hears late. */
  at: number
  sent: number
  x: number
  y: number
  /** The button that got it. */
  pressed: HTMLElement | null
  /** A page or a dialog has come or gone since. */
  hasLedOn?: boolean
}

const THUMB = 64

/** The last one of each thumb. */
let taps: readonly Tap[] = []
let nextLook = 0

const isFresh = ({ at }: Tap) => performance.now() - at < DOUBLE_TAP_MS
const isNear = (tap: Tap, x: number, y: number) => Math.hypot(tap.x - x, tap.y - y) < THUMB / 2
