import { useState } from 'react'
import { CustomerField } from '../../../customers/customer-field'
import { useTermT } from '../../../i18n/use-t'
import type { Form } from '../../../ui/fields/use-form'
import { PickSheet } from '../../../ui/overlays/pick-sheet'
import { ServisFields } from './servis-fields'
import { type OrderSubject, subjectIdOf, subjectName, type WorkOrderDraft } from './work-order-draft'

interface SubjectFieldProps {
  form: Form<WorkOrderDraft>
  isWorkshop: boolean
  /** The order was found again: whoever is chosen now may be the next customer, or only the right name. */
  isFoundAgain: boolean
  onNewOrder: (subject: OrderSubject) => void
}

/** Whose order it is. */
export function SubjectField({ form, isWorkshop, isFoundAgain, onNewOrder }: SubjectFieldProps) {
  const t = useTermT()
  const [asked, setAsked] = useState<OrderSubject | null>(null)
  const choose = (next: OrderSubject) => {
    const last = subjectIdOf(form.draft)
    if (isFoundAgain && last && last !== subjectIdOf(next)) setAsked(next)
    else form.set(next)
  }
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
