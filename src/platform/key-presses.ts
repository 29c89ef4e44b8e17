/**
 * A click leaves the focus on its button, where nobody looks for it: Enter would sell the product again, or type the
 * last digit once more. Until the returned function is called, keys press no button that a pointer has chosen, until
 * they lead back to it; and Enter counts once, however long it is held.
 */
export function watchKeyPresses(): () => void {
  let isMovingFocus = false

  function noteClick({ target }: Event) {
    isMovingFocus = false
    const button = target instanceof Element && target.closest('button')
    if (button) clicked.add(button)
  }
  function noteFocus({ target }: Event) {
    if (isMovingFocus && target) clicked.delete(target)
  }
  function onKeyDown(event: KeyboardEvent) {
    const { key, repeat, target } = event
    isMovingFocus = MOVING_FOCUS.test(key)
    if (key !== 'Enter' && key !== ' ') return
    if (target instanceof HTMLButtonElement && clicked.has(target)) event.preventDefault()
    if (repeat && key === 'Enter' && !(target instanceof HTMLTextAreaElement)) {
      event.preventDefault()
      event.stopPropagation()
    }
  }

  const listening = new AbortController()
  const options = { capture: true, signal: listening.signal }
  window.addEventListener('pointerdown', noteClick, options)
  window.addEventListener('focusin', noteFocus, options)
  window.addEventListener('keydown', onKeyDown, options)
  return () => listening.abort()
}

const clicked = new WeakSet<EventTarget>()

const MOVING_FOCUS = /^(Tab$|Arrow)/
