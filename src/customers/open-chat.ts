import { openLink, openWhatsAppLink } from '../platform/open-link'
import { whatsappShareUrl } from './whatsapp'

/** Opens WhatsApp with the message written. Without a usable number, the user chooses the chat there. */
export function openChat(phone: string | null | undefined, message: string): void {
  openLink(whatsappShareUrl(phone, message))
}

/** The same after a write or a load, when the tap may have lapsed. */
export async function openChatAfterWork(phone: string | null | undefined, message: string): Promise<void> {
  await openWhatsAppLink(whatsappShareUrl(phone, message))
}
