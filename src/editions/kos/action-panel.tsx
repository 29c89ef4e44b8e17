import { type MouseEvent, type ReactNode, useRef } from 'react'
import { SALE_REFUSALS } from '../../sales/checkout/sale-error'
import type { Style } from '../../theme/style'
import { Card } from '../../ui/cards/card'
import { Button } from '../../ui/controls/button'
import { type Form, type FormRules, useForm } from '../../ui/fields/use-form'
import { Box } from '../../ui/layout/box'
import { showWhole } from '../../ui/layout/bring-into-view'
import { useUnfinished } from '../../ui/page/unfinished'
import { KOS_REFUSALS } from './kos-error'

/** What a page hands to a panel that it has opened. */
export interface PanelOwner {
  reload: () => Promise<void>
  onClose: () => void
}

interface ActionPanelProps<Draft> extends PanelOwner, Pick<FormRules<Draft>, 'start' | 'check' | 'onSave'> {
  saveLabel: string
  /** Until it holds, the button is off. */
  isReady?: (draft: Draft) => boolean
  children: (form: Form<Draft>) => ReactNode
}

/**
 * A small form that unfolds inside the page of a bill or a contract. The page is read again however its save
 * ends; only one that succeeds closes it.
 */
export function ActionPanel<Draft extends object>(props: ActionPanelProps<Draft>) {
  const { saveLabel, isReady, children, reload, onClose, onSave, ...rules } = props
  const { form, save, isChanged } = useForm<Draft>(
    {
      ...rules,
      refusals: [KOS_REFUSALS, DELETED_TENANT],
      onSave: (draft, refuse) => Promise.resolve(onSave(draft, refuse)).finally(reload),
    },
    onClose,
  )
  // The page has words of its own for it.
  useUnfinished(isChanged && saveLabel)
  // The second half of a double tap on the button that opened it may land on the one that saves.
  const wasTapped = useRef(false)
  const dropStrayTap = (event: MouseEvent) => {
    if (!wasTapped.current && event.detail > 1) event.stopPropagation()
    wasTapped.current = true
  }
  return (
    <Box ref={showWhole} onClickCapture={dropStrayTap} style={PANEL}>
      <Card outline="accent" isForm>
        {children(form)}
        <Button label={saveLabel} action={save} disabled={isReady?.(form.draft) === false} />
      </Card>
    </Box>
  )
}

// Only a part payment opens kasbon, and nobody else can be chosen for it.
const DELETED_TENANT = SALE_REFUSALS.with({ 'kasbon-needs-customer': 'kos.bill.tenantDeleted' })

const PANEL: Style = { flexShrink: 0, scrollMargin: 16 }
