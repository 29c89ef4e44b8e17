/*
 * Asks for what a product still needs before it can be sold, in the sheet that fits the `kind` of
 * the AddSheet. Whatever the sheet, its confirmation runs through the one `add`, which puts the
 * product into the cart and then closes the sheet.
 */
import { ContainerSheet } from '../add-sheets/container-sheet'
import { ProductOptionsSheet } from '../add-sheets/product-options-sheet'
import { UnitSheet } from '../add-sheets/unit-sheet'
import type { AddProductOptions } from '../cart/cart'
import { useCartStore } from '../cart/cart-store'
import { type AddSheet, addPlain } from './adding-products'

/** The sheet that completes a product, and puts what was chosen into the cart. */
export function OpenAddSheet({ sheet, onClose }: { sheet: AddSheet; onClose: () => void }) {
  const { product } = sheet
  // The container sheet learns only whether there is a customer, not who it is.
  const hasCustomer = useCartStore(({ cart }) => cart.customerId !== null)
  const common = { product, onClose }
  const add = (options: AddProductOptions, qty: number) => {
    addPlain(product, options, qty)
    onClose()
  }
  switch (sheet.kind) {
    case 'options':
      // The unit the sheet was opened with is written after the chosen options, so it wins over a
      // unit among them.
      return (
        <ProductOptionsSheet
          {...common}
          initialVariantId={sheet.variantId}
          unit={sheet.unit}
          weight={sheet.weight}
          onConfirm={({ options, qty }) => add({ ...options, unit: sheet.unit }, qty)}
        />
      )
    case 'container':
      // A product without container data is added with a deposit of 0.
      return (
        <ContainerSheet
          {...common}
          hasCustomer={hasCustomer}
          onConfirm={({ mode, qty }) =>
            add({ container: { mode, deposit: product.container?.deposit ?? 0 } }, qty)
          }
        />
      )
    case 'units':
      return <UnitSheet {...common} units={sheet.units} onConfirm={({ unit, qty }) => add({ unit }, qty)} />
  }
}
