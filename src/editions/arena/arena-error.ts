/*
 * Lists the reasons for which an arena action can be refused, as codes of one error class, and
 * pairs each with the key of its text.
 */
import { Refusal } from '../../core/support/refusal'
import { refusalTexts } from '../../i18n/refusal-texts'

export class ArenaError extends Refusal<
  | 'not-found'
  | 'broken'
  | 'busy'
  | 'bad-status'
  | 'clash'
  | 'in-use'
  | 'same-station'
  | 'has-deposit'
  | 'name-taken'
> {
  override name = 'ArenaError'
}

/**
 * A new code needs its entry here as well as in the union above.
 */
export const ARENA_REFUSALS = refusalTexts(ArenaError, {
  'not-found': 'arena.err.not-found',
  broken: 'arena.err.broken',
  busy: 'arena.err.busy',
  'bad-status': 'arena.err.bad-status',
  clash: 'arena.err.clash',
  'in-use': 'arena.err.in-use',
  'same-station': 'arena.err.same-station',
  'has-deposit': 'arena.err.has-deposit',
  'name-taken': 'arena.err.name-taken',
})
