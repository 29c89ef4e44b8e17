import { type RefObject, useEffect } from 'react'

/**
 * On a keyboard one types without choosing a field first: what no other field has caught goes into this one. So does
 * what is typed right after a click.
 */
export function useTypedInto(field: RefObject<HTMLInputElement | null>, accepted = ANY_KEY): void {
  useEffect(() => {
    const catchKey = ({ key, ctrlKey, metaKey, altKey }: KeyboardEvent) => {
      // A blank presses a button.
      if (key.length !== 1 || key === ' ' || ctrlKey || metaKey || altKey) return
      if (accepted.test(key)) takeFocus(field.current)
    }
    window.addEventListener('keydown', catchKey)
    return () => window.removeEventListener('keydown', catchKey)
  }, [field, accepted])
}

const ANY_KEY = /./

/** Never from another text field, and never from behind a dialog or a page. */
export function takeFocus(field: HTMLInputElement | null): void {
  if (isCovered(field) || document.activeElement?.matches('input, textarea')) return
  field?.focus({ preventScroll: true })
  // What a search left behind must not become the beginning of a code.
  field?.select()
}

export function isCovered(field: HTMLElement | null): boolean {
  const dialog = [...document.querySelectorAll('dialog[open]')].at(-1)
  return !field?.checkVisibility() || (dialog !== undefined && !dialog.contains(field))
}
