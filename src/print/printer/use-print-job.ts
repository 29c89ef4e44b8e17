import { useCallback, useEffect, useInsertionEffect, useRef, useState } from 'react'
import type { ShopDatabase } from '../../core/database/database'
import { useDatabase } from '../../core/database/database-context'
import { joinPresent } from '../../core/format/words'
import { useAppStore } from '../../core/shop/app-store'
import type { ShopSettings } from '../../core/shop/settings-store'
import { useAction } from '../../ui/controls/use-action'
import { forgetFailedPrint, tellFailedPrint } from './failed-prints'
import { PRINTER_REFUSALS, PrinterError, type PrinterReason } from './printer-error'

export type PrintJobState =
  | { kind: 'idle' | 'printing' | 'done' }
  | { kind: 'error'; reason: PrinterReason | 'unknown'; message: string }

export interface PrintJob {
  state: PrintJobState
  /** Never fails: every outcome lands in the state. Does nothing while the job prints. */
  print: () => Promise<void>
}

type Operation = (db: ShopDatabase, settings: ShopSettings) => Promise<unknown>

/** What comes out of the printer, for whoever left the page before that failed. */
interface Paper {
  /** "Struk", "Tiket dapur". */
  name: string
  /** Whose it is: the order's number, the table. */
  of?: string | null | undefined
  /** In place of both, where the second is not always known. */
  id?: string
  /** Prints it from another page, where that is not the operation itself. */
  again?: Operation
}

/**
 * Runs a print with the settings of the moment it is asked for, and keeps its outcome until the next one. When
 * it fails and its page is no longer in sight, the notice above every page tells.
 */
export function usePrintJob(operation: Operation, paper: Paper): PrintJob {
  const db = useDatabase()
  const [isDone, setDone] = useState(false)
  const isInSight = useRef(false)
  useEffect(() => {
    isInSight.current = true
    return () => {
      isInSight.current = false
    }
  }, [])
  // Its name may only be known after the print has begun.
  const latest = useRef({ operation, paper })
  useInsertionEffect(() => {
    latest.current = { operation, paper }
  })

  const { run, busy, error, refusal } = useAction(
    async () => {
      setDone(false)
      forgetFailedPrint(keyOf(paper))
      try {
        await operation(db, useAppStore.getState().settings)
      } catch (failure) {
        if (!isInSight.current) tellPrint(latest.current, failure)
        throw failure
      }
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

const fullName = ({ name, of }: Paper) => joinPresent([name, of])
const keyOf = (paper: Paper) => paper.id ?? fullName(paper)

function tellPrint({ operation, paper }: { operation: Operation; paper: Paper }, error: unknown): void {
  const { again = operation } = paper
  tellFailedPrint({
    key: keyOf(paper),
    name: fullName(paper),
    error,
    again: async (db) => void (await again(db, useAppStore.getState().settings)),
  })
}
