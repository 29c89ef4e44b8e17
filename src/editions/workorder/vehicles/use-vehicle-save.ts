/*
 * Validates a vehicle draft on each render, writes it on save, and merges the refusal of a taken
 * plate into the errors of the form.
 */
import { useState } from 'react'
import type { CustomerRef } from '../../../customers/customer-store'
import { useT } from '../../../i18n/use-t'
import { useAction } from '../../../ui/controls/use-action'
import { useFormCheck } from '../../../ui/fields/use-form-check'
import { readVehicleForm, type Vehicle, type VehicleForm, type VehicleInput } from './vehicle-rules'
import { VehicleError } from './vehicle-store'

export type VehicleDraft = VehicleForm & { owner: CustomerRef | null }

export type VehicleErrors = Partial<
  Record<'owner' | 'plate' | 'year' | 'km', string | false | null | undefined>
>

/**
 * A customer without a name is shown as a dash, since the reference gets a text here.
 */
export function ownerOf({ customerId, customerName, customerPhone }: Vehicle): CustomerRef {
  return { id: customerId, name: customerName ?? '-', phone: customerPhone }
}

/** Checks a draft and hands it to `write`. A plate that another vehicle has is said under its field. */
export function useVehicleSave(draft: VehicleDraft, write: (input: VehicleInput) => Promise<void>) {
  const t = useT()
  // Holds the refused plate itself, not a flag, so the message goes away once the plate is edited.
  const [takenPlate, setTakenPlate] = useState<string | null>(null)
  const read = readVehicleForm(draft)
  const wrong = read.ok ? {} : read.errors
  const form = useFormCheck({
    owner: !draft.owner && t('veh.ownerRequired'),
    plate: wrong.plate && t('veh.plateInvalid'),
    year: wrong.year && t('veh.yearInvalid'),
    km: wrong.km && t('veh.kmInvalid'),
  })

  const save = useAction(async () => {
    setTakenPlate(null)
    // The check runs first, so a faulty draft reports its errors before the save stops.
    if (!form.check() || !read.ok || !draft.owner) return
    try {
      await write({ ...read.value, customerId: draft.owner.id })
      form.reset()
    } catch (error) {
      // Any other failure is passed on to useAction, and the form is not reset.
      if (!(error instanceof VehicleError && error.reason === 'plate-taken')) throw error
      setTakenPlate(draft.plate)
      // Leads to the field.
      form.check()
    }
  })

  // Compared as typed, so a change of case or spacing also clears the message.
  const taken = takenPlate === draft.plate && t('veh.plateTaken', { plate: draft.plate.toUpperCase() })
  const errors: VehicleErrors = { ...form.errors, plate: taken || form.errors.plate }
  return { errors, save }
}
