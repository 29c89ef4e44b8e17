export type Role = 'OWNER' | 'CASHIER'

const CASHIER_ACTIONS = ['sell', 'customers', 'expenses', 'shift', 'refund', 'void'] as const
const OWNER_ACTIONS = ['editCatalog', 'viewReports', 'manageSettings', 'viewCost', 'backup'] as const

export type Action = (typeof CASHIER_ACTIONS)[number] | (typeof OWNER_ACTIONS)[number]

/** The owner may do everything; while nobody is unlocked, nothing may be done. */
export function can(role: Role | null | undefined, action: Action): boolean {
  if (role === 'OWNER') return true
  return role === 'CASHIER' && CASHIER_ACTIONS.some((allowed) => allowed === action)
}
