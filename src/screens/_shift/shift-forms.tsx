/*
 * Holds the three forms that write to a cash shift: opening it, recording cash put in or taken
 * out, and closing it after a count. The first two run on useForm, which ties the check, the save
 * and the step after it together. Closing keeps its own state and puts a live variance and a
 * confirmation between typing and writing. In each, the parent's callback is awaited after the
 * store write, so the action lasts until the parent has caught up.
 */
import { useState } from 'react'
import { useDatabase } from '../../core/database/database-context'
import { formatRupiah, parseRupiah } from '../../core/format/money'
import { useUserId } from '../../core/shop/app-store'
import { useT } from '../../i18n/use-t'
import { reconcileDrawer, type ShiftFigures } from '../../sales/shifts/drawer-reconciliation'
import {
  addMovement,
  closeShift,
  type DrawerMovementType,
  openShift,
  SHIFT_REFUSALS,
} from '../../sales/shifts/shift-store'
import { Card } from '../../ui/cards/card'
import { KeyValueRow } from '../../ui/cards/key-value-row'
import { Button } from '../../ui/controls/button'
import { ButtonRow } from '../../ui/controls/button-row'
import { useAction } from '../../ui/controls/use-action'
import { MoneyField } from '../../ui/fields/money-field'
import { TextField } from '../../ui/fields/text-field'
import { useForm } from '../../ui/fields/use-form'
import { useFormCheck } from '../../ui/fields/use-form-check'
import { useUnsaved } from '../../ui/fields/use-unsaved'
import { ConfirmDialog } from '../../ui/overlays/confirm-dialog'
import { AppText } from '../../ui/text/app-text'
import { VarianceChip } from './variance'

export function OpenForm({ onOpened }: { onOpened: () => Promise<void> }) {
  const t = useT()
  const db = useDatabase()
  const userId = useUserId() ?? ''
  // Saving leads nowhere else, so the leave step does nothing; onOpened is what brings the parent
  // up to date.
  const { form, save } = useForm(
    {
      start: { amount: '' },
      // Tested against null and not for falsiness, because zero is a valid start: a drawer may
      // open empty.
      check: ({ amount }) => ({ amount: parseRupiah(amount) === null && t('shift.invalidAmount') }),
      onSave: async ({ amount }) => {
        await openShift(db, { openingBalance: Number(amount), userId })
        await onOpened()
      },
      refusals: [SHIFT_REFUSALS],
    },
    stay,
  )
  return (
    <Card title={t('shift.closedTitle')} isForm>
      <AppText tone="secondary">{t('shift.closedBody')}</AppText>
      <MoneyField
        label={t('shift.openingCash')}
        placeholder=""
        {...form.money('amount')}
        onSubmitEditing={form.submit}
      />
      <Button label={t('shift.open')} action={save} />
    </Card>
  )
}

interface MovementFormProps {
  type: DrawerMovementType
  onMoved: () => Promise<void>
  onLeave: () => void
}

export function MovementForm({ type, onMoved, onLeave }: MovementFormProps) {
  const t = useT()
  const db = useDatabase()
  const userId = useUserId() ?? ''
  const { form, save } = useForm(
    {
      start: { amount: '', reason: '' },
      // Stricter than the opening form: zero is refused as well as an unreadable amount, since a
      // movement of 0 would change nothing in the drawer.
      check: ({ amount }) => ({ amount: !parseRupiah(amount) && t('shift.invalidAmount') }),
      onSave: async ({ amount, reason }) => {
        await addMovement(db, { type, amount: Number(amount), reason, userId })
        await onMoved()
      },
      refusals: [SHIFT_REFUSALS],
    },
    onLeave,
  )
  return (
    <Card title={t(type === 'PAY_IN' ? 'shift.addPayIn' : 'shift.addPayOut')} outline="accent" isForm>
      <MoneyField label={t('shift.amount')} autoFocus {...form.money('amount')} />
      <TextField
        label={t('shift.reason')}
        placeholder={t('shift.reasonPlaceholder')}
        {...form.text('reason')}
        onSubmitEditing={form.submit}
      />
      <ButtonRow>
        <Button label={t('common.cancel')} variant="secondary" disabled={save.busy} onPress={onLeave} />
        <Button label={t('shift.save')} action={save} />
      </ButtonRow>
    </Card>
  )
}

interface CloseFormProps {
  figures: ShiftFigures
  onClosed: (figures: ShiftFigures) => Promise<void>
  onLeave: () => void
}

export function CloseForm({ figures, onClosed, onLeave }: CloseFormProps) {
  const t = useT()
  const db = useDatabase()
  const userId = useUserId() ?? ''
  const [digits, setDigits] = useState('')
  const [notes, setNotes] = useState('')
  const [isAsking, setAsking] = useState(false)
  // Notes made of spaces alone don't count as unsaved work, while a single typed digit does, even
  // a 0.
  useUnsaved(digits !== '' || notes.trim() !== '')
  // The field error, the variance row and the confirmation text all follow this one number. Null
  // means there is no valid amount yet; 0 is a real count.
  const counted = parseRupiah(digits)
  const { errors, check } = useFormCheck({ counted: counted === null && t('shift.invalidAmount') })
  // The parent gets the figures that closeShift returns, not the props this form used for its
  // preview.
  const close = useAction(
    async () => onClosed(await closeShift(db, { countedCash: Number(digits), notes, userId })),
    { refusals: [SHIFT_REFUSALS] },
  )
  // The figures carry only totals, while reconcileDrawer takes a list of movements, so each total
  // stands in as one entry. With a payIn of 50,000 and a payOut of 20,000 the two entries add
  // 30,000 to the drawer, just as the separate movements would.
  const movements = [
    { type: 'PAY_IN', amount: figures.payIn },
    { type: 'PAY_OUT', amount: figures.payOut },
  ]
  // Only a preview, nothing is stored. The row below tests for null, so a variance of 0 still
  // shows, as balanced.
  const { variance } = reconcileDrawer({ ...figures, movements, countedCash: counted })

  return (
    <Card title={t('shift.closeTitle')} outline="accent" isForm>
      <MoneyField
        label={t('shift.counted')}
        placeholder=""
        autoFocus
        value={digits}
        error={errors.counted}
        onChangeValue={setDigits}
      />
      {variance !== null && (
        <KeyValueRow label={t('shift.difference')} value={<VarianceChip variance={variance} />} />
      )}
      <TextField
        label={t('shift.notes')}
        hint={t('common.optional')}
        multiline
        value={notes}
        onChangeText={setNotes}
      />
      <ButtonRow>
        <Button label={t('common.cancel')} variant="secondary" onPress={onLeave} />
        <Button label={t('shift.close')} onPress={() => setAsking(check())} />
      </ButtonRow>
      <ConfirmDialog
        visible={isAsking}
        destructive
        title={t('shift.close')}
        message={t('shift.closeConfirm', { amount: formatRupiah(counted ?? 0) })}
        confirmLabel={t('shift.close')}
        action={close}
        onCancel={() => setAsking(false)}
      />
    </Card>
  )
}

// The page is only ever shown to someone who is signed in.

const stay = () => {}
