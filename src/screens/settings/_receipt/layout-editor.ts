import { useMemo, useRef, useState } from 'react'
import { useDatabase } from '../../../core/database/database-context'
import { useAppStore } from '../../../core/shop/app-store'
import { failureTextOf } from '../../../i18n/failure-text'
import { useT } from '../../../i18n/use-t'
import { editLayout, parseLayout, serializeLayout } from '../../../print/receipt/receipt-layout'
import type { ReceiptLayout } from '../../../print/receipt/receipt-templates'
import { layoutOf } from '../../../print/receipt/render-receipt'

export interface LayoutEditor {
  /** As it is stored. */
  layout: ReceiptLayout
  /** Stores what `step` makes of the layout; giving back the same one stores nothing. */
  update: (step: (layout: ReceiptLayout) => ReceiptLayout) => void
  /** A change by hand, which makes the layout the shop's own. */
  edit: (change: (draft: ReceiptLayout) => void) => void
  /** Why the last change could not be kept. */
  error: string | null
}

export function useLayoutEditor(): LayoutEditor {
  const t = useT()
  const db = useDatabase()
  const stored = useAppStore(({ settings }) => settings.receiptLayout)
  const layout = useMemo(() => parseLayout(stored), [stored])
  const [failure, setFailure] = useState<{ cause: unknown } | null>(null)
  const lastWrite = useRef(Promise.resolve())

  // Leaving a text by tapping a chip makes two edits at once: each waits for the one before and builds on it.
  const update: LayoutEditor['update'] = (step) => {
    setFailure(null)
    lastWrite.current = lastWrite.current
      .then(async () => {
        const { settings, updateSettings } = useAppStore.getState()
        const before = layoutOf(settings)
        const after = step(before)
        if (after !== before) await updateSettings(db, { receiptLayout: serializeLayout(after) })
      })
      .catch((cause: unknown) => {
        reportError(cause)
        setFailure({ cause })
      })
  }
  return {
    layout,
    update,
    edit: (change) => update((before) => editLayout(before, change)),
    error: failure && failureTextOf(failure.cause, t),
  }
}

type Block = 'header' | 'order' | 'items' | 'totals' | 'footer'

/** Binds a switch or a group of chips to one field of the layout. */
export function fieldOf<Name extends Block, Key extends keyof ReceiptLayout[Name]>(
  { layout, edit }: LayoutEditor,
  block: Name,
  key: Key,
) {
  return {
    value: layout[block][key],
    onChange: (value: ReceiptLayout[Name][Key]) =>
      edit((draft) => {
        draft[block][key] = value
      }),
  }
}
