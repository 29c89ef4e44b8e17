/*
 * Searchable list of vehicles, each row with its owner, last service and how near the next one is.
 * The search text goes to the database query, and the rows appear in the order the store returns
 * them, since nothing is sorted here. Rows and the add button lead to the same route, which tells
 * them apart by the id.
 */
import type { Statements } from '../core/database/database'
import { useEveryFocusLoad } from '../core/database/use-focus-load'
import { formatReceiptDay } from '../core/format/clock'
import { useNavigate } from '../core/routes/navigate'
import { serviceDue } from '../editions/workorder/vehicles/next-service'
import { ServiceDueChip } from '../editions/workorder/vehicles/service-due-chip'
import { vehicleFacts } from '../editions/workorder/vehicles/vehicle-facts'
import { listVehicles } from '../editions/workorder/vehicles/vehicle-store'
import { useT } from '../i18n/use-t'
import { Button } from '../ui/controls/button'
import { useSearch } from '../ui/fields/use-search'
import { RecordRow } from '../ui/lists/record-row'
import { ListPage } from '../ui/page/list-page'

/** The customers' vehicles, those that are due soonest first. */
export function VehiclesScreen() {
  const t = useT()
  const { push } = useNavigate()
  const search = useSearch(0)
  const vehicles = useEveryFocusLoad(loadVehicles, search.query)
  // Serves the rows with a real id and the footer with 'new', which the vehicle screen answers
  // with its empty form.
  const open = (id: string) => push('vehicle/[id]', { id })
  return (
    <ListPage
      load={vehicles}
      skeleton={[56, 84, 84]}
      search={{
        ...search,
        placeholder: t('veh.search'),
        noMatch: t('veh.noMatch'),
        autoCapitalize: 'characters',
      }}
      renderRow={({ now, ...vehicle }) => {
        // The time was added to the row by loadVehicles and is taken off again here, so that
        // vehicle holds just the fields of the record.
        const { plate, customerName, lastServisAt, nextServiceAt } = vehicle
        // A vehicle without a next service gets no chip. The red outline is kept for 'overdue';
        // any other result leaves the outline false, and the chip alone speaks for it.
        return (
          <RecordRow
            label={`${plate} ${customerName ?? ''}`}
            title={`${plate} · ${customerName ?? '-'}`}
            subtitle={vehicleFacts(t, vehicle)}
            captions={[
              lastServisAt === null
                ? t('veh.neverServiced')
                : t('veh.lastServis', { date: formatReceiptDay(lastServisAt) }),
            ]}
            chips={nextServiceAt !== null && <ServiceDueChip nextServiceAt={nextServiceAt} now={now} />}
            outline={serviceDue(nextServiceAt, now) === 'overdue' && 'danger'}
            onPress={() => open(vehicle.id)}
          />
        )
      }}
      empty={{ art: 'customers', title: t('veh.empty'), body: t('veh.emptyBody') }}
      footer={<Button label={t('veh.add')} icon="add" onPress={() => open('new')} />}
    />
  )
}

async function loadVehicles(db: Statements, query: string) {
  // One reading of the clock serves the whole list. Two vehicles due at the same moment are thus
  // judged alike, however long the rows take to render.
  const now = Date.now()
  // Each row carries the time because renderRow works from the row alone, and it is renewed with
  // every load.
  return (await listVehicles(db, query)).map((vehicle) => ({ ...vehicle, now }))
}
