/*
 * Takes the details of a walk-in customer and creates a queue ticket from them. The services load
 * first, because the form starts with one already chosen; where there are none, NoServicesPage
 * takes its place. Saving turns the draft into one createTicket call, and the queue number it
 * returns goes into the message passed to tell.
 */
import { useDatabase } from '../../core/database/database-context'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { joinPresent } from '../../core/format/words'
import { useUserId } from '../../core/shop/app-store'
import { cleanCustomerName } from '../../editions/booking/queue/queue-rules'
import { createTicket } from '../../editions/booking/queue/queue-store'
import { NoServicesPage, ServiceChips, StaffChips } from '../../editions/booking/services/service-fields'
import type { ServiceOption } from '../../editions/booking/services/service-options'
import { listServices } from '../../editions/booking/services/service-store'
import { useT, useTerm } from '../../i18n/use-t'
import { TextField } from '../../ui/fields/text-field'
import { FormPage } from '../../ui/page/form-page'
import { LoadedPage } from '../../ui/page/loaded-page'

/** Gives a customer who walks in a number. */
export function NewTicketScreen() {
  const services = useFocusLoad(listServices)
  // Testing all[0] checks for an empty list and also gives the form a first service that is
  // certain to exist.
  return (
    <LoadedPage load={services} skeleton={[56, 96]}>
      {(all) => (all[0] ? <TicketForm services={all} first={all[0]} /> : <NoServicesPage />)}
    </LoadedPage>
  )
}

function TicketForm({ services, first }: { services: readonly ServiceOption[]; first: ServiceOption }) {
  const t = useT()
  const db = useDatabase()
  const noteLabel = useTerm('orderNote')
  const userId = useUserId()
  // Falls back to the first service when the key is no longer in the list, for example after a
  // reload. The chips take their value from here as well, placed after the spread so that it wins,
  // which keeps the highlighted service the same as the one saved.
  const chosen = (serviceKey: string) => services.find(({ key }) => key === serviceKey) ?? first
  return (
    <FormPage
      start={{ name: '', serviceKey: first.key, staffName: '', note: '' }}
      saveLabel={t('queue.take')}
      onSave={async ({ name, serviceKey, staffName, note }, _, tell) => {
        // Cleaned once, so the stored name and the one in the message are the same.
        const customerName = cleanCustomerName(name)
        const { id, queueNo } = await createTicket(db, {
          customerName,
          service: chosen(serviceKey),
          staffName: staffName || null,
          note,
          userId,
        })
        tell(id, joinPresent([t('queue.savedAs', { no: queueNo }), customerName]))
      }}
    >
      {(form) => (
        <>
          <TextField
            label={t('queue.name')}
            hint={t('common.optional')}
            autoCapitalize="words"
            {...form.text('name')}
          />
          <ServiceChips
            label={t('queue.service')}
            services={services}
            {...form.choice('serviceKey')}
            value={chosen(form.draft.serviceKey).key}
          />
          <StaffChips label={t('queue.staff')} {...form.choice('staffName')} />
          <TextField
            label={noteLabel}
            hint={t('common.optional')}
            autoCapitalize="characters"
            onSubmitEditing={form.submit}
            {...form.text('note')}
          />
        </>
      )}
    </FormPage>
  )
}
