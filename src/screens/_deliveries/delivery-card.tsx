/*
 * Draws one delivery in the list, with its state, its actions and, when the page says so, its
 * unfolded form. The card keeps neither the open form nor the tap guard: both come from the page,
 * so one card's tap or open form counts for the others too. Plain taps pass through `onFirstTap`,
 * while the buttons that write to the database from the card itself use `taps.once`. Results go to
 * `onDone`, and closing a form goes through `onEdit(null)`.
 */
import { useRef } from 'react'
import { useDatabase } from '../../core/database/database-context'
import { hasFeature } from '../../core/edition/features'
import { formatReceiptDate } from '../../core/format/clock'
import { formatRupiah } from '../../core/format/money'
import { joinPresent } from '../../core/format/words'
import { useNavigate } from '../../core/routes/navigate'
import { useAppStore, useUserId } from '../../core/shop/app-store'
import { openChat } from '../../customers/open-chat'
import {
  type DeliveryRow,
  markDelivered,
  retryDelivery,
} from '../../editions/trade/deliveries/delivery-store'
import { canEditDelivery, canRetry, deliveryMessage } from '../../editions/trade/sale/delivery-rules'
import { useTermT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { Card } from '../../ui/cards/card'
import { Button } from '../../ui/controls/button'
import { ButtonRow } from '../../ui/controls/button-row'
import type { useTapGuard } from '../../ui/controls/use-tap-guard'
import { StatusChip } from '../../ui/feedback/status-chip'
import { Box } from '../../ui/layout/box'
import { showWhole } from '../../ui/layout/bring-into-view'
import { RecordRow } from '../../ui/lists/record-row'
import { AppText } from '../../ui/text/app-text'
import { DeliveryEdit, type DeliveryEditMode, type OpenDeliveryEdit } from './delivery-edit'

export interface ListedDelivery extends DeliveryRow {
  id: string
  /** Of its surat jalan, once that is issued. */
  noteNumber: string | null
}

interface DeliveryCardProps {
  delivery: ListedDelivery
  /** The page's: after a tap that worked, another card stands under the finger. */
  taps: ReturnType<typeof useTapGuard>
  /** The form that is open on this card. */
  edit: OpenDeliveryEdit | null
  /** Asked before the form that is open on the page, on whichever card, closes without being saved. */
  mayLeaveEdit: () => boolean
  /** Null closes whichever form is open on the page. */
  onEdit: (mode: DeliveryEditMode | null) => void
  /**
   * Gets the answer of the store call that was made. `finish` waits for it before the form is
   * closed.
   */
  onDone: (isChanged: boolean) => Promise<void>
}

export function DeliveryCard({ delivery, taps, edit, mayLeaveEdit, onEdit, onDone }: DeliveryCardProps) {
  const t = useTermT()
  const db = useDatabase()
  const panel = useRef<HTMLDivElement>(null)
  const { push } = useNavigate()
  const shopName = useAppStore(({ settings }) => settings.shopName)
  const userId = useUserId()
  const { orderId, number, customerName, address, balanceDue, courier, slot, state, noteNumber } = delivery
  const totalText = formatRupiah(delivery.total)

  // Builds a handler rather than running the step: the guard is asked at the moment of the tap,
  // not while the card is drawn.
  const onFirstTap = (step: () => void) => () => {
    if (!taps.isSecondTap()) step()
  }
  // Makes the handler for a button that both opens and closes its form. With 'edit' open, the edit
  // button closes it, while the fail button swaps it for the other mode.
  const toggle = (wanted: DeliveryEditMode) =>
    onFirstTap(() => {
      // Asked before anything changes, so a refusal leaves the open form as it stands and no move
      // is noted.
      if (!mayLeaveEdit()) return
      onEdit(edit?.mode === wanted ? null : wanted)
      taps.noteMove()
      // When no form was open, the panel does not exist until the page has passed the new `edit`
      // down and the card is drawn again. Without the wait for a frame, the ref would still hold
      // null.
      requestAnimationFrame(() => showWhole(panel.current))
    })
  // Shared by the delivered button and the form. The order matters: if `onDone` rejects,
  // `onEdit(null)` is not reached and the form stays open.
  async function finish(isChanged: boolean) {
    await onDone(isChanged)
    onEdit(null)
  }
  function tellCustomer() {
    // The message gets the delivery's own fields plus the shop name and the sum, already
    // formatted, which the row does not hold in that form.
    openChat(delivery.customerPhone, deliveryMessage({ ...delivery, shopName, totalText }))
  }

  // On the delivered button, `mayLeaveEdit()` stands left of `&&`, so a refusal means that
  // `markDelivered` is not called at all. The form is drawn only while `canEditDelivery` still
  // allows it, even if the page holds an open edit for this card. Its `key` is the mode, so a
  // switch from 'edit' to 'fail' mounts a new form instead of reusing the fields of the old one.
  return (
    <Card outline={state === 'FAILED' && 'danger'} style={CARD}>
      <RecordRow
        plain
        label={joinPresent([number, customerName])}
        title={customerName ?? number}
        subtitle={address}
        captions={[
          joinPresent([
            number,
            totalText,
            balanceDue > 0 && t('agen.deliveryKasbon', { amount: formatRupiah(balanceDue) }),
          ]),
          joinPresent([courier && `${t('agen.courier')}: ${courier}`, slot && `${t('agen.slot')}: ${slot}`]),
          delivery.note,
        ]}
        chips={<DeliveryChip delivery={delivery} />}
        onPress={onFirstTap(() => push('transaction/[id]', { id: orderId }))}
      />
      {state === 'FAILED' && delivery.failReason && (
        <AppText variant="caption" tone="danger">
          {delivery.failReason}
        </AppText>
      )}
      <ButtonRow>
        {state !== 'DELIVERED' && (
          <Button
            label={t('agen.markDelivered')}
            style={TIGHT}
            onPress={() =>
              taps.once(async () => mayLeaveEdit() && finish(await markDelivered(db, orderId, userId)))
            }
          />
        )}
        <Button
          label={t('agen.whatsapp')}
          variant="secondary"
          icon="logo-whatsapp"
          onPress={onFirstTap(tellCustomer)}
        />
      </ButtonRow>
      {hasFeature('suratJalan') && (
        <Button
          label={noteNumber ? t('bgn.note.actionNumber', { number: noteNumber }) : t('bgn.note.action')}
          variant="secondary"
          style={TIGHT}
          onPress={onFirstTap(() => push('surat-jalan/[id]', { id: orderId }))}
        />
      )}
      {canEditDelivery(state) && (
        <ButtonRow>
          <Button label={t('agen.edit')} variant="ghost" onPress={toggle('edit')} />
          {canRetry(state) ? (
            <Button
              label={t('agen.retry')}
              variant="ghost"
              onPress={() => taps.once(async () => onDone(await retryDelivery(db, orderId)))}
            />
          ) : (
            <Button label={t('agen.fail')} variant="ghost" style={TIGHT} onPress={toggle('fail')} />
          )}
        </ButtonRow>
      )}
      {edit && canEditDelivery(state) && (
        <Box ref={panel}>
          <DeliveryEdit
            key={edit.mode}
            delivery={delivery}
            mode={edit.mode}
            typed={edit.typed}
            onDone={(isChanged) => {
              // Noted at once, before `finish` starts to wait for the page, because closing the
              // form shifts what lies below it.
              taps.noteMove()
              return finish(isChanged)
            }}
            onCancel={() => {
              // Cancelling writes nothing, so the form closes without `onDone`; the layout still
              // moves, and that is noted here as well.
              taps.noteMove()
              onEdit(null)
            }}
          />
        </Box>
      )}
    </Card>
  )
}

/**
 * Picks one chip out of three: delivered, pending or failed.
 */
function DeliveryChip({
  delivery: { deliveredAt, deliveredBy, state, attempts },
}: {
  delivery: DeliveryRow
}) {
  const t = useTermT()
  // The time of delivery is looked at before `state`, so a row that has one shows as delivered
  // whatever its state says. Without a name in `deliveredBy`, the label is the time alone.
  if (deliveredAt !== null) {
    const when = t('agen.deliveredAt', { time: formatReceiptDate(deliveredAt) })
    const label = deliveredBy ? `${when} ${t('agen.deliveredBy', { name: deliveredBy })}` : when
    return <StatusChip tone="success" icon="checkmark-circle" label={label} />
  }
  // Whatever is neither delivered nor failed counts as pending here, so a new state would land on
  // this chip until it gets a branch of its own.
  if (state !== 'FAILED') return <StatusChip tone="warning" label={t('agen.pendingTitle')} />
  // The count appears from the second attempt on: with `attempts` at 1 the chip has just the
  // failed label, with 3 the count of 3 is added.
  const label = joinPresent([
    t('agen.failedChip'),
    attempts > 1 && t('agen.failedAttempts', { count: attempts }),
  ])
  return <StatusChip tone="danger" icon="alert-circle" label={label} />
}

const TIGHT: Style = { paddingInline: 8 }
const CARD: Style = { gap: 8 }
