import { Refusal } from '../../../core/support/refusal'
import { refusalTexts } from '../../../i18n/refusal-texts'

type BuybackReason = 'invalid' | 'already-bought' | 'returned'

/** A buyback that was refused; nothing of it was written. */
export class BuybackError extends Refusal<BuybackReason> {
  override name = 'BuybackError'
  constructor(
    reason: BuybackReason,
    /** Of the buyback that already holds the piece. */
    readonly number = '',
  ) {
    super(reason)
  }
}

export const BUYBACK_REFUSALS = refusalTexts(BuybackError, {
  invalid: 'common.error',
  returned: 'emas.pieceReturned',
  'already-bought': ({ number }, t) => t('emas.alreadyBought', { number }),
})
