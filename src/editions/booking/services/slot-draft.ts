import { toTimeText } from '../../../core/format/clock'
import { toIsoDate } from '../../../core/format/dates'
import { proposedTime } from '../appointments/appointment-rules'
import { type BookedService, type ServiceOption, serviceKey } from './service-options'

/** What the forms of an appointment and of a session both hold: which service, when, and with whom. */
export interface SlotDraft {
  serviceKey: string
  dateText: string
  timeText: string
  /** Empty for nobody. */
  staffName: string
  note: string
}

/** `day` comes from the address: anything that is not the time of a day means today. */
export function newSlot(services: readonly ServiceOption[], day: string | undefined, now: number): SlotDraft {
  const time = day && /^\d{1,13}$/.test(day) ? Number(day) : now
  return {
    serviceKey: services[0]?.key ?? '',
    dateText: toIsoDate(new Date(time)),
    timeText: proposedTime(time, now),
    staffName: '',
    note: '',
  }
}

type Slot = BookedService & { startAt: number; staffName: string | null; note: string | null }

export function slotOf({ productId, variantId, startAt, staffName, note }: Slot): SlotDraft {
  return {
    serviceKey: productId ? serviceKey(productId, variantId) : '',
    dateText: toIsoDate(new Date(startAt)),
    timeText: toTimeText(startAt),
    staffName: staffName ?? '',
    note: note ?? '',
  }
}
