/*
 * Checks that the texts made for one class of refusals answer for that class alone, by a plain key
 * or by a function, and that rewording a reason leaves the shared table as it was.
 */
import { expect, test } from 'vitest'
import { Refusal } from '../core/support/refusal'
import { refusalTexts } from './refusal-texts'
import type { Translator } from './translate'

class SeatError extends Refusal<'taken' | 'in-use'> {
  /**
   * Shows up in the expected text, which proves that the function is handed the error itself.
   */
  readonly seat = 'A1'
}
/**
 * Has the same reason as SeatError, so only the class can tell them apart.
 */
class OtherError extends Refusal<'taken'> {}

const texts = refusalTexts(SeatError, {
  taken: 'tb.err.taken',
  'in-use': ({ seat }, t) => t('tb.err.inUse', { name: seat }),
})
/**
 * Returns the key followed by the parameter values, so a test sees which key was asked for and
 * with what.
 */
const t: Translator = (key, params) => [key, ...Object.values(params ?? {})].join(' ')

test.each([
  { error: new SeatError('taken'), text: 'tb.err.taken' },
  { error: new SeatError('in-use'), text: 'tb.err.inUse A1' },
  { error: new OtherError('taken'), text: null },
  { error: { reason: 'taken' }, text: null },
])('$error reads $text', ({ error, text }) => {
  expect(texts.textOf(error, t)).toBe(text)
})

test('a page rewords one reason for itself alone', () => {
  const own = texts.with({ taken: 'fnb.tableTaken' })
  expect(own.textOf(new SeatError('taken'), t)).toBe('fnb.tableTaken')
  expect(own.textOf(new SeatError('in-use'), t)).toBe('tb.err.inUse A1')
  // The changes went into a copy of the table, so the original still gives its own key.
  expect(texts.textOf(new SeatError('taken'), t)).toBe('tb.err.taken')
})
