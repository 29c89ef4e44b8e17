import { ProductOptionsSheet } from '../../../cashier/add-sheets/product-options-sheet'
import { useServiceChoiceStore } from './service-choice'

/** Asks for the options of a booked service before it is paid. */
export function ServiceOptionsSheet() {
  const asked = useServiceChoiceStore((state) => state.asked)
  const service = asked?.prepared.lines[0]
  if (!asked || !service) return null
  return (
    <ProductOptionsSheet
      // A booking takes no wholesale price.
      product={{ ...asked.product, grosirPrice: null }}
      bookedVariantId={service.variantId}
      weight={service.qty}
      onConfirm={({ options }) => asked.answer(options.addons)}
      onClose={() => asked.answer(null)}
    />
  )
}
