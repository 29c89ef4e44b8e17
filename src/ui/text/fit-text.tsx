import { useLayoutEffect, useRef } from 'react'
import type { Style } from '../../theme/style'
import { usePosTheme } from '../../theme/tokens'
import { Box } from '../layout/box'
import { AppText, type AppTextProps } from './app-text'

interface FitTextProps extends Omit<AppTextProps, 'children' | 'numberOfLines'> {
  text: string
  /** The smallest share of its size; a text that is still too long is cut. */
  minScale: number
}

/** One line that shrinks until it fits, for figures whose length nobody knows. */
export function FitText({ text, minScale, ...rest }: FitTextProps) {
  const frame = useRef<HTMLDivElement>(null)
  const { font } = usePosTheme()
  // biome-ignore lint/correctness/useExhaustiveDependencies: another text or face has another length
  useLayoutEffect(() => {
    const box = frame.current
    const line = box?.firstElementChild
    if (!box || !(line instanceof HTMLElement)) return
    // Exact widths: by the rounded ones of an element, half a pixel too much would cost the last digits.
    const letters = document.createRange()
    letters.selectNodeContents(line)
    const excess = () => letters.getBoundingClientRect().width / box.getBoundingClientRect().width
    const fit = () => {
      line.style.fontSize = ''
      const full = Number.parseFloat(getComputedStyle(line).fontSize)
      let size = full
      // Letters do not shrink exactly in proportion, so the first guess may be a little too large.
      while (excess() > 1 && size > full * minScale) {
        size = Math.max(full * minScale, size * Math.min(0.98, 1 / excess()))
        line.style.fontSize = `${size}px`
      }
    }
    const observer = new ResizeObserver(fit)
    observer.observe(box)
    // A face that arrives late has other widths.
    document.fonts.addEventListener('loadingdone', fit)
    return () => {
      observer.disconnect()
      document.fonts.removeEventListener('loadingdone', fit)
    }
  }, [text, minScale, font])
  return (
    <Box ref={frame} style={FRAME}>
      <AppText {...rest} numberOfLines={1}>
        {text}
      </AppText>
    </Box>
  )
}

const FRAME: Style = { width: '100%' }
