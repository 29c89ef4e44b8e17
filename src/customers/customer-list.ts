/*
 * Joins the balances of the customers with their memberships into one list with totals. Both are
 * read with the same search, so the totals cover the customers found, not the whole shop.
 */
import type { Statements } from '../core/database/database'
import { type AgingBucket, agingBucket } from './kasbon/credit-rules'
import { type CustomerWithBalance, listCustomersWithBalance } from './kasbon/kasbon-store'
import { listMembers, type MemberSummary } from './membership/membership-store'

export interface ListedCustomer extends CustomerWithBalance {
  /** Of the oldest debt; null without one. */
  aging: AgingBucket | null
  /**
   * Undefined for a customer without a membership, and for all of them when members are not asked
   * for.
   */
  member: MemberSummary | undefined
}

export interface CustomerList {
  rows: ListedCustomer[]
  owed: number
  /** Null where there are no members to show. */
  points: number | null
  isShopEmpty: boolean
}

export async function loadCustomerList(
  db: Statements,
  { search, termDays, withMembers }: { search: string; termDays: number; withMembers: boolean },
): Promise<CustomerList> {
  const [found, members] = await Promise.all([
    listCustomersWithBalance(db, search, termDays),
    withMembers ? listMembers(db, search) : [],
  ])
  // One time for the whole list, so all debts are aged against the same moment.
  const now = Date.now()
  const byId = new Map(members.map((member) => [member.customerId, member]))
  const rows = found.map((customer) => ({
    ...customer,
    aging: customer.oldestDueAt === null ? null : agingBucket(customer.oldestDueAt, now),
    member: byId.get(customer.id),
  }))
  // A search without a match does not make the shop empty. Points are null, not 0, if no member
  // was found.
  return {
    rows,
    owed: rows.reduce((sum, { balance }) => sum + balance, 0),
    points: members.length > 0 ? members.reduce((sum, { balance }) => sum + balance, 0) : null,
    isShopEmpty: search === '' && rows.length === 0,
  }
}
