/*
 * Asks at which table or tables a new bill is opened. Free tables can be picked as chips, or a
 * name can be typed; both lead to one normalized label that is handed to onSubmit. The caller does
 * the opening and passes its progress and its refusal back as busy and error.
 */
import { useState } from 'react'
import { useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { Button } from '../../../ui/controls/button'
import { MultiChipGroup } from '../../../ui/controls/chips'
import { Field } from '../../../ui/fields/field'
import { TextField } from '../../../ui/fields/text-field'
import { Scroller } from '../../../ui/layout/scroller'
import { CardDialog } from '../../../ui/overlays/card-dialog'
import { AppText } from '../../../ui/text/app-text'
import { normalizeTableLabel, tableNames, toggleTableName } from '../sale/table-labels'

interface NewTableProps {
  /** The names of the free tables. */
  choices: readonly string[]
  error: string | null
  busy: boolean
  /**
   * Called on each change of the picked tables or the typed text.
   */
  onEdit: () => void
  onClose: () => void
  /**
   * Gets a normalized label that is never empty.
   */
  onSubmit: (label: string) => unknown
}

export function NewTableDialog({ visible, ...props }: NewTableProps & { visible: boolean }) {
  const t = useT()
  return (
    <CardDialog visible={visible} onClose={props.onClose} label={t('fnb.newTableTitle')}>
      <AppText as="h2" variant="heading">
        {t('fnb.newTableTitle')}
      </AppText>
      <NewTableFields {...props} />
    </CardDialog>
  )
}

function NewTableFields({ choices: offered, error, busy, onEdit, onClose, onSubmit }: NewTableProps) {
  const t = useT()
  // As they were at the opening: the picked ones are no longer free while the dialog fades.
  const [choices] = useState(offered)
  const [typed, setTyped] = useState('')
  // The picked tables are kept as one joined label, which tableNames takes apart again for the
  // chips.
  const [picked, setPicked] = useState('')
  // Picked tables win over typed text: with table 2 picked and 7 typed, table 2 is opened. The
  // text counts again once the last pick is taken back.
  const label = normalizeTableLabel(picked || typed)
  // The check is needed besides the disabled button, because the keyboard's enter key calls this
  // too.
  const submit = () => void (label && onSubmit(label))
  return (
    <>
      {choices.length > 0 && (
        <Field label={t('tables.pick')}>
          <Scroller style={CHOICES}>
            <MultiChipGroup
              options={choices.map((name) => ({ value: name, label: name }))}
              selected={tableNames(picked)}
              onToggle={(name) => {
                setPicked(toggleTableName(picked, name))
                onEdit()
              }}
            />
          </Scroller>
        </Field>
      )}
      <TextField
        label={t('fnb.tableLabel')}
        hint={t('fnb.tableLabelHint')}
        autoFocus={choices.length === 0}
        autoCapitalize="words"
        autoComplete="off"
        enterKeyHint="go"
        value={typed}
        error={error}
        onChangeText={(text) => {
          setTyped(text)
          onEdit()
        }}
        onSubmitEditing={submit}
      />
      <Button label={t('fnb.openTable')} disabled={!label} loading={busy} onPress={submit} />
      <Button label={t('common.cancel')} variant="ghost" disabled={busy} onPress={onClose} />
    </>
  )
}

// Many tables scroll in what the rest of the card leaves, so that its buttons stay in sight.
// The padding is room for the focus ring.
const CHOICES: Style = { maxHeight: 'max(130px, 100dvh - 452px)', overflowY: 'auto', padding: 4, margin: -4 }
