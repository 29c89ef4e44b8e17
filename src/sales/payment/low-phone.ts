import { useMediaQuery } from '../../platform/media-query'

/** One column, and too low for the cash pad under blocks of their full size: they all move closer. */
export function useIsLowPhone(): boolean {
  return useMediaQuery('(max-height: 820px) and (max-width: 723px)')
}
