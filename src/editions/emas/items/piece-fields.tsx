/*
 * Holds the two inputs that describe a piece of gold, its kadar and its weight. Both leave the
 * value to the caller and report each change.
 */
import { useLocale, useT } from '../../../i18n/use-t'
import { ChipGroup } from '../../../ui/controls/chips'
import { Field } from '../../../ui/fields/field'
import { TextField } from '../../../ui/fields/text-field'
import type { GoldKadar } from '../rates/kadar-store'
import { formatGrams, parseGrams } from '../sale/gold-weights'

interface KadarChipsProps {
  kadars: readonly GoldKadar[]
  value: string | null
  onChange: (kadarId: string) => void
  error?: string | false
}

/**
 * The error goes to the Field around the chips; choice carries just the value and the handler.
 */
export function KadarChips({ kadars, error, ...choice }: KadarChipsProps) {
  const t = useT()
  return (
    <Field label={t('emas.kadar')} error={error}>
      <ChipGroup scroll options={kadars.map(({ id, name }) => ({ value: id, label: name }))} {...choice} />
    </Field>
  )
}

interface WeightFieldProps {
  value: string
  onChangeText: (text: string) => void
  error: string | false
}

/** Its hint says how the text is understood: "1.000" is one gram. */
export function WeightField(props: WeightFieldProps) {
  const t = useT()
  const locale = useLocale()
  // Parsed on each render, so the hint shows the weight as understood while it is typed, and falls
  // back to the general hint when the text is unreadable.
  const weightMg = parseGrams(props.value)
  return (
    <TextField
      label={t('emas.weight')}
      hint={weightMg === null ? t('emas.weightHint') : formatGrams(weightMg, locale)}
      longestHint={t('emas.weightHint')}
      inputMode="decimal"
      autoComplete="off"
      {...props}
    />
  )
}
