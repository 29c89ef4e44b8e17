/*
 * Shows the status of an appointment as a translated word, followed by the detail if there is one,
 * in a tone that depends on the status.
 */
import { useT } from '../../../i18n/use-t'
import { StatusChip } from '../../../ui/feedback/status-chip'
import type { AppointmentStatus } from './appointment-rules'

export function AppointmentStatusChip({ status, detail }: { status: AppointmentStatus; detail?: string }) {
  const word = useT()(`appt.status.${status}`)
  return <StatusChip label={detail ? `${word} · ${detail}` : word} tone={TONES[status]} />
}

const TONES = { BOOKED: 'info', DONE: 'success', CANCELED: 'danger', NO_SHOW: 'neutral' } as const
