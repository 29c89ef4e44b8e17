/*
 * Shows a canceled session without fields to edit: a card with its service, time and staff, and
 * the participants below. The runner's error comes in as `message` and takes the footer, since the
 * form that shows it otherwise is not rendered.
 */
import type { ReactNode } from 'react'
import { formatReceiptDate } from '../../../core/format/clock'
import { joinPresent } from '../../../core/format/words'
import { timeRange } from '../../../editions/booking/appointments/appointment-rules'
import type { ClassSession } from '../../../editions/booking/sessions/session-store'
import { useT } from '../../../i18n/use-t'
import { Card } from '../../../ui/cards/card'
import { StatusChip } from '../../../ui/feedback/status-chip'
import { Screen } from '../../../ui/page/screen'
import { AppText } from '../../../ui/text/app-text'
import { ErrorText } from '../../../ui/text/error-text'

interface CanceledSessionProps {
  session: ClassSession
  message: string | null
  /**
   * The participants stay, so a booking with an order keeps its receipt button, while the parts
   * meant for an open session leave themselves out.
   */
  children: ReactNode
}

export function CanceledSession({ session, message, children }: CanceledSessionProps) {
  const t = useT()
  const { serviceName, startAt, endAt, staffName } = session
  return (
    <Screen scroll edges={['bottom']} footer={message && <ErrorText text={message} />}>
      <Card>
        <AppText as="h2" variant="heading">
          {serviceName}
        </AppText>
        <StatusChip tone="danger" label={t('sess.status.CANCELED')} />
        <AppText tone="secondary">
          {joinPresent([formatReceiptDate(startAt), timeRange(startAt, endAt), staffName])}
        </AppText>
      </Card>
      {children}
    </Screen>
  )
}
