/*
 * Draws one order of the pickup board as a card: the queue number in a tinted square, the items,
 * facts and note beside it, and the buttons that move it on. The card holds no state and changes
 * no data; a press hands the wanted status to `onMove`, and the new look comes with the next
 * `order`. Readiness alone settles the tone, the outline and which button is the primary one.
 */
import { formatRupiah } from '../../../core/format/money'
import { useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { Card } from '../../../ui/cards/card'
import { Button } from '../../../ui/controls/button'
import { ButtonRow } from '../../../ui/controls/button-row'
import { StatusChip } from '../../../ui/feedback/status-chip'
import { Box, Row } from '../../../ui/layout/box'
import { useTonePair } from '../../../ui/layout/tone'
import { AppText } from '../../../ui/text/app-text'
import { itemsText, type PickupOrder, type PickupStatus } from './pickup-orders'

interface PickupCardProps {
  order: PickupOrder
  onMove: (to: PickupStatus) => void
}

export function PickupCard({ order, onMove }: PickupCardProps) {
  const t = useT()
  const { queueNo, status, orderType, note } = order
  // The type of `status` leaves out DONE, so an order that is not ready is waiting.
  const isReady = status === 'READY'
  const tone = isReady ? 'success' : 'warning'
  const { fg, bg } = useTonePair(tone)
  // A missing order type gives null, which the filter drops, so the caption is then the total
  // alone, without a stray dot before it.
  const facts = [orderType && t(`fnb.orderType.${orderType}`), formatRupiah(order.total)].filter(Boolean)
  return (
    <Card outline={isReady && 'success'} style={CARD}>
      <Row style={HEAD}>
        <Box
          role="img"
          aria-label={t('pickup.number', { no: queueNo })}
          style={NUMBER}
          frame={{ color: fg, backgroundColor: bg }}
        >
          <AppText variant="display" style={DIGITS}>
            {queueNo}
          </AppText>
        </Box>
        <Box style={TEXTS}>
          <AppText variant="label">{itemsText(order.items) || order.number}</AppText>
          <AppText variant="caption" tone="secondary">
            {facts.join(' · ')}
          </AppText>
          {note && <AppText variant="caption">{note}</AppText>}
          <StatusChip label={t(`pickup.status.${status}`)} tone={tone} style={CHIP} />
        </Box>
      </Row>
      <ButtonRow>
        {!isReady && <Button label={t('pickup.markReady')} onPress={() => onMove('READY')} />}
        <Button
          label={t('pickup.markDone')}
          variant={isReady ? 'primary' : 'secondary'}
          onPress={() => onMove('DONE')}
          style={NARROW}
        />
      </ButtonRow>
    </Card>
  )
}

const CARD: Style = { flexGrow: 1, justifyContent: 'space-between' }
const HEAD: Style = { gap: 12, alignItems: 'flex-start' }
/**
 * A minimum instead of a fixed width lets a long number widen the square, and without the zero
 * shrink the texts beside it could squeeze it.
 */
const NUMBER: Style = {
  minWidth: 64,
  minHeight: 64,
  paddingInline: 8,
  borderRadius: 16,
  flexShrink: 0,
  alignItems: 'center',
  justifyContent: 'center',
}
/**
 * Inheriting lets the digits take the foreground colour that the square sets through its frame.
 */
const DIGITS: Style = { color: 'inherit', fontVariantNumeric: 'tabular-nums' }
const TEXTS: Style = { flex: 1, gap: 2 }
// Its two words fit half a phone's card on one line.
const NARROW: Style = { paddingInline: 8 }
const CHIP: Style = { alignSelf: 'flex-start', marginTop: 4 }
