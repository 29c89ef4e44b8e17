/** How long after a tap another one may still be its second half. */
export const DOUBLE_TAP_MS = 400

/** For a button that is tapped once for each piece: it gets the quick taps that follow its first. */
export const TAPPED_AGAIN = { 'data-tapped-again': true }

/**
 * Remembers where the last tap went, until the returned function is called. Where the button that was tapped goes
 * away, moves or is covered, at once or when its work is done, something else is under the thumb: an error has
 * pushed the page down, the keyboard has left, the bar of a cart has come. That was not meant either.
 */
export function watchTaps(): () => void {
  const note = ({ clientX: x, clientY: y }: PointerEvent) => {
    lastTap = { at: performance.now(), x, y }
  }
  const follow = ({ target }: MouseEvent) => {
    const tapped = target instanceof Element && target.closest('button')
    const tap = lastTap
    const look = () => {
      if (!tapped || tap !== lastTap || performance.now() - tap.at > DOUBLE_TAP_MS) return
      const under = document.elementFromPoint(tap.x, tap.y)
      if (tapped.contains(under)) requestAnimationFrame(look)
      else if (!under?.matches(COVER)) coverTappedSpot(tapped.matches('[data-tapped-again]') ? tapped : null)
    }
    look()
  }
  window.addEventListener('pointerup', note, true)
  window.addEventListener('click', follow, true)
  return () => {
    window.removeEventListener('pointerup', note, true)
    window.removeEventListener('click', follow, true)
  }
}

/**
 * To be called when a page or a dialog has come or gone. What stands under the thumb now was not meant by the tap
 * that led there, such as the button that finishes a sale where "Pay" was: for as long as a second tap may follow,
 * it hits nothing, or the button that is given.
 */
export function coverTappedSpot(meant: HTMLElement | null = null): void {
  const rest = lastTap.at + DOUBLE_TAP_MS - performance.now()
  if (rest <= 0) return
  // An open dialog stands above everything outside of it, so each has a cover of its own.
  for (const layer of [document.body, ...document.querySelectorAll('dialog:modal')]) {
    const cover = document.createElement('div')
    cover.dataset.tapCover = ''
    Object.assign(cover.style, {
      position: 'fixed',
      left: `${lastTap.x - THUMB / 2}px`,
      top: `${lastTap.y - THUMB / 2}px`,
      width: `${THUMB}px`,
      height: `${THUMB}px`,
    })
    // The field that a dialog has just chosen keeps the focus, and with it the keyboard.
    cover.addEventListener('mousedown', (event) => event.preventDefault())
    if (meant) {
      cover.addEventListener('click', () => {
        meant.click()
        coverTappedSpot(meant)
      })
    }
    layer.append(cover)
    setTimeout(() => cover.remove(), rest)
  }
}

const THUMB = 64
const COVER = '[data-tap-cover]'

let lastTap = { at: Number.NEGATIVE_INFINITY, x: 0, y: 0 }
