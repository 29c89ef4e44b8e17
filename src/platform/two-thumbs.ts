import { COVER, isMeantBelow } from './double-tap'

/**
 * A browser sends no click for what is tapped while two fingers lie on the glass, as when both thumbs type in turn.
 * Until the returned function is called, each such touch presses what it leaves where it began. They press in the
 * order in which they touched: digits would change places, and the last product miss the bill.
 */
export function watchBothThumbs(): () => void {
  let touching: readonly Touching[] = []
  let timer = 0
  const lying = (identifier: number) =>
    touching.find((touch) => touch.identifier === identifier && touch.left === null)

  function begin({ changedTouches, touches, target, timeStamp: since }: TouchEvent) {
    // The window hears nothing more of a touch whose target is drawn anew or goes away.
    target?.addEventListener('touchend', end, { passive: false })
    for (const { identifier, clientX: x, clientY: y } of changedTouches) {
      const lost = lying(identifier)
      touching = touching.filter((touch) => touch !== lost)
      // What has just been covered (`double-tap.ts`) is still the target.
      const top = document.elementFromPoint(x, y)
      const spot = { identifier, x, y, since, scale: scaleOf() }
      if (top) touching = [...touching, { ...spot, control: controlOf(top), isAlone: true, left: null }]
    }
    if (touches.length > 1) for (const touch of touching) touch.isAlone = false
  }

  function drop(dropped: Touching | undefined, now: number) {
    if (!dropped) return
    touching = touching.filter((touch) => touch !== dropped)
    void pressLeft(now)
  }

  function follow({ changedTouches, timeStamp }: TouchEvent) {
    for (const { identifier, clientX, clientY } of changedTouches) {
      const touch = lying(identifier)
      if (touch && Math.hypot(clientX - touch.x, clientY - touch.y) > SLACK) drop(touch, timeStamp)
    }
  }

  function end(event: Event) {
    if (!(event instanceof TouchEvent)) return
    const { timeStamp: now } = event
    follow(event)
    for (const { identifier, target } of event.changedTouches) {
      const touch = lying(identifier)
      // Fingers that leave together come once for each of their targets.
      if (target !== event.target || !touch) continue
      if (touch.isAlone || touch.scale !== scaleOf() || now - touch.since >= LONG_PRESS) {
        drop(touch, now)
        continue
      }
      // Whatever the browser would make of it after all.
      if (event.cancelable) event.preventDefault()
      touch.left = now
      void pressLeft(now)
    }
  }

  /** A finger that still lies there may yet press, slide or stay: what touched after it waits for that. */
  async function pressLeft(now: number) {
    clearTimeout(timer)
    const open = touching.find(({ left, since }) => left === null && now - since < LONG_PRESS)
    const due = touching.slice(0, open && touching.indexOf(open)).filter((touch) => touch.left !== null)
    touching = touching.filter((touch) => !due.includes(touch))
    if (open && touching.some(({ left }) => left !== null)) {
      const end = open.since + LONG_PRESS
      timer = window.setTimeout(() => pressLeft(end), end - now)
    }
    for (const touch of due) {
      press(touch, touch.left ?? now)
      // The next one meets what this one has changed.
      await null
    }
  }

  const cancel = ({ changedTouches, timeStamp }: TouchEvent) => {
    for (const { identifier } of changedTouches) drop(lying(identifier), timeStamp)
  }
  // On some phones it comes sooner.
  const dropLongPress = ({ target, timeStamp }: Event) =>
    drop(
      touching.find(
        ({ control, left }) => left === null && target instanceof Node && control.contains(target),
      ),
      timeStamp,
    )

  const listening = new AbortController()
  const options = { capture: true, passive: true, signal: listening.signal }
  window.addEventListener('touchstart', begin, options)
  window.addEventListener('touchmove', follow, options)
  window.addEventListener('touchend', end, { ...options, passive: false })
  window.addEventListener('touchcancel', cancel, options)
  window.addEventListener('contextmenu', dropLongPress, options)
  return () => {
    clearTimeout(timer)
    listening.abort()
  }
}

interface Touching {
  identifier: number
  control: Element
  x: number
  y: number
  /** In milliseconds, as events count them. */
  since: number
  /** When the finger left; null while it lies there. */
  left: number | null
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
