import { ChipGroup } from '../ui/controls/chips'
import { Field } from '../ui/fields/field'
import { AppText } from '../ui/text/app-text'

interface SettingChipsProps<Value> {
  label: string
  /** What the choice does, under the chips. */
  body: string
  choices: readonly Value[]
  /** The value itself unless given. */
  labelOf?: (value: Value) => string
  value: NoInfer<Value>
  onChange: (value: Value) => void
}

/** A setting that is one of a few values. A stored value that is none of them marks no chip. */
export function SettingChips<Value extends string | number>({
  label,
  body,
  choices,
  labelOf = String,
  value,
  onChange,
}: SettingChipsProps<Value>) {
  return (
    <Field label={label}>
      <ChipGroup
        label={label}
        options={choices.map((choice) => ({ value: choice, label: labelOf(choice) }))}
        value={value}
        onChange={onChange}
      />
      <AppText variant="caption" tone="secondary">
        {body}
      </AppText>
    </Field>
  )
}
