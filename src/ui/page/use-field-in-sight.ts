import { useEffect } from 'react'
import { showWhole } from '../layout/bring-into-view'
import { fieldTypedInto, ownFormOf } from '../layout/typed-into'

/**
 * Keeps the field that is typed into above the keyboard, which rises only once the field has the focus, and with it
 * the button of its small form.
 */
export function useFieldInSight() {
  useEffect(() => {
    // Not within the tap that gives the focus: it would end beside what it began on.
    const showForm = () => requestAnimationFrame(() => ownFormOf(fieldTypedInto()) && showFieldTypedInto())
    window.addEventListener('resize', showFieldTypedInto)
    document.addEventListener('focusin', showForm)
    return () => {
      window.removeEventListener('resize', showFieldTypedInto)
      document.removeEventListener('focusin', showForm)
    }
  }, [])
}

export function showFieldTypedInto(): void {
  const field = fieldTypedInto()
  showWhole(ownFormOf(field))
  showWhole(field)
}
