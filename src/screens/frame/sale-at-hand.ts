import { useEffect } from 'react'
import { preloadScreen } from './route-page'
import { preloadSlots } from './slots'

/** For a page that takes money: the first sale of the day must show its change as quickly as the others. */
export function useSaleAtHand(): void {
  useEffect(() => {
    preloadScreen('sale/[id]')
    preloadSlots('saleDone')
  }, [])
}
