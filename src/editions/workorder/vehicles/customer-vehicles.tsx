/*
 * Lists the vehicles of one customer in a card, each row leading to its vehicle, with a button
 * that opens the form for a new one. The vehicles and the current time are loaded together and
 * reach the card through Loaded. A chip for the next service appears only where a date is set.
 */
import type { Statements } from '../../../core/database/database'
import { useFocusLoad } from '../../../core/database/use-focus-load'
import { useNavigate } from '../../../core/routes/navigate'
import { useT } from '../../../i18n/use-t'
import { Card } from '../../../ui/cards/card'
import { Button } from '../../../ui/controls/button'
import { Loaded } from '../../../ui/feedback/loaded'
import { RecordRow } from '../../../ui/lists/record-row'
import { AppText } from '../../../ui/text/app-text'
import { ServiceDueChip } from './service-due-chip'
import { vehicleFacts } from './vehicle-facts'
import { listCustomerVehicles } from './vehicle-store'

/** On the page of a customer. */
export function CustomerVehicles({ customerId }: { customerId: string }) {
  const t = useT()
  const { push } = useNavigate()
  // The loader stands outside the component and gets the customer as an argument, so it remains
  // the same function from one render to the next.
  const owned = useFocusLoad(loadOwned, customerId)
  return (
    <Loaded load={owned} skeleton={[]}>
      {({ vehicles, now }) => (
        <Card title={t('veh.customerTitle')} divided={vehicles.length > 0}>
          {vehicles.length === 0 && <AppText tone="secondary">{t('veh.customerEmpty')}</AppText>}
          {vehicles.map((vehicle) => (
            <RecordRow
              key={vehicle.id}
              plain
              label={vehicle.plate}
              title={vehicle.plate}
              subtitle={vehicleFacts(t, vehicle)}
              chips={
                vehicle.nextServiceAt !== null && (
                  <ServiceDueChip nextServiceAt={vehicle.nextServiceAt} now={now} />
                )
              }
              onPress={() => push('vehicle/[id]', { id: vehicle.id })}
            />
          ))}
          <Button
            label={t('veh.add')}
            variant="secondary"
            onPress={() => push('vehicle/[id]', { id: 'new', customerId })}
          />
        </Card>
      )}
    </Loaded>
  )
}

/**
 * The time is taken once, with the list, so all chips count their days from the same moment.
 */
async function loadOwned(db: Statements, customerId: string) {
  return { vehicles: await listCustomerVehicles(db, customerId), now: Date.now() }
}
