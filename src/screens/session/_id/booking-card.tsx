/*
 * Shows one booking with its seats and status, and offers what its state allows. Finishing it
 * builds a cart and goes to checkout. Where no cart can be built yet, a sheet asks for the variant
 * and the same action runs again with the pick. A no-show or a cancellation is only passed up
 * through `onEnd`, and the parent asks for confirmation before it stores anything.
 */
import { useState } from 'react'
import { useDatabase } from '../../../core/database/database-context'
import { formatRupiah } from '../../../core/format/money'
import { useNavigate } from '../../../core/routes/navigate'
import { useAppStore } from '../../../core/shop/app-store'
import { openChat } from '../../../customers/open-chat'
import { listOpenVariants } from '../../../editions/booking/services/service-store'
import { useServiceCheckout } from '../../../editions/booking/services/use-service-checkout'
import { settlingCart } from '../../../editions/booking/sessions/booking-checkout'
import type { SessionBooking } from '../../../editions/booking/sessions/seat-store'
import { holdsSeats, isBookedSeat, sessionReminder } from '../../../editions/booking/sessions/session-rules'
import type { ClassSession } from '../../../editions/booking/sessions/session-store'
import { useT } from '../../../i18n/use-t'
import { Button } from '../../../ui/controls/button'
import { ButtonRow } from '../../../ui/controls/button-row'
import { useAction } from '../../../ui/controls/use-action'
import { StatusChip } from '../../../ui/feedback/status-chip'
import { PickSheet } from '../../../ui/overlays/pick-sheet'
import { useMayLeaveUnsaved } from '../../../ui/page/unfinished'
import { PartyCard } from './party-card'

interface BookingCardProps {
  session: ClassSession
  booking: SessionBooking
  onEnd: (ending: 'noShow' | 'cancel') => void
}

export function BookingCard({ session, booking, onEnd }: BookingCardProps) {
  const t = useT()
  const db = useDatabase()
  const { push } = useNavigate()
  const checkout = useServiceCheckout()
  const mayLeaveUnsaved = useMayLeaveUnsaved()
  const shopName = useAppStore(({ settings }) => settings.shopName)
  // Serves as both the options of the sheet and its visibility. An empty list means closed, so
  // picking and closing both set it back to [].
  const [variants, setVariants] = useState<Awaited<ReturnType<typeof listOpenVariants>>>([])
  // The button runs this without an id, the sheet with the id of the picked variant. A first run
  // that gets no cart fills `variants`, which opens the sheet. The second run then passes the id
  // on to `settlingCart`.
  const finish = useAction(async (variantId?: string) => {
    // Asked before anything is read, so a no builds no cart and opens no sheet. The run that
    // follows a pick asks again.
    if (!mayLeaveUnsaved()) return
    // Until it is paid the choice can be made anew.
    const cart = await settlingCart(db, session, booking, variantId ?? null)
    // The second argument is true only when the variant was picked in the sheet, and false when
    // the booking could be settled straight away.
    if (cart) await checkout(cart, variantId !== undefined)
    else setVariants(await listOpenVariants(db, session))
  })
  const { customerName, customerPhone, seats, status, orderId } = booking
  const facts = [t('sess.bookingSeats', { seats }), t(`sess.bookingStatus.${status}`)]
  // The booking's fields come after the spread, so they win over a session field of the same name.
  // `seats` is therefore what this customer booked.
  const remind = () => openChat(customerPhone, sessionReminder({ ...session, customerName, shopName, seats }))

  return (
    <PartyCard
      name={customerName}
      chip={<StatusChip tone={TONES[status]} label={facts.join(' · ')} />}
      isDimmed={!holdsSeats(status)}
    >
      {isBookedSeat(status) && session.status === 'OPEN' && (
        <>
          <Button label={t('sess.finish')} action={finish} />
          <PickSheet
            visible={variants.length > 0}
            title={t('picker.variant')}
            options={variants}
            icon="person-outline"
            subOf={({ price }) => formatRupiah(price)}
            onPick={({ id }) => {
              // Closes the sheet before the action starts. The promise is not awaited, so the
              // sheet does not stay open while the cart is built.
              setVariants([])
              void finish.run(id)
            }}
            onClose={() => setVariants([])}
          />
          <Button label={t('sess.remind')} variant="secondary" icon="logo-whatsapp" onPress={remind} />
          <ButtonRow>
            <Button label={t('sess.noShow')} variant="secondary" onPress={() => onEnd('noShow')} />
            <Button label={t('sess.cancelBooking')} variant="danger" onPress={() => onEnd('cancel')} />
          </ButtonRow>
        </>
      )}
      {orderId && (
        <Button
          label={t('sess.viewReceipt')}
          variant="secondary"
          onPress={() => push('receipt/[id]', { id: orderId })}
        />
      )}
    </PartyCard>
  )
}

/**
 * Has to hold a key for each booking status, as the chip looks its tone up without a fallback. It
 * may stand below the component because it is read only while rendering, when the module has
 * already run.
 */
const TONES = { BOOKED: 'teal', DONE: 'success', CANCELED: 'danger', NO_SHOW: 'neutral' } as const
