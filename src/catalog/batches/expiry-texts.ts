import type { Translator } from '../../i18n/translate'
import type { StatusTone } from '../../theme/colors/tones'
import type { ExpiryBucket } from './expiry-buckets'

export const BUCKET_TONES: Readonly<Record<ExpiryBucket, StatusTone>> = {
  expired: 'danger',
  d30: 'warning',
  d60: 'info',
  d90: 'neutral',
}

/** How far an expiry date is from today; the days are negative once it has passed. */
export function daysLeftText(t: Translator, days: number): string {
  if (days === 0) return t('rr.expiry.today')
  if (days > 0) return t(days === 1 ? 'obat.oneDayLeft' : 'obat.daysLeft', { days })
  return t(days === -1 ? 'obat.oneDayAgo' : 'obat.daysAgo', { days: -days })
}
