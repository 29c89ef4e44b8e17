import { useState } from 'react'
import { useDatabase } from '../../../core/database/database-context'
import { isSameValue } from '../../../core/database/same-value'
import {
  ownerOf,
  useVehicleSave,
  type VehicleDraft,
} from '../../../editions/workorder/vehicles/use-vehicle-save'
import { VehicleFields } from '../../../editions/workorder/vehicles/vehicle-fields'
import { type Vehicle, vehicleForm } from '../../../editions/workorder/vehicles/vehicle-rules'
import { updateVehicle } from '../../../editions/workorder/vehicles/vehicle-store'
import { useT } from '../../../i18n/use-t'
import { Card } from '../../../ui/cards/card'
import { Button } from '../../../ui/controls/button'
import { useUnsaved } from '../../../ui/fields/use-unsaved'

/** The fields keep what was typed; the odometer follows the stored one until it is typed into. */
export function VehicleData({ vehicle, onChanged }: { vehicle: Vehicle; onChanged: () => Promise<void> }) {
  const t = useT()
  const db = useDatabase()
  const stored: VehicleDraft = { ...vehicleForm(vehicle), owner: ownerOf(vehicle) }
  const [typed, setTyped] = useState(stored)
  const [isKmTyped, setKmTyped] = useState(false)
  const [isSaved, setSaved] = useState(false)
  const draft = isKmTyped ? typed : { ...typed, km: stored.km }
  useUnsaved(!isSaved && !isSameValue(draft, stored))

  const { errors, save } = useVehicleSave(draft, async ({ odometerKm, ...input }) => {
    // A service that came in meanwhile has raised the odometer: mending the brand must not set it back.
    await updateVehicle(db, vehicle.id, isKmTyped ? { ...input, odometerKm } : input)
    await onChanged()
    setTyped((last) => ({ ...last, plate: input.plate }))
    setKmTyped(false)
    setSaved(true)
  })
  const change = (next: VehicleDraft) => {
    if (next.km !== draft.km) setKmTyped(true)
    setTyped(next)
    setSaved(false)
  }

  return (
    <Card title={t('veh.dataTitle')}>
      <VehicleFields draft={draft} onChange={change} errors={errors} />
      <Button label={t(isSaved ? 'common.saved' : 'veh.save')} variant="secondary" action={save} />
    </Card>
  )
}
