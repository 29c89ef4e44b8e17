import { clamp, parseCount } from '../../../core/format/numbers'

export const BILL_STEPS: readonly number[] = [1, 15, 30, 60]
export const MOST_MIN_MINUTES = 600
export const MOST_WARN_MINUTES = 120

export interface BillingRule {
  /** Played time is rounded up to whole steps of so many minutes. */
  step: number
  /** The least that open play is billed. */
  minMinutes: number
  /** How long before the end of a package the board warns. */
  warnMinutes: number
}

export const DEFAULT_BILLING: BillingRule = { step: 15, minMinutes: 0, warnMinutes: 5 }

/** Reads the setting `arenaBilling`; what cannot be read takes its default. */
export function parseBillingRule(stored: string | null): BillingRule {
  const { step, minMinutes, warnMinutes } = numbersOf(stored)
  return {
    step: BILL_STEPS.find((known) => known === step) ?? DEFAULT_BILLING.step,
    minMinutes: wholeUpTo(minMinutes, MOST_MIN_MINUTES) ?? DEFAULT_BILLING.minMinutes,
    warnMinutes: wholeUpTo(warnMinutes, MOST_WARN_MINUTES) ?? DEFAULT_BILLING.warnMinutes,
  }
}

export function serializeBillingRule(rule: BillingRule): string {
  return JSON.stringify(parseBillingRule(JSON.stringify(rule)))
}

/** The typed length of a package or a booking: from one minute to one day. */
export const parseMinutes = (typed: string) => parseCount(typed, 1, 1440)

/** A typed minimum or warning time; an empty field is 0. */
export const parseRuleMinutes = (typed: string, most: number) => parseCount(typed.trim() || '0', 0, most)

function numbersOf(stored: string | null): Partial<Record<string, number>> {
  try {
    const fields = Object.entries(JSON.parse(stored ?? ''))
    return Object.fromEntries(fields.map(([key, value]) => [key, Number(value)]))
  } catch {
    return {}
  }
}

function wholeUpTo(value: number | undefined, most: number): number | null {
  if (value === undefined || !Number.isFinite(value)) return null
  return clamp(Math.round(value), 0, most)
}
