/*
 * Asks for the table that a bill moves to: a free one from the list, or a name that is typed. Both
 * end in the same `onMove`, and the checking is left to the caller, whose refusal comes back
 * through the sheet's `error`.
 */
import { useState } from 'react'
import { useT } from '../../../i18n/use-t'
import { Button } from '../../../ui/controls/button'
import { ChipGroup } from '../../../ui/controls/chips'
import { Field } from '../../../ui/fields/field'
import { TextField } from '../../../ui/fields/text-field'
import { AppText } from '../../../ui/text/app-text'
import { BillSheet, type BillSheetProps } from './bill-sheet'

interface Destinations {
  freeNames: readonly string[]
  /**
   * Gets the text as it was typed or listed, not trimmed.
   */
  onMove: (text: string) => void
}

/**
 * The chips have no selected value, as a tap on one starts the move at once.
 */
export function TransferSheet({ freeNames, onMove, ...sheet }: BillSheetProps & Destinations) {
  const t = useT()
  return (
    <BillSheet {...sheet} kind="transfer">
      <Field label={t('tb.transferFree')}>
        {freeNames.length > 0 ? (
          <ChipGroup
            options={freeNames.map((name) => ({ value: name, label: name }))}
            value={null}
            onChange={onMove}
          />
        ) : (
          <AppText tone="secondary">{t('tb.transferNoFree')}</AppText>
        )}
      </Field>
      <TypedTable busy={sheet.busy} onMove={onMove} />
    </BillSheet>
  )
}

/**
 * Keeps the text in a state of its own, so typing does not render the chips again.
 */
function TypedTable({ busy, onMove }: { busy: boolean } & Pick<Destinations, 'onMove'>) {
  const t = useT()
  const [text, setText] = useState('')
  // The check is needed besides the disabled button, because the enter key comes here too: "  "
  // does nothing.
  const move = () => void (text.trim() && onMove(text))
  return (
    <>
      <TextField
        label={t('tb.transferField')}
        autoCapitalize="words"
        autoComplete="off"
        enterKeyHint="go"
        value={text}
        onChangeText={setText}
        onSubmitEditing={move}
      />
      <Button label={t('tb.transferGo')} disabled={!text.trim()} loading={busy} onPress={move} />
    </>
  )
}
