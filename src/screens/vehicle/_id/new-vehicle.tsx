/*
 * Lets the user enter a new vehicle, with the owner filled in when the route names a customer. The
 * starting draft is loaded first and the form mounts with it, keeps its own copy while the user
 * types, and creates the vehicle on save before moving on to its page.
 */
import { useState } from 'react'
import type { Statements } from '../../../core/database/database'
import { useDatabase } from '../../../core/database/database-context'
import { isSameValue } from '../../../core/database/same-value'
import { useFocusLoad } from '../../../core/database/use-focus-load'
import { useNavigate, useRouteParams } from '../../../core/routes/navigate'
import { getCustomer } from '../../../customers/customer-store'
import { useVehicleSave, type VehicleDraft } from '../../../editions/workorder/vehicles/use-vehicle-save'
import { VehicleFields } from '../../../editions/workorder/vehicles/vehicle-fields'
import { EMPTY_VEHICLE_FORM } from '../../../editions/workorder/vehicles/vehicle-rules'
import { createVehicle } from '../../../editions/workorder/vehicles/vehicle-store'
import { useT } from '../../../i18n/use-t'
import { Button } from '../../../ui/controls/button'
import { useUnsaved } from '../../../ui/fields/use-unsaved'
import { LoadedPage } from '../../../ui/page/loaded-page'
import { Screen } from '../../../ui/page/screen'
import { usePageHeader } from '../../../ui/page/use-page-header'

export function NewVehicle() {
  const t = useT()
  const { customerId } = useRouteParams('vehicle/[id]')
  const start = useFocusLoad(loadStart, customerId)
  usePageHeader({ title: t('veh.newTitle') })
  return <LoadedPage load={start}>{(draft) => <NewVehicleForm start={draft} />}</LoadedPage>
}

async function loadStart(db: Statements, customerId: string | undefined): Promise<VehicleDraft> {
  // The customer is looked up only if an id came with the route; otherwise the owner starts as
  // null and is left to the form.
  return { ...EMPTY_VEHICLE_FORM, owner: customerId ? await getCustomer(db, customerId) : null }
}

function NewVehicleForm({ start }: { start: VehicleDraft }) {
  const t = useT()
  const db = useDatabase()
  const { replace } = useNavigate()
  // State takes the start draft on the first render alone, so a later load does not overwrite what
  // has been typed. The start itself stays the measure for unsaved changes.
  const [draft, setDraft] = useState(start)
  // Its kind alone is one tap.
  useUnsaved(!isSameValue({ ...draft, kind: start.kind }, start))
  // The route needs the id that createVehicle returns, so the write has to finish first. Replacing
  // instead of pushing means that going back does not return to the filled-in form.
  const { errors, save } = useVehicleSave(draft, async (input) => {
    replace('vehicle/[id]', { id: (await createVehicle(db, input)).id })
  })
  return (
    <Screen scroll edges={['bottom']} footer={<Button label={t('veh.save')} action={save} />}>
      <VehicleFields draft={draft} onChange={setDraft} errors={errors} />
    </Screen>
  )
}
