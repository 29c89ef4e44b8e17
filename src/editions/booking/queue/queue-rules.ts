import { startOfDay } from '../../../core/format/day'
import { shortText } from '../../../core/format/words'
import type { BookedService } from '../services/service-options'

const QUEUE_STATUSES = ['WAITING', 'IN_SERVICE', 'DONE', 'CANCELED'] as const
type QueueStatus = (typeof QUEUE_STATUSES)[number]

const CUSTOMER_NAME_MAX = 40

/** The number of a customer who walked in. */
export interface QueueTicket extends BookedService {
  id: string
  queueNo: number
  /** Free text, not one of the shop's customers. */
  customerName: string | null
  staffName: string | null
  note: string | null
  status: QueueStatus
  startedAt: number | null
  doneAt: number | null
  orderId: string | null
  createdAt: number
}

/** An open ticket can be canceled or paid, also one that was never started. */
const isOpenTicket = (status: QueueStatus): boolean => status === 'WAITING' || status === 'IN_SERVICE'

export const canStart = (status: QueueStatus): boolean => status === 'WAITING'

export function cleanCustomerName(typed: string): string | null {
  return shortText(typed, CUSTOMER_NAME_MAX)
}

export function queueSummary(tickets: readonly Pick<QueueTicket, 'status'>[]): {
  waiting: number
  serving: number
} {
  const count = (wanted: QueueStatus) => tickets.filter(({ status }) => status === wanted).length
  return { waiting: count('WAITING'), serving: count('IN_SERVICE') }
}

type Queued = Pick<QueueTicket, 'status' | 'queueNo' | 'startedAt' | 'createdAt'>

/** The open tickets: those in service by their start, then those that wait by day and number. */
export function sortQueue<Ticket extends Queued>(tickets: readonly Ticket[]): Ticket[] {
  const waits = ({ status }: Queued) => Number(status === 'WAITING')
  const since = (ticket: Queued) => (waits(ticket) ? startOfDay(ticket.createdAt) : (ticket.startedAt ?? 0))
  return tickets
    .filter(({ status }) => isOpenTicket(status))
    .sort((a, b) => waits(a) - waits(b) || since(a) - since(b) || a.queueNo - b.queueNo)
}
