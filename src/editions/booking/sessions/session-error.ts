/*
 * Defines why a write to sessions or seats is refused and maps each reason to its text. The error
 * carries the seat numbers that some of those texts need.
 */
import { Refusal } from '../../../core/support/refusal'
import { refusalTexts } from '../../../i18n/refusal-texts'
import { seatsLeft } from './session-rules'

type SessionReason = 'closed' | 'full' | 'not-full' | 'below-taken' | 'bad-status'

export class SessionError extends Refusal<SessionReason> {
  override name = 'SessionError'

  /**
   * The zeros serve reasons whose texts name no numbers; 'full' and 'below-taken' need the real
   * ones.
   */
  constructor(
    reason: SessionReason,
    /** As the refused write found them. */
    readonly seats = { capacity: 0, taken: 0 },
  ) {
    super(reason)
  }
}

export const SESSION_REFUSALS = refusalTexts(SessionError, {
  closed: 'sess.closedError',
  full: ({ seats }, t) => t('sess.fullError', { left: seatsLeft(seats.capacity, seats.taken) }),
  'not-full': 'sess.waitNotFull',
  'below-taken': ({ seats }, t) => t('sess.capacityBelow', { taken: seats.taken }),
  'bad-status': 'sess.changed',
})

/**
 * The same texts for promoting from the waiting list, except for 'full'.
 */
export const PROMOTION_REFUSALS = SESSION_REFUSALS.with({ full: 'sess.waitStillFull' })
