import { createContext, use } from 'react'
import { useMediaQuery } from '../../platform/media-query'

/**
 * How far the blocks of the payment page close up, so that a phone shows the amount, the whole cash pad and the
 * button together: `low` ones stand closer, and of a `tight` page each shows one line until it is tapped.
 */
type PaymentFit = 'ample' | 'low' | 'tight'

export const PaymentFitContext = createContext<PaymentFit>('ample')

export const useIsLowPhone = () => use(PaymentFitContext) !== 'ample'
export const useIsTightPhone = () => use(PaymentFitContext) === 'tight'

/**
 * What the window leaves the payment page. `above` is how high, at their full size, the blocks over the cash pad
 * are that not every sale has: a notice, a member, a delivery.
 */
export function usePaymentFit(above: number): { isOneColumn: boolean; fit: PaymentFit } {
  const isOneColumn = useMediaQuery('(max-width: 723px)')
  const isLow = useMediaQuery(`(max-height: ${above > 0 ? 980 : 820}px)`)
  const isTight = useMediaQuery(`(max-height: ${HEIGHT_OF_PLAIN_SALE + above}px)`) && above > 0
  return { isOneColumn, fit: !isOneColumn || !isLow ? 'ample' : isTight ? 'tight' : 'low' }
}

const HEIGHT_OF_PLAIN_SALE = 600
