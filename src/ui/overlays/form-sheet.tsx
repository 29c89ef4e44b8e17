import { type ReactNode, useId } from 'react'
import { useT } from '../../i18n/use-t'
import { leaveLayer } from '../../platform/navigation/unsaved'
import { Button } from '../controls/button'
import { type Form, type FormRules, useForm } from '../fields/use-form'
import { DeleteButton, type Deletion } from './delete-button'
import { Sheet } from './sheet'
import { useOpening } from './use-opening'

interface FormSheetProps<Draft> extends FormRules<Draft> {
  visible: boolean
  /** Called when the user leaves it, and after saving or deleting; the caller then clears `visible`. */
  onClose: () => void
  title: string
  subtitle?: ReactNode
  /** The fields. Where they need hooks, make them a component that takes the form. */
  children: (form: Form<Draft>) => ReactNode
  /** "Save" unless given. */
  saveLabel?: string
  /** The button below the fields, for a record that exists. */
  deletion?: Deletion | false
}

/** A small form over the page. Each opening begins at `start`, without the errors of the last one. */
export function FormSheet<Draft extends object>(props: FormSheetProps<Draft>) {
  return <OneOpening key={useOpening(props.visible)} {...props} />
}

function OneOpening<Draft extends object>({
  visible,
  onClose,
  title,
  subtitle,
  children,
  saveLabel,
  deletion,
  ...rules
}: FormSheetProps<Draft>) {
  const t = useT()
  const key = useId()
  const { form, save } = useForm(rules, onClose, undefined, visible ? key : null)
  return (
    <Sheet
      visible={visible}
      onClose={() => leaveLayer(key, onClose)}
      title={title}
      subtitle={subtitle}
      footer={<Button label={saveLabel ?? t('common.save')} action={save} />}
    >
      {visible && children(form)}
      {deletion && (
        <DeleteButton refusals={rules.refusals} {...deletion} disabled={save.busy} onDeleted={onClose} />
      )}
    </Sheet>
  )
}
