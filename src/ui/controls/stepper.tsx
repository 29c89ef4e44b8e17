import type { ReactNode, Ref } from 'react'
import type { Style } from '../../theme/style'
import { makeStyles, useInputFont } from '../../theme/tokens'
import { SELECT_WHOLE } from '../fields/select-whole'
import { useWholeText } from '../fields/use-whole-text'
import { Row } from '../layout/box'
import { classNameOf } from '../layout/class-name'
import { ALIGNED_DIGITS, AppText } from '../text/app-text'
import { IconButton } from './icon-button'

interface StepperProps {
  /** The quantity as text, or a `StepperField` to type it into. */
  value: ReactNode
  onLess: () => void
  onMore: () => void
  lessLabel: string
  moreLabel: string
  /** False at the smallest and at the largest quantity. */
  canLess?: boolean
  canMore?: boolean
}

/** A quantity between a minus and a plus. */
export function Stepper({
  value,
  onLess,
  onMore,
  lessLabel,
  moreLabel,
  canLess = true,
  canMore = true,
}: StepperProps) {
  return (
    <Row style={ROW}>
      <IconButton variant="soft" icon="remove" label={lessLabel} disabled={!canLess} onPress={onLess} />
      {typeof value === 'string' ? (
        <AppText variant="heading" role="status" style={QUANTITY}>
          {value}
        </AppText>
      ) : (
        value
      )}
      <IconButton variant="soft" icon="add" label={moreLabel} disabled={!canMore} onPress={onMore} />
    </Row>
  )
}

interface StepperFieldProps {
  label: string
  value: string
  onChangeText: (text: string) => void
  /** For a count: only its digits are handed out. */
  whole: boolean
  /** The return key. */
  onSubmitEditing?: () => void
  ref?: Ref<HTMLInputElement>
}

/** The quantity of a stepper, where it can be too far away to step to. */
export function StepperField({ label, value, onChangeText, whole, onSubmitEditing, ref }: StepperFieldProps) {
  const styles = useStyles()
  const font = useInputFont(700)
  const count = useWholeText(value, onChangeText)
  return (
    <input
      ref={ref}
      aria-label={label}
      inputMode={whole ? 'numeric' : 'decimal'}
      autoComplete="off"
      value={whole ? count.value : value}
      onChange={(event) => (whole ? count.onChangeText : onChangeText)(event.currentTarget.value)}
      {...SELECT_WHOLE}
      onBlur={count.onBlur}
      onKeyDown={(event) => {
        if (event.key !== 'Enter' || !onSubmitEditing) return
        // Else it would also press the button that has the focus once a sheet has closed.
        event.preventDefault()
        onSubmitEditing()
      }}
      className={classNameOf(styles.field, font, ALIGNED_DIGITS)}
    />
  )
}

const ROW: Style = { gap: 4, flexShrink: 0 }
const QUANTITY: Style = { minWidth: 44, textAlign: 'center' }

const useStyles = makeStyles(({ c, r, fs }) => ({
  field: {
    fieldSizing: 'content',
    minWidth: 56,
    maxWidth: 104,
    paddingInline: 4,
    minHeight: 44,
    textAlign: 'center',
    fontSize: fs.heading,
    color: c.text,
    backgroundColor: c.surface,
    border: `1px solid ${c.border}`,
    borderRadius: r.sm,
  },
}))
