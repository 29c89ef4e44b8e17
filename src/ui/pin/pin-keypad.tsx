import { type RefObject, useEffect, useEffectEvent, useRef } from 'react'
import { useT } from '../../i18n/use-t'
import { findBegunCode, type TypedKey } from '../../platform/hand-scanner/typing-pace'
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

interface TypedKeysOptions {
  /** What is typed so far. */
  value: string
  onKey: (key: PadKey) => void
  /** Is asked before each key, and gives what brings this moment back: the keys may turn out to be a code. */
  remember: () => () => void
  /** Enter, right after digits: a tap in between may have been about something else. */
  onEnter?: (() => void) | undefined
  /** No more keys than that are typed without a rest. */
  longest?: number
}

/**
 * Lets the digits and Backspace of a keyboard work like the keys of the pad that the result is
 * given to. A barcode scanner types as well, and goods scanned in front of a locked shop must not
 * count as wrong PINs, nor as money.
 */
export function useTypedKeys({
  value,
  onKey,
  remember,
  onEnter,
  longest = Number.POSITIVE_INFINITY,
}: TypedKeysOptions): RefObject<HTMLDivElement | null> {
  const pad = useRef<HTMLDivElement>(null)
  const run = useRef<(TypedKey & { bringBack: () => void })[]>([])
  const codeStart = useRef(-1)
  const hasTyped = useRef(false)
  const onKeyDown = useEffectEvent((event: KeyboardEvent) => {
    const isDelete = event.key === 'Backspace'
    // An Enter after it is meant for the button to which it leads.
    if (event.key === 'Tab') hasTyped.current = false
    // A held key repeats as fast as a scanner types, and a tab only moves the focus.
    if (event.key === 'Tab' || (event.repeat && !isDelete) || isMeantForOthers(event, pad.current)) return
    const last = run.current.at(-1)
    const hasEnded = last?.key === 'Enter' && codeStart.current < 0
    if (!last || isDelete || hasEnded || event.timeStamp - last.at >= REST_AFTER_PIN) {
      run.current = []
      codeStart.current = -1
    }
    run.current.push({ key: event.key, at: event.timeStamp, bringBack: remember() })
    const isEnter = event.key === 'Enter'
    const count = run.current.length - Number(isEnter)
    codeStart.current = count > longest ? 0 : findBegunCode(run.current, codeStart.current)
    const code = run.current[codeStart.current]
    const key = keyOf(event)
    if (isEnter && !code && value && hasTyped.current && onEnter) {
      event.preventDefault()
      onEnter()
    }
    if (code || !isEnter) hasTyped.current = !code && key !== undefined
    if (!key && !code) return
    // Enter, with which a scanner ends, would press whatever has the focus.
    event.preventDefault()
    if (code) code.bringBack()
    else if (key) onKey(key)
  })
  useEffect(() => {
    const listen = (event: KeyboardEvent) => onKeyDown(event)
    const forget = () => {
      hasTyped.current = false
    }
    window.addEventListener('keydown', listen)
    window.addEventListener('pointerdown', forget)
    return () => {
      window.removeEventListener('keydown', listen)
      window.removeEventListener('pointerdown', forget)
    }
  }, [])
  return pad
}

/** In milliseconds: a slow scanner's next key comes sooner. */
export const REST_AFTER_PIN = 150

function keyOf({ key, ctrlKey, altKey, metaKey }: KeyboardEvent): PadKey | undefined {
  if (ctrlKey || altKey || metaKey) return undefined
  return key === 'Backspace' ? 'delete' : DIGITS.find((digit) => digit === key)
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
