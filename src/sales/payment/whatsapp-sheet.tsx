/*
 * Lets the user look over a message and a phone number, then copy the text or open a chat with
 * both. The two fields are drafts held here: the number follows the stored customer until
 * something is typed, and the text starts as the given message. Neither draft is written back to
 * the customer.
 */
import { useState } from 'react'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { getCustomer } from '../../customers/customer-store'
import { openChat } from '../../customers/open-chat'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { Button } from '../../ui/controls/button'
import { useCopied } from '../../ui/controls/use-copied'
import { TextField } from '../../ui/fields/text-field'
import { Sheet } from '../../ui/overlays/sheet'
import { AppText } from '../../ui/text/app-text'

interface WhatsAppSheetProps {
  customerId: string | null
  message: string
  onClose: () => void
}

/** A prepared message, to look over and send. It is open for as long as it is drawn. */
export function WhatsAppSheet({ customerId, message, onClose }: WhatsAppSheetProps) {
  const t = useT()
  // Called without a customer too, since a hook cannot be skipped.
  const customer = useFocusLoad(getCustomer, customerId ?? '')
  // Null means untouched, which differs from emptied: a cleared field stays empty instead of
  // falling back to the customer's number.
  const [typedPhone, setPhone] = useState<string | null>(null)
  // Takes only the first message; a later change of the prop does not overwrite what was edited.
  const [text, setText] = useState(message)
  const [copied, copy] = useCopied()
  const phone = typedPhone ?? customer.data?.phone ?? ''

  return (
    <Sheet
      visible
      onClose={onClose}
      title={t('pay.waTitle')}
      footer={
        <>
          <Button
            label={t(copied ? 'pay.copied' : 'pay.copyMessage')}
            variant="secondary"
            onPress={() => copy('message', text)}
          />
          <Button
            label={t('pay.waSend')}
            icon="logo-whatsapp"
            disabled={!text.trim()}
            onPress={() => {
              // Only a blank text disables this button, so the number may still be empty here. The
              // sheet closes without waiting for the chat.
              openChat(phone, text)
              onClose()
            }}
          />
        </>
      }
    >
      <TextField
        label={t('pay.waPhone')}
        type="tel"
        autoComplete="tel"
        placeholder="08xx"
        value={phone}
        onChangeText={setPhone}
      />
      <AppText variant="caption" tone="muted" style={HINT}>
        {t('pay.waPhoneHint')}
      </AppText>
      <TextField multiline label={t('pay.waMessage')} value={text} onChangeText={setText} style={MESSAGE} />
    </Sheet>
  )
}

const HINT: Style = { marginTop: -8 }
const MESSAGE: Style = { minHeight: 200 }
