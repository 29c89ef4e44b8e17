import { type ReactNode, useState } from 'react'
import { IDLE_LOCK_OPTIONS } from '../../core/access/idle-lock'
import { type AppUser, updatePin, verifyPin } from '../../core/access/user-store'
import { useDatabase } from '../../core/database/database-context'
import { useAppStore } from '../../core/shop/app-store'
import { AUTO_LOCK_OPTIONS } from '../../core/shop/settings-store'
import type { TextKey } from '../../i18n/dictionaries'
import { useT } from '../../i18n/use-t'
import { useKeepChoice } from '../../settings/keep-choice'
import type { Style } from '../../theme/style'
import { Button } from '../../ui/controls/button'
import { ChipGroup } from '../../ui/controls/chips'
import { Box } from '../../ui/layout/box'
import { FormSection, Screen } from '../../ui/page/screen'
import { NewPinPad } from '../../ui/pin/new-pin-pad'
import { PinPad } from '../../ui/pin/pin-pad'
import { AppText } from '../../ui/text/app-text'
import { ErrorText } from '../../ui/text/error-text'

type Step = 'menu' | 'current' | 'new'

/** Changes the owner's PIN and says when the app locks by itself. */
export function SecurityScreen() {
  const owner = useAppStore((state) => state.owner)
  const [step, setStep] = useState<Step>('menu')
  const [wasChanged, setWasChanged] = useState(false)
  if (!owner) return null
  if (step === 'menu') {
    return (
      <LockSettings
        wasChanged={wasChanged}
        onChangePin={() => {
          setWasChanged(false)
          setStep('current')
        }}
      />
    )
  }
  return (
    <PinChange
      owner={owner}
      isProven={step === 'new'}
      onProven={() => setStep('new')}
      onCancel={() => setStep('menu')}
      onChanged={() => {
        setWasChanged(true)
        setStep('menu')
      }}
    />
  )
}

function LockSettings({ wasChanged, onChangePin }: { wasChanged: boolean; onChangePin: () => void }) {
  const t = useT()
  const { autoLockMinutes, idleLockMinutes } = useAppStore((state) => state.settings)
  const { keep, error } = useKeepChoice()
  const labelled = (options: readonly number[], zero: TextKey) =>
    options.map((count) => ({
      value: count,
      label: count === 0 ? t(zero) : t('security.minutes', { count }),
    }))
  return (
    <Screen scroll edges={['bottom']}>
      <Section title={t('security.changePin')}>
        {wasChanged && (
          <AppText tone="success" role="status">
            {t('security.pinChanged')}
          </AppText>
        )}
        <Button variant="secondary" label={t('security.changePin')} onPress={onChangePin} />
      </Section>
      <Section title={t('security.autoLock')} body={t('security.autoLockBody')}>
        <ChipGroup
          label={t('security.autoLock')}
          options={labelled(AUTO_LOCK_OPTIONS, 'security.never')}
          value={autoLockMinutes}
          onChange={(minutes) => keep({ autoLockMinutes: minutes })}
        />
      </Section>
      <Section title={t('security.idleLock')} body={t('security.idleLockBody')}>
        <ChipGroup
          label={t('security.idleLock')}
          options={labelled(IDLE_LOCK_OPTIONS, 'security.off')}
          value={idleLockMinutes}
          onChange={(minutes) => keep({ idleLockMinutes: minutes })}
        />
      </Section>
      <ErrorText text={error} />
    </Screen>
  )
}

function Section({ title, body, children }: { title: string; body?: string; children: ReactNode }) {
  return (
    <FormSection>
      <AppText as="h2" variant="heading">
        {title}
      </AppText>
      {body && (
        <AppText variant="caption" tone="secondary">
          {body}
        </AppText>
      )}
      {children}
    </FormSection>
  )
}

interface PinChangeProps {
  owner: AppUser
  isProven: boolean
  onProven: () => void
  onCancel: () => void
  onChanged: () => void
}

function PinChange({ owner, isProven, onProven, onCancel, onChanged }: PinChangeProps) {
  const t = useT()
  const db = useDatabase()
  const [isWrong, setIsWrong] = useState(false)

  async function check(pin: string) {
    const isRight = await verifyPin(db, owner.id, pin)
    setIsWrong(!isRight)
    if (isRight) onProven()
  }
  async function change(pin: string) {
    await updatePin(db, owner.id, pin)
    onChanged()
  }
  return (
    <Screen
      edges={['bottom']}
      footer={<Button variant="ghost" label={t('common.cancel')} onPress={onCancel} />}
    >
      <Box style={MIDDLE}>
        {isProven ? (
          <NewPinPad title={t('recover.newPin')} ownUserId={owner.id} onChosen={change} />
        ) : (
          <PinPad
            title={t('security.currentPin')}
            message={isWrong ? t('pin.incorrect') : null}
            messageTone="danger"
            onComplete={check}
          />
        )}
      </Box>
    </Screen>
  )
}

const MIDDLE: Style = { flex: 1, justifyContent: 'center' }
