/*
 * Loads the services and a starting draft, then shows the form in which a new order is filled in
 * and saved. The form works on a begun order, an object that carries a number, the form's contents
 * and the line being composed, so unfinished input can be found again. Putting another order
 * object in the state swaps the whole form, on beginning anew or when SubjectField asks for a new
 * order. Saving creates the order, forgets the begun one and moves to the order's page.
 */
import { useEffect, useState } from 'react'
import type { Statements } from '../../core/database/database'
import { useDatabase } from '../../core/database/database-context'
import { followUntouched } from '../../core/database/same-value'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { hasFeature } from '../../core/edition/features'
import { useNavigate, useRouteParams } from '../../core/routes/navigate'
import { useUserId } from '../../core/shop/app-store'
import { DepositFields } from '../../editions/booking/deposits/deposit-fields'
import { NoServicesPage, StaffChips } from '../../editions/booking/services/service-fields'
import type { ServiceOption } from '../../editions/booking/services/service-options'
import { listServices } from '../../editions/booking/services/service-store'
import { createWorkOrder } from '../../editions/workorder/orders/work-order-store'
import { getVehicle } from '../../editions/workorder/vehicles/vehicle-store'
import { useTerm, useTermT } from '../../i18n/use-t'
import { FoundAgain } from '../../ui/feedback/found-again'
import { DateField } from '../../ui/fields/date-field'
import { Field } from '../../ui/fields/field'
import { DateTimePair } from '../../ui/fields/field-pair'
import { TextField } from '../../ui/fields/text-field'
import { TimeField } from '../../ui/fields/time-field'
import { FormPage } from '../../ui/page/form-page'
import { LoadedPage } from '../../ui/page/loaded-page'
import { beginOrder, followVehicles, forgetOrder, openBegunOrder, openBeside } from './_new/begun-orders'
import { DraftLines } from './_new/draft-lines'
import { LineComposer } from './_new/line-composer'
import { SubjectField } from './_new/subject-field'
import {
  checkDraft,
  customerIdOf,
  inputOf,
  isBadPromise,
  isBadTime,
  newDraft,
  type WorkOrderDraft,
} from './_new/work-order-draft'

/** Takes in what a customer leaves or orders. */
export function NewWorkOrderScreen() {
  const { vehicleId } = useRouteParams('work-order/new')
  // Without the vehicles feature the id in the route is ignored, so the draft starts without a
  // vehicle.
  const page = useFocusLoad(loadIntake, hasFeature('vehicles') ? vehicleId : undefined)
  return (
    <LoadedPage load={page} skeleton={[]}>
      {(loaded) => (loaded.services.length > 0 ? <IntakeForm {...loaded} /> : <NoServicesPage />)}
    </LoadedPage>
  )
}

/**
 * followVehicles is awaited before the page has its data, so it is done by the time IntakeForm
 * opens a begun order.
 */
async function loadIntake(db: Statements, vehicleId: string | undefined) {
  const vehicle = vehicleId ? await getVehicle(db, vehicleId) : null
  await followVehicles(db)
  return { services: await listServices(db), start: newDraft(vehicle, Date.now()) }
}

function IntakeForm({ services, start }: { services: readonly ServiceOption[]; start: WorkOrderDraft }) {
  const t = useTermT()
  const db = useDatabase()
  const { replace } = useNavigate()
  const noteLabel = useTerm('orderNote')
  const userId = useUserId()
  const isWorkshop = hasFeature('vehicles')
  // The initialiser runs once per mount, so a later load with a fresh start does not replace the
  // order being typed.
  const [order, setOrder] = useState(() => openBegunOrder(start))
  // The cleanup runs when the form unmounts and when another order takes its place. It closes over
  // the order it was set up for, so the time goes to the order that was left and not to the new
  // one.
  useEffect(
    () => () => {
      order.leftAt = Date.now()
    },
    [order],
  )
  // The key is the order's number, so another order remounts FormPage with its own kept contents
  // instead of inheriting the fields of the last one. A composed line is added through a function
  // of the current draft, so it joins the lines already there.
  return (
    <FormPage
      key={order.number}
      start={start}
      kept={order.form}
      outlastsPage
      refresh={followUntouched}
      saveLabel={t('wo.save')}
      check={(draft) => checkDraft(draft, isWorkshop, t)}
      onSave={async (draft) => {
        // The begun order is forgotten only after the write has succeeded. If createWorkOrder
        // throws, the two steps below are skipped and the begun order is still there.
        const { id } = await createWorkOrder(db, inputOf(draft, userId))
        forgetOrder(order)
        // Takes the form's place in the history, so going back does not lead to an order already
        // saved.
        replace('work-order/[id]', { id })
      }}
    >
      {(form) => (
        <>
          {order.isFoundAgain && (
            <FoundAgain
              onBeginAnew={() => {
                // The found order is dropped first, then a new one begins from the same start,
                // which keeps a vehicle given by the route.
                forgetOrder(order)
                setOrder(beginOrder(start))
              }}
            />
          )}
          <SubjectField
            form={form}
            isWorkshop={isWorkshop}
            order={order}
            onNewOrder={(subject) => setOrder(openBeside(order, { ...start, ...subject }))}
          />
          <LineComposer
            services={services}
            isWorkshop={isWorkshop}
            kept={order.line}
            onAdd={(line) => form.set(({ lines }) => ({ lines: [...lines, line] }))}
          />
          <DraftLines
            isWorkshop={isWorkshop}
            isMissed={Boolean(form.errors.lines)}
            customerId={customerIdOf(form.draft)}
            {...form.choice('lines')}
          />
          <Field label={t('wo.promised')} error={isBadPromise(form.draft) && t('wo.badPromised')}>
            <DateTimePair>
              <DateField
                label={t('appt.date')}
                hint={t('appt.dateHint')}
                {...form.text('date')}
                error={null}
              />
              <TimeField
                label={t('appt.time')}
                hint={t('appt.timeHint')}
                {...form.text('time')}
                aria-invalid={isBadTime(form.draft)}
              />
            </DateTimePair>
          </Field>
          {hasFeature('staffName') && <StaffChips label={t('appt.staff')} {...form.choice('staffName')} />}
          <DepositFields
            label={t('appt.deposit')}
            methodLabel={t('appt.depositMethod')}
            amount={form.money('deposit')}
            method={form.choice('method')}
          />
          <TextField label={noteLabel} hint={t('common.optional')} multiline {...form.text('note')} />
        </>
      )}
    </FormPage>
  )
}
