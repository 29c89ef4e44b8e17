import type { ReactNode } from 'react'
import type { Style } from '../../theme/style'
import { Rise } from '../motion/entrances'
import type { ArtKey } from '../pictures/art-keys'
import { Illustration } from '../pictures/illustration'
import { AppText } from '../text/app-text'

interface ResultViewProps {
  art: ArtKey
  title: string
  body?: string | undefined
  children?: ReactNode
  /** What to do next. */
  actions?: ReactNode
  /** "orange" draws in the warning colours. */
  tone?: string
  compact?: boolean
}

/** The outcome of a finished task. */
export function ResultView({ art, title, body, children, actions, tone, compact = false }: ResultViewProps) {
  return (
    <Rise style={[CENTERED, compact ? COMPACT : FULL]}>
      <Illustration art={art} size={compact ? 128 : 184} tone={tone} label={title} />
      <AppText as="h2" variant="heading" style={TEXT}>
        {title}
      </AppText>
      {body && (
        <AppText tone="secondary" style={TEXT}>
          {body}
        </AppText>
      )}
      {children}
      {actions}
    </Rise>
  )
}

const CENTERED: Style = { alignItems: 'center', justifyContent: 'center' }
const FULL: Style = { flex: 1, gap: 12, padding: 24 }
const COMPACT: Style = { gap: 8, padding: '12px 0' }
const TEXT: Style = { textAlign: 'center', maxWidth: 320, textWrap: 'balance' }
