import type { ReactNode } from 'react'
import type { Style } from '../../theme/style'
import type { ArtKey } from '../pictures/art-keys'
import { PicturedMessage } from './pictured-message'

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
    <PicturedMessage
      art={art}
      size={compact ? 128 : 184}
      tone={tone}
      title={title}
      body={body}
      compactStyle={compact && COMPACT}
    >
      {children}
      {actions}
    </PicturedMessage>
  )
}

const COMPACT: Style = { gap: 8, padding: '12px 0' }
