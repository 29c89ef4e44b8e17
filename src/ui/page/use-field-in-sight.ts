import { useEffect } from 'react'
import { showWhole } from '../layout/bring-into-view'
import { fieldTypedInto, ownFormOf } from '../layout/typed-into'

/**
 * Keeps the field that is typed into above the keyboard, which rises only once the field has the focus, and with it
 * the button of its small form.
 */
export function useFieldInSight() {
  useEffect(() => {
    // It also reports once when it begins, which is after the tap that gives the focus: moved within it, the tap
    // would end beside what it began on.
    const growth = new ResizeObserver(showFieldTypedInto)
    const showForm = () => {
      growth.disconnect()
      const form = ownFormOf(fieldTypedInto())
      if (form) growth.observe(form)
    }
    window.addEventListener('resize', showFieldTypedInto)
    document.addEventListener('focusin', showForm)
    return () => {
      growth.disconnect()
      window.removeEventListener('resize', showFieldTypedInto)
      document.removeEventListener('focusin', showForm)
    }
  }, [])
}

export function showFieldTypedInto(): void {
  const field = fieldTypedInto()
  const form = ownFormOf(field)
  showWhole(form)
  // Of a form that is higher than what the keyboard leaves, its button matters more than its title.
  showWhole([...(form?.querySelectorAll('button') ?? [])].at(-1) ?? null)
  showWhole(field)
}
