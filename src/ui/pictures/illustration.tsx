import { type CSSProperties, lazy, type ReactNode, Suspense } from 'react'
import { useResolvedScheme, useTheme } from '../../theme/tokens'
import type { ArtKey } from './art-keys'
import { Backdrop } from './illustrations/parts'
import { error, welcome } from './illustrations/starting'

interface IllustrationProps {
  art: ArtKey
  /** Width; the height is four fifths of it. */
  size?: number
  /** "orange" draws in the warning colours, every other tone in the accent. */
  tone?: string
  /** What the picture says. Without it the picture is decoration. */
  label?: string
}

export function Illustration({ art, size = 176, tone, label }: IllustrationProps) {
  const theme = useTheme()
  const isDark = useResolvedScheme() === 'dark'
  const warns = tone === 'orange'
  const colors = {
    '--art-fg': warns ? theme.warning : theme.accent,
    '--art-soft': warns ? theme.warningSoft : theme.accentSoft,
    '--art-line': theme.border,
    '--art-grey': theme.surfaceHigh,
    '--art-card': theme.backgroundElement,
    '--art-ink': theme.textSecondary,
    '--art-shadow': theme.textMuted,
    '--art-rim': isDark ? RIM : 'none',
  }
  return (
    <svg
      viewBox="0 0 200 160"
      width={size}
      height={size * 0.8}
      style={{ display: 'block', flexShrink: 0, ...colors } as CSSProperties}
      strokeLinecap="round"
      strokeLinejoin="round"
      role="img"
      aria-label={label || undefined}
      aria-hidden={!label}
    >
      <Backdrop />
      {STARTING_ART[art] ?? (
        <Suspense fallback={null}>
          <LaterArt art={art} />
        </Suspense>
      )}
    </svg>
  )
}

// In the dark an outline is hardly lighter than its paper: a fine rim of light parts both from the ground.
const RIM = ['1px 0', '-1px 0', '0 1px', '0 -1px']
  .map((side) => `drop-shadow(${side} 0 var(--art-shadow))`)
  .join(' ')

const STARTING_ART: Partial<Record<ArtKey, ReactNode>> = { error, welcome }

// A picture that cannot be loaded must not take its page down with it.
const LaterArt = lazy(() => import('./illustrations/later').catch(() => ({ default: () => null })))
