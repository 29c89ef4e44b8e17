/*
 * Puts a button for the arena on the cashier tab, with a count of its alerts under the warning
 * time now in the settings.
 */
import type { CashierButton } from '../../../cashier/tab/cashier-slots'
import { useAppStore } from '../../../core/shop/app-store'
import { parseBillingRule } from '../billing/billing-rule'
import { countArenaAlerts } from './load-board'

export const arenaButton: CashierButton = {
  icon: 'game-controller-outline',
  title: 'arena.title',
  route: 'arena/index',
  // Reads the store by getState, since a plain callback cannot call the hook.
  count: (db) =>
    countArenaAlerts(db, parseBillingRule(useAppStore.getState().settings.arenaBilling).warnMinutes),
}
