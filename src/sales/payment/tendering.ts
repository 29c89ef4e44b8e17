import { wholeRupiah } from '../../core/format/money'
import { MONEY_METHODS, type MoneyMethod } from '../../core/shop/payment-methods'

export interface SplitPart {
  method: string
  amount: number
}

export interface CleanPart {
  method: MoneyMethod
  amount: number
}

/** The steps to which a cash total may be rounded; 0 leaves it alone. */
export const ROUNDING_STEPS = [0, 100, 500, 1000] as const
export type RoundingStep = (typeof ROUNDING_STEPS)[number]

const CASH_DIGITS = 12
const NOTES = [5000, 10_000, 20_000, 50_000, 100_000]

/** The exact amount and what customers are likely to hand over, at most four. */
export function buildCashSuggestions(due: number | null | undefined): number[] {
  if (!due || !(due > 0)) return []
  const amounts = new Set([Math.ceil(due), ...NOTES.map((note) => Math.ceil(due / note) * note)])
  return [...amounts].sort((a, b) => a - b).slice(0, 4)
}

export function parseCashInput(text: string | null | undefined): number {
  return Number((text ?? '').replace(/\D/g, ''))
}

/** A key that would make the amount too long is refused whole. */
export function appendCashKey(text: string, key: string): string {
  const next = (text + key).replace(/^0+/, '')
  return next.length > CASH_DIGITS ? text : next
}

/** Negative when too little was received. */
export function changeDue(received: number, due: number): number {
  return received - due
}

export function isTendered(received: number, due: number): boolean {
  return due > 0 && received >= due
}

interface CashTaken {
  /** Null when no cash is involved. */
  cash: number | null
  change: number
  short: boolean
}

/** The cash of a sale; `depositIn` is taken on top of the amount due, but never on credit. */
export function saleCash({
  method,
  dueNow,
  depositIn = 0,
  cashReceived,
}: {
  method: string
  dueNow: number
  depositIn?: number
  /** None means exactly what is needed. */
  cashReceived?: number | null
}): CashTaken {
  if (method !== 'CASH') return { cash: null, change: 0, short: false }
  const needed = dueNow + wholeRupiah(depositIn)
  const cash = cashReceived ?? needed
  return { cash, change: cash - needed, short: cash < needed }
}

export function asRoundingStep(value: unknown): RoundingStep {
  return ROUNDING_STEPS.find((step) => step === Number(value)) ?? 0
}

/** What to add to a total to reach the nearest step; half a step goes up. */
export function roundingFor(total: number, step: number): number {
  return step > 0 && total > 0 ? Math.floor(total / step + 0.5) * step - total : 0
}

/** Only money that changes hands as cash is rounded, and none of it when a deposit pays a part. */
export function saleRounding({
  step,
  grandTotal,
  cash,
  fromDeposit = 0,
}: {
  step: number
  grandTotal: number
  cash: boolean
  fromDeposit?: number
}): number {
  return cash && !(fromDeposit > 0) ? roundingFor(grandTotal, step) : 0
}

/** Whole amounts above 0, one part for each method, in the order of first appearance. */
export function normalizeParts(parts: readonly SplitPart[]): CleanPart[] {
  const amounts = new Map<MoneyMethod, number>()
  for (const part of parts) {
    const method = MONEY_METHODS.find((known) => known === part.method)
    const amount = Math.round(part.amount)
    if (method && amount > 0) amounts.set(method, (amounts.get(method) ?? 0) + amount)
  }
  return [...amounts].map(([method, amount]) => ({ method, amount }))
}

type SplitCheck = { ok: true; parts: CleanPart[] } | { ok: false; reason: 'too-few' | 'mismatch' }

export function checkSplit(parts: readonly SplitPart[], due: number): SplitCheck {
  const clean = normalizeParts(parts)
  if (clean.length < 2) return { ok: false, reason: 'too-few' }
  return splitRemaining(clean, due) === 0 ? { ok: true, parts: clean } : { ok: false, reason: 'mismatch' }
}

/** Negative when the parts come to more than is due. */
export function splitRemaining(parts: readonly SplitPart[], due: number): number {
  return normalizeParts(parts).reduce((rest, { amount }) => rest - amount, due)
}

/** What an amount takes of parts that are used up one after the other, and what that leaves of them. */
export function takeFromParts(
  parts: readonly CleanPart[],
  amount: number,
): { taken: CleanPart[]; rest: CleanPart[] } {
  let missing = amount
  const shares = parts.map((part) => {
    const share = Math.min(part.amount, missing)
    missing -= share
    return { ...part, share }
  })
  return {
    taken: normalizeParts(shares.map(({ method, share }) => ({ method, amount: share }))),
    rest: normalizeParts(shares.map(({ method, amount, share }) => ({ method, amount: amount - share }))),
  }
}

/**
 * Divides what is handed over between a sale and a deposit that is taken on top of it. The deposit goes back the way
 * it came, so cash pays it where that covers it, and else as few parts as can.
 */
export function divideParts(
  parts: readonly SplitPart[],
  deposit: number,
): { ofDeposit: CleanPart[]; ofSale: CleanPart[] } {
  const rank = ({ method, amount }: CleanPart) =>
    method === 'CASH' && amount >= deposit ? Number.POSITIVE_INFINITY : amount
  const ranked = normalizeParts(parts).sort((a, b) => rank(b) - rank(a))
  const { taken, rest } = takeFromParts(ranked, deposit)
  return { ofDeposit: taken, ofSale: rest }
}

/** The method of the largest part, which the sale is recorded under. */
export function primaryMethod(parts: readonly SplitPart[]): MoneyMethod {
  const [largest] = normalizeParts(parts).sort((a, b) => b.amount - a.amount)
  return largest?.method ?? 'CASH'
}

export function partAmount(parts: readonly SplitPart[], method: string): number {
  return normalizeParts(parts).find((part) => part.method === method)?.amount ?? 0
}
