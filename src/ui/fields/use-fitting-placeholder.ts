import type { Style } from '../../theme/style'
import { useRefit } from '../text/use-refit'

const MIN_SCALE = 0.7

/** For the `::placeholder` of a field whose frame has the `ref` of `useFittingPlaceholder`. */
export const FITTING_PLACEHOLDER: Style = {
  fontSize: 'calc(1em * var(--placeholder-scale, 1))',
  // Smaller letters stay on the baseline of the large ones, and would sit low in the field.
  translate: '0 calc((var(--placeholder-scale, 1) - 1) * 0.5em)',
}

/** The `ref` of a field's frame: a placeholder that is longer than the field shrinks until it can be read whole. */
export const useFittingPlaceholder = (placeholder: string | undefined) =>
  useRefit(placeholder, fitPlaceholder)

let ruler: CanvasRenderingContext2D | null = null

function fitPlaceholder(frame: HTMLElement) {
  const input = frame.querySelector('input')
  if (!input?.placeholder) return
  ruler ??= document.createElement('canvas').getContext('2d')
  if (!ruler) return
  const { fontWeight, fontSize, fontFamily, wordSpacing, paddingLeft, paddingRight } = getComputedStyle(input)
  ruler.font = `${fontWeight} ${fontSize} ${fontFamily}`
  ruler.wordSpacing = wordSpacing
  const room = input.clientWidth - Number.parseFloat(paddingLeft) - Number.parseFloat(paddingRight)
  const share = room / ruler.measureText(input.placeholder).width
  // Letters do not shrink exactly in proportion.
  const scale = share >= 1 ? 1 : Math.max(MIN_SCALE, share * 0.96)
  frame.style.setProperty('--placeholder-scale', String(scale))
}
