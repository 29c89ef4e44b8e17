/*
 * Draws the two kinds of radio option from which a look is picked: a small round swatch, and a
 * card with a preview, a name and a caption. Neither keeps state; the parent passes in which
 * option is selected and which one takes the tab stop, and hears of a press through onPress. The
 * role, the checked state and the tab index are set here on each option, while the group around
 * them and its arrow keys are the parent's part.
 */
import type { ReactNode } from 'react'
import type { ThemeColors } from '../../../theme/colors/theme-colors'
import { Block } from '../../../theme/preview/preview-blocks'
import { makeStyles, useTheme } from '../../../theme/tokens'
import { PressableScale } from '../../../ui/controls/pressable-scale'
import { Box, Row } from '../../../ui/layout/box'
import { Icon } from '../../../ui/pictures/icon'
import { AppText } from '../../../ui/text/app-text'

interface ChoiceBaseProps {
  testId: string
  label: string
  /**
   * Drives both the drawing and aria-checked, so what is seen and what a screen reader says cannot
   * drift apart.
   */
  selected: boolean
  /** Tab stops once at a group of choices; the arrow keys do the rest. */
  isTabStop: boolean
  onPress: () => void
}

/** A palette as a swatch in its own colours. */
export function Dot({
  testId,
  label,
  selected,
  isTabStop,
  c,
  onPress,
}: ChoiceBaseProps & { c: ThemeColors }) {
  // The swatch shows no text, so aria-label is what names it. An index of -1 keeps it out of the
  // tab order but still lets code focus it. Each radius is half the side, 22 of 44 and 7 of 14,
  // which makes both blocks circles.
  return (
    <PressableScale
      role="radio"
      aria-checked={selected}
      aria-label={label}
      data-testid={testId}
      tabIndex={isTabStop ? 0 : -1}
      onPress={onPress}
    >
      <Block
        style={{
          width: 44,
          height: 44,
          alignItems: 'center',
          justifyContent: 'center',
          borderRadius: 22,
          border: selected ? `3px solid ${c.text}` : `1px solid ${c.cardBorder}`,
          backgroundColor: c.accent,
        }}
      >
        {selected ? (
          <Icon name="checkmark" size={20} color={c.onAccent} />
        ) : (
          <Block style={{ width: 14, height: 14, borderRadius: 7, backgroundColor: c.accentSoft }} />
        )}
      </Block>
    </PressableScale>
  )
}

interface ChoiceProps extends ChoiceBaseProps {
  caption: string
  /** The preview of the look. */
  children: ReactNode
}

/** A look on offer: its preview in its own colours, on a card in those of the app. */
export function Choice({ testId, label, caption, selected, isTabStop, onPress, children }: ChoiceProps) {
  const styles = useStyles()
  const { accent } = useTheme()
  return (
    <PressableScale
      role="radio"
      aria-checked={selected}
      aria-label={label}
      data-testid={testId}
      tabIndex={isTabStop ? 0 : -1}
      onPress={onPress}
      style={[styles.card, selected && styles.chosen]}
    >
      {children}
      <Row style={styles.foot}>
        <AppText variant="label" style={styles.name}>
          {label}
        </AppText>
        <Icon
          name="checkmark-circle"
          size={20}
          color={accent}
          style={[styles.mark, selected && styles.shown]}
        />
      </Row>
      {caption && (
        <AppText variant="caption" tone="secondary">
          {caption}
        </AppText>
      )}
      <Box style={[styles.mark, styles.ring, selected && styles.shown]} />
    </PressableScale>
  )
}

/**
 * The tick and the ring are rendered in unselected cards too, at opacity 0, so selecting fades
 * them in without moving the layout. The ring is at least 2px wide: a strong width of 1 gives 2,
 * one of 3 stays 3. It lies over the card, hence pointerEvents none.
 */
const useStyles = makeStyles(({ c, card, r, bw, sp }) => ({
  card: { ...card, gap: sp.xs, padding: sp.sm, borderRadius: r.lg },
  chosen: { borderColor: c.selectBorder },
  foot: { gap: sp.xs },
  name: { flex: 1 },
  mark: { opacity: 0, transition: 'opacity 140ms cubic-bezier(0.16, 1, 0.3, 1)' },
  shown: { opacity: 1 },
  ring: {
    position: 'absolute',
    inset: -bw.hair,
    borderRadius: r.lg,
    border: `${Math.max(2, bw.strong)}px solid ${c.selectBorder}`,
    pointerEvents: 'none',
  },
}))
