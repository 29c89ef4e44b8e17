import { HOUR, startOfMinute } from '../../../core/format/day'
import { wholeRupiah } from '../../../core/format/money'
import { clamp, parseCount } from '../../../core/format/numbers'
import type { DepositMethod } from '../../../core/shop/payment-methods'
import type { ShopSettings } from '../../../core/shop/settings-store'

/** What a booking holds of its customer's money, in rupiah. */
export interface HeldDeposit {
  deposit: number
  depositMethod: DepositMethod | null
}

/** What the shop keeps of a deposit when its booking ends without a sale. */
export const NO_SHOW_POLICIES = ['REFUND', 'KEEP_DP', 'KEEP_PERCENT'] as const
export type NoShowPolicy = (typeof NO_SHOW_POLICIES)[number]

export interface DepositRule {
  policy: NoShowPolicy
  /** Whole, from 0 to 100; counts under KEEP_PERCENT only. */
  percent: number
}

export const REFUND_RULE: DepositRule = { policy: 'REFUND', percent: 0 }

export function ruleOf({
  noShowPolicy,
  noShowPercent,
}: Pick<ShopSettings, 'noShowPolicy' | 'noShowPercent'>): DepositRule {
  return {
    policy: resolvePolicy(noShowPolicy),
    percent: Number.isFinite(noShowPercent) ? clamp(Math.round(noShowPercent), 0, 100) : 0,
  }
}

export function resolvePolicy(value: unknown): NoShowPolicy {
  return NO_SHOW_POLICIES.find((policy) => policy === value) ?? 'REFUND'
}

/** What a no-show, or a reservation that was never picked up, leaves to the shop. */
export function keptAmount(deposit: number, { policy, percent }: DepositRule): number {
  const held = wholeRupiah(deposit)
  if (policy === 'KEEP_DP') return held
  return policy === 'KEEP_PERCENT' ? Math.round((held * clamp(percent, 0, 100)) / 100) : 0
}

/** With a cut-off of 0 no cancellation is late, not even one after the start. */
function isLateCancel(startAt: number, now: number, cutoffHours: number): boolean {
  return cutoffHours > 0 && startAt - startOfMinute(now) < cutoffHours * HOUR
}

export function keptOnCancel(
  deposit: number,
  rule: DepositRule,
  startAt: number,
  now: number,
  cutoffHours: number,
): number {
  return isLateCancel(startAt, now, cutoffHours) ? keptAmount(deposit, rule) : 0
}

/** Nothing is kept before the work has begun. */
export function keptOnWorkCancel(deposit: number, rule: DepositRule, status: string): number {
  return status === 'IN_PROGRESS' || status === 'READY' ? keptAmount(deposit, rule) : 0
}

/** The terms under which a booking ends without a sale, and who ends it. */
export interface CloseOptions {
  rule?: DepositRule
  /** Counts for a cancel only. */
  cutoffHours?: number
  userId?: string | null
  now?: number
  /** When the question opened that named the terms; they hold for as long as it takes to answer. */
  askedAt?: number
}

/** What the shop keeps of the deposit when the booking is canceled, or when nobody came. */
export function keptOnEnding(
  { deposit, startAt }: { deposit: number; startAt: number },
  ending: 'CANCEL' | 'NO_SHOW' | 'RENTAL_EXPIRED',
  { rule = REFUND_RULE, cutoffHours = 0, now = Date.now(), askedAt = now }: CloseOptions,
): number {
  return ending === 'CANCEL'
    ? keptOnCancel(deposit, rule, startAt, askedAt, cutoffHours)
    : keptAmount(deposit, rule)
}

export function refundFor(deposit: number, kept: number): number {
  return Math.max(deposit - clamp(kept, 0, deposit), 0)
}

/** What is kept under `KEEP_PERCENT`, in whole per cent. */
export const parseKeptPercent = (typed: string) => parseCount(typed, 1, 100)

export const parseCutoffHours = (typed: string) => parseCount(typed, 0, 720)
