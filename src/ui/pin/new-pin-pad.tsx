import { useState } from 'react'
import { refuseNewPin } from '../../core/access/pin-rules'
import { useDatabase } from '../../core/database/database-context'
import type { TextKey } from '../../i18n/dictionaries'
import { useT } from '../../i18n/use-t'
import { PinPad } from './pin-pad'

interface NewPinPadProps {
  /** What the pad asks for first; then it asks to repeat that. */
  title: string
  /** Whose PIN it will be; this user may keep the old one. */
  ownUserId?: string
  /** Gets a PIN that passed the rules and was typed twice. */
  onChosen: (pin: string) => void | Promise<void>
}

/** Has a new PIN typed twice. */
export function NewPinPad({ title, ownUserId, onChosen }: NewPinPadProps) {
  const t = useT()
  const db = useDatabase()
  const [firstPin, setFirstPin] = useState<string | null>(null)
  const [message, setMessage] = useState<TextKey | null>(null)

  async function take(pin: string) {
    if (firstPin === null) {
      const refusal = await refuseNewPin(db, pin, ownUserId)
      setMessage(refusal && REFUSALS[refusal])
      if (!refusal) setFirstPin(pin)
    } else if (pin === firstPin) {
      await onChosen(pin)
    } else {
      setFirstPin(null)
      setMessage('onboarding.pinMismatch')
    }
  }

  return (
    <PinPad
      title={firstPin === null ? title : t('onboarding.confirmPin')}
      message={message && t(message)}
      messageTone="danger"
      resetKey={firstPin ?? 'create'}
      onComplete={take}
    />
  )
}

type Refusal = NonNullable<Awaited<ReturnType<typeof refuseNewPin>>>

const REFUSALS: Record<Refusal, TextKey> = {
  length: 'pin.weak.length',
  digits: 'pin.weak.digits',
  repeated: 'pin.weak.repeated',
  sequence: 'pin.weak.sequence',
  taken: 'staff.pinTaken',
}
