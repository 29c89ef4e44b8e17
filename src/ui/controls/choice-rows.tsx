import type { ReactNode } from 'react'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Box } from '../layout/box'
import { Grid } from '../layout/grid'
import { Icon } from '../pictures/icon'
import { AppText } from '../text/app-text'
import { chooseByArrows } from './choose-by-arrows'
import { PressableScale } from './pressable-scale'

interface Choice {
  label: string
  /** What choosing it means. */
  body?: string | undefined
  /** Under the body, in the danger tone. */
  warning?: string | undefined
  /** After the texts: what it costs. */
  amount?: string
  /** For a screen reader, where the label alone says too little. */
  spokenLabel?: string
  /** Before the texts, such as an `IconBadge`. */
  leading?: ReactNode
  disabled?: boolean
}

interface RadioRowsProps<Value> {
  /** What is chosen here, for a screen reader. */
  label: string
  options: readonly (Choice & { value: Value })[]
  value: Value | null
  onChange: (value: Value) => void
  /** Sets them side by side where each can be so wide. */
  minWidth?: number
}

/** One choice among options that need more words than a chip holds. */
export function RadioRows<Value extends string | number>({
  label,
  options,
  value,
  onChange,
  minWidth,
}: RadioRowsProps<Value>) {
  const open = options.filter((option) => !option.disabled)
  // Tab stops once at the group; the arrow keys do the rest.
  const tabStop = open.find((option) => option.value === value) ?? open[0]
  const rows = options.map((option) => (
    <ChoiceRow
      key={option.value}
      kind="radio"
      choice={option}
      checked={option.value === value}
      tabIndex={option === tabStop ? 0 : -1}
      onPress={() => onChange(option.value)}
    />
  ))
  return (
    <Box role="radiogroup" aria-label={label} onKeyDown={chooseByArrows} style={GROUP}>
      {minWidth ? (
        <Grid min={minWidth} gap={8}>
          {rows}
        </Grid>
      ) : (
        rows
      )}
    </Box>
  )
}

interface CheckRowProps extends Choice {
  checked: boolean
  onChange: (checked: boolean) => void
}

/** One of several things that may be ticked; a setting that is on or off is a `SwitchRow`. */
export function CheckRow({ checked, onChange, ...choice }: CheckRowProps) {
  return <ChoiceRow kind="checkbox" choice={choice} checked={checked} onPress={() => onChange(!checked)} />
}

interface ChoiceRowProps {
  kind: keyof typeof MARKS
  choice: Choice
  checked: boolean
  tabIndex?: number
  onPress: () => void
}

function ChoiceRow({ kind, choice, checked, tabIndex, onPress }: ChoiceRowProps) {
  const styles = useStyles()
  return (
    <PressableScale
      role={kind}
      aria-checked={checked}
      aria-label={choice.spokenLabel ?? choice.label}
      aria-description={choice.warning ? `${choice.body ?? ''} ${choice.warning}` : choice.body}
      tabIndex={tabIndex}
      disabled={choice.disabled}
      onPress={onPress}
      style={[styles.row, checked && styles.chosen, choice.disabled && INACTIVE]}
    >
      {choice.leading}
      <Box style={TEXTS}>
        <AppText variant="label">{choice.label}</AppText>
        {choice.body && (
          <AppText variant="caption" tone="secondary">
            {choice.body}
          </AppText>
        )}
        {choice.warning && (
          <AppText variant="caption" tone="danger">
            {choice.warning}
          </AppText>
        )}
      </Box>
      {choice.amount && (
        <AppText variant="label" tone="accent">
          {choice.amount}
        </AppText>
      )}
      <Icon name={MARKS[kind][checked ? 'on' : 'off']} size={22} />
    </PressableScale>
  )
}

const MARKS = {
  radio: { on: 'radio-button-on', off: 'radio-button-off' },
  checkbox: { on: 'checkbox', off: 'square-outline' },
} as const

const GROUP: Style = { gap: 8, flexShrink: 0 }
const TEXTS: Style = { flex: 1, gap: 2 }
const INACTIVE: Style = { opacity: 0.5 }

const useStyles = makeStyles(({ c, r, bw, look }) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    flexShrink: 0,
    gap: 12,
    minHeight: look.touch,
    padding: '10px 16px',
    borderRadius: r.md,
    borderWidth: Math.max(bw.input, 1),
    borderStyle: bw.dashed ? 'dashed' : 'solid',
    borderColor: c.cardBorder,
    backgroundColor: c.backgroundElement,
    color: c.textMuted,
  },
  chosen: { color: c.accent, borderColor: c.accent, backgroundColor: c.accentSoft },
}))
