import { useEffect, useRef, useState } from 'react'
import { formatRupiah } from '../../../core/format/money'
import { joinPresent } from '../../../core/format/words'
import { useTermT } from '../../../i18n/use-t'
import { useMediaQuery } from '../../../platform/media-query'
import { useIsLowPhone, useIsTightPhone } from '../../../sales/payment/low-phone'
import { changeDraft, usePaymentDraft } from '../../../sales/payment/payment-draft'
import type { PaymentBlockProps } from '../../../sales/payment/payment-slots'
import type { Style } from '../../../theme/style'
import { Button } from '../../../ui/controls/button'
import { PressableScale } from '../../../ui/controls/pressable-scale'
import { SwitchRow, Toggle } from '../../../ui/controls/switch-row'
import { MoneyField } from '../../../ui/fields/money-field'
import { TextField } from '../../../ui/fields/text-field'
import { Box, Row } from '../../../ui/layout/box'
import { Icon } from '../../../ui/pictures/icon'
import { AppText } from '../../../ui/text/app-text'

/** Whether the sale is delivered, where to, and for what fee. */
export function DeliveryBlock(props: PaymentBlockProps) {
  const t = useTermT()
  const { isDelivered, deliveryErrors: errors } = usePaymentDraft()
  const isLow = useIsLowPhone()
  const isTight = useIsTightPhone()
  // On a small phone the fields push the cash pad out of sight. Asked only once: the keyboard makes any phone low.
  const [folds] = useState(useMediaQuery('(max-width: 723px) and (max-height: 780px)'))
  const [isOpen, setOpen] = useState(false)
  const block = useRef<HTMLDivElement>(null)
  // The button that found the fault stands at the other end of the page.
  useEffect(() => {
    if (errors.address || errors.fee) setOpen(true)
    if (errors.address && isOpen) block.current?.querySelector('textarea')?.focus()
  }, [errors, isOpen])

  const setDelivered = (isOn: boolean) => {
    changeDraft({ isDelivered: isOn, deliveryErrors: {} })
    setOpen(isOn)
  }
  if (folds && isDelivered && !isOpen) {
    return <DeliveryLine {...props} onPress={() => setOpen(true)} onCancel={() => setDelivered(false)} />
  }
  return (
    <Box ref={block} style={[BLOCK, isLow && TIGHT_ABOVE, isLow && (isDelivered ? AIR_BELOW : TIGHT_BELOW)]}>
      <SwitchRow
        label={t('agen.deliver')}
        {...(!isTight && { body: t('agen.deliverBody') })}
        value={isDelivered}
        onChange={setDelivered}
      />
      {isDelivered && <DeliveryFields {...props} />}
      {isDelivered && folds && (
        <Button label={t('common.save')} variant="secondary" onPress={() => setOpen(false)} />
      )}
    </Box>
  )
}

interface DeliveryLineProps extends PaymentBlockProps {
  onPress: () => void
  onCancel: () => void
}

/** What the fields hold, on one line that leads to them. */
function DeliveryLine({ address, onPress, onCancel }: DeliveryLineProps) {
  const t = useTermT()
  const fee = Number(usePaymentDraft((draft) => draft.fee))
  return (
    <Row style={LINE}>
      <PressableScale onPress={onPress} style={TEXTS}>
        <AppText variant="label">{t('agen.deliver')}</AppText>
        <Row style={WHERE}>
          <Icon name="create-outline" size={14} />
          <AppText variant="caption" tone="secondary" numberOfLines={1}>
            {joinPresent([address.trim() || t('agen.address'), fee > 0 && formatRupiah(fee)])}
          </AppText>
        </Row>
      </PressableScale>
      <PressableScale
        role="switch"
        aria-checked
        aria-label={t('agen.deliver')}
        hitSlop={6}
        onPress={onCancel}
      >
        <Toggle value />
      </PressableScale>
    </Row>
  )
}

function DeliveryFields({ cart, address }: PaymentBlockProps) {
  const t = useTermT()
  const { fee, deliveryErrors: errors } = usePaymentDraft()
  return (
    <>
      <TextField
        multiline
        // A customer may have one already.
        autoFocus={!cart.customerId && !address}
        label={t('agen.address')}
        value={address}
        error={errors.address && !address.trim() && t('field.required')}
        onChangeText={(text) =>
          changeDraft({ address: { text, typedFor: cart.customerId }, deliveryErrors: {} })
        }
        style={ONE_LINE}
      />
      <MoneyField
        label={t('agen.fee')}
        hint={t('common.optional')}
        value={fee}
        error={errors.fee && t('agen.feeInvalid')}
        onChangeValue={(digits) => changeDraft({ fee: digits, ...(errors.fee && { deliveryErrors: {} }) })}
      />
    </>
  )
}

const BLOCK: Style = { gap: 12 }
// The switch gives the air around its texts to the last row of the cash pad.
const TIGHT_ABOVE: Style = { marginTop: -10 }
const TIGHT_BELOW: Style = { marginBottom: -12 }
// The last field keeps clear of the switch under it.
const AIR_BELOW: Style = { paddingBottom: 8 }
const LINE: Style = { gap: 12 }
const TEXTS: Style = { flex: 1 }
const WHERE: Style = { gap: 4 }
// It grows with what is typed, and leaves the payment methods under it in sight.
const ONE_LINE: Style = { minHeight: 48 }
