import { wholeRupiah } from '../../../core/format/money'
import { type Moment, normalizeUnit, parseDate, unitsOverdue, wholeCount } from '../sale/rental-periods'

interface LinePriceInput {
  /** For one item and one period. */
  rate?: number | null
  qty?: number | null
  duration?: number | null
  /** For one item. */
  deposit?: number | null
}

export interface LinePrice {
  rentAmount: number
  depositAmount: number
  total: number
  duration: number
  qty: number
}

export function calculateLinePrice(input: LinePriceInput): LinePrice {
  const qty = wholeCount(input.qty)
  const duration = wholeCount(input.duration)
  const rentAmount = rupiahOrZero(input.rate) * duration * qty
  const depositAmount = rupiahOrZero(input.deposit) * qty
  return { rentAmount, depositAmount, total: rentAmount + depositAmount, duration, qty }
}

interface LateFeeInput {
  endDate: Moment
  returnedAt: Moment
  unit?: string
  /** For one item and one period. */
  lateFeePerUnit: number | null
  qty?: number
  graceMinutes?: number
}

/** Counts only the periods that cost something; `unitsOverdue` counts them whatever the fee. */
export function calculateLateFee(input: LateFeeInput): { unitsLate: number; lateFee: number } {
  const [end, returned] = [parseDate(input.endDate), parseDate(input.returnedAt)]
  const fee = rupiahOrZero(input.lateFeePerUnit)
  if (!end || !returned || fee === 0) return { unitsLate: 0, lateFee: 0 }
  const unitsLate = unitsOverdue(
    end.getTime(),
    returned.getTime(),
    normalizeUnit(input.unit),
    input.graceMinutes,
  )
  return { unitsLate, lateFee: unitsLate * fee * wholeCount(input.qty) }
}

/** Whether the amounts, and their sum, can be kept to the rupiah. */
export function moneyFits(...amounts: number[]): boolean {
  const sum = amounts.reduce((total, amount) => total + amount, 0)
  return [...amounts, sum].every((amount) => Number.isSafeInteger(amount) && amount >= 0)
}

export const rupiahOrZero = (amount: number | null | undefined) => wholeRupiah(amount || 0)
