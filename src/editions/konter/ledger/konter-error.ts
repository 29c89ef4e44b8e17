/*
 * Defines the error for what the counter refuses and ties each reason to a translation key; three
 * of the reasons share the general error text.
 */
import { Refusal } from '../../../core/support/refusal'
import { refusalTexts } from '../../../i18n/refusal-texts'

export class KonterError extends Refusal<
  'invalid' | 'not-found' | 'already-void' | 'not-empty' | 'same-account'
> {
  override name = 'KonterError'

  get code() {
    return this.reason
  }
}

export const KONTER_REFUSALS = refusalTexts(KonterError, {
  invalid: 'konter.invalid',
  'not-empty': 'konter.deleteNotEmpty',
  'not-found': 'common.error',
  'already-void': 'common.error',
  'same-account': 'common.error',
})
