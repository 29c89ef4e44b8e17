import type { ReactNode } from 'react'
import type { Style } from '../../theme/style'
import { useIsTypingLow } from '../layout/use-is-typing-low'
import { Rise } from '../motion/entrances'
import type { ArtKey } from '../pictures/art-keys'
import { Illustration } from '../pictures/illustration'
import { AppText } from '../text/app-text'

interface PicturedMessageProps {
  art: ArtKey
  size: number
  tone: string | undefined
  title: string
  body: string | undefined
  /** Without it, the message fills the room that there is. */
  compactStyle: Style | false
  children: ReactNode
}

/** What `EmptyState` and `ResultView` are drawn with. */
export function PicturedMessage({
  art,
  size,
  tone,
  title,
  body,
  compactStyle,
  children,
}: PicturedMessageProps) {
  // Above the keyboard the words are all that there is room for.
  const isTypingLow = useIsTypingLow()
  return (
    <Rise style={[CENTERED, compactStyle || FULL]}>
      {!isTypingLow && <Illustration art={art} size={size} tone={tone} label={title} />}
      <AppText as="h2" variant="heading" style={TEXT}>
        {title}
      </AppText>
      {body && (
        <AppText tone="secondary" style={TEXT}>
          {body}
        </AppText>
      )}
      {children}
    </Rise>
  )
}

const CENTERED: Style = { alignItems: 'center', justifyContent: 'center' }
const FULL: Style = { flex: 1, gap: 12, padding: 24 }
const TEXT: Style = { textAlign: 'center', maxWidth: 320, textWrap: 'balance' }
