import { type ReactNode, useId } from 'react'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Box } from '../layout/box'
import { AppText } from '../text/app-text'

interface FieldProps {
  label: string
  /** Follows the label in brackets. */
  hint?: string | undefined
  error?: string | null | false | undefined
  children: ReactNode
}

/** Gives a group of chips or another choice the label and the error line of a text field. */
export function Field({ label, hint, error, children }: FieldProps) {
  const id = useId()
  const styles = useFieldStyles()
  return (
    <Box role="group" aria-labelledby={id} aria-invalid={error ? true : undefined} style={styles.field}>
      <span id={id}>
        <FieldLabel label={label} hint={hint} />
      </span>
      {children}
      <FieldError text={error} />
    </Box>
  )
}

export function FieldLabel({ label, hint }: Pick<FieldProps, 'label' | 'hint'>) {
  return (
    <>
      <AppText variant="label" style={LABEL}>
        {label}
      </AppText>
      {hint && ' '}
      {hint && (
        <AppText variant="caption" tone="muted" style={HINT}>
          {`(${withoutBrackets(hint)})`}
        </AppText>
      )}
    </>
  )
}

/** Some hints end in brackets of their own: "name and phone (optional)". */
const withoutBrackets = (hint: string) => hint.replace(/ \(([^()]*)\)$/, ', $1')

export function FieldError({ id, text }: { id?: string; text: FieldProps['error'] }) {
  if (!text) return null
  return (
    <AppText id={id} role="alert" variant="caption" tone="danger">
      {text}
    </AppText>
  )
}

/** The column of label, control and error; the label takes the accent while the control is in use. */
export const useFieldStyles = makeStyles(({ c }) => ({
  field: {
    gap: 4,
    '--field-label': c.textSecondary,
    ':focus-within': { '--field-label': c.accent },
  },
  wrongField: { ':focus-within': { '--field-label': c.textSecondary } },
}))

// A hint that does not fit beside its label goes below it whole.
const HINT: Style = { display: 'inline-block', maxWidth: '100%' }
const LABEL: Style = { color: 'var(--field-label)', transition: 'color 140ms' }
