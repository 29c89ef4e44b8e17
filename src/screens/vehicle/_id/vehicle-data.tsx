import { useState } from 'react'
import { useDatabase } from '../../../core/database/database-context'
import { followUntouched, isSameValue } from '../../../core/database/same-value'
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

/** Whatever was not typed over follows the stored vehicle, which other pages change: above all its owner's number. */
export function VehicleData({ vehicle, onChanged }: { vehicle: Vehicle; onChanged: () => Promise<void> }) {
  const t = useT()
  const db = useDatabase()
  const stored: VehicleDraft = { ...vehicleForm(vehicle), owner: ownerOf(vehicle) }
  const [typed, setTyped] = useState({ draft: stored, over: stored })
  const [isSaved, setSaved] = useState(false)
  const draft = followUntouched(typed.draft, typed.over, stored)
  const isUnsaved = !isSameValue(draft, stored)
  useUnsaved(isUnsaved)

  const { errors, save } = useVehicleSave(draft, async ({ odometerKm, ...input }) => {
    // A service that came in meanwhile has raised the odometer: mending the brand must not set it back.
    await updateVehicle(db, vehicle.id, draft.km === stored.km ? input : { ...input, odometerKm })
    await onChanged()
    // What was typed meanwhile stays, also where it is what stood there before.
    setTyped((last) => ({ draft: last === typed ? draft : last.draft, over: draft }))
    setSaved(true)
  })
  const change = (next: VehicleDraft) => {
    setTyped({ draft: next, over: stored })
    setSaved(false)
  }

  return (
    <Card title={t('veh.dataTitle')}>
      <VehicleFields draft={draft} onChange={change} errors={errors} />
      <Button
        label={t(isSaved && !isUnsaved ? 'common.saved' : 'veh.save')}
        variant="secondary"
        action={save}
      />
    </Card>
  )
}
