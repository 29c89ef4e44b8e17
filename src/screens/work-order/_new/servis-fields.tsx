/*
 * Lays out the fields that a workshop fills in first, on the form of the page. Complaint and
 * odometer are bound straight to the draft. The vehicle is not: a pick goes to `onPick`, and the
 * row shows it only once the caller has put it into the draft.
 */
import { useState } from 'react'
import { joinPresent } from '../../../core/format/words'
import { formatKm, type Vehicle, vehicleName } from '../../../editions/workorder/vehicles/vehicle-rules'
import { useT } from '../../../i18n/use-t'
import { PickerRow } from '../../../ui/fields/picker-row'
import { QuantityField } from '../../../ui/fields/quantity-field'
import { TextField } from '../../../ui/fields/text-field'
import type { Form } from '../../../ui/fields/use-form'
import { VehiclePicker } from './vehicle-picker'
import type { WorkOrderDraft } from './work-order-draft'

interface ServisFieldsProps {
  form: Form<WorkOrderDraft>
  /**
   * Not written to the form here, because another vehicle may mean another order; the caller
   * decides that.
   */
  onPick: (vehicle: Vehicle) => void
}

/** What a workshop asks first: the vehicle, what is wrong with it, and its odometer. */
export function ServisFields({ form, onPick }: ServisFieldsProps) {
  const t = useT()
  const [isPicking, setPicking] = useState(false)
  const { vehicle } = form.draft
  // Null both without a vehicle and for one with no reading. It feeds only the hint and is never
  // filled in as the new reading. A last reading of 0 is still shown as one.
  const lastKm = vehicle?.odometerKm ?? null
  return (
    <>
      <PickerRow
        label={t('veh.detailTitle')}
        hint={vehicle ? undefined : t('veh.pickHint')}
        icon="car-sport-outline"
        placeholder={t('veh.pick')}
        value={vehicle?.plate}
        detail={vehicle && joinPresent([vehicleName(vehicle), vehicle.customerName])}
        error={form.errors.vehicle}
        onPress={() => setPicking(true)}
      />
      <TextField
        label={t('servis.complaint')}
        hint={t('servis.complaintHint')}
        multiline
        {...form.text('complaint')}
      />
      <QuantityField
        whole
        label={t('servis.km')}
        hint={lastKm === null ? t('common.optional') : t('servis.kmLast', { km: formatKm(lastKm) })}
        {...form.text('km')}
      />
      <VehiclePicker
        visible={isPicking}
        onPick={(picked) => {
          onPick(picked)
          setPicking(false)
        }}
        onClose={() => setPicking(false)}
      />
    </>
  )
}
