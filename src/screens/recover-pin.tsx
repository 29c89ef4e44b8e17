/*
 * Lets the owner choose a new PIN after proving that they hold the recovery code. isProven decides
 * which of the two steps is shown: CodeStep sets it, and the idle watch clears it again. It lives
 * only in this component, so opening the screen anew starts with the code.
 */
import { useEffect, useState } from 'react'
import { watchIdleness } from '../core/access/idle-lock'
import { recoverOwnerPin } from '../core/access/recover-pin'
import { verifyRecoveryCode } from '../core/access/recovery-code'
import { useDatabase } from '../core/database/database-context'
import { useAppStore } from '../core/shop/app-store'
import { useT } from '../i18n/use-t'
import type { Style } from '../theme/style'
import { Button } from '../ui/controls/button'
import { useAction } from '../ui/controls/use-action'
import { TextField } from '../ui/fields/text-field'
import { Box } from '../ui/layout/box'
import { Screen } from '../ui/page/screen'
import { NewPinPad } from '../ui/pin/new-pin-pad'
import { AppText } from '../ui/text/app-text'

/** Lets the owner back in with the code that set-up showed once. */
export function RecoverPinScreen() {
  const t = useT()
  const db = useDatabase()
  const owner = useAppStore((state) => state.owner)
  // A setting of 0 must also fall back, hence || and not ??: 0 gives 5 minutes here, while 10
  // stays 10.
  const idleMinutes = useAppStore((state) => state.settings.idleLockMinutes) || IDLE_MINUTES
  const [isProven, setProven] = useState(false)
  // Whoever finds the phone next must not choose the owner's PIN.
  useEffect(
    () => (isProven ? watchIdleness(idleMinutes, () => setProven(false), { countsAway: true }) : undefined),
    [isProven, idleMinutes],
  )
  // Stands below the hooks because React needs the same hooks to run on each render.
  if (!owner) return null
  if (!isProven) return <CodeStep onProven={() => setProven(true)} />
  return (
    <Screen scroll edges={['bottom']}>
      <Box style={MIDDLE}>
        <NewPinPad
          title={t('recover.newPin')}
          ownUserId={owner.id}
          onChosen={(pin) => recoverOwnerPin(db, owner, pin)}
        />
      </Box>
    </Screen>
  )
}

function CodeStep({ onProven }: { onProven: () => void }) {
  const t = useT()
  const [code, setCode] = useState('')
  const [isWrong, setWrong] = useState(false)
  const check = useAction(async () => {
    // Reads the settings from the store at the moment of the check, not from an earlier render.
    const isRight = await verifyRecoveryCode(code, useAppStore.getState().settings)
    if (isRight) onProven()
    else setWrong(true)
  })
  // Blank input is never checked. The button is disabled for it, and the enter key, which bypasses
  // the button, tests it separately.
  const isEmpty = !code.trim()
  return (
    <Screen
      scroll
      edges={['bottom']}
      footer={<Button label={t('common.next')} disabled={isEmpty} action={check} />}
    >
      <AppText tone="secondary">{t('recover.body')}</AppText>
      <TextField
        label={t('recover.code')}
        placeholder={CODE_FORM}
        value={code}
        onChangeText={(text) => {
          setCode(text)
          // The error speaks of the code last checked, so it goes as soon as the text changes.
          setWrong(false)
        }}
        onSubmitEditing={() => void (isEmpty || check.run())}
        error={isWrong && t('recover.wrong')}
        autoCapitalize="characters"
        autoCorrect="off"
        autoComplete="off"
        spellCheck={false}
        enterKeyHint="next"
        style={CODE}
      />
    </Screen>
  )
}

/** Where the idle lock is off. */
const IDLE_MINUTES = 5
const CODE_FORM = 'ABCD-EFGH'

/**
 * The capitals are only how the text is drawn; the state keeps the letters as they were typed.
 */
const CODE: Style = { textTransform: 'uppercase', letterSpacing: 2 }
const MIDDLE: Style = { flex: 1, alignItems: 'center', justifyContent: 'center' }
