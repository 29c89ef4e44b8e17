import type { Style } from '../../theme/style'

const styles = new Map<string, Style>()

/** The style of a text colour that a caller chose. The same colour is the same style. */
export function colorStyle(color: string | undefined): Style | null {
  if (!color) return null
  let style = styles.get(color)
  if (!style) {
    style = { color }
    styles.set(color, style)
  }
  return style
}
