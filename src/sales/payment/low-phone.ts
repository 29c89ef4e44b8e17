import { createContext, use, useCallback, useState } from 'react'
import { flushSync } from 'react-dom'
import { useMediaQuery } from '../../platform/media-query'

/**
 * How far the blocks of the payment page close up, so that a phone shows the amount, the whole cash pad and the
 * button together: `low` ones stand closer, and of a `tight` page each shows one line until it is tapped.
 */
type PaymentFit = 'ample' | 'low' | 'tight'

const FITS: readonly PaymentFit[] = ['ample', 'low', 'tight']

export const PaymentFitContext = createContext<PaymentFit>('ample')

export const useIsLowPhone = () => use(PaymentFitContext) !== 'ample'
export const useIsTightPhone = () => use(PaymentFitContext) === 'tight'

/**
 * Closes the page up no further than it must to show the whole cash pad, if it has one. `above` is the `ref` of all
 * that stands over the pad: whenever that or the window changes its height, the page tries again, before it is painted.
 */
export function usePaymentFit(hasPad: boolean) {
  const isOneColumn = useMediaQuery('(max-width: 723px)')
  const [fit, setFit] = useState(fitted.fit)

  const above = useCallback(
    (blocks: HTMLElement | null) => {
      const page = blocks?.closest('main')
      const content = page?.firstElementChild
      if (!blocks || !page || !content || !isOneColumn || !hasPad) return undefined
      const refit = () => {
        const [height, room] = [blocks.offsetHeight, page.clientHeight]
        if (height === fitted.height && room === fitted.room) return
        // What is unfolded on a tight page pushes the pad down, and must not fold again under the finger.
        if (fitted.fit === 'tight' && height > fitted.height && room <= fitted.room) return
        for (const next of FITS) {
          flushSync(() => setFit(next))
          fitted = { fit: next, height: blocks.offsetHeight, room: page.clientHeight }
          if (content.clientHeight <= page.clientHeight) return
        }
      }
      const observer = new ResizeObserver(refit)
      observer.observe(blocks)
      observer.observe(page)
      return () => observer.disconnect()
    },
    [isOneColumn, hasPad],
  )
  return { isOneColumn, fit: isOneColumn ? fit : 'ample', above }
}

/** Where the page was last fitted, by the heights of `above` and the window: the next sale is mostly as high. */
let fitted: { fit: PaymentFit; height: number; room: number } = { fit: 'ample', height: 0, room: 0 }
