import type { Style } from '../../theme/style'
import { AppText } from './app-text'

/** Says what went wrong, on the screen and to a screen reader. Draws nothing without a text. */
export function ErrorText({ text }: { text: string | null | undefined }) {
  if (!text) return null
  return (
    <AppText role="alert" variant="caption" tone="danger" style={LINE}>
      {text}
    </AppText>
  )
}

// In a `ButtonRow` it takes a line of its own.
const LINE: Style = { textAlign: 'center', gridColumn: '1 / -1' }
