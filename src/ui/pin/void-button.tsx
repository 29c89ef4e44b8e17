/*
 * A press only opens the PIN prompt; the action runs with the typed reason once the owner's PIN
 * was right. The prompt waits for that run and closes when its promise resolves, while the
 * action's error text stands above the button.
 */
import { useState } from 'react'
import { Button } from '../controls/button'
import type { Action } from '../controls/use-action'
import { TextField } from '../fields/text-field'
import { ErrorText } from '../text/error-text'
import { PinConfirm } from './pin-prompt'

interface VoidButtonProps {
  label: string
  message: string
  reasonLabel: string
  action: Action<[reason: string]>
}

/** Takes a booked record back, once the owner has given their PIN and perhaps a reason. */
export function VoidButton({ label, message, reasonLabel, action }: VoidButtonProps) {
  const [isAsking, setAsking] = useState(false)
  // Lives outside the prompt, so cancelling keeps the typed text; left empty, it is passed on as
  // ''.
  const [reason, setReason] = useState('')
  return (
    <>
      <ErrorText text={action.error} />
      <Button label={label} variant="danger" onPress={() => setAsking(true)} />
      <PinConfirm
        visible={isAsking}
        title={label}
        message={message}
        onConfirmed={() => action.run(reason).then(() => setAsking(false))}
        onCancel={() => setAsking(false)}
      >
        <TextField label={reasonLabel} autoComplete="off" value={reason} onChangeText={setReason} />
      </PinConfirm>
    </>
  )
}
