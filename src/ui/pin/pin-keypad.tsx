import { type RefObject, useEffect, useEffectEvent, useRef } from 'react'
import { PIN_LENGTH } from '../../core/access/pin-rules'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { PressableScale } from '../controls/pressable-scale'
import { Box } from '../layout/box'
import { Icon } from '../pictures/icon'
import { AppText } from '../text/app-text'

const DIGITS = ['1', '2', '3', '4', '5', '6', '7', '8', '9', '0'] as const

export type PadKey = (typeof DIGITS)[number] | 'delete' | 'clear'

interface PinKeypadProps {
  disabled: boolean
  onPress: (key: PadKey) => void
}

/** The twelve cells of a PIN pad; the one before the zero stays empty. */
export function PinKeypad({ disabled, onPress }: PinKeypadProps) {
  const t = useT()
  const styles = useStyles()
  // An element that is really disabled loses the focus, and with it the place of a keyboard user.
  const state = { 'aria-disabled': disabled || undefined }
  return (
    <Box style={[styles.keypad, disabled && styles.faded]}>
      {DIGITS.map((digit) => (
        <PressableScale
          key={digit}
          {...state}
          onPress={() => onPress(digit)}
          style={[styles.key, styles.digit, digit === '0' && BELOW_THE_EIGHT]}
          pressedStyle={disabled ? undefined : styles.held}
        >
          <AppText variant="title" style={INHERITED}>
            {digit}
          </AppText>
        </PressableScale>
      ))}
      <PressableScale
        {...state}
        aria-label={t('pin.delete')}
        onPress={() => onPress('delete')}
        style={styles.key}
      >
        <Icon name="backspace-outline" size={26} />
      </PressableScale>
    </Box>
  )
}

/**
 * Lets the digits and Backspace of a keyboard work like the keys of the pad that the result is
 * given to. A barcode scanner types as well, and goods scanned in front of a locked shop must not
 * count as wrong PINs: what it types empties the pad.
 */
export function useTypedKeys(onPress: (key: PadKey) => void): RefObject<HTMLDivElement | null> {
  const pad = useRef<HTMLDivElement>(null)
  const arrivals = useRef<[number, number]>([NEVER, NEVER])
  const keysAtOnce = useRef(0)
  const onKeyDown = useEffectEvent((event: KeyboardEvent) => {
    // A held tab key repeats as fast as a scanner types, and only moves the focus.
    if (event.key === 'Tab' || isMeantForOthers(event, pad.current)) return
    const [beforeLast, last] = arrivals.current
    arrivals.current = [last, event.timeStamp]
    const goesOn = event.timeStamp - last < REST_AFTER_PIN && event.key !== 'Backspace'
    keysAtOnce.current = goesOn ? keysAtOnce.current + 1 : 1
    const isScanned = event.timeStamp - beforeLast < THREE_SCANNED_KEYS || keysAtOnce.current > PIN_LENGTH
    const key = isScanned ? 'clear' : keyOf(event)
    if (!key) return
    // Enter, with which a scanner ends, would press whatever has the focus.
    event.preventDefault()
    onPress(key)
  })
  useEffect(() => {
    const listen = (event: KeyboardEvent) => onKeyDown(event)
    window.addEventListener('keydown', listen)
    return () => window.removeEventListener('keydown', listen)
  }, [])
  return pad
}

/** In milliseconds; no hand is as fast. */
const THREE_SCANNED_KEYS = 50
/** In milliseconds: a slow scanner's next key comes sooner. */
export const REST_AFTER_PIN = 150
const NEVER = Number.NEGATIVE_INFINITY

function keyOf({ key, repeat, ctrlKey, altKey, metaKey }: KeyboardEvent): PadKey | undefined {
  if (ctrlKey || altKey || metaKey) return undefined
  if (key === 'Backspace') return 'delete'
  return repeat ? undefined : DIGITS.find((digit) => digit === key)
}

function isMeantForOthers({ target }: KeyboardEvent, pad: HTMLElement | null): boolean {
  if (target instanceof Element && target.matches('input, textarea')) return true
  const dialog = [...document.querySelectorAll('dialog:modal')].at(-1)
  return dialog !== undefined && !dialog.contains(pad)
}

const BELOW_THE_EIGHT: Style = { gridColumn: 2 }
const INHERITED: Style = { color: 'inherit' }

const useStyles = makeStyles(({ c, look, r, bw }) => {
  const height = Math.max(64, look.touch + 8)
  return {
    keypad: {
      display: 'grid',
      width: 288,
      maxWidth: '100%',
      gridTemplateColumns: 'repeat(3, 1fr)',
      // A low window gets lower keys, but none below a comfortable touch.
      gridAutoRows: `clamp(48px, 8.4dvh, ${height}px)`,
      gap: 'clamp(6px, 1.4dvh, 12px) 12px',
      transition: 'opacity 160ms',
    },
    faded: { opacity: 0.4 },
    key: {
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: r.md,
      color: c.text,
      touchAction: 'manipulation',
    },
    digit: {
      backgroundColor: c.surfaceHigh,
      ...((bw.hair >= 2 || bw.dashed) && {
        border: `${bw.hair}px ${bw.dashed ? 'dashed' : 'solid'} ${c.cardBorder}`,
      }),
      ':hover': { backgroundColor: c.accentSoft },
    },
    held: { backgroundColor: c.select, color: c.selectText },
  }
})
