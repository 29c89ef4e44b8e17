import { COVER, isMeantBelow } from './double-tap'

/**
 * A browser sends no click for what is tapped while two fingers lie on the glass, as when both thumbs type in turn.
 * Until the returned function is called, each such touch presses what it leaves where it began.
 */
export function watchBothThumbs(): () => void {
  const held = new Map<number, Touching>()

  function begin({ changedTouches, touches, target, timeStamp: since }: TouchEvent) {
    // The window hears nothing more of a touch whose target is drawn anew or goes away.
    target?.addEventListener('touchend', end, { passive: false })
    for (const { identifier, clientX: x, clientY: y } of changedTouches) {
      // What has just been covered (`double-tap.ts`) is still the target.
      const top = document.elementFromPoint(x, y)
      if (top) held.set(identifier, { control: controlOf(top), x, y, since, scale: scaleOf(), isAlone: true })
      else held.delete(identifier)
    }
    if (touches.length > 1) for (const touch of held.values()) touch.isAlone = false
  }

  function follow({ changedTouches }: TouchEvent) {
    for (const { identifier, clientX, clientY } of changedTouches) {
      const touch = held.get(identifier)
      if (touch && Math.hypot(clientX - touch.x, clientY - touch.y) > SLACK) held.delete(identifier)
    }
  }

  function end(event: Event) {
    if (!(event instanceof TouchEvent)) return
    follow(event)
    for (const { identifier, target } of event.changedTouches) {
      // Fingers that leave together come once for each of their targets.
      if (target !== event.target) continue
      const touch = held.get(identifier)
      held.delete(identifier)
      if (!touch || touch.isAlone || touch.scale !== scaleOf() || event.timeStamp - touch.since >= LONG_PRESS)
        continue
      // Whatever the browser would make of it after all.
      if (event.cancelable) event.preventDefault()
      press(touch, event.timeStamp)
    }
  }
  const drop = ({ changedTouches }: TouchEvent) => {
    for (const { identifier } of changedTouches) held.delete(identifier)
  }
  // On some phones it comes sooner.
  const dropLongPress = ({ target }: Event) => {
    for (const [identifier, { control }] of held)
      if (target instanceof Node && control.contains(target)) held.delete(identifier)
  }

  const listening = new AbortController()
  const options = { capture: true, passive: true, signal: listening.signal }
  window.addEventListener('touchstart', begin, options)
  window.addEventListener('touchmove', follow, options)
  window.addEventListener('touchend', end, { ...options, passive: false })
  window.addEventListener('touchcancel', drop, options)
  window.addEventListener('contextmenu', dropLongPress, options)
  return () => listening.abort()
}

interface Touching {
  control: Element
  x: number
  y: number
  /** In milliseconds, as events count them. */
  since: number
  /** Two fingers may enlarge the page, and one of them stand still. */
  scale: number | undefined
  /** The browser itself makes a click of it. */
  isAlone: boolean
}

function press({ control: touched, x, y }: Touching, sent: number) {
  const [top, ...below] = document.elementsFromPoint(x, y)
  if (!top) return
  // A cover may have gone from under the finger.
  const control = touched.matches(COVER) ? controlOf(top) : touched
  if (control.matches(':disabled')) return
  // The first product of a cart brings a bar, perhaps over the second one, on which the other thumb lies already.
  const isBelow = below.some((element) => control.contains(element)) && isMeantBelow(control, top)
  const target = top.matches(COVER) || control.contains(top) ? top : isBelow ? control : null
  if (!target) return
  // Only a field shows that a finger has chosen it.
  if (!top.matches(COVER) && control instanceof HTMLElement)
    control.focus({ preventScroll: true, focusVisible: !control.matches('button') })
  const click = new PointerEvent('click', {
    bubbles: true,
    cancelable: true,
    clientX: x,
    clientY: y,
    detail: 1,
  })
  // What keeps double taps off goes by the time of the finger.
  Object.defineProperty(click, 'timeStamp', { value: sent })
  target.dispatchEvent(click)
}

const scaleOf = () => window.visualViewport?.scale

/** What is drawn in a button may change while it is touched. */
const controlOf = (element: Element) => element.closest('button, input, textarea') ?? element

/** In pixels: what moves further is a slide. */
const SLACK = 15
/** In milliseconds. */
const LONG_PRESS = 500
