import type { CSSProperties } from 'react'
import type { Style, StyleInput } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { classNameOf } from '../layout/class-name'

interface SkeletonProps {
  width?: CSSProperties['width']
  height?: number
  radius?: number
  style?: StyleInput
}

/** Stands where a text, a picture or a card is about to be. */
export function Skeleton({ width = '100%', height = 16, radius = 8, style }: SkeletonProps) {
  const styles = useStyles()
  return (
    <div
      aria-hidden="true"
      className={classNameOf(styles.block, style)}
      style={{ width, height, borderRadius: radius }}
    >
      <div className={classNameOf(styles.band)} />
    </div>
  )
}

/** A block that breathes while a larger area loads. */
export function Breathe({ style }: { style?: StyleInput }) {
  return <div aria-hidden="true" className={classNameOf(BREATHING, style)} />
}

const BREATHING: Style = { opacity: 0.8, animation: 'breathe 700ms ease-in-out infinite alternate' }

const useStyles = makeStyles(({ c }) => ({
  block: { overflow: 'hidden', flexShrink: 0, containerType: 'inline-size', backgroundColor: c.surfaceHigh },
  // Invisible except while it moves, so that a system without motion shows a plain block.
  band: {
    width: '60%',
    minWidth: 60,
    height: '100%',
    opacity: 0,
    backgroundImage: `linear-gradient(90deg, transparent, ${c.backgroundElement}, transparent)`,
    animation: 'sweep 1200ms ease-in-out infinite',
  },
}))
