import { parseRupiah } from '../../core/format/money'
import { parseCount } from '../../core/format/numbers'
import type { RentalTerms, RentalUnit } from '../products/product-types'

export const RENTAL_UNITS: readonly RentalUnit[] = ['HOUR', 'DAY', 'WEEK']

/** On receipts, in notes and in files: the same in both languages. */
export const RENTAL_UNIT_PRINT: Readonly<Record<RentalUnit, string>> = {
  HOUR: 'jam',
  DAY: 'hari',
  WEEK: 'minggu',
}

/** The largest deposit, late fee or damage charge, in rupiah. */
export const MAX_RENTAL_MONEY = 10_000_000_000

const MAX_RENTAL_STOCK = 9999

/** The rental section of the product form, as typed. */
export interface RentalDraft {
  enabled: boolean
  unit: string
  stock: string
  deposit: string
  lateFee: string
}

export const EMPTY_RENTAL_DRAFT: RentalDraft = {
  enabled: false,
  unit: 'DAY',
  stock: '1',
  deposit: '',
  lateFee: '',
}

/** What the product's rentals in progress leave room for. */
interface RentalContext {
  hasVariants?: boolean
  /** As stored; absent for what is not for rent yet. A loss may have left none, or fewer than are booked. */
  unitsOwned?: number | undefined
  openRentals?: number
  /** The most units booked at one moment from now on. */
  unitsBooked?: number
}

export interface RentalDraftErrors {
  enabled?: 'open-rentals'
  variants?: 'blocked'
  stock?: 'required' | 'invalid' | 'below-booked'
  deposit?: 'invalid'
  lateFee?: 'invalid'
}

export function rentalDraftFrom(terms: RentalTerms | null): RentalDraft {
  if (!terms) return EMPTY_RENTAL_DRAFT
  const { unit, stock, deposit, lateFee } = terms
  return {
    enabled: true,
    unit,
    stock: String(stock),
    deposit: deposit ? String(deposit) : '',
    lateFee: lateFee ? String(lateFee) : '',
  }
}

/** Why the switch cannot be moved from where it stands. */
export function rentalToggleBlock(state: {
  enabled: boolean
  hasVariants: boolean
  openRentals: number
}): 'variants' | 'open-rentals' | null {
  if (!state.enabled) return state.hasVariants ? 'variants' : null
  return state.openRentals > 0 ? 'open-rentals' : null
}

/** A null value means that the product is not for rent. */
export function validateRentalFields(
  draft: RentalDraft,
  { hasVariants = false, unitsOwned, openRentals = 0, unitsBooked = 0 }: RentalContext = {},
): { ok: true; value: RentalTerms | null } | { ok: false; errors: RentalDraftErrors } {
  if (!draft.enabled) {
    if (unitsOwned !== undefined && openRentals > 0) return { ok: false, errors: { enabled: 'open-rentals' } }
    return { ok: true, value: null }
  }
  const stock = parseCount(draft.stock, 0, MAX_RENTAL_STOCK)
  const stockError = stock === unitsOwned ? undefined : stockErrorOf(draft.stock, stock, unitsBooked)
  const deposit = readMoney(draft.deposit)
  const lateFee = readMoney(draft.lateFee)
  if (!hasVariants && stock !== null && !stockError && deposit !== null && lateFee !== null) {
    const unit = RENTAL_UNITS.find((known) => known === draft.unit) ?? 'DAY'
    return { ok: true, value: { unit, stock, deposit, lateFee } }
  }
  return {
    ok: false,
    errors: {
      ...(hasVariants && { variants: 'blocked' }),
      ...(stockError && { stock: stockError }),
      ...(deposit === null && { deposit: 'invalid' }),
      ...(lateFee === null && { lateFee: 'invalid' }),
    },
  }
}

function stockErrorOf(typed: string, stock: number | null, unitsBooked: number): RentalDraftErrors['stock'] {
  if (!typed.trim()) return 'required'
  if (!stock) return 'invalid'
  return stock < unitsBooked ? 'below-booked' : undefined
}

function readMoney(text: string): number | null {
  if (!text.trim()) return 0
  const amount = parseRupiah(text)
  return amount !== null && amount <= MAX_RENTAL_MONEY ? amount : null
}
