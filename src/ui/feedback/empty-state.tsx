import type { ReactNode } from 'react'
import type { Style } from '../../theme/style'
import { Rise } from '../motion/entrances'
import { type ArtKey, artForIcon } from '../pictures/art-keys'
import type { IconName } from '../pictures/icon'
import { Illustration } from '../pictures/illustration'
import { AppText } from '../text/app-text'

interface EmptyStateProps {
  art?: ArtKey
  /** Finds a fitting picture where none is named. */
  icon?: IconName
  title: string
  body?: string | undefined
  /** What to do about it: a `Button`, as a rule. */
  action?: ReactNode
  /** "orange" draws in the warning colours. */
  tone?: string
  /** For use inside a card or a section. */
  compact?: boolean
}

/** Stands where a list has nothing to show. */
export function EmptyState({ art, icon, title, body, action, tone, compact = false }: EmptyStateProps) {
  return (
    <Rise style={[CENTERED, compact ? COMPACT : FULL]}>
      <Illustration
        art={art ?? (icon ? artForIcon(icon) : 'empty')}
        size={compact ? 120 : 176}
        tone={tone}
        label={title}
      />
      <AppText as="h2" variant="heading" style={TEXT}>
        {title}
      </AppText>
      {body && (
        <AppText tone="secondary" style={TEXT}>
          {body}
        </AppText>
      )}
      {action}
    </Rise>
  )
}

const CENTERED: Style = { alignItems: 'center', justifyContent: 'center' }
const FULL: Style = { flex: 1, gap: 12, padding: 24 }
const COMPACT: Style = { gap: 8, padding: '16px 12px' }
const TEXT: Style = { textAlign: 'center', maxWidth: 320, textWrap: 'balance' }
