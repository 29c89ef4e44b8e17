/*
 * Builds and changes the form state of a session: a slot with its seats as text. followsService
 * decides whether picking another service may replace that text.
 */
import type { ServiceOption } from '../services/service-options'
import { newSlot, type SlotDraft, slotOf } from '../services/slot-draft'
import { DEFAULT_CAPACITY } from './session-rules'
import type { ClassSession } from './session-store'

/** A session as its form holds it. */
export interface SessionDraft extends SlotDraft {
  capacityText: string
  /** Until its seats are typed, those of a new session follow its service. */
  followsService: boolean
}

export function newSessionDraft(
  services: readonly ServiceOption[],
  day: string | undefined,
  now: number,
): SessionDraft {
  // Zero or missing seats, or no service at all, give the default capacity.
  const capacityText = String(services[0]?.sessionSeats || DEFAULT_CAPACITY)
  return { ...newSlot(services, day, now), capacityText, followsService: true }
}

/**
 * The stored capacity stays when another service is picked.
 */
export function sessionDraftOf(session: ClassSession): SessionDraft {
  return { ...slotOf(session), capacityText: String(session.capacity), followsService: false }
}

export function withService(draft: SessionDraft, service: ServiceOption | undefined): SessionDraft {
  // Falsy also when the service is missing or sets no seats; the text then stays as it is.
  const seats = draft.followsService && service?.sessionSeats
  return {
    ...draft,
    serviceKey: service?.key ?? '',
    capacityText: seats ? String(seats) : draft.capacityText,
  }
}
