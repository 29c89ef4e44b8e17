/*
 * Draws a grid of buttons, one for each entry of KONTER_TYPES and in the order of that list. A tap
 * pushes the route konter/new with the type as its parameter; icon, tone and label are looked up
 * by that same type, so a new type needs an entry in each of those lookups.
 */
import { useNavigate } from '../../../core/routes/navigate'
import { KONTER_TYPE_ICON, KONTER_TYPE_TONE, typeLabel } from '../../../editions/konter/konter-looks'
import { KONTER_TYPES } from '../../../editions/konter/konter-types'
import { useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { useCardStyles } from '../../../ui/cards/card'
import { PressableScale } from '../../../ui/controls/pressable-scale'
import { Box } from '../../../ui/layout/box'
import { IconBadge } from '../../../ui/pictures/icon-badge'
import { AppText } from '../../../ui/text/app-text'

/** One tap from the tab to the form of each kind of work. */
export function TypeTiles() {
  const t = useT()
  const navigate = useNavigate()
  const { card } = useCardStyles()
  return (
    <Box style={TILES}>
      {KONTER_TYPES.map((type) => (
        <PressableScale key={type} onPress={() => navigate.push('konter/new', { type })} style={[card, TILE]}>
          <IconBadge icon={KONTER_TYPE_ICON[type]} tone={KONTER_TYPE_TONE[type]} size={44} />
          <AppText variant="caption" numberOfLines={2} style={NAME}>
            {typeLabel(t, type)}
          </AppText>
        </PressableScale>
      ))}
    </Box>
  )
}

/**
 * The zero minimum lets a column become narrower than its longest word, so four fit side by side
 * on a small screen. Equal automatic rows make every row as tall as the tallest.
 */
const TILES: Style = {
  display: 'grid',
  gridTemplateColumns: 'repeat(4, minmax(0, 1fr))',
  gridAutoRows: '1fr',
  gap: 8,
}
const TILE: Style = { alignItems: 'center', gap: 6, minHeight: 96, padding: '12px 2px 8px' }
const NAME: Style = { textAlign: 'center', fontWeight: '600' }
