import { useState } from 'react'
import { useT } from '../../i18n/use-t'
import { Button } from '../controls/button'
import { type ActionOptions, useAction } from '../controls/use-action'
import { ConfirmDialog } from './confirm-dialog'

export interface Deletion extends ActionOptions {
  /** On the button, and over the question unless that has a `title` of its own. */
  label: string
  title?: string
  message: string
  /** "Delete" unless given. */
  confirmLabel?: string
  onDelete: () => unknown
}

interface DeleteButtonProps extends Deletion {
  disabled?: boolean
  onDeleted?: () => void
}

/** A danger button with its question. A failure is shown in the question, which stays open. */
export function DeleteButton({
  label,
  title = label,
  message,
  confirmLabel,
  onDelete,
  disabled = false,
  onDeleted,
  ...options
}: DeleteButtonProps) {
  const t = useT()
  const [isAsking, setAsking] = useState(false)
  const remove = useAction(async () => {
    await onDelete()
    setAsking(false)
    onDeleted?.()
  }, options)
  return (
    <>
      <Button label={label} variant="danger" disabled={disabled} onPress={() => setAsking(true)} />
      <ConfirmDialog
        visible={isAsking}
        title={title}
        message={message}
        confirmLabel={confirmLabel ?? t('common.delete')}
        destructive
        action={remove}
        onCancel={() => setAsking(false)}
      />
    </>
  )
}
