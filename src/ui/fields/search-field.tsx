import type { ComponentPropsWithRef, ReactNode } from 'react'
import { wordSpacingOf } from '../../theme/fonts'
import type { Style, StyleInput } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Row } from '../layout/box'
import { classNameOf } from '../layout/class-name'
import { Icon } from '../pictures/icon'
import { FITTING_PLACEHOLDER, useFittingPlaceholder } from './use-fitting-placeholder'

interface SearchFieldProps extends Omit<ComponentPropsWithRef<'input'>, 'style' | 'className'> {
  /** Says what is searched, for a screen reader; the placeholder may be shorter. */
  'aria-label': string
  value: string
  onChangeText: (text: string) => void
  onSubmitEditing?: () => void
  /** Inside the frame, at its end. */
  trailing?: ReactNode
  /** Laid over the frame. */
  style?: StyleInput
}

/** The search box above a list. */
export function SearchField({ onChangeText, onSubmitEditing, trailing, style, ...rest }: SearchFieldProps) {
  const styles = useStyles()
  const frame = useFittingPlaceholder(rest.placeholder)
  return (
    <Row ref={frame} style={[styles.frame, style]}>
      <Icon name="search" size={18} style={styles.icon} />
      <input
        type="search"
        inputMode="search"
        enterKeyHint="search"
        autoComplete="off"
        autoCorrect="off"
        spellCheck={false}
        onKeyDown={(event) => {
          if (event.key !== 'Enter' || event.nativeEvent.isComposing) return
          onSubmitEditing?.()
          // The keyboard on the screen, which names no key code, covers what was found.
          if (!event.code) event.currentTarget.blur()
        }}
        // The next search takes the place of the last one.
        onFocus={(event) => event.currentTarget.select()}
        {...rest}
        onChange={(event) => onChangeText(event.currentTarget.value)}
        className={classNameOf(styles.input)}
      />
      {trailing}
    </Row>
  )
}

const useStyles = makeStyles(({ c, look, r, font, fs }) => {
  const frame: Style = {
    gap: 8,
    minHeight: 48,
    padding: '0 16px',
    flexShrink: 0,
    borderRadius: r.pill,
    borderWidth: 1,
    borderStyle: 'solid',
    borderColor: c.cardBorder,
    backgroundColor: c.backgroundElement,
    transition: 'border-color 140ms, box-shadow 140ms',
    ':focus-within': { borderColor: c.accent, boxShadow: `0 0 0 3px ${c.accentSoft}` },
  }
  return {
    frame,
    icon: { color: c.textMuted },
    input: {
      ...font,
      flex: 1,
      width: 0,
      minHeight: 46,
      fontSize: fs.body,
      wordSpacing: wordSpacingOf(look.font.family),
      color: c.text,
      outline: 'none',
      '::placeholder': { ...FITTING_PLACEHOLDER, color: c.textMuted, opacity: 1 },
    },
  }
})
