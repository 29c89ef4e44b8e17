import { type ReactNode, useLayoutEffect, useState } from 'react'
import { usePage } from '../../platform/navigation/page'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Box } from '../layout/box'
import { CONTENT_MAX_WIDTH, WIDE_MAX_WIDTH } from '../layout/layout'
import { Scroller } from '../layout/scroller'
import { ownFormOf } from '../layout/typed-into'
import { useFieldTypedLow } from '../layout/use-is-typing-low'
import { usePageLook } from './page-areas'
import { useScrollReport } from './page-header-store'
import { showFieldTypedInto } from './use-field-in-sight'

interface ScreenProps {
  children?: ReactNode
  /** Scrolls the content. A page with a list of its own leaves it out and clears `padded`. */
  scroll?: boolean
  /** Stays in sight below the content: as a rule the page's main button. */
  footer?: ReactNode
  /** Above the content: the `TabHeader` of a tab. */
  header?: ReactNode
  /** Space around and between the children of a page that does not scroll. */
  padded?: boolean
  /** Without the centred column. */
  fullWidth?: boolean
  /** The edges of the window kept clear of the system's bars. A stacked page keeps only the bottom one. */
  edges?: readonly ('top' | 'bottom')[]
  /** Draws a heavy page only once it has slid in. */
  defer?: boolean
}

/** The frame of every page. */
export function Screen({
  children,
  scroll = false,
  footer,
  header,
  padded = true,
  fullWidth = false,
  edges = BOTH_EDGES,
  defer = false,
}: ScreenProps) {
  const styles = useStyles()
  const page = usePage()
  const { isWide } = usePageLook()
  const reportScroll = useScrollReport()
  const [isReady, setReady] = useState(!defer || page.settled)
  if (page.settled && !isReady) setReady(true)
  // Above the keyboard there is room for the page's main button or for that of the form which is being filled in.
  const isOwnFormTyped = ownFormOf(useFieldTypedLow()) !== null
  useLayoutEffect(() => {
    if (isOwnFormTyped) showFieldTypedInto()
  }, [isOwnFormTyped])

  const column = fullWidth ? null : isWide ? WIDE_COLUMN : COLUMN
  const safeArea = [edges.includes('top') && !header && TOP_EDGE, edges.includes('bottom') && BOTTOM_EDGE]
  return (
    <Box data-page style={[styles.page, safeArea]}>
      {header}
      {!isReady && <Box style={FILLING} />}
      {isReady && (
        <Scroller as="main" onScroll={reportScroll} style={[FILLING, SCROLLING]}>
          <Box style={[CONTENT, column, (scroll || padded) && PADDED, !scroll && HELD]}>{children}</Box>
        </Scroller>
      )}
      {isReady && footer && (
        <Box as="footer" style={[styles.footer, isOwnFormTyped && GONE]}>
          <Box data-footer style={[FOOTER, !fullWidth && COLUMN]}>
            {footer}
          </Box>
        </Box>
      )}
    </Box>
  )
}

/** The card in which a form groups its fields. */
export function FormSection({ children }: { children: ReactNode }) {
  return <Box style={useStyles().section}>{children}</Box>
}

const BOTH_EDGES = ['top', 'bottom'] as const
const TOP_EDGE: Style = { paddingTop: 'env(safe-area-inset-top)' }
const BOTTOM_EDGE: Style = { paddingBottom: 'env(safe-area-inset-bottom)' }

const FILLING: Style = { flex: 1, minHeight: 0 }
const SCROLLING: Style = {
  display: 'block',
  overflowY: 'auto',
  overscrollBehavior: 'contain',
  scrollPaddingBlock: 12,
}
const CONTENT: Style = { minHeight: '100%', width: '100%', marginInline: 'auto' }
// A list inside takes the height that is there; what needs more can still be scrolled to. What floats over
// the list, such as a `Fab`, keeps clear of the footer and the system's bars.
const HELD: Style = { height: '100%', position: 'relative' }
const PADDED: Style = { padding: 16, gap: 16 }
const COLUMN: Style = { maxWidth: CONTENT_MAX_WIDTH }
const WIDE_COLUMN: Style = { maxWidth: WIDE_MAX_WIDTH }
const GONE: Style = { display: 'none' }
const FOOTER: Style = { width: '100%', marginInline: 'auto', padding: '12px 16px 16px', gap: 8 }

const useStyles = makeStyles(({ c, r }) => ({
  page: { flex: 1, minHeight: 0, height: '100%', backgroundColor: c.background },
  footer: {
    flexShrink: 0,
    borderTopWidth: 1,
    borderTopStyle: 'solid',
    borderTopColor: c.cardBorder,
    backgroundColor: c.background,
  },
  section: {
    backgroundColor: c.backgroundElement,
    borderRadius: r.lg,
    borderWidth: 1,
    borderStyle: 'solid',
    borderColor: c.cardBorder,
    padding: 16,
    gap: 12,
  },
}))
