import { useCallback } from 'react'
import type { Statements } from '../../core/database/database'
import { useDatabase } from '../../core/database/database-context'
import { useAppStore } from '../../core/shop/app-store'
import { membershipFrom } from '../../customers/membership/membership-rules'
import { getMemberSummary } from '../../customers/membership/membership-store'
import { useCartStore } from './cart-store'

type Choice = { id: string; name: string } | null

/** The one way a customer comes onto the cart, with their tier and the value of their points. */
export function useAttachCustomer(): (customer: Choice) => Promise<void> {
  const db = useDatabase()
  return useCallback((customer) => attachCustomer(db, customer), [db])
}

/** The newest choice wins: an answer that comes after another choice, or for a cart that is gone, is dropped. */
export async function attachCustomer(db: Statements, customer: Choice): Promise<void> {
  const { enabled, pointValue } = membershipFrom(useAppStore.getState().settings)
  const store = useCartStore.getState()
  if (!customer || !enabled) {
    store.setCustomer(customer)
    return
  }
  const choice = store.chooseCustomer()
  const { tier } = await getMemberSummary(db, customer.id)
  const { customerChoice, setCustomer, setRedeemPoints } = useCartStore.getState()
  if (customerChoice !== choice) return
  setCustomer(customer, { tier: tier?.name ?? null, percent: tier?.discountPercent ?? 0 })
  setRedeemPoints(useCartStore.getState().cart.redeemPoints, pointValue)
}
