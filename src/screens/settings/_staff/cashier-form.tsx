/*
 * Adds or edits a cashier: the name, the PIN and the commission with its basis. The form starts
 * from the given draft, and an id in that draft turns it from adding into editing, which changes
 * the titles and hints and adds the delete button. Saving hands the draft to saveCashier; a
 * problem comes back as a message at the field it concerns, while success runs onWritten. Deleting
 * runs onWritten as well, so the caller hears of both kinds of write.
 */
import { COMMISSION_BASES } from '../../../core/access/commission-rate'
import { PIN_LENGTH } from '../../../core/access/pin-rules'
import { removeCashier } from '../../../core/access/user-store'
import { useDatabase } from '../../../core/database/database-context'
import { hasFeature } from '../../../core/edition/features'
import type { TextKey } from '../../../i18n/dictionaries'
import { useT } from '../../../i18n/use-t'
import { useSystemBack } from '../../../platform/use-system-back'
import { SettingChips } from '../../../settings/setting-chips'
import { type CashierDraft, type CashierProblem, saveCashier } from '../../../settings/staff/cashier-draft'
import type { Style } from '../../../theme/style'
import { SectionTitle } from '../../../ui/cards/section-title'
import { Button } from '../../../ui/controls/button'
import { QuantityField } from '../../../ui/fields/quantity-field'
import { TextField } from '../../../ui/fields/text-field'
import { useForm } from '../../../ui/fields/use-form'
import { useLeaveForm } from '../../../ui/fields/use-unsaved'
import { DeleteButton } from '../../../ui/overlays/delete-button'
import { Screen } from '../../../ui/page/screen'
import { AppText } from '../../../ui/text/app-text'

interface CashierFormProps {
  /**
   * Read for the id and for the basis the cashier had at the start, besides filling the form.
   */
  start: CashierDraft
  /**
   * Runs after a save or a removal has succeeded, and its promise is passed on to the form or the
   * delete button.
   */
  onWritten: () => Promise<unknown>
  onClose: () => void
}

export function CashierForm({ start, onWritten, onClose }: CashierFormProps) {
  const t = useT()
  const db = useDatabase()
  // Taken from the start and not from the draft, as nothing typed here can turn a new cashier into
  // an existing one.
  const { id } = start
  // Without services no item has a duration, and this would always pay 0; who has it already can leave it.
  const hasServices = hasFeature('services') || start.basis === 'SERVICE'
  // Field bindings, the draft and the save action come from one form object, so the buttons below
  // can be disabled by save.busy while a write is running.
  const { form, save } = useForm(
    {
      start,
      async onSave(draft, refuse) {
        // The rules are checked on saving, not while typing. A problem is returned as a code and
        // not thrown, so refusals and failures of the database take different ways.
        const problem = await saveCashier(db, draft)
        if (!problem) return onWritten()
        // A code becomes a field and a text: 'taken' gives pin and staff.pinTaken, so the message
        // lands under the PIN.
        const [field, text] = PROBLEMS[problem]
        refuse({ [field]: t(text) })
      },
    },
    onClose,
  )
  const leaveForm = useLeaveForm()
  // While a save is running, Back is answered with true and goes no further, so the form cannot
  // close halfway through a write. Otherwise leaveForm decides whether onClose runs.
  useSystemBack(() => save.busy || leaveForm(onClose))

  // The PIN field's own onChangeText stands after the spread binding and so replaces it:
  // everything but digits is dropped first and the rest is cut to PIN_LENGTH, so that '1a2'
  // becomes '12' and stray characters do not use up the length.
  return (
    <Screen
      scroll
      edges={['bottom']}
      footer={
        <>
          <Button label={t('staff.save')} action={save} />
          <Button label={t('common.cancel')} variant="ghost" disabled={save.busy} onPress={onClose} />
        </>
      }
    >
      <SectionTitle title={t(id ? 'staff.editTitle' : 'staff.newTitle')} />
      <TextField
        label={t('staff.name')}
        maxLength={30}
        autoCapitalize="words"
        autoFocus={!id}
        {...form.text('name')}
      />
      <TextField
        label={t(id ? 'staff.pinChange' : 'staff.pin')}
        hint={t(id ? 'staff.pinChangeHint' : 'staff.pinHint')}
        inputMode="numeric"
        autoComplete="off"
        style={MASKED}
        {...form.text('pin')}
        onChangeText={(text) => form.set({ pin: text.replace(/\D/g, '').slice(0, PIN_LENGTH) })}
      />
      <QuantityField label={t('staff.rate')} hint={t('staff.rateHint')} unit="%" {...form.text('rate')} />
      {hasServices ? (
        <SettingChips
          label={t('staff.basis')}
          body={t(`staff.basisHint.${form.draft.basis}`)}
          choices={COMMISSION_BASES}
          labelOf={(basis) => t(`staff.basis.${basis}`)}
          {...form.choice('basis')}
        />
      ) : (
        <AppText variant="caption" tone="secondary">
          {t('staff.basisHint.SALES')}
        </AppText>
      )}
      {id && (
        <DeleteButton
          label={t('staff.remove')}
          message={t('staff.removeConfirm', { name: form.draft.name })}
          disabled={save.busy}
          onDelete={() => removeCashier(db, id).then(onWritten)}
          onDeleted={onClose}
        />
      )}
    </Screen>
  )
}

/**
 * The Record type demands an entry for each problem that saveCashier can name, so a new one does
 * not compile until it has a field and a text. Five of the eight concern the PIN.
 */
const PROBLEMS: Record<CashierProblem, readonly [keyof CashierDraft, TextKey]> = {
  'name-required': ['name', 'staff.nameRequired'],
  'name-taken': ['name', 'staff.nameTaken'],
  rate: ['rate', 'staff.rateInvalid'],
  length: ['pin', 'pin.weak.length'],
  digits: ['pin', 'pin.weak.digits'],
  repeated: ['pin', 'pin.weak.repeated'],
  sequence: ['pin', 'pin.weak.sequence'],
  taken: ['pin', 'staff.pinTaken'],
}

// No password field: the browser would offer to keep the PIN, and show it to whoever holds the phone.
const MASKED: Style = { WebkitTextSecurity: 'disc' }
