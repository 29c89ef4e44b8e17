import { useT } from '../../i18n/use-t'
import { changeDraft, type PaymentDraft } from '../../sales/payment/payment-draft'
import { PAYMENT_METHODS, type PaymentMethod } from '../../sales/payment/tendering'
import type { Style } from '../../theme/style'
import { makeStyles, usePosTheme } from '../../theme/tokens'
import { chooseByArrows } from '../../ui/controls/choose-by-arrows'
import { PressableScale } from '../../ui/controls/pressable-scale'
import { Toggle } from '../../ui/controls/switch-row'
import { methodLook } from '../../ui/feedback/method-look'
import { Box, Row } from '../../ui/layout/box'
import { colorStyle } from '../../ui/layout/color-style'
import { useTonePair } from '../../ui/layout/tone'
import { Icon } from '../../ui/pictures/icon'
import { AppText } from '../../ui/text/app-text'

/** One way to pay, or the switch to several. Credit takes no part in a split. */
export function MethodBlock({ method, isSplit }: Pick<PaymentDraft, 'method' | 'isSplit'>) {
  const t = useT()
  return (
    <Box style={BLOCK}>
      {/* On one line, so that a phone shows the whole cash pad without scrolling. */}
      <Row style={HEAD}>
        <AppText variant="label">{t('payment.method')}</AppText>
        {method !== 'KASBON' && (
          <PressableScale
            role="switch"
            aria-checked={isSplit}
            aria-description={t('split.body')}
            onPress={() => changeDraft({ isSplit: !isSplit })}
            style={SWITCH}
          >
            <AppText tone="secondary">{t('split.toggle')}</AppText>
            <Toggle value={isSplit} />
          </PressableScale>
        )}
      </Row>
      {isSplit && (
        <AppText variant="caption" tone="secondary">
          {t('split.body')}
        </AppText>
      )}
      <Box
        role="radiogroup"
        aria-label={t('payment.method')}
        onKeyDown={chooseByArrows}
        style={[CHIPS, isSplit && DIMMED]}
      >
        {PAYMENT_METHODS.map((known) => (
          <MethodChip key={known} method={known} isChosen={known === method} disabled={isSplit} />
        ))}
      </Box>
    </Box>
  )
}

function MethodChip({
  method,
  isChosen,
  disabled,
}: {
  method: PaymentMethod
  isChosen: boolean
  disabled: boolean
}) {
  const t = useT()
  const styles = useStyles()
  const { upper } = usePosTheme().font
  const { icon, tone } = methodLook(method)
  const { fg, bg } = useTonePair(tone)
  const label = t(`payment.${method}`)
  return (
    <PressableScale
      role="radio"
      aria-checked={isChosen}
      tabIndex={isChosen ? 0 : -1}
      disabled={disabled}
      onPress={() => changeDraft({ method })}
      style={[styles.chip, colorStyle(fg), isChosen && { backgroundColor: bg, borderColor: fg }]}
    >
      <Icon name={icon} size={22} />
      <AppText variant="label" numberOfLines={1} style={[LABEL, isChosen && colorStyle(fg)]}>
        {upper ? label.toUpperCase() : label}
      </AppText>
      {isChosen && <Icon name="checkmark-circle" size={18} />}
    </PressableScale>
  )
}

const BLOCK: Style = { gap: 4, marginTop: -6 }
const HEAD: Style = { gap: 12, minHeight: 44, justifyContent: 'space-between' }
const SWITCH: Style = { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44 }
const CHIPS: Style = { display: 'grid', gridTemplateColumns: '1fr 1fr', gap: 8 }
const DIMMED: Style = { opacity: 0.35 }
const LABEL: Style = { flex: 1 }

const useStyles = makeStyles(({ c, r, look }) => ({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: look.touch,
    paddingInline: 12,
    borderRadius: r.md,
    borderWidth: 1.5,
    borderColor: c.border,
    backgroundColor: c.backgroundElement,
  },
}))
