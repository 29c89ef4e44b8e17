import { useRef } from 'react'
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
  /** Gives what brings back all that the keys change, as it is now: a code may be scanned by mistake. */
  remember: () => () => void
  /** The Enter that ends an amount typed on a keyboard. */
  onEnter?: () => void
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
  remember,
  onEnter,
  deleteLabel,
  style,
  keyStyle,
  heldStyle,
}: AmountKeysProps) {
  const look = { style: keyStyle, pressedStyle: heldStyle }
  return (
    <Box ref={useTypedKeys({ value, onKey: onPress, remember, onEnter })} style={[GRID, style]}>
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

/**
 * Knows what a key is added to. The first digit begins a new amount: what stands there was tapped as a whole, or was
 * typed for another total or before the page was left.
 */
export function useAmountTyping(total?: number) {
  const typing = useRef<{ total: number | undefined }>(null)
  return {
    baseFor(value: string, key: AmountKey): string {
      const goesOn = typing.current !== null && typing.current.total === total
      typing.current = { total }
      return goesOn || key === 'delete' ? value : ''
    },
    /** The amount was tapped as a whole. */
    end() {
      typing.current = null
    },
    /** Gives what brings the amount back; the next digit is then added to it, or begins anew, as it would be now. */
    remember(bringBack: () => void) {
      const last = typing.current
      return () => {
        typing.current = last
        bringBack()
      }
    },
  }
}

const DIGIT_KEYS: readonly AmountKey[] = ['1', '2', '3', '4', '5', '6', '7', '8', '9', '000', '0']

const GRID: Style = { display: 'grid', gridTemplateColumns: 'repeat(3, 1fr)' }
