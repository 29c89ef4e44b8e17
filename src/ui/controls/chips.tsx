import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Box, Row } from '../layout/box'
import { classNameOf } from '../layout/class-name'
import { ScrollRow } from '../layout/scroll-row'
import { EASE_OUT } from '../motion/motion'
import { Icon } from '../pictures/icon'
import { AppText } from '../text/app-text'
import { chooseByArrows } from './choose-by-arrows'
import { PressableScale } from './pressable-scale'

export interface ChipOption<Value extends string | number = string> {
  value: Value
  label: string
  /** A small second line. */
  detail?: string
  /** The address of a small picture before the text; null keeps its place while it is on its way. */
  image?: string | null
}

interface ChipGroupProps<Value extends string | number> {
  options: readonly ChipOption<Value>[]
  /** A value that is no option leaves all of them open. */
  value: NoInfer<Value> | null | undefined
  /** Also called for the option that is chosen already. */
  onChange: (value: Value) => void
  /** What is chosen here, where no `Field` around it says so. */
  label?: string
  /** One line that scrolls sideways instead of several. */
  scroll?: boolean
  /** Equally wide, as many side by side as fit: for a longer list, such as of prices. */
  even?: boolean
  /** How far a scrolling line runs beyond its parent on both sides. */
  bleed?: number
  filled?: boolean
}

/** One choice among a few. */
export function ChipGroup<Value extends string | number>({
  options,
  value,
  onChange,
  label,
  scroll = false,
  even = false,
  bleed = 0,
  filled = false,
}: ChipGroupProps<Value>) {
  const hasChoice = options.some((option) => option.value === value)
  const group = { role: 'radiogroup', 'aria-label': label, onKeyDown: chooseByArrows }
  const chips = options.map((option, index) => (
    <Chip
      key={option.value}
      label={option.label}
      detail={option.detail}
      image={option.image}
      selected={option.value === value}
      // Tab stops once at the group; the arrow keys do the rest.
      tabIndex={option.value === value || (!hasChoice && index === 0) ? 0 : -1}
      filled={filled}
      even={even}
      onPress={() => onChange(option.value)}
    />
  ))
  return scroll ? (
    <ScrollRow {...group} bleed={bleed}>
      {chips}
    </ScrollRow>
  ) : (
    <Row {...group} style={even ? EVEN : WRAPPING}>
      {chips}
    </Row>
  )
}

interface MultiChipGroupProps<Value extends string | number> {
  options: readonly ChipOption<Value>[]
  selected: readonly NoInfer<Value>[]
  /** The caller adds the value to its list, or takes it out. */
  onToggle: (value: Value) => void
}

/** Several choices at once. */
export function MultiChipGroup<Value extends string | number>({
  options,
  selected,
  onToggle,
}: MultiChipGroupProps<Value>) {
  return (
    <Row style={WRAPPING}>
      {options.map((option) => (
        <Chip
          key={option.value}
          role="checkbox"
          check
          label={option.label}
          selected={selected.includes(option.value)}
          onPress={() => onToggle(option.value)}
        />
      ))}
    </Row>
  )
}

interface ChipProps {
  label: string
  detail?: string | undefined
  selected: boolean
  onPress: () => void
  role?: 'radio' | 'checkbox'
  image?: string | null | undefined
  /** Shows a tick while selected. */
  check?: boolean
  /** Fills the chosen chip with the accent. */
  filled?: boolean
  /** Fills a cell, whose width is not its own. */
  even?: boolean
  tabIndex?: number
}

function Chip({
  label,
  detail,
  selected,
  onPress,
  role = 'radio',
  image,
  check = false,
  filled = false,
  even = false,
  tabIndex,
}: ChipProps) {
  const styles = useStyles()
  const isTicked = check && selected
  return (
    <PressableScale
      role={role}
      aria-checked={selected}
      tabIndex={tabIndex}
      onPress={onPress}
      style={[
        styles.chip,
        even && SNUG,
        Boolean(detail) && styles.stacked,
        selected && (filled ? styles.filled : styles.selected),
        isTicked && TICKED,
      ]}
    >
      {image && <img src={image} alt="" className={classNameOf(styles.image)} />}
      {image === null && <Box style={styles.image} />}
      {isTicked && <Icon name="checkmark" size={16} />}
      <AppText variant="label" style={styles.label}>
        {label}
      </AppText>
      {detail && (
        <AppText variant="caption" style={styles.label}>
          {detail}
        </AppText>
      )}
    </PressableScale>
  )
}

const WRAPPING: Style = { flexWrap: 'wrap', gap: 8 }
const EVEN: Style = {
  display: 'grid',
  alignItems: 'stretch',
  gridTemplateColumns: 'repeat(auto-fill, minmax(min(6.25rem, 100%), 1fr))',
  gap: 8,
}
// A wide margin would break "1.000.000" in two.
const SNUG: Style = { padding: '6px 4px' }
// The tick takes its room from the padding: a chip that grew would move the next one from under the finger.
const TICKED: Style = { gap: 2, padding: '6px 8px 6px 6px' }

const useStyles = makeStyles(({ c, look, r, bw }) => ({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    flexShrink: 0,
    maxWidth: '100%',
    minHeight: Math.max(44, look.touch - 8),
    padding: '6px 16px',
    borderRadius: r.pill,
    borderWidth: Math.max(bw.input, 1),
    borderStyle: bw.dashed ? 'dashed' : 'solid',
    borderColor: c.cardBorder,
    backgroundColor: c.backgroundElement,
    color: c.text,
    transition: `opacity 120ms ease-in-out, background-color 140ms ${EASE_OUT}, border-color 140ms ${EASE_OUT}`,
  },
  stacked: {
    flexDirection: 'column',
    // Beside a longer name, a short one in the middle could be below the edge of a list that scrolls.
    justifyContent: 'flex-start',
    gap: 0,
    textAlign: 'center',
    // The round ends of a pill with three lines would cut off what stands in its corners.
    borderRadius: Math.min(r.pill, 20),
  },
  selected: { backgroundColor: c.select, borderColor: c.selectBorder, color: c.selectText },
  filled: { backgroundColor: c.accent, borderColor: c.accent, color: c.onAccent },
  label: { color: 'inherit', letterSpacing: look.font.tracking },
  image: {
    width: 28,
    height: 28,
    marginLeft: -8,
    flexShrink: 0,
    objectFit: 'cover',
    borderRadius: Math.min(r.sm, 14),
  },
}))
