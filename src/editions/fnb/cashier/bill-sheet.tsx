import type { ReactNode } from 'react'
import { useT } from '../../../i18n/use-t'
import { Button } from '../../../ui/controls/button'
import { Sheet } from '../../../ui/overlays/sheet'
import { ErrorText } from '../../../ui/text/error-text'

export interface BillSheetProps {
  visible: boolean
  /** The bill's tables. */
  label: string
  busy: boolean
  error: string | null
  onClose: () => void
}

interface FrameProps extends BillSheetProps {
  kind: 'transfer' | 'merge' | 'split'
  /** Above the cancel button, always in sight. */
  footer?: ReactNode
  children: ReactNode
}

/** What the three sheets of a table's bill have in common. */
export function BillSheet({ kind, label, error, footer, ...sheet }: FrameProps) {
  const t = useT()
  return (
    <Sheet
      {...sheet}
      title={t(`tb.${kind}Title`)}
      subtitle={t(`tb.${kind}Body`, { label })}
      footer={
        <>
          <ErrorText text={error} />
          {footer}
          <Button label={t('common.cancel')} variant="ghost" disabled={sheet.busy} onPress={sheet.onClose} />
        </>
      }
    />
  )
}
