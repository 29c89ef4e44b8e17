/*
 * Shows one vehicle by the id in the route, or the form for a new one when there is no record id.
 * For a saved vehicle a single load brings the vehicle, its priced work orders and the time of
 * loading, and the cards below take their share of that. Cards that write get page.reload and call
 * it after their write, so a change made in one of them reaches the others through the next load.
 */
import type { Statements } from '../../core/database/database'
import { useDatabase } from '../../core/database/database-context'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { hasFeature } from '../../core/edition/features'
import { joinPresent } from '../../core/format/words'
import { useNavigate, useRecordId } from '../../core/routes/navigate'
import { useAppStore } from '../../core/shop/app-store'
import { type MembershipConfig, membershipFrom } from '../../customers/membership/membership-rules'
import { priceWorkOrders } from '../../editions/workorder/orders/work-order-bill'
import { listVehicleWorkOrders } from '../../editions/workorder/orders/work-order-store'
import { vehicleFacts } from '../../editions/workorder/vehicles/vehicle-facts'
import { formatKm, type Vehicle } from '../../editions/workorder/vehicles/vehicle-rules'
import { deleteVehicle, getVehicle } from '../../editions/workorder/vehicles/vehicle-store'
import { useTermT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { Card } from '../../ui/cards/card'
import { Button } from '../../ui/controls/button'
import { TextLink } from '../../ui/controls/text-link'
import { DeleteButton } from '../../ui/overlays/delete-button'
import { LoadedPage } from '../../ui/page/loaded-page'
import { Screen } from '../../ui/page/screen'
import { AppText } from '../../ui/text/app-text'
import { NewVehicle } from './_id/new-vehicle'
import { NextServiceCard } from './_id/next-service-card'
import { ServisHistory } from './_id/servis-history'
import { VehicleData } from './_id/vehicle-data'

/** One vehicle with its next service and its history, or a new one. */
export function VehicleScreen() {
  // The vehicle list's add button pushes this same route with the id 'new', and a null from
  // useRecordId is what leads to the form. The choice is made between two components, so the hooks
  // of each run unconditionally.
  const id = useRecordId()
  return id === null ? <NewVehicle /> : <SavedVehicle id={id} />
}

function SavedVehicle({ id }: { id: string }) {
  const t = useTermT()
  const db = useDatabase()
  const { push, back } = useNavigate()
  // Membership settings are an argument of the load because the prices in the history depend on
  // them, not just on the vehicle.
  const page = useFocusLoad(loadVehiclePage, id, membershipFrom(useAppStore(({ settings }) => settings)))
  // Without the workOrders feature this is false and the screen has no footer button. The
  // vehicle's id goes along so that the new work order can start from it.
  const newServis = hasFeature('workOrders') && (
    <Button label={t('wo.new')} icon="add" onPress={() => push('work-order/new', { vehicleId: id })} />
  )
  return (
    <LoadedPage load={page} skeleton={[110, 180]} notFound={t('veh.notFound')}>
      {({ vehicle, history, now }) => (
        <Screen scroll edges={['bottom']} footer={newServis}>
          <VehicleCard vehicle={vehicle} />
          <NextServiceCard vehicle={vehicle} now={now} onChanged={page.reload} />
          <ServisHistory orders={history} />
          <VehicleData vehicle={vehicle} onChanged={page.reload} />
          <DeleteButton
            label={t('veh.delete')}
            message={t('veh.deleteConfirm', { plate: vehicle.plate })}
            onDelete={() => deleteVehicle(db, id)}
            onDeleted={back}
          />
        </Screen>
      )}
    </LoadedPage>
  )
}

async function loadVehiclePage(db: Statements, id: string, membership: MembershipConfig) {
  // Both reads need nothing but the id, so they run side by side. The price is that the work
  // orders are also read for a vehicle that turns out not to exist.
  const [vehicle, orders] = await Promise.all([getVehicle(db, id), listVehicleWorkOrders(db, id)])
  // A missing vehicle is returned as the falsy value it came as, before anything is priced, and
  // the page has its notFound text for that case. The time is read once with the load, so the due
  // chip is judged against the same moment on every render until the next load.
  return vehicle && { vehicle, history: await priceWorkOrders(db, orders, membership), now: Date.now() }
}

function VehicleCard({ vehicle }: { vehicle: Vehicle }) {
  const t = useTermT()
  const { push } = useNavigate()
  // The odometer is compared with null and not tested for truth: a reading of 0 still gets its
  // line, an unknown one leaves it out. A customer without a name shows as '-', which keeps the
  // link to the customer visible.
  const { plate, year, customerId, customerName, customerPhone, odometerKm } = vehicle
  return (
    <Card style={CLOSE}>
      <AppText as="h2" variant="title">
        {plate}
      </AppText>
      <AppText tone="secondary">{vehicleFacts(t, vehicle, year)}</AppText>
      <TextLink
        icon="person-outline"
        label={joinPresent([customerName ?? '-', customerPhone])}
        onPress={() => push('customer/[id]', { id: customerId })}
      />
      {odometerKm !== null && (
        <AppText tone="secondary">{t('veh.lastKm', { km: formatKm(odometerKm) })}</AppText>
      )}
    </Card>
  )
}

const CLOSE: Style = { gap: 2 }
