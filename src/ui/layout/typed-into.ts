/** The field that the keyboard on the screen is up for. */
export function fieldTypedInto(): HTMLElement | null {
  const { activeElement } = document
  return activeElement instanceof HTMLElement && activeElement.matches(FIELDS) ? activeElement : null
}

/** The small form inside a page, with a button of its own, that a field belongs to. */
export const ownFormOf = (field: HTMLElement | null) => field?.closest<HTMLElement>('[data-own-form]') ?? null

// A field that waits for a hand scanner raises no keyboard.
const FIELDS = 'input:not([inputmode="none"]), textarea'
