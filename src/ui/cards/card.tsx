import { Fragment, isValidElement, type ReactNode } from 'react'
import type { Style, StyleInput } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Box } from '../layout/box'
import { shownChildren } from '../layout/shown-children'
import { Divider } from './divider'
import { SectionTitle } from './section-title'

/** The colour of the edge of something that is chosen or needs attention. */
export type Outline = 'accent' | 'success' | 'warning' | 'danger' | 'teal'

interface CardProps {
  title?: string | undefined
  outline?: Outline | false | undefined
  /** Draws a line between the children. */
  divided?: boolean
  /**
   * It has fields and a button of its own: whoever types into it sees the button too, above the keyboard, and whoever
   * listens hears the title, which tells its fields from those of the page.
   */
  isForm?: boolean
  style?: StyleInput
  children: ReactNode
}

/** What belongs together, in a column on a surface of its own. */
export function Card({ title, outline, divided = false, isForm, style, children }: CardProps) {
  const styles = useCardStyles()
  const group = isForm && title ? { role: 'group', 'aria-label': title } : null
  return (
    <Box data-own-form={isForm} {...group} style={[styles.card, COLUMN, outline && styles[outline], style]}>
      {title && <SectionTitle title={title} />}
      {divided
        ? shownChildren(children).map((child, index) => (
            <Fragment key={isValidElement(child) ? child.key : index}>
              {index > 0 && <Divider />}
              {child}
            </Fragment>
          ))
        : children}
    </Box>
  )
}

const COLUMN: Style = { gap: 12 }

/** The surface of a card and its outlines, for a card that is tapped or laid out in another way. */
export const useCardStyles = makeStyles(({ c, r, bw, card }) => {
  // Where cards have no border the edge is drawn inside: a card that is chosen keeps its lines and its height.
  const outline = (color: string): Style =>
    bw.hair > 0
      ? { borderColor: color }
      : { boxShadow: [`inset 0 0 0 1px ${color}`, card.boxShadow].filter(Boolean).join(', ') }
  return {
    card: { ...card, borderRadius: r.lg, padding: 16, flexShrink: 0 },
    accent: outline(c.accent),
    success: outline(c.success),
    warning: outline(c.warning),
    danger: outline(c.danger),
    teal: outline(c.teal),
  }
})
