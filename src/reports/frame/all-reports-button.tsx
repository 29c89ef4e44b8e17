/*
 * Shows a card with a badge, two lines of text and a chevron, and pushes the route `report/index`
 * when pressed. Its styles are split by what they depend on: the chevron's colour comes from the
 * theme, the layout is constant.
 */
import { useNavigate } from '../../core/routes/navigate'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { useCardStyles } from '../../ui/cards/card'
import { DescribedPressable } from '../../ui/controls/described-pressable'
import { Box } from '../../ui/layout/box'
import { Icon } from '../../ui/pictures/icon'
import { IconBadge } from '../../ui/pictures/icon-badge'
import { AppText } from '../../ui/text/app-text'

/** The way from the reports tab to the hub. */
export function AllReportsButton() {
  const t = useT()
  const navigate = useNavigate()
  const { card } = useCardStyles()
  const { chevron } = useStyles()
  // The label joins both texts with a full stop, so that they are told as two sentences in one
  // name for the whole card.
  return (
    <DescribedPressable
      label={`${t('rh.title')}. ${t('rh.buttonSub')}`}
      onPress={() => navigate.push('report/index')}
      style={[card, ROW]}
    >
      <IconBadge icon="stats-chart" tone="violet" size={44} />
      <Box style={TEXTS}>
        <AppText variant="label">{t('rh.title')}</AppText>
        <AppText variant="caption" tone="secondary">
          {t('rh.buttonSub')}
        </AppText>
      </Box>
      <Icon name="chevron-forward" size={18} style={chevron} />
    </DescribedPressable>
  )
}

const ROW: Style = { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12, minHeight: 64 }
/**
 * Takes the width that is left, which keeps the chevron at the far edge.
 */
const TEXTS: Style = { flex: 1 }
const useStyles = makeStyles(({ c }) => ({ chevron: { color: c.textMuted } }))
