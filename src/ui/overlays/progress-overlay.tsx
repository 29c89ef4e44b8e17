/*
 * Shows how far a long piece of work has come, with a spinner, a bar and a percentage that follow
 * the caller's `progress`. It passes `busy` to the dialog, which therefore drops every request to
 * close before its handler is reached.
 */
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Spinner } from '../feedback/spinner'
import { AnimatedBar } from '../motion/animated-bar'
import { AppText } from '../text/app-text'
import { Dialog } from './dialog'

interface ProgressOverlayProps {
  visible: boolean
  title: string
  /** From 0 to 1. */
  progress: number
}

/** Holds the whole app still during long work. Nothing but the caller closes it. */
export function ProgressOverlay({ visible, title, progress }: ProgressOverlayProps) {
  const styles = useStyles()
  // Held between 0 and 1 before rounding: 0.456 reads 46%, 1.2 reads 100% and -0.1 reads 0%. The
  // bar below gets `progress` as it came.
  const percent = Math.round(Math.min(1, Math.max(0, progress)) * 100)
  return (
    <Dialog visible={visible} busy onClose={stay} label={title} style={AROUND} panelStyle={styles.card}>
      <Spinner size={36} style={styles.spinner} />
      <AppText as="h2" variant="heading">
        {title}
      </AppText>
      <AnimatedBar value={progress} label={title} />
      <AppText tone="secondary">{`${percent}%`}</AppText>
    </Dialog>
  )
}

/**
 * `Dialog` requires an `onClose`, though `busy` keeps it from being called here.
 */
const stay = () => {}

const AROUND: Style = { padding: 24 }

const useStyles = makeStyles(({ c, card, r }) => ({
  card: {
    ...card,
    borderRadius: r.lg,
    width: '100%',
    maxWidth: 360,
    margin: 'auto',
    padding: 24,
    gap: 12,
    textAlign: 'center',
  },
  spinner: { alignSelf: 'center', color: c.accent },
}))
