import { type RefObject, useEffect, useState } from 'react'
import { flushSync } from 'react-dom'
import { hasFeature } from '../../core/edition/features'
import { isLedByKeys } from '../../ui/controls/led-by-keys'
import { useCartStore } from '../cart/cart-store'

/**
 * Keeps the search field ready for a hand scanner, which types a code and Enter into whatever has the focus.
 * In scanner mode the field takes the focus back by itself, and raises the keyboard only when it is tapped.
 */
export function useScannerFocus(field: RefObject<HTMLInputElement | null>, isScannerMode: boolean) {
  const [wantsKeyboard, setWantsKeyboard] = useState(false)

  // A code may begin right after a tap. On the tile that still has the focus, its Enter would sell that one again.
  useEffect(() => {
    if (!hasFeature('barcode')) return
    const catchCode = ({ key, ctrlKey, metaKey, altKey }: KeyboardEvent) => {
      if (key.length === 1 && key !== ' ' && !ctrlKey && !metaKey && !altKey) takeFocus(field.current)
    }
    window.addEventListener('keydown', catchCode)
    return () => window.removeEventListener('keydown', catchCode)
  }, [field])

  useEffect(() => {
    if (!isScannerMode) return
    let timer = 0
    const focusSearchLater = () => {
      clearTimeout(timer)
      timer = window.setTimeout(() => takeFocus(field.current), AFTER_CHANGE)
    }
    focusSearchLater()
    // Every dialog tells so that it has closed, an edition's too.
    document.addEventListener('close', focusSearchLater, true)
    const unsubscribe = useCartStore.subscribe(({ cart }, before) => {
      if (cart.lines.length !== before.cart.lines.length) focusSearchLater()
    })
    return () => {
      clearTimeout(timer)
      document.removeEventListener('close', focusSearchLater, true)
      unsubscribe()
    }
  }, [field, isScannerMode])

  const isWaitingForScan = isScannerMode && !wantsKeyboard
  return {
    isWaitingForScan,
    endTyping: () => setWantsKeyboard(false),
    onClick() {
      if (!isWaitingForScan) return
      // The keyboard rises only for a field that gains the focus during the tap.
      field.current?.blur()
      flushSync(() => setWantsKeyboard(true))
      field.current?.focus()
    },
    onBlur() {
      if (!isScannerMode) return
      if (isCovered(field.current)) setWantsKeyboard(false)
      // Whoever has left it with the tab key would otherwise never get away from it.
      else if (!wantsKeyboard) setTimeout(() => isLedByKeys() || takeFocus(field.current), AFTER_BLUR)
    },
  }
}

/** Milliseconds. */
const AFTER_CHANGE = 300
const AFTER_BLUR = 200

/** Never from another text field, and never from behind a dialog or a page. */
function takeFocus(field: HTMLInputElement | null) {
  if (isCovered(field) || document.activeElement?.matches('input, textarea')) return
  field?.focus({ preventScroll: true })
  // What a search left behind must not become the beginning of a code.
  field?.select()
}

const isCovered = (field: HTMLElement | null) =>
  !field?.checkVisibility() || document.querySelector('dialog[open]') !== null
