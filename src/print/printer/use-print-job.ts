import { useCallback, useState } from 'react'
import type { ShopDatabase } from '../../core/database/database'
import { useDatabase } from '../../core/database/database-context'
import { useAppStore } from '../../core/shop/app-store'
import type { ShopSettings } from '../../core/shop/settings-store'
import { useAction } from '../../ui/controls/use-action'
import { PRINTER_REFUSALS, PrinterError, type PrinterReason } from './printer-error'

export type PrintJobState =
  | { kind: 'idle' | 'printing' | 'done' }
  | { kind: 'error'; reason: PrinterReason | 'unknown'; message: string }

export interface PrintJob {
  state: PrintJobState
  /** Never fails: every outcome lands in the state. Does nothing while the job prints. */
  print: () => Promise<void>
}

/** Runs a print with the settings of the moment it is asked for, and keeps its outcome until the next one. */
export function usePrintJob(
  operation: (db: ShopDatabase, settings: ShopSettings) => Promise<unknown>,
): PrintJob {
  const db = useDatabase()
  const [isDone, setDone] = useState(false)
  const { run, busy, error, refusal } = useAction(
    async () => {
      setDone(false)
      await operation(db, useAppStore.getState().settings)
      setDone(true)
    },
    { refusals: [PRINTER_REFUSALS] },
  )
  const print = useCallback(async () => {
    await run()
  }, [run])

  if (busy) return { state: { kind: 'printing' }, print }
  if (error === null) return { state: { kind: isDone ? 'done' : 'idle' }, print }
  const reason = refusal instanceof PrinterError ? refusal.reason : 'unknown'
  return { state: { kind: 'error', reason, message: error }, print }
}
