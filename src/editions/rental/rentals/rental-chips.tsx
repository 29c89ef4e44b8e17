/*
 * Shows the state of a rental, and the outcome of an availability check, as coloured chips. The
 * state is worked out from the clock that is passed in, not just read from the stored status.
 */
import { useT } from '../../../i18n/use-t'
import { StatusChip } from '../../../ui/feedback/status-chip'
import type { Availability } from './availability'
import { effectiveStatus, notPickedUp } from './due-list'
import type { RentalRecord } from './rental-record'

export function RentalStatusChip({ rental, now }: { rental: RentalRecord; now: number }) {
  const t = useT()
  // Has to be asked first: effectiveStatus leaves a reservation as RESERVED after its end, so a
  // no-show would look like any other booking.
  if (notPickedUp(rental, now)) return <StatusChip label={t('rental.noShow')} tone="warning" />
  const status = effectiveStatus(rental, now)
  const tone = status === 'LATE' ? 'danger' : status === 'RETURNED' ? 'success' : 'teal'
  return <StatusChip label={t(`rental.status.${status}`)} tone={tone} />
}

export function AvailabilityChip({ availability }: { availability: Availability }) {
  const { ok, reason, remaining, stock } = availability
  const label = useT()(AVAILABILITY_TEXTS[reason], { remaining, stock })
  return <StatusChip label={label} tone={ok ? 'success' : 'danger'} />
}

/**
 * Needs a text for every reason that Availability can hold, or the lookup above no longer
 * type-checks.
 */
const AVAILABILITY_TEXTS = {
  ok: 'rental.available',
  'not-enough': 'rental.notEnough',
  full: 'rental.full',
  'no-units': 'rental.noUnits',
  'bad-range': 'rental.badStart',
} as const
