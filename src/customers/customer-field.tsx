import { useState } from 'react'
import { useT } from '../i18n/use-t'
import { PickerRow } from '../ui/fields/picker-row'
import { CustomerPicker } from './customer-picker'
import type { CustomerRef } from './customer-store'

interface CustomerFieldProps {
  /** "Customer" unless given. */
  label?: string
  value: CustomerRef | null
  onChange: (customer: CustomerRef | null) => void
  /** Stands in while nobody is chosen. */
  placeholder: string
  /** What the customer is needed for; it goes once there is one. */
  hint?: string
  error?: string | false | null | undefined
  allowNone?: boolean
}

/** The customer of a form, with the picker that it opens. */
export function CustomerField({ value, onChange, hint, allowNone = false, ...row }: CustomerFieldProps) {
  const t = useT()
  const [isPicking, setPicking] = useState(false)
  return (
    <>
      <PickerRow
        label={t('cart.customer')}
        {...row}
        hint={value ? undefined : hint}
        icon="person-outline"
        value={value?.name}
        detail={value?.phone}
        onPress={() => setPicking(true)}
      />
      <CustomerPicker
        visible={isPicking}
        allowNone={allowNone}
        onPick={(customer) => {
          onChange(customer)
          setPicking(false)
        }}
        onClose={() => setPicking(false)}
      />
    </>
  )
}
