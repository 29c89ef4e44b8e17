/** How a shop of the booking edition receives its customers. */
export type BookingMode = (typeof BOOKING_MODES)[number]

export const BOOKING_MODES = ['WALK_IN', 'APPOINTMENT', 'WORK_ORDER', 'SESSION'] as const

export const DEFAULT_BOOKING_MODE: BookingMode = 'WALK_IN'

export function resolveBookingMode(value: unknown): BookingMode {
  const text = String(value ?? '')
    .trim()
    .toUpperCase()
  return BOOKING_MODES.find((mode) => mode === text) ?? DEFAULT_BOOKING_MODE
}

/** Service records that still wait for something, and the deposits held for them in rupiah. */
export interface OpenRecordCounts {
  queue: number
  appointments: number
  workOrders: number
  sessions: number
  appointmentDeposit: number
  workOrderDeposit: number
}

/** What a change of mode would leave behind, out of the owner's sight. */
export interface StrandedRecords {
  queue: number
  appointments: number
  workOrders: number
  sessions: number
  depositHeld: number
}

export function strandedRecords(
  current: BookingMode,
  picked: BookingMode,
  open: OpenRecordCounts,
): StrandedRecords | null {
  if (current === picked) return null
  const nothing: StrandedRecords = { queue: 0, appointments: 0, workOrders: 0, sessions: 0, depositHeld: 0 }
  const left: Record<BookingMode, StrandedRecords> = {
    WALK_IN: { ...nothing, queue: open.queue },
    APPOINTMENT: { ...nothing, appointments: open.appointments, depositHeld: open.appointmentDeposit },
    WORK_ORDER: { ...nothing, workOrders: open.workOrders, depositHeld: open.workOrderDeposit },
    SESSION: { ...nothing, sessions: open.sessions },
  }
  const { queue, appointments, workOrders, sessions } = left[current]
  return queue + appointments + workOrders + sessions > 0 ? left[current] : null
}
