import type { Statements } from '../core/database/database'
import { type AgingBucket, agingBucket } from './kasbon/credit-rules'
import { type CustomerWithBalance, listCustomersWithBalance, totalKasbon } from './kasbon/kasbon-store'
import { listMembers, type MemberSummary, totalPoints } from './membership/membership-store'

export interface ListedCustomer extends CustomerWithBalance {
  /** Of the oldest debt; null without one. */
  aging: AgingBucket | null
  member: MemberSummary | undefined
}

export interface CustomerList {
  rows: ListedCustomer[]
  /** The totals are of all customers found, also those beyond the end of the list. */
  owed: number
  /** Null where there are no members to show. */
  points: number | null
  isShopEmpty: boolean
}

export async function loadCustomerList(
  db: Statements,
  { search, termDays, withMembers }: { search: string; termDays: number; withMembers: boolean },
): Promise<CustomerList> {
  const found = await listCustomersWithBalance(db, search, termDays)
  const hasMembers = withMembers && found.length > 0
  const ids = found.map(({ id }) => id)
  const [owed, points, members] = await Promise.all([
    totalKasbon(db, search),
    hasMembers ? totalPoints(db, search) : null,
    hasMembers ? listMembers(db, search, ids) : [],
  ])
  const now = Date.now()
  const byId = new Map(members.map((member) => [member.customerId, member]))
  const rows = found.map((customer) => ({
    ...customer,
    aging: customer.oldestDueAt === null ? null : agingBucket(customer.oldestDueAt, now),
    member: byId.get(customer.id),
  }))
  return { rows, owed, points, isShopEmpty: search === '' && rows.length === 0 }
}
