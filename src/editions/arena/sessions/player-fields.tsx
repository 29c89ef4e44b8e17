/*
 * Lets the user say who plays, by picking a stored customer or by typing a name, and turns that
 * choice into an id and name pair. The name field is shown just while no customer is picked.
 */
import { CustomerField } from '../../../customers/customer-field'
import type { CustomerRef } from '../../../customers/customer-store'
import { useT } from '../../../i18n/use-t'
import { TextField } from '../../../ui/fields/text-field'

export interface PlayerDraft {
  customer: CustomerRef | null
  /** Counts while no customer is chosen. */
  name: string
}

interface PlayerFieldsProps {
  customer: { value: CustomerRef | null; onChange: (customer: CustomerRef | null) => void }
  name: { value: string; onChangeText: (text: string) => void; error: string | null }
  nameHint?: string
}

/** Who plays: a customer of the shop, or just a name. */
export function PlayerFields({ customer, name, nameHint }: PlayerFieldsProps) {
  const t = useT()
  return (
    <>
      <CustomerField
        allowNone
        placeholder={t('arena.pickCustomer')}
        hint={t('arena.customerHint')}
        {...customer}
      />
      {!customer.value && (
        <TextField label={t('arena.nameLabel')} hint={nameHint} autoCapitalize="words" {...name} />
      )}
    </>
  )
}

export function playerOf({ customer, name }: PlayerDraft) {
  // A picked customer's name wins over typed text, which may still be in the draft. Blank text
  // becomes null, so no customer and "  " give null for both.
  return { customerId: customer?.id ?? null, customerName: customer?.name ?? (name.trim() || null) }
}
