import type { Style } from '../theme/style'
import { ChipGroup } from '../ui/controls/chips'
import { FieldLabel } from '../ui/fields/field'
import { Box } from '../ui/layout/box'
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
    <Box style={GROUP}>
      <FieldLabel label={label} />
      <ChipGroup
        label={label}
        options={choices.map((choice) => ({ value: choice, label: labelOf(choice) }))}
        value={value}
        onChange={onChange}
      />
      <AppText variant="caption" tone="secondary">
        {body}
      </AppText>
    </Box>
  )
}

const GROUP: Style = { gap: 8, paddingBlock: 4 }
