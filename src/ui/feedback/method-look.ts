import type { ToneName } from '../../theme/colors/tones'
import type { IconName } from '../pictures/icon'

interface MethodLook {
  icon: IconName
  tone: ToneName
}

/** How a payment method is drawn wherever it shows. */
export function methodLook(method?: string | null): MethodLook {
  switch (method) {
    case 'CASH':
      return { icon: 'cash-outline', tone: 'green' }
    case 'QRIS_STATIC':
      return { icon: 'qr-code-outline', tone: 'pink' }
    case 'TRANSFER':
      return { icon: 'swap-horizontal-outline', tone: 'blue' }
    case 'KASBON':
      return { icon: 'book-outline', tone: 'amber' }
    default:
      return { icon: 'ellipsis-horizontal', tone: 'slate' }
  }
}
