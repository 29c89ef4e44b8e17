import { useEffect, useRef } from 'react'
import { useTermT } from '../../../i18n/use-t'
import { useIsLowPhone } from '../../../sales/payment/low-phone'
import { changeDraft, usePaymentDraft } from '../../../sales/payment/payment-draft'
import type { PaymentBlockProps } from '../../../sales/payment/payment-slots'
import type { Style } from '../../../theme/style'
import { SwitchRow } from '../../../ui/controls/switch-row'
import { MoneyField } from '../../../ui/fields/money-field'
import { TextField } from '../../../ui/fields/text-field'
import { Box } from '../../../ui/layout/box'

/** Whether the sale is delivered, where to, and for what fee. */
export function DeliveryBlock({ cart, address }: PaymentBlockProps) {
  const t = useTermT()
  const { isDelivered, fee, deliveryErrors: errors } = usePaymentDraft()
  const isLow = useIsLowPhone()
  const block = useRef<HTMLDivElement>(null)
  // The button that found the fault stands at the other end of the page.
  useEffect(() => {
    if (errors.address) block.current?.querySelector('textarea')?.focus()
  }, [errors])

  return (
    <Box ref={block} style={[BLOCK, isLow && TIGHT_ABOVE, isLow && !isDelivered && TIGHT_BELOW]}>
      <SwitchRow
        label={t('agen.deliver')}
        body={t('agen.deliverBody')}
        value={isDelivered}
        onChange={(isOn) => changeDraft({ isDelivered: isOn, deliveryErrors: {} })}
      />
      {isDelivered && (
        <>
          <TextField
            multiline
            label={t('agen.address')}
            value={address}
            error={errors.address && !address.trim() && t('field.required')}
            onChangeText={(text) =>
              changeDraft({ address: { text, typedFor: cart.customerId }, deliveryErrors: {} })
            }
          />
          <MoneyField
            label={t('agen.fee')}
            hint={t('common.optional')}
            value={fee}
            error={errors.fee && t('agen.feeInvalid')}
            onChangeValue={(digits) =>
              changeDraft({ fee: digits, ...(errors.fee && { deliveryErrors: {} }) })
            }
          />
        </>
      )}
    </Box>
  )
}

const BLOCK: Style = { gap: 12 }
// The switch gives the air around its texts to the last row of the cash pad.
const TIGHT_ABOVE: Style = { marginTop: -10 }
const TIGHT_BELOW: Style = { marginBottom: -12 }
