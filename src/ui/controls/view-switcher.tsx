/*
 * Draws a row of icon buttons that behaves as one radio group. The caller holds the choice: a
 * press reports the option's value, and the mark moves when `value` changes. Only the chosen
 * option is in the tab order, and key presses in the row go to `chooseByArrows`. Two style sets
 * with the same names serve the page and the header band.
 */
import { makeStyles } from '../../theme/tokens'
import { Row } from '../layout/box'
import { Icon, type IconName } from '../pictures/icon'
import { chooseByArrows } from './choose-by-arrows'
import { PressableScale } from './pressable-scale'

interface ViewSwitcherProps<Value> {
  options: readonly { value: Value; icon: IconName; label: string }[]
  /**
   * Must be the value of one of the options: if none matches, each gets a `tabIndex` of -1 and the
   * tab key passes the group by.
   */
  value: Value
  /** Also called for the option that is chosen already. */
  onChange: (value: Value) => void
  /** Drawn on a header band. */
  onHero?: boolean
}

/** One of a few ways to show a list, each as a symbol. */
export function ViewSwitcher<Value extends string>({
  options,
  value,
  onChange,
  onHero,
}: ViewSwitcherProps<Value>) {
  // Both hooks run on each render and the choice follows, since calling only one of them by
  // `onHero` would make the hook calls conditional.
  const [onPage, onBand] = [useStyles(), useHeroStyles()]
  const styles = onHero ? onBand : onPage
  return (
    <Row role="radiogroup" onKeyDown={chooseByArrows} style={styles.frame}>
      {options.map((option) => (
        <PressableScale
          key={option.value}
          role="radio"
          aria-label={option.label}
          aria-checked={option.value === value}
          tabIndex={option.value === value ? 0 : -1}
          onPress={() => onChange(option.value)}
          style={[styles.segment, option.value === value && styles.chosen]}
        >
          <Icon name={option.icon} size={20} />
        </PressableScale>
      ))}
    </Row>
  )
}

/**
 * The frame keeps a border of at least 1px: a theme width of 0 gives 1, a width of 2 stays 2. The
 * segment's radius has a floor of 2 likewise.
 */
const useStyles = makeStyles(({ c, r, bw }) => ({
  frame: {
    alignSelf: 'flex-start',
    flexShrink: 0,
    padding: 2,
    gap: 2,
    border: `${Math.max(bw.input, 1)}px solid ${c.border}`,
    borderRadius: r.md,
  },
  segment: {
    minWidth: 40,
    minHeight: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: Math.max(r.sm, 2),
    color: c.textMuted,
  },
  chosen: { color: c.selectText, backgroundColor: c.select },
}))

/**
 * A segment is 33px wide up to a window of 360px, as (360 - 228) / 4 = 33, and reaches its full
 * 40px at 388px. The chosen one repeats its ground under `:active`, so that the tint of a held
 * segment does not replace it.
 */
const useHeroStyles = makeStyles(({ c }) => ({
  frame: { flexShrink: 0, padding: 2, borderRadius: 22, backgroundColor: 'rgba(255,255,255,0.14)' },
  segment: {
    // Narrower on a small phone, where it shares a line with four round buttons.
    width: 'clamp(33px, (100vw - 228px) / 4, 40px)',
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    color: c.onHero,
    ':active': { backgroundColor: 'rgba(255,255,255,0.26)' },
  },
  chosen: { color: c.heroFrom, backgroundColor: c.onHero, ':active': { backgroundColor: c.onHero } },
}))
