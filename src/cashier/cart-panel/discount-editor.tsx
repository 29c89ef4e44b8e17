import { useState } from 'react'
import { isSameValue } from '../../core/database/same-value'
import { useTermT } from '../../i18n/use-t'
import { ChipGroup } from '../../ui/controls/chips'
import { isLedByKeys } from '../../ui/controls/led-by-keys'
import { MoneyField } from '../../ui/fields/money-field'
import { QuantityField } from '../../ui/fields/quantity-field'
import type { DiscountSpec } from '../cart/cart-types'

interface DiscountEditorProps {
  label: string
  discount: DiscountSpec | null
  onChange: (discount: DiscountSpec | null) => void
}

/** The discount of a line or of the order. Every keystroke counts at once. */
export function DiscountEditor({ label, discount, onChange }: DiscountEditorProps) {
  const t = useTermT()
  const [typed, setTyped] = useState(() => typedOf(discount))
  const [seen, setSeen] = useState(discount)
  if (seen !== discount) {
    setSeen(discount)
    // Changed from outside: by a coupon, an undo or another cart.
    if (!isSameValue(discount, discountOf(typed))) setTyped(typedOf(discount))
  }

  const apply = (next: TypedDiscount) => {
    setTyped(next)
    onChange(discountOf(next))
  }
  const { kind, text } = typed
  // An amount that was left behind is no percentage, and gives all away: the next digit replaces it.
  const isLeftBehind = kind === 'PERCENT' && Number(text) > 100
  // A thumb that has just chosen a kind wants to type next.
  const focus = { autoFocus: (text === '' || isLeftBehind) && kind !== 'NONE' && !isLedByKeys() }
  return (
    <>
      <ChipGroup<Kind>
        label={label}
        options={[
          { value: 'NONE', label: t('cart.discountNone') },
          { value: 'AMOUNT', label: t('cart.discountAmount') },
          { value: 'PERCENT', label: t('cart.discountPercent') },
        ]}
        value={kind}
        onChange={(chosen) => apply({ kind: chosen, text })}
      />
      {kind === 'AMOUNT' && (
        <MoneyField
          {...focus}
          label={label}
          value={text}
          onChangeValue={(digits) => apply({ kind, text: digits })}
        />
      )}
      {kind === 'PERCENT' && (
        <QuantityField
          {...focus}
          digits={3}
          label={label}
          placeholder="10"
          unit="%"
          value={text}
          onChangeText={(next) => apply({ kind, text: next })}
        />
      )}
    </>
  )
}

type Kind = DiscountSpec['type'] | 'NONE'

/** One text serves both kinds. */
interface TypedDiscount {
  kind: Kind
  text: string
}

function typedOf(discount: DiscountSpec | null): TypedDiscount {
  return discount ? { kind: discount.type, text: String(discount.value) } : { kind: 'NONE', text: '' }
}

function discountOf({ kind, text }: TypedDiscount): DiscountSpec | null {
  const value = Number(text.replace(/\D/g, ''))
  if (kind === 'NONE' || value <= 0) return null
  return { type: kind, value: kind === 'PERCENT' ? Math.min(value, 100) : value }
}
