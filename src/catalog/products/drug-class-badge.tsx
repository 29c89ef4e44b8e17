import { hasFeature } from '../../core/edition/features'
import { useT } from '../../i18n/use-t'
import type { StyleInput } from '../../theme/style'
import { StatusChip } from '../../ui/feedback/status-chip'
import { DRUG_CLASS_TONE } from './drug-classes'
import type { DrugClass } from './product-types'

interface DrugClassBadgeProps {
  value: DrugClass | null
  small?: boolean
  style?: StyleInput
}

/** The class of a drug in a word and its colour. Nothing outside a pharmacy. */
export function DrugClassBadge({ value, ...look }: DrugClassBadgeProps) {
  const t = useT()
  if (!value || !hasFeature('expiry')) return null
  return <StatusChip label={t(`obat.classShort.${value}`)} tone={DRUG_CLASS_TONE[value]} {...look} />
}
