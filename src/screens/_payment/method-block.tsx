/*
 * Draws the choice of how to pay: a heading line with the switch to a split payment, and below it
 * a radio group with one chip per entry of PAYMENT_METHODS. The choice is not kept here. Both the
 * switch and the chips write to the payment draft through changeDraft, and the current values
 * arrive as props. The rest is layout: base styles come first, those for a low phone go over them
 * and those for a tight phone come last, so the order in each style array decides which value
 * wins.
 */
import { PAYMENT_METHODS, type PaymentMethod } from '../../core/shop/payment-methods'
import { useT } from '../../i18n/use-t'
import { useIsLowPhone, useIsTightPhone } from '../../sales/payment/low-phone'
import { changeDraft, type PaymentDraft } from '../../sales/payment/payment-draft'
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
  // A split dims and disables the chips but leaves the chosen method as it is, because the switch
  // passes only isSplit. With KASBON the switch is not rendered, so another method has to be
  // chosen before a split can be started here.
  const t = useT()
  const isLow = useIsLowPhone()
  const isTight = useIsTightPhone()
  return (
    <Box style={[BLOCK, isLow && LOW_BLOCK, isTight && HIGHER]}>
      {/* On one line, so that a phone shows the whole cash pad without scrolling. */}
      <Row style={[HEAD, isTight && TIGHT_HEAD]}>
        <AppText variant="label">{t('payment.method')}</AppText>
        {method !== 'KASBON' && (
          <PressableScale
            role="switch"
            aria-checked={isSplit}
            aria-description={t('split.body')}
            onPress={() => changeDraft({ isSplit: !isSplit })}
            style={[SWITCH, isTight && OVER_THE_EDGES]}
          >
            <AppText tone="secondary">{t('split.toggle')}</AppText>
            <Toggle value={isSplit} />
          </PressableScale>
        )}
      </Row>
      {isSplit && (
        <AppText variant="caption" tone="secondary" style={isLow && ABOVE_CHIPS}>
          {t('split.body')}
        </AppText>
      )}
      <Box
        role="radiogroup"
        aria-label={t('payment.method')}
        onKeyDown={chooseByArrows}
        style={[CHIPS, isLow && ONE_ROW, isSplit && DIMMED]}
      >
        {PAYMENT_METHODS.map((known) => (
          <MethodChip key={known} method={known} isChosen={known === method} disabled={isSplit} />
        ))}
      </Box>
    </Box>
  )
}

/**
 * Only the chosen chip has tabIndex 0, so Tab stops once at the group, and the arrow keys are left
 * to chooseByArrows on the radiogroup around it. Pressing a chip passes only its method to the
 * draft.
 */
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
  const isLow = useIsLowPhone()
  const isTight = useIsTightPhone()
  // Some themes want capitals. The string itself is changed, so it must be translated first.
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
      style={[
        styles.chip,
        isLow && STACKED,
        isTight && LOWER,
        colorStyle(fg),
        isChosen && { backgroundColor: bg, borderColor: fg },
      ]}
    >
      <Icon name={icon} size={isLow ? 18 : 22} />
      <AppText
        variant="label"
        numberOfLines={1}
        style={[isLow ? SMALL_LABEL : LABEL, isChosen && colorStyle(fg)]}
      >
        {upper ? label.toUpperCase() : label}
      </AppText>
      {isChosen && <Icon name="checkmark-circle" size={isLow ? 14 : 18} style={isLow && IN_THE_CORNER} />}
    </PressableScale>
  )
}

const BLOCK: Style = { gap: 4, marginTop: -6 }
const HEAD: Style = { gap: 12, minHeight: 44, justifyContent: 'space-between' }
const SWITCH: Style = { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44 }
/**
 * Two equal columns; ONE_ROW replaces them with four on a low phone, where a fifth method would
 * wrap onto a second line.
 */
const CHIPS: Style = { display: 'grid', gridTemplateColumns: '1fr 1fr', gap: 8 }
const DIMMED: Style = { opacity: 0.35 }
const LABEL: Style = { flex: 1 }
const LOW_BLOCK: Style = { gap: 0, marginTop: -8 }
/**
 * Has to follow LOW_BLOCK in the style array: on a phone that is both low and tight, -6 then wins
 * over -8.
 */
const HIGHER: Style = { marginTop: -6 }
// The touch area of the switch reaches into the air around the line.
const TIGHT_HEAD: Style = { minHeight: 36 }
/**
 * The switch keeps its height of 44, but 4 less above and 4 less below leave it 36 in the layout,
 * exactly the minHeight of TIGHT_HEAD.
 */
const OVER_THE_EDGES: Style = { marginBlock: -4 }
const ABOVE_CHIPS: Style = { marginBottom: 4 }
const ONE_ROW: Style = { gridTemplateColumns: 'repeat(4, 1fr)', gap: 4 }
/**
 * Puts the icon above the label. The relative position is what IN_THE_CORNER is measured from;
 * without it the check mark would leave its chip.
 */
const STACKED: Style = {
  position: 'relative',
  flexDirection: 'column',
  justifyContent: 'center',
  gap: 0,
  minHeight: 46,
  paddingInline: 2,
}
const LOWER: Style = { minHeight: 44 }
/**
 * No flex here, unlike LABEL: in a column it would stretch the text in height instead of width.
 */
const SMALL_LABEL: Style = { fontSize: 13, maxWidth: '100%' }
const IN_THE_CORNER: Style = { position: 'absolute', top: 4, right: 6 }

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
