/*
 * Draws a button with a message line below it. The link is built at each render: if there is one,
 * a press opens it, and if not, the press only sets the flag that brings up the line.
 */
import { useState } from 'react'
import { useT } from '../i18n/use-t'
import { openLink } from '../platform/open-link'
import { Button } from '../ui/controls/button'
import { MessageLine } from '../ui/feedback/notice'
import { whatsappUrl } from './whatsapp'

interface WhatsAppButtonProps {
  label: string
  phone: string | null
  message: string
}

/** Opens a customer's chat with the message written, or says that their number is missing. */
export function WhatsAppButton({ label, phone, message }: WhatsAppButtonProps) {
  const t = useT()
  // The flag is never reset, but the line also requires a missing link, so it goes away once a
  // usable number arrives.
  const [wasPressed, setPressed] = useState(false)
  const url = whatsappUrl(phone, message)
  return (
    <>
      <Button
        label={label}
        variant="secondary"
        icon="logo-whatsapp"
        onPress={() => (url ? openLink(url) : setPressed(true))}
      />
      <MessageLine message={wasPressed && !url && { tone: 'danger', text: t('customer.noPhone') }} />
    </>
  )
}
