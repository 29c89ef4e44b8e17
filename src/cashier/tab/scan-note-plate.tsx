/*
 * Shows one short note above the products and reports when its time is up. The note belongs to the
 * caller: the plate only runs the timer and disappears once `onExpire` has led to a null `note`.
 */
import { useEffect } from 'react'
import type { ScanNote } from '../../catalog/codes/scan-note'
import type { Style } from '../../theme/style'
import { shadowOf } from '../../theme/style-builders'
import { makeStyles } from '../../theme/tokens'
import { Box } from '../../ui/layout/box'
import { FadeIn } from '../../ui/motion/entrances'
import { AppText } from '../../ui/text/app-text'

/** Milliseconds, counted anew for every note. */
const SHOWN_FOR = 2500

/** The answer to the last scan, over the top of the products. It takes no touches. */
export function ScanNotePlate({ note, onExpire }: { note: ScanNote | null; onExpire: () => void }) {
  const styles = useStyles()
  // Depends on the note object, so the same text in a new object gets the full 2500 ms again,
  // though the entrance, keyed by the text, is not replayed. `onExpire` must be a stable function,
  // or each render of the caller would start the time over.
  useEffect(() => {
    if (!note) return
    const timer = setTimeout(onExpire, SHOWN_FOR)
    return () => clearTimeout(timer)
  }, [note, onExpire])

  // The status box stays in place without a note, because screen readers announce text that
  // appears inside an existing live region.
  return (
    <Box role="status" style={LAYER}>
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
}

const LAYER: Style = {
  position: 'absolute',
  zIndex: 3,
  top: 8,
  insetInline: 16,
  alignItems: 'center',
  pointerEvents: 'none',
}
const DOT: Style = { width: 12, height: 12, borderRadius: 6, flexShrink: 0 }
const TEXT: Style = { color: 'inherit' }

/**
 * `success` and `danger` are looked up by the note's tone, so a new tone needs an entry of its
 * name here.
 */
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
