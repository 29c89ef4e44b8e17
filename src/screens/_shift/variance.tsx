/*
 * Turns a signed variance into words and a colour: zero is balanced, above zero is over, below is
 * short. The chip takes its label from varianceText, which also serves callers that need only the
 * words.
 */
import { formatRupiah } from '../../core/format/money'
import type { Translator } from '../../i18n/translate'
import { useT } from '../../i18n/use-t'
import { StatusChip } from '../../ui/feedback/status-chip'

/** How far the counted cash is from what the drawer should hold. */
export function VarianceChip({ variance }: { variance: number }) {
  const t = useT()
  const tone = variance === 0 ? 'success' : variance > 0 ? 'warning' : 'danger'
  return <StatusChip tone={tone} label={varianceText(variance, t)} />
}

export function varianceText(variance: number, t: Translator): string {
  if (variance === 0) return t('shift.balanced')
  // The wording carries the sign, so −5,000 is shown as short by 5,000.
  return t(variance > 0 ? 'shift.over' : 'shift.short', { amount: formatRupiah(Math.abs(variance)) })
}
