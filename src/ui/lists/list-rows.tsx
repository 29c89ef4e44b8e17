/*
 * Draws menu rows and the card that groups them. A row builds its content once and then picks the
 * frame for it: a pressable one when there is an `onPress`, otherwise a plain, dimmed box. The
 * section filters its children first and puts the lines between what is left. Both components take
 * their styles from one themed sheet, in which the measures of the row and of the divider depend
 * on each other.
 */
import { Fragment, type ReactNode } from 'react'
import type { ToneName } from '../../theme/colors/tones'
import { TOUCH } from '../../theme/scales'
import type { Style } from '../../theme/style'
import { makeStyles, useTones } from '../../theme/tokens'
import { PressableScale } from '../controls/pressable-scale'
import { Box } from '../layout/box'
import { shownChildren } from '../layout/shown-children'
import { Icon, type IconName } from '../pictures/icon'
import { AppText } from '../text/app-text'

interface ListRowProps {
  icon: IconName
  title: string
  subtitle?: string | undefined
  /** Without it the row only informs. */
  onPress?: () => void
  /** A short state at the end, in place of the chevron. */
  badge?: string | undefined
  /** For rows that sign out, delete or erase. */
  tone?: 'default' | 'danger'
  /** The colour of the symbol. */
  iconTone?: ToneName
}

/** A row of a menu. */
export function ListRow({ icon, title, subtitle, onPress, badge, tone = 'default', iconTone }: ListRowProps) {
  const styles = useStyles()
  const toneOf = useTones()
  const isDanger = tone === 'danger'
  // Danger outranks `iconTone`. Without a pair the frame stays unset, and the colours of `symbol`
  // or `dangerSymbol` hold.
  const pair = !isDanger && iconTone ? toneOf(iconTone) : undefined
  // A badge takes the place of the chevron even on a row that can be pressed; an empty badge
  // counts as none.
  const content = (
    <>
      <Box
        style={[styles.symbol, isDanger && styles.dangerSymbol]}
        frame={pair && { color: pair.fg, backgroundColor: pair.bg }}
      >
        <Icon name={icon} size={21} />
      </Box>
      <Box style={TEXTS}>
        <AppText variant="label" tone={isDanger ? 'danger' : 'default'}>
          {title}
        </AppText>
        {subtitle && (
          <AppText variant="caption" tone="secondary">
            {subtitle}
          </AppText>
        )}
      </Box>
      {badge ? (
        <AppText variant="caption" tone="secondary" style={styles.badge}>
          {badge}
        </AppText>
      ) : (
        onPress && <Icon name="chevron-forward" size={18} style={styles.chevron} />
      )}
    </>
  )
  if (!onPress) return <Box style={[styles.row, INERT]}>{content}</Box>
  return (
    <PressableScale onPress={onPress} style={[styles.row, ACTIVE]} pressedStyle={HELD}>
      {content}
    </PressableScale>
  )
}

interface ListSectionProps {
  /**
   * Shown in capitals, however it is written; without it, or when it is empty, there is no heading
   * at all.
   */
  title?: string
  /** The rows; those left out by a condition leave no line behind. */
  children: ReactNode
}

/** Rows on one card, under a heading. */
export function ListSection({ title, children }: ListSectionProps) {
  const styles = useStyles()
  // The line belongs to the row below it and is skipped for the first, so three rows get two
  // lines. The index must count the filtered children: counted over the raw ones, a left-out first
  // row would put a line at the top of the card.
  return (
    <Box style={SECTION}>
      {title && (
        <AppText as="h2" variant="caption" tone="muted" style={styles.heading}>
          {title.toUpperCase()}
        </AppText>
      )}
      <Box style={styles.card}>
        {shownChildren(children).map((row, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the rows carry their own keys inside
          <Fragment key={index}>
            {index > 0 && <Box style={styles.divider} />}
            {row}
          </Fragment>
        ))}
      </Box>
    </Box>
  )
}

/**
 * Takes the width that the symbol and the end of the row leave over, which pushes the badge or
 * chevron to the right edge.
 */
const TEXTS: Style = { flex: 1, gap: 2 }
const INERT: Style = { opacity: 0.6 }
const ACTIVE: Style = { opacity: 1 }
const HELD: Style = { opacity: 0.7 }
const SECTION: Style = { gap: 8 }

const useStyles = makeStyles(({ c, look, r, bw, card }) => {
  // Shared by the edges of the flat card and the dividers, so that both are dashed or solid
  // together.
  const lineStyle = bw.dashed ? 'dashed' : 'solid'
  // Has edges only above and below, at least 1 pixel thick even where `hair` is less.
  const flatCard: Style = {
    backgroundColor: c.backgroundElement,
    borderRadius: r.sm,
    borderWidth: `${Math.max(1, bw.hair)}px 0`,
    borderStyle: lineStyle,
    borderColor: bw.dashed ? c.border : c.cardBorder,
    overflow: 'hidden',
  }
  // The divider's 68 is the row's left padding of 16, the symbol's 40 and the gap of 12; change
  // one of them and the line no longer starts under the text. A row inherits the radius of the
  // card, so its hover colour follows the corners, and its focus outline is drawn 2 pixels
  // inwards, where a card that hides its overflow cannot cut it off.
  return {
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      padding: '8px 16px',
      minHeight: Math.max(TOUCH + 12, look.touch + 8),
      borderRadius: 'inherit',
      ':hover': { backgroundColor: c.surfaceHigh },
      ':focus-visible': { outlineOffset: -2 },
    },
    symbol: {
      width: 40,
      height: 40,
      borderRadius: 20,
      flexShrink: 0,
      alignItems: 'center',
      justifyContent: 'center',
      color: c.accent,
      backgroundColor: c.accentSoft,
    },
    dangerSymbol: { color: c.danger, backgroundColor: c.dangerSoft },
    badge: {
      padding: '2px 8px',
      borderRadius: r.pill,
      backgroundColor: c.surfaceHigh,
      flexShrink: 0,
      maxWidth: '45%',
    },
    chevron: { color: c.textMuted },
    heading: {
      paddingInline: 4,
      letterSpacing: Math.max(0.6, look.font.tracking),
      fontWeight: look.list === 'flat' ? '700' : '600',
    },
    // From under the text of the rows to the right edge.
    divider: { marginLeft: 68, borderTopWidth: 1, borderTopStyle: lineStyle, borderTopColor: c.cardBorder },
    card:
      look.list === 'flat'
        ? flatCard
        : { ...card, borderRadius: r.lg, ...(look.shadow === 'none' && { overflow: 'hidden' }) },
  }
})
