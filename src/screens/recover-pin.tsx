import { useState } from 'react'
import { useAppStore } from '../core/app-store'
import { useDatabase } from '../core/database-context'
import { recoverOwnerPin } from '../core/recover-pin'
import { verifyRecoveryCode } from '../core/recovery-code'
import { useT } from '../i18n/use-t'
import type { Style } from '../theme/style'
import { AppText } from '../ui/app-text'
import { Box } from '../ui/box'
import { Button } from '../ui/button'
import { NewPinPad } from '../ui/new-pin-pad'
import { Screen } from '../ui/screen'
import { TextField } from '../ui/text-field'
import { useAction } from '../ui/use-action'

/** Lets the owner back in with the code that set-up showed once. */
export function RecoverPinScreen() {
  const t = useT()
  const db = useDatabase()
  const owner = useAppStore((state) => state.owner)
  const [isProven, setProven] = useState(false)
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
    const isRight = await verifyRecoveryCode(code, useAppStore.getState().settings)
    if (isRight) onProven()
    else setWrong(true)
  })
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

const CODE_FORM = 'ABCD-EFGH'

const CODE: Style = { textTransform: 'uppercase', letterSpacing: 2 }
const MIDDLE: Style = { flex: 1, alignItems: 'center', justifyContent: 'center' }
