/*
 * Draws the inputs for a vehicle and its owner over a draft that the parent holds. Each edit
 * passes up a whole new draft with one field replaced, and the errors come from outside, so no
 * state is kept here.
 */
import { CustomerField } from '../../../customers/customer-field'
import { useT } from '../../../i18n/use-t'
import { ChipGroup } from '../../../ui/controls/chips'
import { FieldPair } from '../../../ui/fields/field-pair'
import { QuantityField } from '../../../ui/fields/quantity-field'
import { TextField } from '../../../ui/fields/text-field'
import type { VehicleDraft, VehicleErrors } from './use-vehicle-save'
import { VEHICLE_KINDS } from './vehicle-rules'

interface VehicleFieldsProps {
  draft: VehicleDraft
  onChange: (draft: VehicleDraft) => void
  errors: VehicleErrors
  /** Leaves out the note. */
  compact?: boolean
}

export function VehicleFields({ draft, onChange, errors, compact = false }: VehicleFieldsProps) {
  const t = useT()
  // One name serves as the key of the draft and of the label, so a text field added to the draft
  // needs a `veh.` text of the same name. Kind and owner are left out because they are not typed
  // as text.
  const text = (name: Exclude<keyof VehicleDraft, 'kind' | 'owner'>) => ({
    label: t(`veh.${name}`),
    value: draft[name],
    // Replaces just the named field in a copy; the draft that was passed in is not changed.
    onChangeText: (value: string) => onChange({ ...draft, [name]: value }),
    autoComplete: 'off',
  })
  const optional = t('common.optional')
  return (
    <>
      <CustomerField
        label={t('veh.owner')}
        placeholder={t('veh.ownerPick')}
        value={draft.owner}
        onChange={(owner) => onChange({ ...draft, owner })}
        error={errors.owner}
      />
      <TextField
        {...text('plate')}
        {...PLATE_KEYBOARD}
        hint={t('veh.plateHint')}
        error={errors.plate ?? null}
      />
      <ChipGroup
        options={VEHICLE_KINDS.map((value) => ({ value, label: t(`veh.kind.${value}`) }))}
        value={draft.kind}
        onChange={(kind) => onChange({ ...draft, kind })}
      />
      <FieldPair>
        <TextField {...text('brand')} placeholder={t('veh.brandHint')} autoCapitalize="words" />
        <TextField {...text('model')} placeholder={t('veh.modelHint')} autoCapitalize="words" />
      </FieldPair>
      <FieldPair>
        <QuantityField whole {...text('year')} placeholder={optional} error={errors.year ?? null} />
        <QuantityField whole {...text('km')} placeholder={optional} error={errors.km ?? null} />
      </FieldPair>
      {!compact && <TextField {...text('note')} hint={optional} multiline />}
    </>
  )
}

/**
 * Spread over the plate field to ask for capitals and to keep spelling help from altering a plate.
 * It only guides the typing, and lower case can still arrive: normalizePlate turns 'b1234xyz' into
 * 'B 1234 XYZ'.
 */
export const PLATE_KEYBOARD = { autoCapitalize: 'characters', autoCorrect: 'off', spellCheck: false }
