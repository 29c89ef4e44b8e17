/*
 * Lets the cashier choose a unit of measure and an amount, and hands both to `onConfirm`. The text
 * of the field is the one source of the amount: typing, the stepper and a change of unit all write
 * text, and `parseUnitQty` reads it again on every render. The total, the stock taken and whether
 * adding is possible follow from that number and the chosen unit.
 */
import { useRef, useState } from 'react'
import type { ProductUnit, UnitChoice } from '../../catalog/options/option-types'
import { defaultUnitId, factorLabel, parseUnitQty, toBaseQty, unitChoices } from '../../catalog/options/units'
import type { Product } from '../../catalog/products/product-types'
import { formatQty } from '../../catalog/products/quantities'
import { hasFeature } from '../../core/edition/features'
import { formatRupiah } from '../../core/format/money'
import { useLocale, useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { RadioRows } from '../../ui/controls/choice-rows'
import { Stepper, StepperField } from '../../ui/controls/stepper'
import { useTypedInto } from '../../ui/fields/use-typed-into'
import { Sheet } from '../../ui/overlays/sheet'
import { AppText } from '../../ui/text/app-text'
import { gateGrosir, unitPriceFor } from '../pricing/pricing'
import { AddRow } from './add-row'
import { qtyForUnit, steppedQty } from './unit-quantity'

interface UnitSheetProps {
  product: Product
  units: readonly ProductUnit[]
  /** Null is the base unit; without it the sheet starts at the product's default. */
  initialUnitId?: string | null
  onClose: () => void
  /** The caller adds the line and closes the sheet. */
  onConfirm: (result: { unit: UnitChoice; qty: number }) => void
}

/** In which of its units of measure a product is sold, and how much of it. */
export function UnitSheet({ product, units, initialUnitId, onClose, onConfirm }: UnitSheetProps) {
  const t = useT()
  const locale = useLocale()
  // The prop counts only at mount; a later change of it does not move the choice.
  const [unitId, setUnitId] = useState(initialUnitId === undefined ? defaultUnitId(units) : initialUnitId)
  // Kept as text and not as a number, so that a half-typed `2,` can stand in the field.
  const [text, setText] = useState('1')
  const field = useRef<HTMLInputElement>(null)
  useTypedInto(field, DIGIT)

  const choices = unitChoices(product, units)
  // An id that matches no choice falls back to the first one, so the list must hold at least one.
  const choiceOf = (id: string | null) => choices.find((choice) => choice.id === id) ?? choices[0]
  const unit = choiceOf(unitId)
  // Text that gives no amount counts as 0, which disables the button and stops Enter from adding.
  const qty = parseUnitQty(text, unit.allowDecimal) ?? 0
  // A choice with an id has its own price, whatever the amount. The base unit's price is asked for
  // an amount, so its row, which asks for 1, may show another price than the total uses.
  const priceOf = (choice: UnitChoice, amount: number) =>
    choice.id ? choice.price : unitPriceFor(gateGrosir(product, hasFeature('grosir')), amount)
  // Decimal amounts can give parts of a rupiah: 2.5 at 3,333 is 8,332.5 and shows as 8,333. The
  // rounded total is for the label only and is not handed to the caller.
  const total = formatRupiah(Math.round(priceOf(unit, qty) * qty))
  const add = () => onConfirm({ unit, qty })

  return (
    <Sheet
      visible
      onClose={onClose}
      title={product.name}
      subtitle={t('bgn.sheet.stock', { stock: `${formatQty(product.stock, locale)} ${product.unit}` })}
      footer={
        <>
          <AddRow
            label={t('bgn.sheet.add', { qty: formatQty(qty, locale), unit: unit.name, total })}
            disabled={qty === 0}
            onAdd={add}
            stepper={
              <Stepper
                value={
                  <StepperField
                    ref={field}
                    label={t('cart.qty')}
                    value={text}
                    onChangeText={setText}
                    whole={!unit.allowDecimal}
                    onSubmitEditing={() => qty > 0 && add()}
                  />
                }
                lessLabel={t('agen.less')}
                moreLabel={t('common.add')}
                onLess={() => setText(steppedQty(text, -1, unit.allowDecimal, locale))}
                onMore={() => setText(steppedQty(text, 1, unit.allowDecimal, locale))}
              />
            }
          />
          <AppText variant="caption" tone="muted" style={TAKES}>
            {unit.id &&
              qty > 0 &&
              t('bgn.sheet.takes', {
                qty: formatQty(toBaseQty(qty, unit.factor), locale),
                unit: product.unit,
              })}
          </AppText>
        </>
      }
    >
      <RadioRows
        label={product.name}
        value={unit.id ?? ''}
        onChange={(id) => {
          setUnitId(id)
          // Looks the new unit up by `id`, because `unit` is still the old one in this render.
          // With `2,5` in the field, a unit sold whole turns it into `3`.
          setText(qtyForUnit(text, choiceOf(id).allowDecimal))
        }}
        options={choices.map((choice) => ({
          value: choice.id ?? '',
          label: t('bgn.sheet.per', { unit: choice.name }),
          body: choice.id ? factorLabel(choice, product.unit, locale) : t('bgn.sheet.base'),
          amount: formatRupiah(priceOf(choice, 1)),
          spokenLabel: `${choice.name} ${formatRupiah(priceOf(choice, 1))}`,
        }))}
      />
    </Sheet>
  )
}

/**
 * Has no `g` flag, with which a shared pattern would remember its position from one `test` to the
 * next.
 */
const DIGIT = /\d/

// Its line is kept while it is empty, so that the rows above stand still.
const TAKES: Style = { textAlign: 'center', minHeight: '1lh' }
