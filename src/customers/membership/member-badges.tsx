import { initialsOf } from '../../theme/colors/color-math'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Box } from '../../ui/layout/box'
import { useTonePair } from '../../ui/layout/tone'
import { Avatar } from '../../ui/pictures/avatar'
import { AppText } from '../../ui/text/app-text'
import { tierColorOf } from './membership-rules'

interface BadgeProps {
  name: string
  /** Of the tier. */
  color: string | null
}

/** A customer's initials in the colour of their tier. */
export function MemberAvatar({ name, color, size = 44 }: BadgeProps & { size?: number }) {
  return <Avatar letters={initialsOf(name)} tone={tierColorOf(color)} size={size} />
}

/** The name of a tier in its colour. */
export function TierChip({ name, color }: BadgeProps) {
  const { fg, bg } = useTonePair(tierColorOf(color))
  return (
    <Box style={useStyles().chip} frame={{ color: fg, backgroundImage: `linear-gradient(${bg}, ${bg})` }}>
      <AppText variant="caption" numberOfLines={1} style={NAME}>
        {name}
      </AppText>
    </Box>
  )
}

const NAME: Style = { color: 'inherit', fontWeight: '700' }

const useStyles = makeStyles(({ c, r }) => ({
  chip: {
    alignSelf: 'flex-start',
    maxWidth: '100%',
    padding: '3px 10px',
    borderRadius: r.pill,
    // The dark tints are translucent and would be lost on a hero band.
    backgroundColor: c.backgroundElement,
  },
}))
