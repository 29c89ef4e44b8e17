import type { ComponentPropsWithRef, CSSProperties } from 'react'
import type { StyleInput } from '../../theme/style'
import { classNameOf } from './class-name'

interface BoxProps extends Omit<ComponentPropsWithRef<'div'>, 'style' | 'className'> {
  style?: StyleInput
  /** Only for values that change from frame to frame; everything else belongs into `style`. */
  frame?: CSSProperties
  /** What the box is in the page, where that is more than a box. */
  as?: 'div' | 'main' | 'header' | 'footer' | 'section' | 'nav'
}

/** The plain box of every layout: a column, as wide as its place. */
export function Box({ style, frame, as: Element = 'div', ...rest }: BoxProps) {
  return <Element {...rest} className={classNameOf(COLUMN, style)} style={frame} />
}

/** A box that lines its children up in a row. */
export function Row({ style, frame, as: Element = 'div', ...rest }: BoxProps) {
  return <Element {...rest} className={classNameOf(ROW, style)} style={frame} />
}

const COLUMN = { display: 'flex', flexDirection: 'column', minWidth: 0, boxSizing: 'border-box' } as const
const ROW = { ...COLUMN, flexDirection: 'row', alignItems: 'center' } as const
