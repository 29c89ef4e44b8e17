/*
 * Lets the user say whose order it is, a vehicle in a workshop or a customer elsewhere, and finds
 * out what a change of that means. Each choice runs through `choose`, which writes it to the form,
 * moves on to another order, or asks. Choosing one kind of subject sets the other to null.
 */
import { useState } from 'react'
import { CustomerField } from '../../../customers/customer-field'
import { useTermT } from '../../../i18n/use-t'
import type { Form } from '../../../ui/fields/use-form'
import { PickSheet } from '../../../ui/overlays/pick-sheet'
import { type BegunOrder, forgetOrder, hasBegunOrder, hasEntries } from './begun-orders'
import { ServisFields } from './servis-fields'
import { type OrderSubject, subjectIdOf, subjectName, type WorkOrderDraft } from './work-order-draft'

interface SubjectFieldProps {
  form: Form<WorkOrderDraft>
  isWorkshop: boolean
  /** Where it was found again, or another one waits, whoever is chosen may be the next customer or only the right name. */
  order: BegunOrder
  onNewOrder: (subject: OrderSubject) => void
}

/** Whose order it is. */
export function SubjectField({ form, isWorkshop, order, onNewOrder }: SubjectFieldProps) {
  const t = useTermT()
  // The choice that waits for an answer. The form stays untouched while the sheet is open, and
  // closing the sheet drops the choice.
  const [asked, setAsked] = useState<OrderSubject | null>(null)
  const choose = (next: OrderSubject) => {
    const last = subjectIdOf(form.draft)
    const isSame = last === subjectIdOf(next)
    // Going from A to B in a fresh order is a mere correction, unless an order for B is waiting.
    // In an order that was found again it may be the next customer, so the user is asked if there
    // are entries. Without entries this order is forgotten at once. If nobody was named yet, the
    // entries simply get the name.
    const mayBeNext = !isSame && (hasBegunOrder(next) || (last && order.isFoundAgain))
    if (mayBeNext && !hasEntries(order)) {
      // Nothing was entered here that could be theirs, and a wrong name need not wait.
      forgetOrder(order)
      onNewOrder(next)
    } else if (last && mayBeNext) setAsked(next)
    else form.set(next)
  }
  // The title is built even while the sheet is closed, hence the fallback for the name.
  const names = { last: subjectName(form.draft), name: asked ? subjectName(asked) : '' }
  return (
    <>
      {isWorkshop ? (
        <ServisFields form={form} onPick={(vehicle) => choose({ vehicle, customer: null })} />
      ) : (
        <CustomerField
          placeholder={t('appt.pickCustomer')}
          hint={t('appt.customerHint')}
          error={form.errors.customer}
          value={form.draft.customer}
          onChange={(customer) => choose({ customer, vehicle: null })}
        />
      )}
      <PickSheet
        visible={asked !== null}
        title={t('wo.otherTitle', names)}
        icon="receipt-outline"
        options={[
          { id: 'new', name: t('wo.new'), sub: t('wo.lastWaits', names), answer: onNewOrder },
          { id: 'name', name: t('wo.onlyName'), sub: t('wo.sameEntries', names), answer: form.set },
        ]}
        subOf={({ sub }) => sub}
        onPick={({ answer }) => {
          if (asked) answer(asked)
          setAsked(null)
        }}
        onClose={() => setAsked(null)}
      />
    </>
  )
}
