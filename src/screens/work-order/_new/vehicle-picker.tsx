/*
 * A dialog that finds a vehicle by search or registers a new one, and hands either to `onPick`.
 * One search text drives both halves: it filters the list, and when it is a valid plate that the
 * list lacks, it also fills the plate of the form below. Saving creates the vehicle first and then
 * picks it like any other.
 */
import { useState } from 'react'
import type { Statements } from '../../../core/database/database'
import { useDatabase } from '../../../core/database/database-context'
import { useFocusLoad } from '../../../core/database/use-focus-load'
import { useVehicleSave, type VehicleDraft } from '../../../editions/workorder/vehicles/use-vehicle-save'
import { vehicleFacts } from '../../../editions/workorder/vehicles/vehicle-facts'
import { PLATE_KEYBOARD, VehicleFields } from '../../../editions/workorder/vehicles/vehicle-fields'
import {
  EMPTY_VEHICLE_FORM,
  isValidPlate,
  plateKey,
  type Vehicle,
} from '../../../editions/workorder/vehicles/vehicle-rules'
import { createVehicle, findVehicles } from '../../../editions/workorder/vehicles/vehicle-store'
import { useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { Card } from '../../../ui/cards/card'
import { SectionTitle } from '../../../ui/cards/section-title'
import { Button } from '../../../ui/controls/button'
import { Loaded } from '../../../ui/feedback/loaded'
import { StatusChip } from '../../../ui/feedback/status-chip'
import { RecordRow } from '../../../ui/lists/record-row'
import { PickerDialog } from '../../../ui/overlays/picker-dialog'
import { AppText } from '../../../ui/text/app-text'

interface VehiclePickerProps {
  visible: boolean
  /** The caller clears `visible`, here and in `onClose`. */
  onPick: (vehicle: Vehicle) => void
  onClose: () => void
}

/** Chooses a vehicle or adds one. What was typed is still there at the next opening. */
export function VehiclePicker({ visible, onPick, onClose }: VehiclePickerProps) {
  const t = useT()
  const db = useDatabase()
  // Search and typed fields are held here rather than inside the dialog, so they last while this
  // component stays mounted with `visible` off. Picking a listed vehicle leaves them too; only a
  // saved one clears them.
  const [search, setSearch] = useState('')
  const [typed, setTyped] = useState(BLANK)
  // Both values are passed on to `loadFound`, so the list depends on the opening as well as on the
  // text.
  const found = useFocusLoad(loadFound, visible, search)
  // While a new search is loading, the earlier result is consulted. Both plates go through
  // `plateKey`, so they are compared in the same form and not as typed.
  const isListed = (found.data ?? found.earlier)?.some(({ plate }) => plateKey(plate) === plateKey(search))
  // Half a plate is not valid, so it is not offered for registration while somebody is still
  // typing.
  const isUnregistered = isValidPlate(search) && !isListed
  // The plate that was searched for in vain need not be typed again.
  const draft = isUnregistered && !typed.plate ? { ...typed, plate: search } : typed

  // If creating fails, the steps after it do not run: the fields and the search stay, and nothing
  // is picked.
  const { errors, save } = useVehicleSave(draft, async (input) => {
    const vehicle = await createVehicle(db, input)
    setTyped(BLANK)
    setSearch('')
    onPick(vehicle)
  })

  // The message that nothing matches needs a search that is not blank. It is left out for an
  // unregistered plate, where the chip beside the form's title says so instead.
  return (
    <PickerDialog
      visible={visible}
      title={t('veh.pick')}
      search={{ ...PLATE_KEYBOARD, placeholder: t('veh.search'), value: search, onChangeText: setSearch }}
      busy={save.busy}
      onClose={onClose}
    >
      <Loaded load={found} keepEarlier skeleton={[64, 64]}>
        {(vehicles) =>
          vehicles.length === 0 && search.trim() && !isUnregistered ? (
            <AppText tone="secondary">{t('veh.noMatch')}</AppText>
          ) : (
            vehicles.map((vehicle) => (
              <RecordRow
                key={vehicle.id}
                label={`${vehicle.plate} ${vehicle.customerName ?? ''}`}
                title={vehicle.plate}
                subtitle={vehicleFacts(t, vehicle, vehicle.customerName)}
                onPress={() => onPick(vehicle)}
              />
            ))
          )
        }
      </Loaded>
      <Card style={APART}>
        <SectionTitle
          title={t('veh.quickAdd')}
          trailing={isUnregistered && <StatusChip tone="warning" label={t('veh.notListed')} />}
        />
        <VehicleFields compact draft={draft} onChange={setTyped} errors={errors} />
        <Button label={t('veh.addAndUse')} action={save} />
      </Card>
    </PickerDialog>
  )
}

/**
 * Also the state after a vehicle was saved. Its plate has to be unset, or the searched one would
 * not be taken over.
 */
const BLANK: VehicleDraft = { ...EMPTY_VEHICLE_FORM, owner: null }
const APART: Style = { marginTop: 8 }

async function loadFound(db: Statements, isInSight: boolean, search: string): Promise<Vehicle[]> {
  // While the dialog is hidden the database is not asked, and the list is empty.
  return isInSight ? findVehicles(db, search) : []
}
