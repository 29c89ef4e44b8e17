/*
 * Renders the forms in which a user changes a batch: taking goods out, correcting the count and
 * editing the note. Each of the three steps gives starting values, a save action and, for
 * quantities, a check to the shared `Step`, which passes them to `useForm` and draws the buttons.
 * Quantities live in the draft as text in the user's locale, so `parseQty` runs once for the check
 * and again on saving. A save waits for the store call and only then reports its result through
 * `onDone`.
 */
import type { ReactNode } from 'react'
import { useDatabase } from '../../core/database/database-context'
import { formatRupiah } from '../../core/format/money'
import { useUserId } from '../../core/shop/app-store'
import { useLocale, useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { Button, type ButtonVariant } from '../../ui/controls/button'
import { ChipGroup } from '../../ui/controls/chips'
import { QuantityField } from '../../ui/fields/quantity-field'
import { TextField } from '../../ui/fields/text-field'
import { type Form, type FormRules, useForm } from '../../ui/fields/use-form'
import { Box } from '../../ui/layout/box'
import { AppText } from '../../ui/text/app-text'
import { formatQty, formatQtyChange, parseQty } from '../products/quantities'
import type { OutReason } from '../stock/stock-types'
import { countBatch, setBatchNote, stockOut } from './batch-action-store'
import { OUT_REASONS } from './batch-rules'
import type { BatchActionTarget } from './batch-types'

interface StepProps {
  target: BatchActionTarget
  onBack: () => void
  /** With the line that tells what was done. */
  onDone: (text: string) => void
}

/** Takes goods out of one batch, or out of whatever expires first. */
export function OutStep({ target, reason, onBack, onDone }: StepProps & { reason: OutReason }) {
  const t = useT()
  const db = useDatabase()
  const locale = useLocale()
  const userId = useUserId()
  const { productId, variantId, batchId, unit } = target
  // Without a chosen batch there is no upper limit here. With a batch that holds 7, an entry of 8
  // fails the check.
  const most = batchId === null ? Number.POSITIVE_INFINITY : target.qty
  return (
    <Step
      start={{ reason, qty: batchId === null ? '' : formatQty(target.qty, locale), note: '' }}
      check={(draft) => {
        const qty = parseQty(draft.qty)
        // `!qty` catches null and 0 alike, since taking out nothing makes no sense. The field gets
        // false when the entry is fine and the message otherwise.
        return { qty: (!qty || qty > most) && t('obat.qtyInvalid') }
      }}
      onSave={async (draft) => {
        const qty = parseQty(draft.qty) ?? 0
        // An empty note drops out before the join, so the stored text is either the reason alone
        // or the reason, a colon and the user's words.
        const note = [t(`obat.reason.${draft.reason}`), draft.note.trim()].filter(Boolean).join(': ')
        const value = await stockOut(db, {
          productId,
          variantId,
          batchId,
          qty,
          reason: draft.reason,
          note,
          userId,
        })
        // The value is known only after the booking, because the store prices the goods by the
        // batches they came from.
        onDone(t('obat.outDone', { qty: formatQty(qty, locale), unit, value: formatRupiah(value) }))
      }}
      saveLabel={t('obat.outConfirm')}
      variantOf={(draft) => (draft.reason === 'EXPIRED' ? 'danger' : 'primary')}
      onBack={onBack}
    >
      {(form) => (
        <>
          <ChipGroup
            label={t('obat.outConfirm')}
            options={OUT_REASONS.map((value) => ({ value, label: t(`obat.reason.${value}`) }))}
            {...form.choice('reason')}
          />
          <QuantityField label={t('obat.outQty', { unit })} {...form.text('qty')} />
          <TextField label={t('stock.note')} hint={t('common.optional')} {...form.text('note')} />
          <AppText variant="caption" tone="secondary">
            {t(form.draft.reason === 'EXPIRED' ? 'obat.writeOffBody' : 'obat.outBody')}
          </AppText>
        </>
      )}
    </Step>
  )
}

/**
 * Corrects a batch to the quantity found. Zero is a valid count, for a batch that turns out to be
 * empty, so the check compares with null where the stock-out rejects every falsy quantity.
 */
export function CountStep({ target, batchId, onBack, onDone }: StepProps & { batchId: string }) {
  const t = useT()
  const db = useDatabase()
  const locale = useLocale()
  const userId = useUserId()
  const { unit } = target
  return (
    <Step
      start={{ qty: formatQty(target.qty, locale) }}
      check={(draft) => ({ qty: parseQty(draft.qty) === null && t('obat.qtyInvalid') })}
      onSave={async (draft) => {
        const qty = parseQty(draft.qty) ?? target.qty
        // This is the signed difference and not the new quantity: 4 on record and 1 found give -3.
        // With 0 nothing was booked, so the user reads that the count matches.
        const change = await countBatch(db, { batchId, qty, note: t('obat.countNote'), userId })
        onDone(
          change === 0
            ? t('opname.match')
            : t('obat.countDone', { qty: formatQtyChange(change, locale), unit }),
        )
      }}
      onBack={onBack}
    >
      {(form) => (
        <QuantityField
          label={t('obat.countQty', { unit })}
          autoFocus
          onSubmitEditing={form.submit}
          {...form.text('qty')}
        />
      )}
    </Step>
  )
}

/**
 * There is no check, so an emptied field can be saved too, which is how a note is removed.
 */
export function NoteStep({ target, batchId, onBack, onDone }: StepProps & { batchId: string }) {
  const t = useT()
  const db = useDatabase()
  return (
    <Step
      start={{ note: target.note ?? '' }}
      onSave={async ({ note }) => {
        await setBatchNote(db, batchId, note)
        onDone(t('obat.noteDone'))
      }}
      onBack={onBack}
    >
      {(form) => (
        <TextField
          label={t('obat.noteLabel')}
          hint={t('obat.noteHint')}
          autoFocus
          onSubmitEditing={form.submit}
          {...form.text('note')}
        />
      )}
    </Step>
  )
}

/**
 * `variantOf` receives the current draft, so the save button can change its look while the user is
 * still choosing, as it does for expired goods.
 */
interface StepFormProps<Draft> extends FormRules<Draft> {
  children: (form: Form<Draft>) => ReactNode
  saveLabel?: string
  variantOf?: (draft: Draft) => ButtonVariant
  onBack: () => void
}

/**
 * The rest of the props, such as `start`, `check` and `onSave`, goes to `useForm`. `children` is a
 * function because the fields must be bound to the form created here. Back is disabled while a
 * save is running, so the step can't be left that way halfway through a booking.
 */
function Step<Draft extends object>({
  children,
  saveLabel,
  variantOf,
  onBack,
  ...rules
}: StepFormProps<Draft>) {
  const t = useT()
  const { form, save } = useForm(rules)
  return (
    <>
      {children(form)}
      <Box style={BUTTONS}>
        <Button
          label={saveLabel ?? t('common.save')}
          variant={variantOf?.(form.draft) ?? 'primary'}
          action={save}
        />
        <Button label={t('common.back')} variant="ghost" disabled={save.busy} onPress={onBack} />
      </Box>
    </>
  )
}

const BUTTONS: Style = { gap: 8 }
