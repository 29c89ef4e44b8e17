/*
 * Decides from the route table, the app state and the present user's role whether a page may be
 * shown. Rules tied to a phase are settled first; other pages need a finished set-up and an
 * unlocked device.
 */
import { type Action, can } from '../access/permissions'
import { hasFeature } from '../edition/features'
import type { AppState } from '../shop/app-store'
import { isSetupDone } from '../shop/app-store'
import { ROUTE_RULES, type RouteName, type RouteRule } from './route-table'

export const TAB_NAMES = [
  'index',
  'konter',
  'transactions',
  'products',
  'reports',
  'more',
] as const satisfies RouteName[]
export type TabName = (typeof TAB_NAMES)[number]

/** The pages that stand alone in front of the tabs. */
export const GATE_NAMES = ['onboarding', 'lock'] as const satisfies RouteName[]

/** Whether the page may be shown to whoever holds the device now. */
export function isReachable(name: RouteName, state: AppState, params?: { id?: string }): boolean {
  const { when, may, mayCreate, anyOf }: RouteRule = ROUTE_RULES[name]
  const isOpen = isSetupDone(state) && !state.locked
  // A rule that names no action asks for no permission.
  const allows = (action?: Action) => !action || can(state.currentUser?.role, action)
  if (when === 'before set-up') return !isSetupDone(state)
  if (when === 'while locked') return isSetupDone(state) && state.locked
  // Before set-up this is open without a permission; afterwards it needs `backup`.
  if (when === 'restoring') return !isSetupDone(state) || (isOpen && allows('backup'))
  if (params?.id === 'new' && !allows(mayCreate)) return false
  // One feature of the list is enough, but an empty list would close the page.
  return isOpen && allows(may) && (!anyOf || anyOf.some(hasFeature))
}
