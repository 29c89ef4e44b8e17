/*
 * Draws one open queue ticket as a card with its number, customer, service, note, status and
 * buttons. It keeps no state and changes nothing itself: each button calls the callback that the
 * parent passed in. The ticket's status decides the colours, which button stands out and whether
 * start is offered.
 */
import { joinPresent } from '../../../core/format/words'
import { canStart, type QueueTicket } from '../../../editions/booking/queue/queue-rules'
import { type ServicePrice, servicePriceText } from '../../../editions/booking/services/service-options'
import { useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { makeStyles } from '../../../theme/tokens'
import { Card } from '../../../ui/cards/card'
import { Button } from '../../../ui/controls/button'
import { ButtonRow } from '../../../ui/controls/button-row'
import { StatusChip } from '../../../ui/feedback/status-chip'
import { Box, Row } from '../../../ui/layout/box'
import { AppText } from '../../../ui/text/app-text'

interface TicketCardProps {
  /** An open one. */
  ticket: QueueTicket & { today: ServicePrice }
  /**
   * Reachable only while canStart accepts the status; finish and cancel are offered whatever the
   * status is.
   */
  onStart: () => void
  onFinish: () => void
  onCancel: () => void
}

export function TicketCard({ ticket, onStart, onFinish, onCancel }: TicketCardProps) {
  const t = useT()
  const styles = useStyles()
  const { queueNo, customerName, serviceName, today, staffName, note, status } = ticket
  // Drives the outline, the tile, the chip and the finish button together. Finish is secondary
  // while the customer waits and becomes primary once service has begun.
  const isServed = status === 'IN_SERVICE'
  // Names the group and the tile for screen readers, and stands in as the heading when
  // customerName is null.
  const number = t('queue.number', { no: queueNo })
  return (
    <Box role="group" aria-label={number} style={FILLING}>
      <Card outline={isServed && 'accent'} style={FILLING}>
        <Row style={HEAD}>
          <Box role="img" aria-label={number} style={[styles.tile, isServed && styles.servedTile]}>
            <AppText variant="title" style={NUMBER}>
              {queueNo}
            </AppText>
          </Box>
          <Box style={TEXTS}>
            <AppText variant="heading" numberOfLines={2}>
              {customerName ?? number}
            </AppText>
            <AppText variant="caption" tone="secondary">
              {joinPresent([serviceName, servicePriceText(today, t), staffName])}
            </AppText>
            {note && <AppText variant="caption">{note}</AppText>}
          </Box>
        </Row>
        <Row style={STATE}>
          <StatusChip
            label={t(`queue.status.${status}`)}
            tone={isServed ? 'violet' : 'warning'}
            style={CHIP}
          />
          <Button label={t('queue.cancel')} variant="ghost" onPress={onCancel} />
        </Row>
        <ButtonRow>
          {canStart(status) && <Button label={t('queue.start')} onPress={onStart} />}
          <Button label={t('queue.finish')} variant={isServed ? 'primary' : 'secondary'} onPress={onFinish} />
        </ButtonRow>
      </Card>
    </Box>
  )
}

const FILLING: Style = { flexGrow: 1, gap: 8 }
/**
 * Grows so that spare height in a stretched card goes here, above the status row and the buttons.
 */
const HEAD: Style = { flexGrow: 1, gap: 12, alignItems: 'flex-start' }
const TEXTS: Style = { flex: 1, gap: 2 }
/**
 * Takes the tile's colour, so the figure changes from accent to onAccent together with the
 * background.
 */
const NUMBER: Style = { color: 'inherit' }
const STATE: Style = { justifyContent: 'space-between', gap: 8 }
const CHIP: Style = { alignSelf: 'center' }

/**
 * The tile has minimum sizes and doesn't shrink, so a long number widens it and the texts beside
 * it give way.
 */
const useStyles = makeStyles(({ c, r }) => ({
  tile: {
    minWidth: 56,
    minHeight: 56,
    paddingInline: 8,
    flexShrink: 0,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: r.md,
    backgroundColor: c.accentSoft,
    color: c.accent,
  },
  servedTile: { backgroundColor: c.accent, color: c.onAccent },
}))
