/*
 * Lets the cashier complete one product before it is added. The options are loaded by product id,
 * a starting choice is derived from them, and each tap replaces that choice as a whole. The unit
 * price, the hint and the disabled button are worked out from the current choice on every render,
 * so nothing has to be kept in step by hand. The result leaves through `onConfirm`; the cart
 * itself is not touched here.
 */
import { useState } from 'react'
import { getProductOptions } from '../../catalog/options/addon-store'
import type { ProductOptions, UnitChoice } from '../../catalog/options/option-types'
import { lineName } from '../../catalog/products/line-name'
import type { Product } from '../../catalog/products/product-types'
import { formatQty } from '../../catalog/products/quantities'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { hasFeature } from '../../core/edition/features'
import { formatRupiah } from '../../core/format/money'
import { useAppStore } from '../../core/shop/app-store'
import { useLocale, useT } from '../../i18n/use-t'
import { Stepper } from '../../ui/controls/stepper'
import { Loaded } from '../../ui/feedback/loaded'
import { Steady } from '../../ui/layout/steady'
import { Sheet } from '../../ui/overlays/sheet'
import { AppText } from '../../ui/text/app-text'
import { ErrorText } from '../../ui/text/error-text'
import type { AddProductOptions } from '../cart/cart'
import { gateGrosir, lineTotal, unitPriceFor } from '../pricing/pricing'
import { AddRow, UnitPrice } from './add-row'
import { addonsTotal, missingGroups, pickedAddons } from './addon-selection'
import { firstChoice, type OptionChoice, setAddonQty, toggleAddon } from './option-choice'
import { GroupBlock, VariantBlock } from './option-groups'

interface ProductOptionsSheetProps {
  product: Product | null
  /** The variant whose code was scanned. */
  initialVariantId?: string | null
  /** The variant that was booked, or null for none: it is no longer to be chosen. */
  bookedVariantId?: string | null
  /** The unit whose code was scanned. */
  unit?: UnitChoice | null | undefined
  /** The weight of a scale label, in the product's unit: it is no longer to be chosen. */
  weight?: number | undefined
  onClose: () => void
  /** The caller adds the line and closes the sheet. */
  onConfirm: (result: {
    /**
     * The label's weight where one was given, else the stepper's count. No price goes with it.
     */
    qty: number
    options: Required<Pick<AddProductOptions, 'variant' | 'addons'>>
  }) => void
}

/** Completes a product with its variant, its addons and a quantity. It only chooses. */
export function ProductOptionsSheet({ product, ...rest }: ProductOptionsSheetProps) {
  // The key gives another product, or another scanned variant, a fresh state. Without it `changed`
  // would carry the picks of the previous product over.
  return product && <OneProduct key={`${product.id} ${rest.initialVariantId}`} product={product} {...rest} />
}

function OneProduct(props: ProductOptionsSheetProps & { product: Product }) {
  const { product, initialVariantId = null, bookedVariantId, unit, weight, onClose, onConfirm } = props
  const t = useT()
  const locale = useLocale()
  const { trackStock } = product
  // Undefined means that there is no booking, null that there is one without a variant. With null
  // the filter below lets no variant through, so none is asked for either.
  const isBooked = bookedVariantId !== undefined
  // A booking counts as leave to sell what is sold out, whatever the shop's setting says.
  const allowSoldOutSale = useAppStore(({ settings }) => settings.allowSoldOutSale === 1) || isBooked
  const load = useFocusLoad(getProductOptions, product.id)
  // While the options load, both lists are empty and give no hint, so it is the check on
  // `load.data` that keeps the button disabled.
  const { groups, ...offered } = load.data ?? NO_OPTIONS
  const variants = offered.variants.filter(({ id }) => !isBooked || id === bookedVariantId)

  // Stays null until the first tap, so that the starting choice can follow the options when they
  // arrive. A state filled at mount would keep the choice made from empty lists.
  const [changed, setChanged] = useState<OptionChoice | null>(null)
  const first = firstChoice({ variants, groups }, { trackStock, allowSoldOutSale, initialVariantId })
  const choice = changed ?? first
  const { picks, quantities } = choice
  // A weight replaces the chosen quantity in the price, the total and the result alike.
  const qty = weight ?? choice.qty
  const variant = variants.find(({ id }) => id === choice.variantId) ?? null
  const addons = pickedAddons(groups, picks, quantities)
  // The unit's price is read only when there is no variant. Where no price comes out, the quantity
  // decides through `unitPriceFor`; `??` keeps a price of 0 as a real price.
  const fixedPrice = (variant ?? unit)?.price
  const basePrice = fixedPrice ?? unitPriceFor(gateGrosir(product, hasFeature('grosir')), qty)
  // Addons belong to the price of one piece: with a base of 10,000, addons of 2,000 and a quantity
  // of 3, `lineTotal` gets 12,000 and 3.
  const unitPrice = basePrice + addonsTotal(addons)

  // Null means that the choice is complete. A missing variant is reported first and alone; after
  // that all missing groups are named together.
  const hintFor = ({ variantId, picks }: OptionChoice) => {
    if (variants.length > 0 && variantId === null) return t('picker.pickVariant')
    const missing = missingGroups(groups, picks).map(({ name }) => name)
    return missing.length > 0 ? t('picker.missing', { names: missing.join(', ') }) : null
  }
  const hint = hintFor(choice)
  // The hint of the starting choice sets the size of the footer's message even when `hint` is
  // null. If that choice was complete from the start, no room is kept.
  const firstHint = hintFor(first)

  return (
    <Sheet
      visible
      onClose={onClose}
      title={lineName({ name: product.name, variantName: unit?.name ?? null })}
      subtitle={<UnitPrice price={unitPrice} />}
      footer={
        <>
          {/* Once all is chosen its room stays, or the options would move under the finger. */}
          {(firstHint || hint) && (
            <Steady largest={<ErrorText text={firstHint} />}>
              <ErrorText text={hint} />
            </Steady>
          )}
          <AddRow
            label={t('picker.add', { total: formatRupiah(lineTotal({ unitPrice, qty })) })}
            disabled={!load.data || hint !== null}
            onAdd={() => onConfirm({ qty, options: { variant, addons } })}
            stepper={
              weight === undefined ? (
                <Stepper
                  value={String(qty)}
                  lessLabel="-"
                  moreLabel="+"
                  canLess={qty > 1}
                  canMore={load.data !== undefined}
                  onLess={() => setChanged({ ...choice, qty: qty - 1 })}
                  onMore={() => setChanged({ ...choice, qty: qty + 1 })}
                />
              ) : (
                <AppText variant="heading">{`${formatQty(weight, locale)} ${product.unit}`}</AppText>
              )
            }
          />
        </>
      }
    >
      <Loaded load={load} skeleton={SKELETON}>
        {() => (
          <>
            {variants.length > 0 && !isBooked && (
              <VariantBlock
                variants={variants}
                chosenId={choice.variantId}
                trackStock={trackStock}
                allowSoldOutSale={allowSoldOutSale}
                onChoose={(variantId) => setChanged({ ...choice, variantId })}
              />
            )}
            {groups.map((group) => (
              <GroupBlock
                key={group.id}
                group={group}
                picked={picks[group.id] ?? []}
                quantities={quantities}
                onToggle={(id) => setChanged(toggleAddon(choice, group, id))}
                onQty={(id, count) => setChanged(setAddonQty(choice, group.id, id, count))}
              />
            ))}
          </>
        )}
      </Loaded>
    </Sheet>
  )
}

const NO_OPTIONS: ProductOptions = { variants: [], groups: [] }
const SKELETON = [96]
