/*
 * Leads through shop, owner, PIN and recovery code in turn, keeping the answers here so that going
 * back a step loses none of them. The steps only report what was entered; the last one gets the
 * `finish` action, which writes everything in one call and then hands owner and settings to the
 * app store.
 */
import { useLayoutEffect, useState } from 'react'
import { newRecoveryCode } from '../core/access/recovery-code'
import { useDatabase } from '../core/database/database-context'
import { isSameValue } from '../core/database/same-value'
import { DEFAULT_BOOKING_MODE } from '../core/edition/booking-mode'
import { hasFeature } from '../core/edition/features'
import { useAppStore } from '../core/shop/app-store'
import { completeOnboarding } from '../core/shop/complete-onboarding'
import { coverTappedSpot } from '../platform/double-tap'
import { useAction } from '../ui/controls/use-action'
import { useUnsaved } from '../ui/fields/use-unsaved'
import { OwnerStep, PinStep, RecoveryStep, type SetupAnswers, ShopStep } from './_onboarding/onboarding-steps'

/** Sets a new shop up. Nothing is written before the last button. */
export function OnboardingScreen() {
  const db = useDatabase()
  const finishOnboarding = useAppStore((state) => state.finishOnboarding)
  const [step, setStep] = useState<'shop' | 'owner' | 'pin' | 'recovery'>('shop')
  // The steps have their buttons in the same place, as pages do.
  // biome-ignore lint/correctness/useExhaustiveDependencies: each step is another page
  useLayoutEffect(coverTappedSpot, [step])
  const [answers, setAnswers] = useState(NO_ANSWERS)
  useUnsaved(!isSameValue(answers, NO_ANSWERS))
  // Kept apart from the answers, so it is not among the props of the steps and does not count as
  // an unsaved change.
  const [pin, setPin] = useState('')
  // One code for the whole set-up: the owner may have written it down before a failed attempt.
  const [recoveryCode] = useState(newRecoveryCode)
  const change = (changed: Partial<SetupAnswers>) => setAnswers({ ...answers, ...changed })

  const finish = useAction(async () => {
    const { bookingMode, ...texts } = answers
    // The booking mode is sent only where the edition has services; elsewhere the spread of
    // `false` adds no key at all.
    const input = { ...texts, pin, recoveryCode, ...(hasFeature('services') && { bookingMode }) }
    const { owner, settings } = await completeOnboarding(db, input)
    // Comes after the write: if `completeOnboarding` throws, the store is untouched, and another
    // attempt uses the same answers, PIN and code.
    finishOnboarding(owner, settings)
  })

  switch (step) {
    case 'shop':
      return <ShopStep answers={answers} onChange={change} onNext={() => setStep('owner')} />
    case 'owner':
      return (
        <OwnerStep
          answers={answers}
          onChange={change}
          onNext={() => setStep('pin')}
          onBack={() => setStep('shop')}
        />
      )
    case 'pin':
      return (
        <PinStep
          onChosen={(chosen) => {
            setPin(chosen)
            setStep('recovery')
          }}
          onBack={() => setStep('owner')}
        />
      )
    case 'recovery':
      return <RecoveryStep code={recoveryCode} finish={finish} />
  }
}

const NO_ANSWERS: SetupAnswers = {
  shopName: '',
  shopPhone: '',
  shopAddress: '',
  ownerName: '',
  bookingMode: DEFAULT_BOOKING_MODE,
}
