import type { Style } from '../../theme/style'
import { Box } from '../layout/box'
import { AppText, type AppTextProps } from './app-text'
import { useRefit } from './use-refit'

interface FitTextProps extends Omit<AppTextProps, 'children' | 'numberOfLines'> {
  text: string
  /** The smallest share of its size; a text that is still too long is cut. */
  minScale: number
}

/** One line that shrinks until it fits, for figures whose length nobody knows. */
export function FitText({ text, minScale, ...rest }: FitTextProps) {
  const frame = useRefit(text, (box) => shrinkToFit(box, minScale))
  return (
    <Box ref={frame} style={FRAME}>
      <AppText {...rest} numberOfLines={1}>
        {text}
      </AppText>
    </Box>
  )
}

function shrinkToFit(box: HTMLElement, minScale: number) {
  const line = box.firstElementChild
  if (!(line instanceof HTMLElement)) return
  // Exact widths: by the rounded ones of an element, half a pixel too much would cost the last digits.
  const letters = document.createRange()
  letters.selectNodeContents(line)
  const excess = () => letters.getBoundingClientRect().width / box.getBoundingClientRect().width
  line.style.fontSize = ''
  const full = Number.parseFloat(getComputedStyle(line).fontSize)
  let size = full
  // Letters do not shrink exactly in proportion, so the first guess may be a little too large.
  while (excess() > 1 && size > full * minScale) {
    size = Math.max(full * minScale, size * Math.min(0.98, 1 / excess()))
    line.style.fontSize = `${size}px`
  }
}

const FRAME: Style = { width: '100%' }
