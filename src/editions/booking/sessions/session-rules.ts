import { formatReceiptDate } from '../../../core/format/clock'
import { byName } from '../../../core/format/name-order'
import { greeting } from '../../../customers/whatsapp'
import type { Span } from '../appointments/appointment-rules'

export type SessionStatus = 'OPEN' | 'CANCELED'
export type SessionBookingStatus = 'BOOKED' | 'DONE' | 'CANCELED' | 'NO_SHOW'

/** The seats of a session whose service names none. */
export const DEFAULT_CAPACITY = 10
export const MAX_SEATS_PER_BOOKING = 99

/** A paid booking keeps its seats; one that was canceled or missed frees them. */
export const holdsSeats = (status: SessionBookingStatus): boolean => status === 'BOOKED' || status === 'DONE'

/** The one status in which a booking can still be paid or ended. */
export const isBookedSeat = (status: SessionBookingStatus): boolean => status === 'BOOKED'

export const seatsLeft = (capacity: number, taken: number): number => Math.max(0, capacity - taken)

export const seatsText = (taken: number, capacity: number): string => `${taken}/${capacity}`

type BookingAnswer = 'closed' | 'full' | 'ok'

/** The time plays no part: whoever comes late can still be booked. */
export function canBook(
  { status, capacity }: { status: SessionStatus; capacity: number },
  taken: number,
  seats: number,
): BookingAnswer {
  if (status !== 'OPEN') return 'closed'
  return taken + seats > capacity ? 'full' : 'ok'
}

export const canWait = (answer: BookingAnswer): boolean => answer === 'full'

export function capacityError(capacity: number | null, taken: number): 'invalid' | 'below-taken' | null {
  if (capacity === null) return 'invalid'
  return capacity < taken ? 'below-taken' : null
}

/** Of those who wait, in their order: a party that is too large is passed over and keeps its place. */
export function nextOnWaitlist<Entry extends { seats: number }>(
  waiting: readonly Entry[],
  left: number,
): Entry | null {
  return waiting.find(({ seats }) => seats <= left) ?? null
}

export function sortSessions<Session extends Span & { serviceName: string }>(
  sessions: readonly Session[],
): Session[] {
  return sessions.toSorted(
    (a, b) =>
      a.startAt - b.startAt || a.endAt - b.endAt || byName({ name: a.serviceName }, { name: b.serviceName }),
  )
}

interface SeatFacts {
  customerName: string | null
  shopName: string
  serviceName: string
  startAt: number
  seats: number
}

// Both messages are for the customer, and so in Indonesian whatever the language of the app.

export function sessionReminder(facts: SeatFacts): string {
  const shop = facts.shopName.trim()
  return [
    greeting(facts.customerName),
    shop ? `ini pengingat dari ${shop}.` : 'ini pengingat sesi Anda.',
    `${subject(facts)}: ${formatReceiptDate(facts.startAt)}.`,
    'Sampai jumpa ya. Terima kasih 🙏',
  ].join(' ')
}

export function waitlistSeatMessage(facts: SeatFacts): string {
  const shop = facts.shopName.trim()
  return [
    greeting(facts.customerName),
    shop ? `kabar baik dari ${shop}:` : 'kabar baik:',
    `ada kursi kosong di ${subject(facts)}, ${formatReceiptDate(facts.startAt)}.`,
    'Kalau masih mau ikut, balas pesan ini ya. Terima kasih 🙏',
  ].join(' ')
}

const subject = ({ serviceName, seats }: SeatFacts) =>
  seats > 1 ? `Sesi ${serviceName} untuk ${seats} orang` : `Sesi ${serviceName}`
