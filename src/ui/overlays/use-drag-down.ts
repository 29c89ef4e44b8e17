import { type PointerEvent, useRef } from 'react'

/** How far a panel must be pulled to go, and from how far on a touch is a pull, in pixels. */
const FAR_ENOUGH = 90
const SLACK = 6

/** For the head of a panel that is closed by pulling it down. */
export function useDragDown(onAway: () => void) {
  const start = useRef<number | null>(null)
  const panelOf = (event: PointerEvent<HTMLElement>) =>
    event.currentTarget.closest<HTMLElement>('[data-panel]')

  const letGo = (event: PointerEvent<HTMLElement>) => {
    const panel = panelOf(event)
    const pulled = start.current === null ? 0 : event.clientY - start.current
    start.current = null
    if (!panel || pulled <= SLACK) return
    if (event.type === 'pointerup' && pulled > FAR_ENOUGH) {
      onAway()
      // Whoever is at work keeps the panel.
      requestAnimationFrame(() => panel.closest('dialog')?.open && putBack(panel))
    } else putBack(panel)
  }

  return {
    onPointerDown: (event: PointerEvent<HTMLElement>) => {
      start.current = event.isPrimary ? event.clientY : null
    },
    onPointerMove: (event: PointerEvent<HTMLElement>) => {
      const panel = panelOf(event)
      if (start.current === null || !panel) return
      const pulled = event.clientY - start.current
      if (pulled <= SLACK && !panel.style.translate) return
      // From here on it is a pull; until then a tap still reaches the button under the finger.
      event.currentTarget.setPointerCapture(event.pointerId)
      panel.style.translate = `0 ${Math.max(0, pulled)}px`
    },
    onPointerUp: letGo,
    onPointerCancel: letGo,
  }
}

function putBack(panel: HTMLElement) {
  panel.animate([{ translate: panel.style.translate }, { translate: '0 0' }], {
    duration: 180,
    easing: 'ease-out',
  })
  panel.style.translate = ''
}
