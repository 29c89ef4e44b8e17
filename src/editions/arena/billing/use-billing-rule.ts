import { useAppStore } from '../../../core/shop/app-store'
import { type BillingRule, parseBillingRule } from './billing-rule'

/** The shop's present rule. A session that has started bills by its own copy. */
export function useBillingRule(): BillingRule {
  return parseBillingRule(useAppStore(({ settings }) => settings.arenaBilling))
}
