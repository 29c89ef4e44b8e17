import { utf8Decode, utf8Encode } from '../core/format/text-encoding'

/**
 * The digits that WhatsApp knows a number by: "0812…" is 62812…; null for none. Without a "+" a number is Indonesian.
 */
export function normalizeWhatsAppNumber(phone: string | null | undefined): string | null {
  const digits = (phone ?? '').replace(/[^0-9]/g, '')
  const isAbroad = /^\D*\+/.test(phone ?? '') && /^(?!0|62)\d{8,15}$/.test(digits)
  if (isAbroad) return digits
  const number = digits.startsWith('8') ? `62${digits}` : digits.replace(/^0/, '62')
  return /^62\d{8,13}$/.test(number) ? number : null
}

/** A link to a chat with the message written; null without a usable number. */
export function whatsappUrl(phone: string | null | undefined, message: string): string | null {
  return normalizeWhatsAppNumber(phone) && whatsappShareUrl(phone, message)
}

/** The same link, which lets the user choose the chat where the number is of no use. */
export function whatsappShareUrl(phone: string | null | undefined, message: string): string {
  // A name that was cut inside an emoji leaves half a character, which no link can hold.
  const text = utf8Decode(utf8Encode(message))
  return `https://wa.me/${normalizeWhatsAppNumber(phone) ?? ''}?text=${encodeURIComponent(text)}`
}

interface KasbonReminder {
  customerName: string
  shopName: string
  /** The formatted debt. */
  amountText: string
}

/** For a debt that is not due yet. */
export function reminderMessage({ customerName, shopName, amountText }: KasbonReminder): string {
  return (
    `Halo ${customerName}, ini pengingat dari ${shopName}. Kasbon Anda saat ini ${amountText}. ` +
    'Mohon dilunasi bila sudah ada rezeki ya. Terima kasih 🙏'
  )
}

export function overdueMessage({
  customerName,
  shopName,
  amountText,
  days,
}: KasbonReminder & { days: number }): string {
  const state = days > 0 ? `sudah lewat jatuh tempo ${days} hari` : 'sudah jatuh tempo'
  return (
    `Halo ${customerName}, ini dari ${shopName}. Kasbon Anda ${amountText} ${state}. ` +
    'Mohon segera dilunasi ya. Jika sudah membayar, abaikan pesan ini. Terima kasih 🙏'
  )
}

/** How a message begins, with or without a name. */
export function greeting(customerName: string | null | undefined): string {
  const name = customerName?.trim()
  return name ? `Halo ${name},` : 'Halo,'
}
