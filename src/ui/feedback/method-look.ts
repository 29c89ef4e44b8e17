/*
 * Maps a payment method to the icon and tone it is drawn with, and gives anything else a neutral
 * look.
 */
import { PAYMENT_METHODS, type PaymentMethod } from '../../core/shop/payment-methods'
import type { ToneName } from '../../theme/colors/tones'
import type { IconName } from '../pictures/icon'

interface MethodLook {
  icon: IconName
  tone: ToneName
}

/**
 * The `Record` type demands an entry for each payment method, so a new one does not compile
 * without its look.
 */
const LOOKS: Readonly<Record<PaymentMethod, MethodLook>> = {
  CASH: { icon: 'cash-outline', tone: 'green' },
  QRIS_STATIC: { icon: 'qr-code-outline', tone: 'pink' },
  TRANSFER: { icon: 'swap-horizontal-outline', tone: 'blue' },
  KASBON: { icon: 'book-outline', tone: 'amber' },
}

/** How a payment method is drawn wherever it shows. */
export function methodLook(method?: string | null): MethodLook {
  // Looking the name up narrows a plain string to `PaymentMethod`; null, undefined and unknown
  // names find nothing and get the fallback.
  const known = PAYMENT_METHODS.find((name) => name === method)
  return known ? LOOKS[known] : { icon: 'ellipsis-horizontal', tone: 'slate' }
}
