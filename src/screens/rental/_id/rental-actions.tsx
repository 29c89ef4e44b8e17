/*
 * Offers the steps that a rental's status allows and runs those that change it. Pick-up is written
 * at once, while return and receipt lead to other screens. Canceling, expiring and reporting a
 * loss share one dialog: a button asks with its `ending`, the dialog shows what that means for the
 * deposit, and confirming runs the matching write through `change`.
 */
import { useDatabase } from '../../../core/database/database-context'
import { formatRupiah } from '../../../core/format/money'
import { joinPresent } from '../../../core/format/words'
import { useNavigate } from '../../../core/routes/navigate'
import { keptOnEnding } from '../../../editions/booking/deposits/deposit-rules'
import { givenBack } from '../../../editions/booking/deposits/given-back'
import { useEndingQuestion } from '../../../editions/booking/deposits/use-ending-question'
import { RemindButton } from '../../../editions/rental/reminders/remind-button'
import { depositText } from '../../../editions/rental/rentals/deposit-text'
import { isOut, notPickedUp } from '../../../editions/rental/rentals/due-list'
import type { RentalRecord } from '../../../editions/rental/rentals/rental-record'
import {
  cancelRental,
  expireRental,
  markPickedUp,
  type RentalEnding,
} from '../../../editions/rental/rentals/rental-store'
import { isBlocking } from '../../../editions/rental/sale/booked-ranges'
import { lostCart } from '../../../editions/rental/settling/loss-settlement'
import { markRentalLost } from '../../../editions/rental/settling/settling-store'
import type { Translator } from '../../../i18n/translate'
import { useT } from '../../../i18n/use-t'
import { SALE_REFUSALS } from '../../../sales/checkout/sale-error'
import { Button } from '../../../ui/controls/button'
import { useAction } from '../../../ui/controls/use-action'
import { ConfirmDialog } from '../../../ui/overlays/confirm-dialog'

/** Runs a write and then shows the rental as it has become. */
export type RentalChange = (write: () => Promise<unknown>) => Promise<void>

interface RentalActionsProps {
  rental: RentalRecord
  now: number
  change: RentalChange
  /** Null while the extension is open. */
  onExtend: (() => void) | null
}

/**
 * A loss has its own write and its own text, but is asked about in the same dialog as the other
 * two.
 */
type Ending = RentalEnding | 'LOST'

export function RentalActions({ rental, now, change, onExtend }: RentalActionsProps) {
  const t = useT()
  const db = useDatabase()
  const { push } = useNavigate()
  const { ending, isAsking, terms, ask, stopAsking } = useEndingQuestion<Ending>('CANCEL')
  // Pressing it only opens the question; nothing is written before the dialog is confirmed.
  const endButton = (way: Ending, variant: 'secondary' | 'danger') => (
    <Button label={t(TITLES[way])} variant={variant} onPress={() => ask(way)} />
  )

  const { id, status, orderId } = rental
  // Judged at `now`, the time of the last load. It offers expiry and takes away the reminder, so
  // both follow the same reading of the clock.
  const isNoShow = notPickedUp(rental, now)
  // Keyed by ending, so that the dialog's answer picks its write directly. The functions are made
  // anew on each render and so carry the current terms. A loss takes only the user from them, as
  // its money is settled by `markRentalLost`.
  const writes = {
    CANCEL: () => cancelRental(db, id, terms),
    RENTAL_EXPIRED: () => expireRental(db, id, terms),
    LOST: () => markRentalLost(db, { rentalId: id, userId: terms.userId }),
  }
  // The dialog closes once `change` resolves, which it also does when the rental turned out to be
  // changed elsewhere. If it throws, `stopAsking` is skipped and the question stays open.
  const end = useAction(() => change(writes[ending]).then(stopAsking), { refusals: [SALE_REFUSALS] })

  return (
    <>
      {status === 'RESERVED' && (
        <Button label={t('rental.pickUp')} onPress={() => change(() => markPickedUp(db, id))} />
      )}
      {status === 'PICKED_UP' && (
        <Button label={t('rental.return')} onPress={() => push('rental/return/[id]', { id })} />
      )}
      {status === 'PICKED_UP' && onExtend && (
        <Button label={t('rental.extend')} variant="secondary" onPress={onExtend} />
      )}
      {/* Who never got the item is not asked to bring it back. */}
      {isBlocking(status) && !isNoShow && <RemindButton rental={rental} />}
      {isNoShow && endButton('RENTAL_EXPIRED', 'secondary')}
      {status === 'RESERVED' && endButton('CANCEL', 'danger')}
      {isOut(status) && endButton('LOST', 'danger')}
      {orderId && (
        <Button
          label={t('receipt.view')}
          variant="secondary"
          onPress={() => push('receipt/[id]', { id: orderId })}
        />
      )}
      <ConfirmDialog
        destructive
        visible={isAsking}
        title={t(TITLES[ending])}
        message={
          ending === 'LOST'
            ? lossText(t, rental)
            : depositText(t, ending, rental, keptOnEnding(rental, ending, terms))
        }
        confirmLabel={t(TITLES[ending])}
        action={end}
        onCancel={stopAsking}
      />
    </>
  )
}

/**
 * Each key names the button, the dialog's title and its confirm label, so the three cannot drift
 * apart.
 */
const TITLES = { CANCEL: 'rental.cancel', RENTAL_EXPIRED: 'rental.expire', LOST: 'rental.lost' } as const

/**
 * Takes its figures from the settlement of `lostCart`. The rent and deposit sentence is always
 * there; the others appear only for an amount above zero. With a kasbon of 0 and a depositRefund
 * of 50,000, the text is the first sentence and the refund.
 */
function lossText(t: Translator, rental: RentalRecord): string {
  const { bill, kasbon, depositRefund } = lostCart(rental).settlement
  const sentences = [
    t('rental.lostBody', { rent: formatRupiah(bill), deposit: formatRupiah(rental.deposit) }),
    kasbon > 0 && t('rental.lostShort', { amount: formatRupiah(kasbon) }),
    depositRefund > 0 &&
      t('rental.lostRefund', { amount: givenBack(depositRefund, rental.depositMethod, t) }),
  ]
  // A sentence that does not apply is `false` in the list, which `joinPresent` has to leave out.
  return joinPresent(sentences, ' ')
}
