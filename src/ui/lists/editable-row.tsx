/*
 * Fills the trailing place of a `RecordRow` with an edit and a delete button, and hands all other
 * props through; the callers' callbacks do the actual work.
 */
import type { ComponentProps } from 'react'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { Button } from '../controls/button'
import { RecordRow } from './record-row'

interface EditableRowProps extends Omit<ComponentProps<typeof RecordRow>, 'trailing' | 'onPress'> {
  onEdit: () => void
  onDelete: () => void
}

/** A record that is changed and deleted right in its list. */
export function EditableRow({ onEdit, onDelete, ...row }: EditableRowProps) {
  const t = useT()
  // Both buttons carry the record's title as their hint, since their labels are the same in each
  // row.
  const button = { accessibilityHint: row.title, style: SMALL }
  return (
    <RecordRow
      {...row}
      trailingWraps
      trailing={
        <>
          <Button {...button} label={t('common.edit')} variant="secondary" onPress={onEdit} />
          <Button {...button} label={t('common.delete')} variant="danger" onPress={onDelete} />
        </>
      }
    />
  )
}

const SMALL: Style = { minHeight: 44, padding: '0 12px', marginLeft: 2 }
