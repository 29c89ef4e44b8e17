import { type RefObject, useEffect, useRef, useState } from 'react'
import { PIN_LENGTH } from '../../core/access/pin-rules'
import { refusal, tick } from '../../platform/haptics'
import { useMediaQuery } from '../../platform/media-query'
import { prefersReducedMotion } from '../../platform/reduced-motion'
import { wait } from '../../platform/wait'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { useAction } from '../controls/use-action'
import { Box, Row } from '../layout/box'
import { AppText } from '../text/app-text'
import { type PadKey, PinKeypad, REST_AFTER_PIN, useTypedKeys } from './pin-keypad'

interface PinPadProps {
  title: string
  message?: string | null | undefined
  messageTone?: 'secondary' | 'danger'
  disabled?: boolean
  /** Gets the six digits. The pad waits for it, is empty afterwards, and says so when it failed. */
  onComplete: (pin: string) => void | Promise<void>
  /** A change of it empties the pad. */
  resetKey?: string
}

/** Takes a PIN by touch, mouse or keyboard. */
export function PinPad({
  title,
  message,
  messageTone = 'secondary',
  disabled = false,
  onComplete,
  resetKey,
}: PinPadProps) {
  const isLow = useMediaQuery(LOW_WINDOW)
  const completion = useAction(onComplete)
  const [entry, setEntry] = useState('')
  const [seenKey, setSeenKey] = useState(resetKey)
  if (seenKey !== resetKey) {
    setSeenKey(resetKey)
    setEntry('')
  }

  const text = completion.error ?? message
  const tone = completion.error ? 'danger' : messageTone
  const dots = useErrorSignal(tone === 'danger' ? text : '')

  const latest = useRef('')
  const enter = (digits: string) => {
    latest.current = digits
    setEntry(digits)
  }
  // Whoever leaves the pad while it waits has not confirmed anything.
  useEffect(
    () => () => {
      latest.current = ''
    },
    [],
  )

  async function press(key: PadKey, isTyped = false) {
    if (disabled || completion.busy) return
    if (key === 'clear') return enter('')
    tick()
    if (key === 'delete') return enter(entry.slice(0, -1))
    const next = entry + key
    if (next.length > PIN_LENGTH) return
    enter(next)
    if (next.length < PIN_LENGTH) return
    // What goes on after the last digit is a barcode, and no wrong PIN.
    if (isTyped) await wait(REST_AFTER_PIN)
    if (latest.current !== next) return
    await completion.run(next)
    setEntry('')
  }
  const pad = useTypedKeys({
    value: entry,
    onKey: (key) => void press(key, true),
    remember: () => () => enter(''),
    longest: PIN_LENGTH,
  })

  return (
    <Box ref={pad} role="group" aria-label={title} style={isLow ? LYING : STANDING}>
      <Box style={HEAD}>
        <AppText variant="heading" as="h2" style={CENTERED}>
          {title}
        </AppText>
        <Row ref={dots} role="img" aria-label={`${entry.length}/${PIN_LENGTH}`} style={DOTS}>
          {Array.from({ length: PIN_LENGTH }, (_, position) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a dot is its position
            <Dot key={position} filled={position < entry.length} />
          ))}
        </Row>
        <AppText
          // A countdown would interrupt a screen reader every second.
          role={disabled ? 'timer' : 'alert'}
          variant="caption"
          tone={tone}
          style={MESSAGE}
        >
          {text}
        </AppText>
      </Box>
      <PinKeypad disabled={disabled} onPress={press} />
    </Box>
  )
}

function Dot({ filled }: { filled: boolean }) {
  const styles = useStyles()
  const ref = useRef<HTMLDivElement>(null)
  const wasFilled = useRef(filled)
  useEffect(() => {
    if (wasFilled.current === filled) return
    wasFilled.current = filled
    if (!prefersReducedMotion()) ref.current?.animate({ scale: [1, 1.25, 1] }, 140)
  }, [filled])
  return <Box ref={ref} style={[styles.dot, filled && styles.filled]} />
}

/** Shakes the element, and the device, at every new error text. */
function useErrorSignal(error: string | null | undefined): RefObject<HTMLDivElement | null> {
  const ref = useRef<HTMLDivElement>(null)
  const signalled = useRef<typeof error>('')
  useEffect(() => {
    if (signalled.current === error) return
    signalled.current = error
    if (!error) return
    refusal()
    if (!prefersReducedMotion()) ref.current?.animate(SHAKE, 270)
  }, [error])
  return ref
}

const SHAKE: Keyframe[] = [
  { transform: 'translateX(0)' },
  { transform: 'translateX(-10px)', offset: 50 / 270 },
  { transform: 'translateX(10px)', offset: 130 / 270 },
  { transform: 'translateX(-8px)', offset: 210 / 270 },
  { transform: 'translateX(0)' },
]

/** A phone on its side: the keypad stands beside the title instead of under it. */
export const LOW_WINDOW = '(max-height: 500px) and (min-width: 560px)'

const STANDING: Style = { alignItems: 'center', gap: 8 }
const LYING: Style = { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 24 }
const HEAD: Style = { alignItems: 'center', gap: 'clamp(6px, 1.4dvh, 12px)', maxWidth: '100%' }
const CENTERED: Style = { textAlign: 'center' }
const DOTS: Style = { gap: 14 }
// Two lines stay free for the message, so that the keypad never moves under the thumb.
const MESSAGE: Style = {
  textAlign: 'center',
  textWrap: 'balance',
  width: 300,
  maxWidth: '100%',
  minHeight: '2.25rem',
}

const useStyles = makeStyles(({ c, r }) => ({
  dot: {
    width: 16,
    height: 16,
    flexShrink: 0,
    borderRadius: Math.min(8, r.pill),
    border: `2px solid ${c.accent}`,
    transition: 'background-color 140ms',
  },
  filled: { backgroundColor: c.accent },
}))
