import type { HeldContainer } from '../../editions/trade/containers/container-loans'
import { ChipGroup } from '../../ui/controls/chips'
import { AppText } from '../../ui/text/app-text'

interface HeldItemsProps {
  label: string
  items: readonly HeldContainer[]
  value: string
  onChange: (productId: string) => void
}

/** Which of a customer's containers is meant; there is nothing to choose where they hold one kind. */
export function HeldItems({ items, ...choice }: HeldItemsProps) {
  const options = items.map((item) => ({ value: item.productId, label: heldText(item) }))
  if (options.length > 1) return <ChipGroup options={options} {...choice} />
  return <AppText variant="label">{options[0]?.label}</AppText>
}

export const heldText = ({ name, held }: HeldContainer) => `${name} ×${held}`
