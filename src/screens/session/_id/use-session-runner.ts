import { useState } from 'react'
import { SESSION_REFUSALS, SessionError } from '../../../editions/booking/sessions/session-error'
import type { RefusalTexts } from '../../../i18n/refusal-texts'
import { useAction } from '../../../ui/controls/use-action'

/** True once the change is stored. */
export type RunChange = (change: () => Promise<unknown>, refusals?: RefusalTexts) => Promise<boolean>

export interface SessionRunner {
  run: RunChange
  /** Why the last change failed. It outlives the button or the form that asked for it. */
  error: string | null
}

/** One change of a session at a time. Stored or refused, the page then shows how things stand. */
export function useSessionRunner(reload: () => Promise<void>): SessionRunner {
  const [wording, setWording] = useState<RefusalTexts>(SESSION_REFUSALS)
  return useAction(
    async (change: () => Promise<unknown>, refusals: RefusalTexts = SESSION_REFUSALS) => {
      setWording(refusals)
      await change().then(reload, async (error: unknown) => {
        if (error instanceof SessionError) await reload()
        throw error
      })
    },
    { refusals: [wording] },
  )
}
