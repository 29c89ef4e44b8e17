/*
 * Shows how near a vehicle's next service is, as a chip with a tone for what is soon or overdue
 * and a plain date for what is later.
 */
import { formatReceiptDay } from '../../../core/format/clock'
import type { Translator } from '../../../i18n/translate'
import { useT } from '../../../i18n/use-t'
import { StatusChip } from '../../../ui/feedback/status-chip'
import { daysUntil, serviceDue } from './next-service'

export function ServiceDueChip({ nextServiceAt, now }: { nextServiceAt: number | null; now: number }) {
  const t = useT()
  if (nextServiceAt === null) return null
  const due = serviceDue(nextServiceAt, now)
  if (due === 'later')
    return <StatusChip dot={false} label={t('veh.due.later', { date: formatReceiptDay(nextServiceAt) })} />
  // Only overdue and soon get this far, so two tones are enough.
  return (
    <StatusChip
      tone={due === 'overdue' ? 'danger' : 'warning'}
      label={dueText(t, daysUntil(nextServiceAt, now))}
    />
  )
}

/**
 * Takes signed days: -3 is told as 3 days overdue.
 */
export function dueText(t: Translator, days: number): string {
  if (days < 0) return t('veh.due.overdue', { days: -days })
  return days === 0 ? t('veh.due.today') : t('veh.due.soon', { days })
}
