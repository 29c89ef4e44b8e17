import { type DOMAttributes, type PointerEvent, useRef } from 'react'
import type { Style } from '../../theme/style'

/** For the element that takes the handlers: an upward swipe stays the page's. */
export const SCRUBBED: Style = { touchAction: 'pan-y pinch-zoom', cursor: 'pointer', userSelect: 'none' }

/** Reports where a tap ends or a sideways drag is, as the distance from the element's left edge. */
export function useScrub(onScrub: (x: number, width: number) => void): DOMAttributes<Element> {
  const touch = useRef<{ x: number; y: number; isDragging: boolean } | null>(null)
  const report = ({ currentTarget, clientX }: PointerEvent) => {
    const { left, width } = currentTarget.getBoundingClientRect()
    onScrub(clientX - left, width)
  }
  return {
    onPointerDown: (event) => {
      if (event.button !== 0) return
      touch.current = { x: event.clientX, y: event.clientY, isDragging: false }
      event.currentTarget.setPointerCapture(event.pointerId)
    },
    onPointerMove: (event) => {
      const start = touch.current
      if (!start) return
      start.isDragging ||= Math.abs(event.clientX - start.x) > DRAG_FROM
      if (start.isDragging) report(event)
      else if (Math.abs(event.clientY - start.y) > SWIPE_FROM) touch.current = null
    },
    onPointerUp: (event) => {
      if (touch.current) report(event)
      touch.current = null
    },
    onPointerCancel: () => {
      touch.current = null
    },
  }
}

const DRAG_FROM = 6
const SWIPE_FROM = 14
