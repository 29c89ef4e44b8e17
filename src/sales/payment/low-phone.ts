import { createContext, use } from 'react'
import { useMediaQuery } from '../../platform/media-query'

/** One column, and too low for the cash pad under blocks of their full size: they all move closer. */
export const LowPhone = createContext(false)

export const useIsLowPhone = () => use(LowPhone)

/**
 * What the window leaves the payment page. `isCrowded` says that more than the amount and the methods stands
 * above the cash pad: a member, a notice, a delivery.
 */
export function usePaymentRoom(isCrowded: boolean): { isOneColumn: boolean; isLow: boolean } {
  const isOneColumn = useMediaQuery('(max-width: 723px)')
  const isLow = useMediaQuery('(max-height: 820px)')
  const isLowForMore = useMediaQuery('(max-height: 980px)')
  return { isOneColumn, isLow: isOneColumn && (isCrowded ? isLowForMore : isLow) }
}
