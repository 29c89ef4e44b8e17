/*
 * Draws the four screens of the setup: shop, owner, PIN and recovery code. They keep no answers
 * and do not decide which screen comes next; values and callbacks come from whoever renders them,
 * and typing is reported back at once. The first two check their one required name before they
 * call onNext, the third hands on the chosen PIN, and the last runs an action passed in. Step
 * gives them a shared frame with pills and footer, and sets the focus.
 */
import { type ReactNode, useEffect, useId, useRef } from 'react'
import type { BookingMode } from '../../core/edition/booking-mode'
import { hasFeature } from '../../core/edition/features'
import { useNavigate } from '../../core/routes/navigate'
import { useT } from '../../i18n/use-t'
import { useMediaQuery } from '../../platform/media-query'
import { useSystemBack } from '../../platform/use-system-back'
import { BookingModePicker } from '../../settings/booking-mode-picker'
import { textSize } from '../../theme/fonts'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Button } from '../../ui/controls/button'
import type { Action } from '../../ui/controls/use-action'
import { TextField } from '../../ui/fields/text-field'
import { useFormCheck } from '../../ui/fields/use-form-check'
import { Box, Row } from '../../ui/layout/box'
import { Rise } from '../../ui/motion/entrances'
import { Screen } from '../../ui/page/screen'
import { Illustration } from '../../ui/pictures/illustration'
import { NewPinPad } from '../../ui/pin/new-pin-pad'
import { AppText } from '../../ui/text/app-text'
import { ErrorText } from '../../ui/text/error-text'
import { StepPills } from './step-pills'
import { WelcomeCard } from './welcome-card'

/**
 * The fields show these values directly, so text survives a step back only as long as the parent
 * keeps it.
 */
export interface SetupAnswers {
  shopName: string
  shopPhone: string
  shopAddress: string
  ownerName: string
  bookingMode: BookingMode
}

interface FormStepProps {
  answers: SetupAnswers
  /**
   * Receives just the fields that changed, such as { shopPhone }, so the parent must merge them
   * into the answers, not replace them.
   */
  onChange: (changed: Partial<SetupAnswers>) => void
  onNext: () => void
}

export function ShopStep({ answers, onChange, onNext }: FormStepProps) {
  const t = useT()
  const navigate = useNavigate()
  // Enter moves from the name to the phone through this ref, and from there to the address by its
  // id.
  const phone = useRef<HTMLInputElement>(null)
  const addressId = useId()
  // Only the shop name is required. A name of spaces trims to an empty string and gets the error
  // text; a filled one gives false, which means no error.
  const form = useFormCheck({ shopName: !answers.shopName.trim() && t('field.required') })
  const next = () => {
    if (form.check()) onNext()
  }
  // Above the keyboard the footer has no room for so long a text.
  const isLow = useMediaQuery('(max-height: 480px)')
  // Placed in one of two spots: in the footer, or at the end of the scrolling content when the
  // window is at most 480 pixels high. There it goes without BUTTON, whose flex values are for the
  // footer's row.
  const restore = (
    <Button
      label={t('restore.fromOnboarding')}
      variant="ghost"
      onPress={() => navigate.push('restore')}
      style={!isLow && BUTTON}
    />
  )
  return (
    <Step
      number={1}
      footer={
        <>
          <Button label={t('common.next')} onPress={next} style={BUTTON} />
          {!isLow && restore}
        </>
      }
    >
      <WelcomeCard />
      <Box style={HEAD}>
        <AppText variant="heading" as="h2">
          {t('onboarding.shopTitle')}
        </AppText>
        <AppText variant="caption" tone="secondary">
          {t('onboarding.shopBody')}
        </AppText>
      </Box>
      <TextField
        label={t('field.shopName')}
        placeholder={t('field.shopNamePlaceholder')}
        value={answers.shopName}
        onChangeText={(shopName) => onChange({ shopName })}
        onSubmitEditing={() => phone.current?.focus()}
        error={form.errors.shopName}
        autoCapitalize="words"
        autoComplete="organization"
        enterKeyHint="next"
      />
      <TextField
        ref={phone}
        label={t('field.phone')}
        hint={t('common.optional')}
        value={answers.shopPhone}
        onChangeText={(shopPhone) => onChange({ shopPhone })}
        onSubmitEditing={() => document.getElementById(addressId)?.focus()}
        type="tel"
        autoComplete="tel"
        enterKeyHint="next"
      />
      <TextField
        id={addressId}
        label={t('field.address')}
        hint={t('common.optional')}
        value={answers.shopAddress}
        onChangeText={(shopAddress) => onChange({ shopAddress })}
        multiline
        autoComplete="street-address"
      />
      {hasFeature('services') && (
        <>
          <Box style={HEAD}>
            <AppText variant="heading" as="h2">
              {t('booking.mode.title')}
            </AppText>
            <AppText variant="caption" tone="secondary">
              {t('booking.mode.body')}
            </AppText>
          </Box>
          <BookingModePicker
            value={answers.bookingMode}
            onChange={(bookingMode) => onChange({ bookingMode })}
          />
        </>
      )}
      {isLow && restore}
    </Step>
  )
}

export function OwnerStep({ answers, onChange, onNext, onBack }: FormStepProps & { onBack: () => void }) {
  const t = useT()
  // The system's back and the Back button run the same callback, so both lead to the same place.
  useSystemBack(onBack)
  const form = useFormCheck({ ownerName: !answers.ownerName.trim() && t('field.required') })
  const next = () => {
    if (form.check()) onNext()
  }
  return (
    <Step
      number={2}
      footer={
        <>
          <Button label={t('common.next')} onPress={next} style={BUTTON} />
          <Button label={t('common.back')} variant="ghost" onPress={onBack} style={BUTTON} />
        </>
      }
    >
      <Box style={HEAD}>
        <AppText variant="title" as="h1">
          {t('onboarding.ownerTitle')}
        </AppText>
        <AppText tone="secondary">{t('onboarding.ownerBody')}</AppText>
      </Box>
      <TextField
        label={t('field.ownerName')}
        placeholder={t('field.ownerNamePlaceholder')}
        value={answers.ownerName}
        onChangeText={(ownerName) => onChange({ ownerName })}
        onSubmitEditing={next}
        error={form.errors.ownerName}
        autoCapitalize="words"
        autoComplete="name"
        autoFocus
        enterKeyHint="next"
      />
    </Step>
  )
}

/**
 * There is no Next button here: the pad reports the PIN through onChosen, so that callback has to
 * move the setup on.
 */
export function PinStep({ onChosen, onBack }: { onChosen: (pin: string) => void; onBack: () => void }) {
  const t = useT()
  useSystemBack(onBack)
  return (
    <Step
      number={3}
      footer={<Button label={t('common.back')} variant="ghost" onPress={onBack} style={BUTTON} />}
    >
      <Box style={MIDDLE}>
        <NewPinPad title={t('onboarding.createPin')} onChosen={onChosen} />
      </Box>
    </Step>
  )
}

/**
 * The action belongs to the parent. While it runs the button shows that it is loading, and a
 * failure puts its text in the footer, with the code still on screen for another try.
 */
export function RecoveryStep({ code, finish }: { code: string; finish: Action }) {
  const t = useT()
  // The code must not be lost to a slip of the thumb.
  useSystemBack(stay)
  // The picture would push the code out of sight.
  const isSmall = useMediaQuery('(max-height: 640px)')
  const styles = useStyles()
  return (
    <Step
      number={4}
      footer={
        <>
          <ErrorText text={finish.error} />
          <Button
            label={t('onboarding.recoveryConfirm')}
            loading={finish.busy}
            style={BUTTON}
            onPress={() => void finish.run()}
          />
        </>
      }
    >
      <Box style={HEAD}>
        <AppText variant="title" as="h1">
          {t('onboarding.recoveryTitle')}
        </AppText>
        <AppText tone="secondary">{t('onboarding.recoveryBody')}</AppText>
      </Box>
      <Box style={MIDDLE}>
        {!isSmall && <Illustration art="saved" size={144} label={t('onboarding.recoveryTitle')} />}
        <Box style={styles.codeBox}>
          <AppText variant="display" selectable style={styles.code}>
            {code}
          </AppText>
        </Box>
      </Box>
    </Step>
  )
}

interface StepProps {
  number: number
  /**
   * Laid out in a reversed row, so the main button must come first among the children.
   */
  footer: ReactNode
  children: ReactNode
}

function Step({ number, footer, children }: StepProps) {
  const ref = useRef<HTMLDivElement>(null)
  // The button that led here is gone: a screen reader goes on at the top of the new step.
  useEffect(() => {
    // Effects run after the children are mounted, so a field with autoFocus, as in the owner step,
    // may already have the focus and then keeps it. Otherwise the box takes it, which a div can do
    // only because of its tabIndex. The empty dependency list is enough, as the steps are
    // different components and each mounts a Step of its own.
    const step = ref.current
    if (!step?.contains(document.activeElement)) step?.focus({ preventScroll: true })
  }, [])
  return (
    <Screen scroll footer={<Row style={FOOTER}>{footer}</Row>}>
      <Box ref={ref} tabIndex={-1} style={STEP}>
        <StepPills step={number} total={4} />
        <Rise style={BODY}>{children}</Rise>
      </Box>
    </Screen>
  )
}

const stay = () => {}

// Side by side where there is room, else the main button above the other one.
const FOOTER: Style = { flexFlow: 'row-reverse wrap', gap: 8 }
/**
 * Two buttons of 300 pixels and the gap of 8 need 608 pixels to share a row. With less they wrap,
 * and each grows to the full width. The variable --footer-button can set another basis.
 */
const BUTTON: Style = { flex: '1 1 var(--footer-button, 300px)' }
const BODY: Style = { flex: 1, gap: 16 }
const STEP: Style = { ...BODY, outline: 'none' }
const HEAD: Style = { gap: 4 }
const MIDDLE: Style = { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 24 }

/**
 * At a width of 320 pixels, 9.5vw is 30.4 pixels, which caps the code's size there. userSelect
 * makes one click select the whole code for copying.
 */
const useStyles = makeStyles(({ c, r, bw, fs }) => ({
  code: {
    // On one line, also with large type on a small phone.
    fontSize: `min(${textSize(fs.display)}, 9.5vw)`,
    whiteSpace: 'nowrap',
    letterSpacing: 4,
    userSelect: 'all',
  },
  codeBox: {
    maxWidth: '100%',
    padding: 20,
    borderRadius: r.lg,
    border: `${Math.max(2, bw.hair)}px dashed ${c.accent}`,
    backgroundColor: c.accentSoft,
  },
}))
