import { calculateLinePrice } from '../rentals/rental-prices'
import type { RentalRecord } from '../rentals/rental-record'
import { durationText, rentalEnd } from '../sale/rental-periods'

/** A rental as it would be with more periods. Its deposit stays. */
export interface ExtensionPlan {
  endAt: number
  duration: number
  rentAmount: number
  addedRent: number
  /** With a line that tells of this extension. */
  note: string
}

/** The line that an extension leaves in the note. It is stored in Indonesian, and shown in the reader's language. */
export const EXTENSION_LINE = /^Diperpanjang \+(\d+) \p{L}+$/gmu

type Extendable = Pick<RentalRecord, 'endAt' | 'unit' | 'duration' | 'rate' | 'qty' | 'note'>

/** Null unless the periods are whole and at least one. */
export function planExtension(rental: Extendable, units: number): ExtensionPlan | null {
  if (!Number.isInteger(units) || units < 1) return null
  const duration = rental.duration + units
  const { rentAmount } = calculateLinePrice({ ...rental, duration })
  const lines = [rental.note?.trim(), `Diperpanjang +${durationText(units, rental.unit)}`]
  return {
    endAt: rentalEnd(rental.endAt, units, rental.unit),
    duration,
    rentAmount,
    addedRent: rentAmount - calculateLinePrice(rental).rentAmount,
    note: lines.filter(Boolean).join('\n'),
  }
}
