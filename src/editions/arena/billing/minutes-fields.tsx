import { useT } from '../../../i18n/use-t'
import { ChipGroup } from '../../../ui/controls/chips'
import { Field } from '../../../ui/fields/field'
import { QuantityField } from '../../../ui/fields/quantity-field'

interface MinutesFieldsProps {
  /** `form.choice(…)` */
  hours: { value: string; onChange: (text: string) => void }
  /** `form.text(…)` of the same field */
  minutes: { value: string; onChangeText: (text: string) => void; error: string | null }
}

/** A length of play: the usual hours as chips, any other typed. Read it with `parseMinutes`. */
export function MinutesFields({ hours, minutes }: MinutesFieldsProps) {
  const t = useT()
  return (
    <>
      <Field label={t('arena.duration')}>
        <ChipGroup
          options={[1, 2, 3].map((count) => ({
            value: String(count * 60),
            label: t('arena.hours', { count }),
          }))}
          {...hours}
        />
      </Field>
      <QuantityField whole label={t('arena.minutesLabel')} {...minutes} />
    </>
  )
}
