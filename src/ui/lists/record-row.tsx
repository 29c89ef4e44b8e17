import type { ReactNode } from 'react'
import { joinPresent } from '../../core/format/words'
import type { Style, StyleInput } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { type Outline, useCardStyles } from '../cards/card'
import { DescribedPressable } from '../controls/described-pressable'
import { PressableCard } from '../controls/pressable-card'
import { Box, Row } from '../layout/box'
import { colorStyle } from '../layout/color-style'
import { shownChildren } from '../layout/shown-children'
import { type Tone, useTonePair } from '../layout/tone'
import { Icon, type IconName } from '../pictures/icon'
import { IconBadge } from '../pictures/icon-badge'
import { AppText } from '../text/app-text'

interface RecordRowProps {
  title: string
  /**
   * Never cut, nor broken within a word where the amount can step under it: the name of a sold line ends in its
   * variant, that of a transfer in the number of an account.
   */
  wholeTitle?: boolean
  /** Several facts are joined by " · "; those that are missing are left out. */
  subtitle?: Fact | readonly Fact[]
  /** Further small lines under the subtitle; those that are missing are left out. */
  captions?: readonly Fact[]
  /** A last small line, in the colour of danger. */
  alarm?: Fact
  icon?: IconName
  iconTone?: Tone
  /** In place of the icon: a photo or an avatar. */
  leading?: ReactNode
  /** At the right, as it is to be read: `formatRupiah(total)`. */
  amount?: string | undefined
  amountTone?: Tone | undefined
  /** A small line under the amount. */
  amountCaption?: string | undefined
  /** In that place, something of the caller's: a chip, or a line in colour. */
  underAmount?: ReactNode
  /** `StatusChip`s, under the texts. */
  chips?: ReactNode
  /** At the very end: a chip, or buttons of the row's own. */
  trailing?: ReactNode
  /** Lets wide buttons step under the texts where they would leave no room for a word. */
  trailingWraps?: boolean
  /** Under the row, on the same card: further lines or buttons. */
  children?: ReactNode
  onPress?: (() => void) | undefined
  /** Only on a row without buttons of its own; what it does needs a second way as well. */
  onLongPress?: () => void
  outline?: Outline | false | undefined
  /** What a press does, for a screen reader, where the row's own words do not say it. */
  label?: string
  /** Canceled or voided: dimmed, with its title and amount struck through; or only its amount, muted. */
  struck?: boolean | 'amount'
  /** Without a card of its own, for a row inside a `Card`. */
  plain?: boolean
  style?: StyleInput
}

type Fact = string | false | null | undefined

/** One record of a list: a sale, an expense, a customer, a booking. */
export function RecordRow({
  onPress,
  onLongPress,
  label,
  outline,
  plain = false,
  style,
  children,
  ...line
}: RecordRowProps) {
  const cards = useCardStyles()
  const styles = useStyles()
  const surface = [plain ? PLAIN : [cards.card, styles.card, outline && cards[outline]], style]
  const showsChevron = Boolean(onPress) && !line.amount && !line.trailing
  const content = (
    <>
      <RecordLine {...line} showsChevron={showsChevron} />
      {children}
    </>
  )
  if (!onPress) return <Box style={surface}>{content}</Box>
  // What the caller adds may be a button, and no button may stand in another.
  if (line.trailing || children) {
    return (
      <PressableCard label={label ?? line.title} onPress={onPress} style={surface}>
        {content}
      </PressableCard>
    )
  }
  return (
    <DescribedPressable label={label} onPress={onPress} onLongPress={onLongPress} style={surface}>
      {content}
    </DescribedPressable>
  )
}

function RecordLine(props: RecordRowProps & { showsChevron: boolean }) {
  const { title, subtitle, icon, iconTone, leading, amount, amountTone, amountCaption, chips } = props
  const styles = useStyles()
  const amountColor = useTonePair(amountTone ?? 'neutral').fg
  const facts = joinPresent([subtitle].flat())
  const isNumbered = NUMBER.test(title)
  return (
    <Row
      style={[
        LINE,
        (props.trailingWraps || props.wholeTitle || isNumbered) && WRAPPING,
        props.struck === true && DIMMED,
      ]}
    >
      {leading ?? (icon && <IconBadge icon={icon} tone={iconTone} />)}
      <Box
        style={[
          TEXTS,
          props.wholeTitle && WORDS_WIDE,
          props.trailingWraps && A_WORD_WIDE,
          isNumbered && A_NUMBER_WIDE,
        ]}
      >
        <AppText
          variant="label"
          numberOfLines={props.wholeTitle ? undefined : 2}
          style={props.struck === true && STRUCK}
        >
          {title}
        </AppText>
        {[...new Set([facts, ...(props.captions ?? [])])].map(
          (line) =>
            line && (
              <AppText key={line} variant="caption" tone="secondary">
                {line}
              </AppText>
            ),
        )}
        {props.alarm && (
          <AppText variant="caption" tone="danger">
            {props.alarm}
          </AppText>
        )}
        {shownChildren(chips).length > 0 && <Row style={CHIPS}>{chips}</Row>}
      </Box>
      {(amount || amountCaption) && (
        <Box style={FIGURES}>
          {amount && (
            <AppText
              variant="label"
              tone={props.struck === 'amount' ? 'muted' : 'default'}
              style={[AMOUNT, props.struck && STRUCK, amountTone && colorStyle(amountColor)]}
            >
              {amount}
            </AppText>
          )}
          {amountCaption && (
            <AppText variant="caption" tone="secondary">
              {amountCaption}
            </AppText>
          )}
          {props.underAmount && <Row style={AT_THE_END}>{props.underAmount}</Row>}
        </Box>
      )}
      {props.trailing && <Row style={TRAILING}>{props.trailing}</Row>}
      {props.showsChevron && <Icon name="chevron-forward" size={18} style={styles.chevron} />}
    </Row>
  )
}

const PLAIN: Style = { gap: 8, minHeight: 44, justifyContent: 'center', flexShrink: 0 }
const LINE: Style = { gap: 12 }
const DIMMED: Style = { opacity: 0.65 }
const STRUCK: Style = { textDecorationLine: 'line-through' }
const TEXTS: Style = { flex: 1, gap: 2 }
const WRAPPING: Style = { flexWrap: 'wrap', justifyContent: 'flex-end', rowGap: 4 }
const WORDS_WIDE: Style = { flexBasis: 'min-content' }
const A_WORD_WIDE: Style = { minWidth: '6.25rem' }
// A long amount steps under the texts where it would break the number of a sale in two.
const NUMBER = /^[A-Z]+-\d{8}-\d+$/
const A_NUMBER_WIDE: Style = { minWidth: '9.25rem' }
const CHIPS: Style = { flexWrap: 'wrap', gap: 6, paddingTop: 4 }
const FIGURES: Style = { gap: 2, maxWidth: '55%', textAlign: 'end' }
const AT_THE_END: Style = { justifyContent: 'flex-end' }
const AMOUNT: Style = { fontWeight: '700' }
const TRAILING: Style = { gap: 4, flexShrink: 0 }

const useStyles = makeStyles(({ c, look }) => ({
  card: { padding: '12px 16px', gap: 12, minHeight: look.touch + 16, justifyContent: 'center' },
  chevron: { color: c.textMuted },
}))
