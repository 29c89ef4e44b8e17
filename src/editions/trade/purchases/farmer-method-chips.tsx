/*
 * Offers the ways to pay a farmer as chips, with a hint below while cash is chosen. The parent
 * holds the value.
 */
import { useT } from '../../../i18n/use-t'
import { ChipGroup } from '../../../ui/controls/chips'
import { AppText } from '../../../ui/text/app-text'
import type { FarmerMethod } from './purchase-store'

interface FarmerMethodChipsProps {
  value: FarmerMethod
  onChange: (method: FarmerMethod) => void
}

/** How a farmer is paid. */
export function FarmerMethodChips({ value, onChange }: FarmerMethodChipsProps) {
  const t = useT()
  // The label's key is made from the method, so a new method needs its own text under
  // `farm.method`.
  const options = METHODS.map((method) => ({ value: method, label: t(`farm.method.${method}`) }))
  return (
    <>
      <ChipGroup options={options} value={value} onChange={onChange} />
      {value === 'CASH' && (
        <AppText variant="caption" tone="muted">
          {t('farm.cashHint')}
        </AppText>
      )}
    </>
  )
}

/**
 * Sets the order of the chips. A method missing here cannot be picked.
 */
const METHODS: readonly FarmerMethod[] = ['CASH', 'TRANSFER']
