/*
 * A labeled count with keys for one less and one more, where the number can also be typed. The
 * component keeps no count of its own: each change goes out through `onChange` and comes back as
 * `value`.
 */
import { useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { Stepper, StepperField } from '../../../ui/controls/stepper'
import { Row } from '../../../ui/layout/box'
import { AppText } from '../../../ui/text/app-text'

interface CountStepperProps {
  label: string
  value: number
  onChange: (count: number) => void
  /**
   * Limits the add key alone. Typing is cut to four characters, so 9999 can arrive with a `max` of
   * 5, and the caller has to check the count.
   */
  max?: number
}

/** How many containers. The keys stay between one and `max`; what is typed may not, and an empty field is 0. */
export function CountStepper({ label, value, onChange, max = Number.POSITIVE_INFINITY }: CountStepperProps) {
  const t = useT()
  return (
    <Row style={ROW}>
      <AppText variant="label" style={LABEL}>
        {label}
      </AppText>
      <Stepper
        value={
          <StepperField
            whole
            label={label}
            value={value ? String(value) : ''}
            onChangeText={(digits) => onChange(Number(digits.slice(0, 4)))}
          />
        }
        lessLabel={t('agen.less')}
        moreLabel={t('common.add')}
        canLess={value > 1}
        canMore={value < max}
        onLess={() => onChange(value - 1)}
        onMore={() => onChange(value + 1)}
      />
    </Row>
  )
}

const ROW: Style = { gap: 12, flexShrink: 0 }
const LABEL: Style = { flex: 1 }
