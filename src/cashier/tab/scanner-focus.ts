import { type RefObject, useEffect, useState } from 'react'
import { flushSync } from 'react-dom'
import { isLedByKeys } from '../../ui/controls/led-by-keys'
import { isCovered, takeFocus, useTypedInto } from '../../ui/fields/use-typed-into'
import { useCartStore } from '../cart/cart-store'

/**
 * Keeps the search field ready for a hand scanner, which types a code and Enter into whatever has the focus.
 * In scanner mode the field takes the focus back by itself, and raises the keyboard only when it is tapped.
 */
export function useScannerFocus(field: RefObject<HTMLInputElement | null>, isScannerMode: boolean) {
  const [wantsKeyboard, setWantsKeyboard] = useState(false)

  // A code may begin right after a tap. On the tile that still has the focus, its Enter would sell that one again.
  useTypedInto(field)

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
