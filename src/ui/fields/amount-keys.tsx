import type { Style, StyleInput } from '../../theme/style'
import { PressableScale } from '../controls/pressable-scale'
import { Box } from '../layout/box'
import { Icon } from '../pictures/icon'
import { type PadKey, useTypedKeys } from '../pin/pin-keypad'
import { AppText } from '../text/app-text'

export type AmountKey = PadKey | '000'

interface AmountKeysProps {
  /** The digits typed so far. */
  value: string
  onPress: (key: AmountKey) => void
  /** Gives back what was typed before a code was scanned by mistake. */
  onRestore: (value: string) => void
  deleteLabel: string
  /** The gaps and heights of the grid, and a key at rest and held. */
  style: Style
  keyStyle: StyleInput
  heldStyle: Style
}

/**
 * The twelve keys that type rupiah; a long press on the last one clears. The digits of a keyboard work too, and
 * a code that is scanned by mistake does not count as money.
 */
export function AmountKeys({
  value,
  onPress,
  onRestore,
  deleteLabel,
  style,
  keyStyle,
  heldStyle,
}: AmountKeysProps) {
  const look = { style: keyStyle, pressedStyle: heldStyle }
  return (
    <Box ref={useTypedKeys({ value, onKey: onPress, onCode: onRestore })} style={[GRID, style]}>
      {DIGIT_KEYS.map((key) => (
        <PressableScale key={key} onPress={() => onPress(key)} {...look}>
          <AppText variant="heading">{key}</AppText>
        </PressableScale>
      ))}
      <PressableScale
        aria-label={deleteLabel}
        onPress={() => onPress('delete')}
        onLongPress={() => onPress('clear')}
        {...look}
      >
        <Icon name="backspace-outline" />
      </PressableScale>
    </Box>
  )
}

const DIGIT_KEYS: readonly AmountKey[] = ['1', '2', '3', '4', '5', '6', '7', '8', '9', '000', '0']

const GRID: Style = { display: 'grid', gridTemplateColumns: 'repeat(3, 1fr)' }
