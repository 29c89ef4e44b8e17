import { useT } from '../../i18n/use-t'
import { contrastRatio, mixHex, readableOn } from '../../theme/colors/color-math'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { PressableScale } from '../controls/pressable-scale'
import { Row } from '../layout/box'
import { Rise } from '../motion/entrances'
import { Icon } from '../pictures/icon'
import { AppText } from '../text/app-text'

interface UndoBarProps {
  label: string
  onUndo: () => void
}

/** Floats over the bottom of its parent for as long as a removal can be taken back. */
export function UndoBar({ label, onUndo }: UndoBarProps) {
  const t = useT()
  const styles = useStyles()
  // One line may be too short: the name is cut, not the last word, which tells what became of it.
  const cut = Math.max(0, label.lastIndexOf(' '))
  return (
    <Rise duration={260} style={PLACE}>
      <Row role="status" style={styles.bar}>
        <Icon name="trash-outline" size={18} />
        <Row style={MESSAGE}>
          <AppText variant="label" numberOfLines={1} style={NAME}>
            {label.slice(0, cut)}
          </AppText>
          <AppText variant="label" numberOfLines={1} style={VERB}>
            {label.slice(cut)}
          </AppText>
        </Row>
        <PressableScale hitSlop={8} onPress={onUndo} style={styles.undo} pressedStyle={HELD}>
          <AppText variant="label" style={styles.undoText}>
            {t('common.undo')}
          </AppText>
        </PressableScale>
      </Row>
    </Rise>
  )
}

// Only the bar itself takes touches; the page around it stays usable.
const PLACE: Style = {
  position: 'absolute',
  left: 16,
  right: 16,
  bottom: 12,
  alignItems: 'center',
  pointerEvents: 'none',
}
// Reaches across the gap, as the action has padding of its own: "Keranjang dikosongkan" needs it on a small phone.
const MESSAGE: Style = { flex: 1, marginRight: -10 }
const NAME: Style = { color: 'inherit' }
const VERB: Style = { color: 'inherit', flexShrink: 0, maxWidth: '100%', whiteSpace: 'pre' }
const HELD: Style = { opacity: 0.7 }

const useStyles = makeStyles(({ c, r }) => ({
  bar: {
    pointerEvents: 'auto',
    width: '100%',
    maxWidth: 520,
    minHeight: 52,
    gap: 8,
    padding: '0 8px 0 16px',
    borderRadius: r.lg,
    color: c.backgroundElement,
    backgroundColor: c.textStrong,
    boxShadow: '0px 2px 4px rgba(0,0,0,0.12), 0px 10px 24px rgba(0,0,0,0.25)',
  },
  undo: { minHeight: 44, paddingInline: 12, flexShrink: 0, justifyContent: 'center' },
  undoText: { fontWeight: '800', color: legibleOn(c.textStrong, c.highlight) },
}))

/** The colour itself, or as much of it as can be read on that background. */
function legibleOn(background: string, color: string): string {
  for (let share = 0; share < 1; share += 0.1) {
    const candidate = mixHex(color, readableOn(background), share)
    if (contrastRatio(candidate, background) >= 4.5) return candidate
  }
  return readableOn(background)
}
