import { useEffect, useState } from 'react'

type Errors<Name extends string> = Readonly<Record<Name, string | null | undefined | false>>

interface FormCheck<Name extends string> {
  /** What the fields show: nothing before the first attempt to save. */
  errors: Partial<Errors<Name>>
  /** Whether there has been such an attempt. */
  submitted: boolean
  /** To be asked when the user saves. Shows what is wrong and leads to the first wrong field. */
  check: () => boolean
  /** Holds the errors back again: for a form that is emptied after saving. */
  reset: () => void
}

/**
 * Holds back the errors of a form until the user tries to save it.
 *
 *     const form = useFormCheck({ name: !name.trim() && t('product.error.name') })
 *     const save = useAction(async () => { if (form.check()) await saveExpense(db, draft) })
 */
export function useFormCheck<Name extends string>(errors: Errors<Name>): FormCheck<Name> {
  const [attempts, setAttempts] = useState(0)
  useEffect(() => {
    if (attempts > 0) showFirstError()
  }, [attempts])
  return {
    errors: attempts > 0 ? errors : {},
    submitted: attempts > 0,
    check: () => {
      setAttempts((count) => count + 1)
      return !Object.values(errors).some(Boolean)
    },
    reset: () => setAttempts(0),
  }
}

function showFirstError() {
  // The pressed button tells which of the open pages and dialogs the form is in.
  const frame = document.activeElement?.closest('dialog, [data-page]') ?? document
  const wrong = frame.querySelector<HTMLElement>('[aria-invalid="true"]')
  if (!wrong) return
  wrong.scrollIntoView({ block: 'center', behavior: 'smooth' })
  // A group with one error line may mark which of its fields is meant.
  const meant = wrong.querySelector<HTMLElement>('input[aria-invalid="true"]') ?? wrong
  const field = meant.matches('input, textarea') ? meant : meant.querySelector<HTMLElement>('button, input')
  field?.focus({ preventScroll: true })
}
