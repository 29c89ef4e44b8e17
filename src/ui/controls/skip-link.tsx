import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Box } from '../layout/box'
import { AppText } from '../text/app-text'
import { PressableScale } from './pressable-scale'

/** Leads the tab key past a long list. It shows, over what follows it, only while it has the focus. */
export function SkipLink({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <Box style={PLACE}>
      <PressableScale role="link" onPress={onPress} style={useStyles().link}>
        <AppText variant="label" tone="onAccent">
          {label}
        </AppText>
      </PressableScale>
    </Box>
  )
}

const PLACE: Style = { position: 'relative' }

const useStyles = makeStyles(({ c, r }) => ({
  link: {
    position: 'absolute',
    top: 8,
    right: 16,
    zIndex: 4,
    padding: '12px 16px',
    borderRadius: r.md,
    backgroundColor: c.accent,
    opacity: 1,
    clipPath: 'inset(50%)',
    ':focus-visible': { clipPath: 'none' },
  },
}))
