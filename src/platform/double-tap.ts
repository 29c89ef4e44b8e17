/** How long after a tap another one may still be its second half. */
export const DOUBLE_TAP_MS = 400

/** For a button that is tapped once for each piece: it gets the quick taps that follow its first. */
export const TAPPED_AGAIN = { 'data-tapped-again': true }

/**
 * Remembers where the last tap went, until the returned function is called. Where the button that was tapped goes
 * away, at once or when its work is done, another may take its place: that one was not meant either.
 */
export function watchTaps(): () => void {
  const note = ({ clientX: x, clientY: y }: PointerEvent) => {
    lastTap = { at: performance.now(), x, y }
  }
  const keepFocus = (event: MouseEvent) => {
    if (missedBy(event)) event.preventDefault()
  }
  const follow = (event: MouseEvent) => {
    const missed = missedBy(event)
    if (missed) {
      event.stopPropagation()
      missed.at = performance.now()
      missed.button.click()
      return
    }
    if (event.isTrusted) repeated = repeatedBy(event)

    const { target } = event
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
  window.addEventListener('mousedown', keepFocus, true)
  window.addEventListener('click', follow, true)
  return () => {
    window.removeEventListener('pointerup', note, true)
    window.removeEventListener('mousedown', keepFocus, true)
    window.removeEventListener('click', follow, true)
  }
}

/**
 * To be called when a page or a dialog has come or gone. What stands under the thumb now was not meant by the tap
 * that led there, such as the button that finishes a sale where "Pay" was: for as long as a second tap may follow,
 * it hits nothing.
 */
export function coverTappedSpot(): void {
  repeated = undefined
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

/** The last tap on a button that is `TAPPED_AGAIN`, and what could be tapped for it then. */
interface RepeatedTap {
  button: HTMLElement
  areas: DOMRect[]
  at: number
  x: number
  y: number
}

let repeated: RepeatedTap | undefined

function repeatedBy({ target, clientX: x, clientY: y }: MouseEvent): RepeatedTap | undefined {
  const button = target instanceof Element && target.closest<HTMLElement>('[data-tapped-again]')
  if (!button) return undefined
  // A part of the button may reach beyond it.
  const areas = [button, target].map((element) => element.getBoundingClientRect())
  return { button, areas, at: performance.now(), x, y }
}

/**
 * What a tap was meant to repeat, where the one before it has moved the page, as the keyboard does when it goes, or
 * has put something above its button, such as the bar of a cart that was empty.
 */
function missedBy({ target, detail, clientX: x, clientY: y }: MouseEvent): RepeatedTap | undefined {
  // The keys press a button without a place.
  if (!repeated || !detail || !(target instanceof Node)) return undefined
  const { button, areas, at } = repeated
  const isSameSpot = Math.max(Math.abs(x - repeated.x), Math.abs(y - repeated.y)) <= THUMB / 2
  const wasThere = areas.some(
    (area) => x >= area.left && x <= area.right && y >= area.top && y <= area.bottom,
  )
  const isMissed = isSameSpot && wasThere && button.isConnected && !button.contains(target)
  return isMissed && performance.now() - at <= DOUBLE_TAP_MS ? repeated : undefined
}
