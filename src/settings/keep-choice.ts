import { useState } from 'react'
import { useDatabase } from '../core/database/database-context'
import { useAppStore } from '../core/shop/app-store'
import type { SettingsPatch } from '../core/shop/settings-store'
import { failureTextOf } from '../i18n/failure-text'
import { useT } from '../i18n/use-t'

/** Keeps a setting at the moment it is chosen. `error` tells why the last choice could not be kept. */
export function useKeepChoice(): { keep: (patch: SettingsPatch) => void; error: string | null } {
  const t = useT()
  const db = useDatabase()
  const updateSettings = useAppStore((state) => state.updateSettings)
  const [failure, setFailure] = useState<{ cause: unknown } | null>(null)
  // No `useAction`: it drops what is chosen while the choice before is being kept, and the last one counts.
  const keep = (patch: SettingsPatch) => {
    setFailure(null)
    updateSettings(db, patch).catch((cause: unknown) => {
      reportError(cause)
      setFailure({ cause })
    })
  }
  return { keep, error: failure && failureTextOf(failure.cause, t) }
}
