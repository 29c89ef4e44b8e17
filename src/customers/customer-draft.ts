import { inTransaction, type ShopDatabase, type Statements } from '../core/database/database'
import { hasFeature } from '../core/edition/features'
import { parseRupiah } from '../core/format/money'
import { Refusal } from '../core/support/refusal'
import { getCustomerAddress, setCustomerAddress } from '../editions/trade/sale/delivery-address-store'
import { refusalTexts } from '../i18n/refusal-texts'
import { createCustomer, deleteCustomer, getCustomer, updateCustomer } from './customer-store'

/** A customer as the form holds them. */
export interface CustomerDraft {
  name: string
  phone: string
  address: string
  /** Digits; none is no limit. */
  limit: string
}

/** Where goods go out to the customer: deliveries and delivery notes name the address. */
export const keepsAddresses = () => hasFeature('delivery') || hasFeature('deliveryNote')

/** An empty one for no id; null for a customer who is gone. */
export async function getCustomerDraft(db: Statements, id: string | null): Promise<CustomerDraft | null> {
  if (id === null) return { name: '', phone: '', address: '', limit: '' }
  const [customer, address] = await Promise.all([getCustomer(db, id), getCustomerAddress(db, id)])
  if (!customer) return null
  const { name, phone, creditLimit } = customer
  return { name, phone: phone ?? '', address: address ?? '', limit: String(creditLimit ?? '') }
}

/** Gives the id of the customer, who is a new one for null. */
export function saveCustomerDraft(
  db: ShopDatabase,
  id: string | null,
  draft: CustomerDraft,
): Promise<string> {
  const form = { name: draft.name, phone: draft.phone, creditLimit: parseRupiah(draft.limit) }
  return inTransaction(db, async (tx) => {
    if (id !== null) await updateCustomer(tx, id, form)
    const savedId = id ?? (await createCustomer(tx, form)).id
    if (keepsAddresses()) await setCustomerAddress(tx, savedId, draft.address)
    return savedId
  })
}

/** `deleteCustomer` as an action: what speaks against it is thrown. */
export async function removeCustomer(db: ShopDatabase, id: string): Promise<void> {
  const result = await deleteCustomer(db, id)
  if (!result.ok) throw new CustomerKeptError(result.reason, 'held' in result ? result.held : 0)
}

class CustomerKeptError extends Refusal<'debt' | 'containers'> {
  override name = 'CustomerKeptError'
  readonly held: number

  constructor(reason: 'debt' | 'containers', held: number) {
    super(reason)
    this.held = held
  }
}

export const CUSTOMER_KEPT_REFUSALS = refusalTexts(CustomerKeptError, {
  debt: 'customer.deleteBlocked',
  containers: ({ held }, t) => t('agen.deleteHolds', { n: held }),
})
