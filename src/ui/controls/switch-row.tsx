/*
 * Makes a whole row act as one switch, with a label, an optional explanation and a drawn toggle.
 * The row keeps no state: a press hands the opposite of `value` to `onChange`, and the thumb moves
 * only once the caller passes the new value back. The toggle takes no presses itself, so it can
 * also be drawn inside another control.
 */
import { useId } from 'react'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Box } from '../layout/box'
import { EASE_OUT } from '../motion/motion'
import { AppText } from '../text/app-text'
import { PressableScale } from './pressable-scale'

interface SwitchRowProps {
  label: string
  body?: string
  value: boolean
  onChange: (value: boolean) => void
  disabled?: boolean
}

/** A setting that is on or off. */
export function SwitchRow({ label, body, value, onChange, disabled = false }: SwitchRowProps) {
  // Ties the explanation to the button. The `aria-label` replaces the content as its name, so the
  // body is announced only through this reference.
  const id = useId()
  return (
    <PressableScale
      role="switch"
      aria-checked={value}
      aria-label={label}
      aria-describedby={body ? id : undefined}
      disabled={disabled}
      onPress={() => onChange(!value)}
      style={[ROW, disabled && DISABLED]}
    >
      <Box style={TEXTS}>
        <AppText variant="label">{label}</AppText>
        {body && (
          <AppText id={id} variant="caption" tone="secondary">
            {body}
          </AppText>
        )}
      </Box>
      <Toggle value={value} />
    </PressableScale>
  )
}

/** Only the drawing of a switch; the control around it carries role and label. */
export function Toggle({ value }: { value: boolean }) {
  const styles = useStyles()
  return (
    <Box aria-hidden="true" style={[styles.track, value && styles.on]}>
      <Box style={[THUMB, value && THUMB_ON]} />
    </Box>
  )
}

/**
 * The fixed opacity replaces the press dim of `PressableScale`, so the row stays at full strength
 * while held.
 */
const ROW: Style = {
  flexDirection: 'row',
  alignItems: 'center',
  gap: 12,
  minHeight: 60,
  borderRadius: 8,
  opacity: 1,
}
const DISABLED: Style = { opacity: 0.5 }
const TEXTS: Style = { flex: 1, gap: 2, paddingBlock: 8 }
const THUMB: Style = {
  width: 26,
  height: 26,
  borderRadius: 13,
  backgroundColor: '#ffffff',
  boxShadow: '0px 1px 3px rgba(0,0,0,0.3)',
  transition: `transform 140ms ${EASE_OUT}`,
}
/**
 * The track is 52 wide with 3 of padding at each end, which leaves 46; less the thumb of 26, that
 * is 20 to travel. Change these numbers together.
 */
const THUMB_ON: Style = { transform: 'translateX(20px)' }

const useStyles = makeStyles(({ c }) => ({
  track: {
    width: 52,
    height: 32,
    padding: 3,
    borderRadius: 16,
    flexShrink: 0,
    backgroundColor: c.border,
    transition: `background-color 140ms ${EASE_OUT}`,
  },
  on: { backgroundColor: c.accent },
}))
