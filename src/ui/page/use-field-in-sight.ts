import { useEffect } from 'react'
import { showWhole } from '../layout/bring-into-view'
import { fieldTypedInto } from '../layout/typed-into'

/** Keeps the field that is typed into above the keyboard, which rises only once the field has the focus. */
export function useFieldInSight() {
  useEffect(() => {
    const show = () => showWhole(fieldTypedInto())
    window.addEventListener('resize', show)
    return () => window.removeEventListener('resize', show)
  }, [])
}
