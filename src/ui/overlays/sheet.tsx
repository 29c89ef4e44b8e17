import { type ReactNode, useRef } from 'react'
import { useT } from '../../i18n/use-t'
import type { Style, StyleInput } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { PressableScale } from '../controls/pressable-scale'
import { Box, Row } from '../layout/box'
import { Scroller } from '../layout/scroller'
import { useLayout } from '../layout/use-layout'
import { Icon } from '../pictures/icon'
import { AppText } from '../text/app-text'
import { Dialog } from './dialog'
import { useDragDown } from './use-drag-down'

interface SheetProps {
  visible: boolean
  /** Asked for by the cross, Back, Escape and a tap beside the sheet; the caller then clears `visible`. */
  onClose: () => void
  /** Keeps it open. It sees by itself when one of its buttons is at work. */
  busy?: boolean
  title: string
  /** Under the title: a text, or something of the caller's such as a price. */
  subtitle?: ReactNode
  children: ReactNode
  /** Stays in sight below the part that scrolls. */
  footer?: ReactNode
  /** Laid over the part that scrolls. */
  style?: StyleInput
}

/** A choice or a small form over the page: at the bottom of a phone, in the middle of a wide window. */
export function Sheet({ visible, onClose, busy, title, subtitle, children, footer, style }: SheetProps) {
  const t = useT()
  const styles = useStyles()
  const { wide } = useLayout()
  const frame = useSheetFrame()
  const head = useRef<HTMLDivElement>(null)
  // The same way as Escape, so that the dialog can refuse it.
  const askToClose = () => head.current?.closest('dialog')?.requestClose()
  const drag = useDragDown(askToClose)
  return (
    <Dialog visible={visible} onClose={onClose} busy={busy} label={title} {...frame}>
      <Box ref={head} data-gives-way {...(!wide && drag)} style={!wide && DRAGGED}>
        {!wide && <Box style={styles.grabber} />}
        <Row style={HEADER}>
          <Box style={TITLES}>
            <AppText as="h2" variant="heading" numberOfLines={2}>
              {title}
            </AppText>
            {typeof subtitle === 'string' ? <AppText tone="secondary">{subtitle}</AppText> : subtitle}
          </Box>
          <PressableScale aria-label={t('picker.close')} onPress={askToClose} style={styles.close}>
            <Icon name="close" size={22} />
          </PressableScale>
        </Row>
      </Box>
      <Scroller style={[BODY, style]}>{children}</Scroller>
      {footer && (
        <Box data-footer style={styles.footer}>
          {footer}
        </Box>
      )}
    </Dialog>
  )
}

/** The place and the shape of a sheet, for a `Dialog` with a head of its own. */
export function useSheetFrame(): { style: StyleInput; panelStyle: StyleInput } {
  const styles = useStyles()
  const { wide } = useLayout()
  return { style: wide ? MIDDLE : BOTTOM, panelStyle: [styles.panel, wide ? styles.card : styles.drawer] }
}

const BOTTOM: Style = { justifyContent: 'flex-end', paddingTop: 'calc(env(safe-area-inset-top) + 16px)' }
const MIDDLE: Style = { padding: 24, alignItems: 'center', justifyContent: 'center' }
// A pull on the head moves the sheet instead of scrolling it.
const DRAGGED: Style = { touchAction: 'none', flexShrink: 0 }
const HEADER: Style = { gap: 12, padding: '12px 12px 12px 20px', alignItems: 'flex-start' }
const TITLES: Style = { flex: 1, gap: 2, paddingTop: 9 }
const BODY: Style = {
  flexShrink: 1,
  overflowY: 'auto',
  overscrollBehavior: 'contain',
  scrollPaddingBlock: 12,
  padding: '4px 20px 20px',
  gap: 16,
}

const useStyles = makeStyles(({ c, card, r, bw }) => ({
  panel: {
    backgroundColor: c.background,
    width: '100%',
    minHeight: 0,
    overflow: 'hidden',
    // In the dark, the dimmed page is as black as the sheet.
    outline: `1px solid color-mix(in srgb, ${c.textMuted} 50%, transparent)`,
  },
  drawer: {
    borderRadius: '28px 28px 0 0',
    paddingBottom: 'env(safe-area-inset-bottom)',
    animation: 'slide-up 260ms cubic-bezier(0.16, 1, 0.3, 1)',
  },
  card: { ...card, backgroundColor: c.background, borderRadius: r.lg, maxWidth: 520, maxHeight: '88%' },
  grabber: {
    width: 40,
    height: 4,
    borderRadius: 2,
    marginTop: 8,
    alignSelf: 'center',
    flexShrink: 0,
    backgroundColor: c.border,
  },
  close: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    color: c.textSecondary,
    ':hover': { backgroundColor: c.surfaceHigh },
  },
  footer: {
    padding: '12px 20px 16px',
    gap: 8,
    flexShrink: 0,
    borderTopWidth: Math.max(bw.hair, 1),
    borderTopStyle: 'solid',
    borderTopColor: c.cardBorder,
  },
}))
