/*
 * Draws a labelled group of chips from pairs of value and text key, translating the label and each
 * pair at render, and passes value and onChange on to the group untouched.
 */
import type { TextKey } from '../../../i18n/dictionaries'
import { useT } from '../../../i18n/use-t'
import type { ReceiptAlign } from '../../../print/receipt/receipt-templates'
import { ChipGroup } from '../../../ui/controls/chips'
import { Field } from '../../../ui/fields/field'

interface ChoiceProps<Value> {
  label: TextKey
  options: readonly (readonly [value: Value, label: TextKey])[]
  /**
   * NoInfer leaves the options alone to settle Value, so a value or handler outside them is a type
   * error instead of widening the type.
   */
  value: NoInfer<Value>
  onChange: (value: NoInfer<Value>) => void
}

/** Chips under a label. */
export function Choice<Value extends string>({ label, options, ...choice }: ChoiceProps<Value>) {
  const t = useT()
  return (
    <Field label={t(label)}>
      <ChipGroup options={options.map(([value, key]) => ({ value, label: t(key) }))} {...choice} />
    </Field>
  )
}

export const ALIGNMENTS: ChoiceProps<ReceiptAlign>['options'] = [
  ['left', 'rl.left'],
  ['center', 'rl.center'],
]
