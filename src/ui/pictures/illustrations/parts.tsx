// The hand in which all pictures are drawn: a canvas of 200 by 160, light from the upper left, outlines of
// 2.5, and the seven colours that the frame of the picture sets.

import type { ReactNode } from 'react'

export const FG = 'var(--art-fg)'
export const SOFT = 'var(--art-soft)'
export const LINE = 'var(--art-line)'
export const GRAY = 'var(--art-grey)'
export const CARD = 'var(--art-card)'
export const INK = 'var(--art-ink)'
const SHADOW = 'var(--art-shadow)'

export const TINT = { fill: FG, fillOpacity: 0.35 }
export const OUTLINED = { fill: CARD, stroke: LINE, strokeWidth: 2.5, style: { filter: 'var(--art-rim)' } }
/** On the side towards the light, and on the side away from it. */
export const LIT = { fill: '#fff', fillOpacity: 0.22 }
export const SHADED = { fill: '#000', fillOpacity: 0.12 }

export const stroked = (stroke: string, strokeWidth: number) => ({ fill: 'none', stroke, strokeWidth })

export function Backdrop() {
  return (
    <>
      <circle cx="100" cy="80" r="64" fill={SOFT} />
      <circle cx="28" cy="42" r="5" fill={FG} opacity="0.25" />
      <circle cx="174" cy="88" r="3.5" fill={FG} opacity="0.35" />
      <path d="M170 28v12M164 34h12" {...stroked(FG, 3)} opacity="0.4" />
      <ellipse cx="100" cy="142" rx="54" ry="7" fill={SHADOW} opacity="0.2" />
    </>
  )
}

/** Behind the subject of everything that is worth a cheer. */
export const CONFETTI = (
  <>
    <circle cx="52" cy="22" r="3" fill={FG} opacity="0.45" />
    <circle cx="182" cy="58" r="3" fill={INK} opacity="0.35" />
    <circle cx="20" cy="92" r="3.5" fill={FG} opacity="0.3" />
    <path d="M138 12l5-6M18 66l-6-4" {...stroked(FG, 3.5)} opacity="0.45" />
    <rect
      x="176"
      y="112"
      width="10"
      height="4"
      rx="2"
      fill={INK}
      opacity="0.3"
      transform="rotate(-24 181 114)"
    />
  </>
)

interface BarProps {
  x: number
  y: number
  width: number
  height?: number
  fill?: string
  fillOpacity?: number
}

/** A line of print, or anything else that is a rounded bar. */
export function Bar({ height = 6, fill = GRAY, ...place }: BarProps) {
  return <rect height={height} rx={height / 2} fill={fill} {...place} />
}

interface PaperProps {
  x: number
  y: number
  width: number
  height: number
  /** The torn edge at the foot of a till slip. */
  torn?: boolean
}

export function Paper({ x, y, width, height, torn }: PaperProps) {
  const outline = torn
    ? tornOutline(x, y, width, height)
    : `M${x + 8} ${y}h${width - 16}a8 8 0 0 1 8 8v${height - 16}a8 8 0 0 1-8 8h${16 - width}a8 8 0 0 1-8-8v${16 - height}a8 8 0 0 1 8-8Z`
  return (
    <>
      <path d={outline} fill={SHADOW} opacity="0.18" transform="translate(3 3)" />
      <path d={outline} {...OUTLINED} />
    </>
  )
}

function tornOutline(x: number, y: number, width: number, height: number): string {
  const teeth = Math.round(width / 14)
  const half = width / teeth / 2
  const edge = `l${-half} 7l${-half}-7`.repeat(teeth)
  return `M${x + 7} ${y}h${width - 14}a7 7 0 0 1 7 7v${height - 14}${edge}v${14 - height}a7 7 0 0 1 7-7Z`
}

/** It is done, and all is well. */
export function CheckBadge({ x, y, radius }: { x: number; y: number; radius: number }) {
  return (
    <Badge x={x} y={y} radius={radius}>
      <path
        d={`M${-0.44 * radius} ${0.04 * radius}l${0.3 * radius} ${0.3 * radius}l${0.6 * radius}${-0.64 * radius}`}
        {...stroked(CARD, Math.max(4, 0.28 * radius))}
      />
    </Badge>
  )
}

interface BadgeProps {
  x: number
  y: number
  radius: number
  children: ReactNode
}

/** A disc that lies on the subject, parted from it by a ring. */
export function Badge({ x, y, radius, children }: BadgeProps) {
  return (
    <g transform={`translate(${x} ${y})`}>
      <circle r={radius + 4} fill={CARD} />
      <circle r={radius} fill={FG} />
      {children}
    </g>
  )
}

/** Struck through. A gap parts the bar from the subject: the soft colour is too thin on dark to cover it. */
export function Struck({ children }: { children: ReactNode }) {
  return (
    <>
      <g style={GAP}>{children}</g>
      <path d="M60 42l84 84" {...stroked(INK, 7)} />
    </>
  )
}

const GAP = { clipPath: 'path("M31.4 0L200 168.6V0ZM0-4.6L164.6 160H0Z") view-box' }
