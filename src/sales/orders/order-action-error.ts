import { Refusal } from '../../core/support/refusal'
import { refusalTexts } from '../../i18n/refusal-texts'

type OrderActionReason =
  | 'not-found'
  | 'not-cancelable'
  | 'not-refundable'
  | 'invalid-refund'
  | 'gold-traded'
  | 'gold-bought-back'
  /** Fewer of the containers are still with the buyer than should come back full. */
  | 'containers-gone'

/** A cancel or refund that was refused; nothing of it was written. */
export class OrderActionError extends Refusal<OrderActionReason> {
  override name = 'OrderActionError'
}

export const ORDER_ACTION_REFUSALS = refusalTexts(OrderActionError, {
  'not-found': 'detail.actionFailed',
  'not-cancelable': 'detail.actionFailed',
  'not-refundable': 'detail.actionFailed',
  'invalid-refund': 'detail.actionFailed',
  'gold-traded': 'emas.cancelBlocked',
  'gold-bought-back': 'emas.refundBlocked',
  'containers-gone': 'agen.refundGone',
})
