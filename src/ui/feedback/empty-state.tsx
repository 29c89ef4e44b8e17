import type { ReactNode } from 'react'
import type { Style } from '../../theme/style'
import { type ArtKey, artForIcon } from '../pictures/art-keys'
import type { IconName } from '../pictures/icon'
import { PicturedMessage } from './pictured-message'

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
    <PicturedMessage
      art={art ?? (icon ? artForIcon(icon) : 'empty')}
      size={compact ? 120 : 176}
      tone={tone}
      title={title}
      body={body}
      compactStyle={compact && COMPACT}
    >
      {action}
    </PicturedMessage>
  )
}

const COMPACT: Style = { gap: 8, padding: '16px 12px' }
