/*
 * Draws one reminder as a row with the customer, the occasion, a chip for its kind and a button
 * for the chat. All that it shows is worked out from the item at each render; it keeps no state
 * and leaves the sending to onSend. A reminder already sent fades the row and softens the button,
 * which can still be pressed to send again.
 */
import { formatReceiptDate, toTimeText } from '../../core/format/clock'
import type { TextKey } from '../../i18n/dictionaries'
import type { Translator } from '../../i18n/translate'
import { useTermT } from '../../i18n/use-t'
import type { StatusTone } from '../../theme/colors/tones'
import type { Style } from '../../theme/style'
import { Button } from '../../ui/controls/button'
import { StatusChip } from '../../ui/feedback/status-chip'
import { Box, Row } from '../../ui/layout/box'
import { RecordRow } from '../../ui/lists/record-row'
import { hasPhone, isReminded, type ReminderItem, type ReminderKind } from './reminder-rules'

/** Who is to be reminded of what, and the button that opens their chat. */
export function ReminderCard({ item, onSend }: { item: ReminderItem; onSend: () => void }) {
  const t = useTermT()
  // Being sent outranks a missing number: an item that was reminded and has since lost its phone
  // shows the sent chip, with the button disabled.
  const isSent = isReminded(item)
  const { label, tone } = KINDS[item.kind]
  return (
    <RecordRow
      title={item.customerName || '-'}
      subtitle={[item.title, whenText(item, t)]}
      trailing={<StatusChip label={t(label)} tone={tone} />}
      style={isSent && SENT}
    >
      <Row style={BOTTOM}>
        <Box>
          {isSent && <StatusChip label={t('remind.sent')} tone="success" icon="checkmark" />}
          {!isSent && !hasPhone(item) && <StatusChip label={t('remind.noPhone')} icon="call-outline" />}
        </Box>
        <Button
          label={t(isSent ? 'remind.again' : 'remind.send')}
          variant={isSent ? 'ghost' : 'secondary'}
          icon="logo-whatsapp"
          disabled={!hasPhone(item)}
          accessibilityHint={item.customerName ?? undefined}
          onPress={onSend}
        />
      </Row>
    </RecordRow>
  )
}

/**
 * Bills and services show the date on which they fall due; appointments, sessions and rentals fall
 * through to the time of day.
 */
function whenText({ kind, at }: ReminderItem, t: Translator): string {
  // The cut relies on the formatted text beginning with a date of ten characters; whatever follows
  // it is dropped.
  const date = formatReceiptDate(at).slice(0, 10)
  if (kind === 'bill') return t('kos.bill.dueOn', { date })
  return kind === 'service' ? t('remind.serviceDue', { date }) : toTimeText(at)
}

/**
 * The Record type demands an entry for each ReminderKind, so a new kind does not compile until it
 * has a label and a tone here.
 */
const KINDS: Readonly<Record<ReminderKind, { label: TextKey; tone: StatusTone }>> = {
  appointment: { label: 'remind.kindAppointment', tone: 'info' },
  session: { label: 'remind.kindSession', tone: 'teal' },
  rental: { label: 'remind.kindRental', tone: 'warning' },
  service: { label: 'remind.kindService', tone: 'danger' },
  bill: { label: 'kos.remind.kindBill', tone: 'pink' },
}

/**
 * Declared outside the component, so that each render passes the same style object.
 */
const SENT: Style = { opacity: 0.7 }
const BOTTOM: Style = { justifyContent: 'space-between', gap: 8 }
