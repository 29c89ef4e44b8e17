/** How long after a tap another one may still be its second half. */
export const DOUBLE_TAP_MS = 400

/**
 * Remembers where the last tap went, until the returned function is called. Where the button that was tapped goes
 * away, at once or when its work is done, another may take its place: that one was not meant either.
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
      if (tapped.isConnected) requestAnimationFrame(look)
      else coverTappedSpot()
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
 * it hits nothing.
 */
export function coverTappedSpot(): void {
  const rest = lastTap.at + DOUBLE_TAP_MS - performance.now()
  if (rest <= 0) return
  // An open dialog stands above everything outside of it, so each has a cover of its own.
  for (const layer of [document.body, ...document.querySelectorAll('dialog:modal')]) {
    const cover = document.createElement('div')
    Object.assign(cover.style, {
      position: 'fixed',
      left: `${lastTap.x - THUMB / 2}px`,
      top: `${lastTap.y - THUMB / 2}px`,
      width: `${THUMB}px`,
      height: `${THUMB}px`,
    })
    // The field that a dialog has just chosen keeps the focus, and with it the keyboard.
    cover.addEventListener('mousedown', (event) => event.preventDefault())
    layer.append(cover)
    setTimeout(() => cover.remove(), rest)
  }
}

const THUMB = 64

let lastTap = { at: Number.NEGATIVE_INFINITY, x: 0, y: 0 }
