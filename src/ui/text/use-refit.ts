import { type RefObject, useEffectEvent, useLayoutEffect, useRef } from 'react'
import { usePosTheme } from '../../theme/tokens'

/** Runs `fit` on the element whenever its texts may need other room: a new `content`, size, look or face. */
export function useRefit(
  content: unknown,
  fit: (box: HTMLElement) => void,
): RefObject<HTMLDivElement | null> {
  const ref = useRef<HTMLDivElement>(null)
  const { font } = usePosTheme()
  const onChange = useEffectEvent(fit)
  // biome-ignore lint/correctness/useExhaustiveDependencies: another text or face has another length
  useLayoutEffect(() => {
    const box = ref.current
    if (!box) return
    const refit = () => onChange(box)
    const observer = new ResizeObserver(refit)
    observer.observe(box)
    // A face that arrives late has other widths.
    document.fonts.addEventListener('loadingdone', refit)
    return () => {
      observer.disconnect()
      document.fonts.removeEventListener('loadingdone', refit)
    }
  }, [content, font])
  return ref
}
