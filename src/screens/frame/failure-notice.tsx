import type { ReactNode } from 'react'
import type { Style } from '../../theme/style'
import { shadowOf } from '../../theme/style-builders'
import { makeStyles } from '../../theme/tokens'
import { Box } from '../../ui/layout/box'
import { FadeIn } from '../../ui/motion/entrances'
import { Icon } from '../../ui/pictures/icon'
import { AppText } from '../../ui/text/app-text'

interface FailureNoticeProps {
  title: string
  reason: string
  /** The buttons. */
  children: ReactNode
}

/** Over whatever page is in sight: what failed after its own page was left. */
export function FailureNotice({ title, reason, children }: FailureNoticeProps) {
  const styles = useStyles()
  return (
    <Box role="alert" style={PLACE}>
      <FadeIn style={styles.card}>
        <Icon name="alert-circle" size={22} style={styles.icon} />
        <Box style={TEXTS}>
          <AppText variant="label" numberOfLines={2}>
            {title}
          </AppText>
          <AppText variant="caption" tone="secondary" numberOfLines={1}>
            {reason}
          </AppText>
        </Box>
        {children}
      </FadeIn>
    </Box>
  )
}

// No higher than the header that it covers: totals and keys stay in sight, and nothing moves from under a finger.
const PLACE: Style = {
  position: 'absolute',
  zIndex: 5,
  top: 'calc(env(safe-area-inset-top) + 4px)',
  insetInline: 8,
  alignItems: 'center',
  pointerEvents: 'none',
}
const TEXTS: Style = { flex: 1 }

const useStyles = makeStyles(({ c, r, look }) => ({
  card: {
    ...shadowOf(look, c, 2),
    pointerEvents: 'auto',
    width: '100%',
    maxWidth: 560,
    minHeight: 68,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: '4px 8px 4px 12px',
    borderRadius: r.lg,
    backgroundColor: c.backgroundElement,
    border: `1px solid ${c.danger}`,
  },
  icon: { color: c.danger, flexShrink: 0 },
}))
