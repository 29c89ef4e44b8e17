/** The field that the keyboard on the screen is up for. */
export function fieldTypedInto(): HTMLElement | null {
  const { activeElement } = document
  return activeElement instanceof HTMLElement && activeElement.matches(FIELDS) ? activeElement : null
}

// A field that waits for a hand scanner raises no keyboard.
const FIELDS = 'input:not([inputmode="none"]), textarea'
