import { useEffect } from 'react'
import { createPortal } from 'react-dom'
import type { Style } from '../../theme/style'
import { shadowOf } from '../../theme/style-builders'
import { makeStyles } from '../../theme/tokens'
import { Box } from '../../ui/layout/box'
import { FadeIn } from '../../ui/motion/entrances'
import { AppText } from '../../ui/text/app-text'
import type { ScanNote } from './scan-note'

export interface ShownNote extends ScanNote {
  /** What stands over the products, and would hide the note. */
  over: Element | null
}

export const openDialog = (): Element | null => [...document.querySelectorAll('dialog:modal')].at(-1) ?? null

/** Milliseconds, counted anew for every note. */
const SHOWN_FOR = 2500

/** The answer to the last scan, over the top of the products. It takes no touches. */
export function ScanNotePlate({ note, onExpire }: { note: ShownNote | null; onExpire: () => void }) {
  const styles = useStyles()
  useEffect(() => {
    if (!note) return
    const timer = setTimeout(onExpire, SHOWN_FOR)
    return () => clearTimeout(timer)
  }, [note, onExpire])

  // A covered page has no timers: after the sale it would tell once more of its last scan.
  useEffect(() => onExpire, [onExpire])

  const layer = (
    <Box role={note ? 'status' : undefined} aria-live="polite" style={[LAYER, note?.over && OVER_ALL]}>
      {note && (
        <FadeIn key={note.text} style={styles.plate}>
          <Box style={[DOT, styles[note.tone]]} />
          <AppText variant="label" numberOfLines={2} style={TEXT}>
            {note.text}
          </AppText>
        </FadeIn>
      )}
    </Box>
  )
  return note?.over ? createPortal(layer, note.over) : layer
}

const LAYER: Style = {
  position: 'absolute',
  zIndex: 3,
  top: 8,
  insetInline: 16,
  alignItems: 'center',
  pointerEvents: 'none',
}
const OVER_ALL: Style = { position: 'fixed', zIndex: 100, top: 'calc(env(safe-area-inset-top) + 8px)' }
const DOT: Style = { width: 12, height: 12, borderRadius: 6, flexShrink: 0 }
const TEXT: Style = { color: 'inherit' }

const useStyles = makeStyles(({ c, r, look }) => ({
  plate: {
    ...shadowOf(look, c, 2),
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    maxWidth: 'min(520px, 100%)',
    minHeight: 48,
    padding: '8px 16px',
    borderRadius: r.md,
    color: c.backgroundElement,
    backgroundColor: c.textStrong,
  },
  success: { backgroundColor: c.success },
  danger: { backgroundColor: c.danger },
}))
