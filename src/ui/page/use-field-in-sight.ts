import { useEffect, useLayoutEffect } from 'react'
import { showWhole } from '../layout/bring-into-view'
import { fieldTypedInto, ownFormOf } from '../layout/typed-into'
import { useFieldTypedLow } from '../layout/use-is-typing-low'
import { canScroll } from './use-scroll-keys'

/**
 * Keeps the field that is typed into above the keyboard, which rises only once the field has the focus, and with it
 * the button that it is typed for.
 */
export function useFieldInSight() {
  const isFlat = useFieldTypedLow(240) !== null
  useLayoutEffect(() => {
    // Heads and footers give way (`kit.css`).
    document.documentElement.toggleAttribute('data-typing-flat', isFlat)
    if (isFlat) showFieldTypedInto()
  }, [isFlat])
  useEffect(() => {
    // It also reports once when it begins, which is after the tap that gives the focus: moved within it, the tap
    // would end beside what it began on.
    const growth = new ResizeObserver(showFieldTypedInto)
    const watch = () => {
      growth.disconnect()
      // A mouse raises no keyboard, and goes on marking text while its button is down: the page must not move.
      if (!matchMedia('(pointer: coarse)').matches) return
      const field = fieldTypedInto()
      const form = ownFormOf(field) ?? (isLow() ? field : null)
      if (form) growth.observe(form)
    }
    window.addEventListener('resize', showFieldTypedInto)
    document.addEventListener('focusin', watch)
    return () => {
      growth.disconnect()
      window.removeEventListener('resize', showFieldTypedInto)
      document.removeEventListener('focusin', watch)
    }
  }, [])
}

export function showFieldTypedInto(): void {
  const field = fieldTypedInto()
  const scroller = field && scrollerOf(field)
  if (!scroller) return
  const form = ownFormOf(field)
  showWhole(form)
  showWhole(field)
  // Of a form that is higher than what the keyboard leaves, its button matters more than any label.
  showWhole(form ? ([...form.querySelectorAll('button')].at(-1) ?? null) : buttonBelow(field, scroller))
  if (field.getBoundingClientRect().top < scroller.getBoundingClientRect().top) showWhole(field)
}

/** The next button below a field, where the keyboard leaves room for both and for the field's label. */
function buttonBelow(field: HTMLElement, scroller: HTMLElement): HTMLElement | null {
  if (!isLow()) return null
  const { top, bottom } = field.getBoundingClientRect()
  // Chips and their kin have a role of their own.
  const buttons = [...scroller.querySelectorAll<HTMLElement>('button:not([role])')]
  const next = buttons.find((button) => button.getBoundingClientRect().top >= bottom)
  const height = next ? next.getBoundingClientRect().bottom - top : 0
  // What names a field in a list may stand further above it: its scroll margin says so.
  const label = Math.max(LABEL, Number.parseFloat(getComputedStyle(field).scrollMarginTop))
  return next && height + label <= scroller.clientHeight ? next : null
}

function scrollerOf(element: HTMLElement): HTMLElement | null {
  const { parentElement } = element
  return !parentElement || canScroll(parentElement) ? parentElement : scrollerOf(parentElement)
}

/** Whether the window is as low as the keyboard leaves it, also on a large phone. */
const isLow = () => window.innerHeight < 600

/** Pixels for a field's label and the margins of the page. */
const LABEL = 48
