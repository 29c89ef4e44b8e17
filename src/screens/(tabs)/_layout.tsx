import type { ReactNode } from 'react'
import { useShallow } from 'zustand/react/shallow'
import { useNavigate } from '../../core/routes/navigate'
import { isReachable, TAB_NAMES, type TabName } from '../../core/routes/route-guards'
import { useAppStore } from '../../core/shop/app-store'
import { useT, useTerm } from '../../i18n/use-t'
import { useMediaQuery } from '../../platform/media-query'
import { fontStyleOf, textSize } from '../../theme/fonts'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { PressableScale } from '../../ui/controls/pressable-scale'
import { SettingsButton } from '../../ui/controls/settings-button'
import { Box } from '../../ui/layout/box'
import { RAIL_WIDTH, TAB_BAR_HEIGHT } from '../../ui/layout/layout'
import { useIsTypingLow } from '../../ui/layout/use-is-typing-low'
import { useLayout } from '../../ui/layout/use-layout'
import { TokovaLogo } from '../../ui/pictures/brand-logos'
import type { IconName } from '../../ui/pictures/icon'
import { AppText } from '../../ui/text/app-text'
import { TabIcon } from './_layout/tab-icon'

interface TabsLayoutProps {
  current: TabName
  children: ReactNode
}

/** The home of an unlocked user: the tabs in a bar below, or in a rail where the window is wide. */
export function TabsLayout({ current, children }: TabsLayoutProps) {
  const styles = useStyles()
  const { wide } = useLayout()
  const isTypingLow = useIsTypingLow()
  const barTab = useMediaQuery('(max-width: 22em)') ? CRAMPED_TAB : BAR_TAB
  const tabs = useTabs()
  const { push } = useNavigate()

  return (
    <Box style={[FILL, wide && SIDE_BY_SIDE]}>
      <Box style={STAGE}>{children}</Box>
      <Box as="nav" style={wide ? styles.rail : [styles.bar, isTypingLow && GONE]}>
        {wide && (
          <Box style={RAIL_MARK}>
            <TokovaLogo variant="mark" height={36} />
          </Box>
        )}
        {tabs.map(({ name, label, icon }) => (
          <PressableScale
            key={name}
            aria-current={name === current ? 'page' : undefined}
            onPress={() => push(name)}
            style={[wide ? RAIL_TAB : barTab, name === current ? styles.selected : styles.resting]}
          >
            <TabIcon name={icon} focused={name === current} rail={wide} />
            <AppText numberOfLines={1} style={styles.label}>
              {label}
            </AppText>
          </PressableScale>
        ))}
        {wide && (
          <Box style={RAIL_SETTINGS}>
            <SettingsButton inRail />
          </Box>
        )}
      </Box>
    </Box>
  )
}

/** The tabs that this edition and this user have. */
function useTabs(): { name: TabName; label: string; icon: IconName }[] {
  const t = useT()
  const products = useTerm('products')
  const names = useAppStore(useShallow((state) => TAB_NAMES.filter((name) => isReachable(name, state))))
  const looks: Record<TabName, { label: string; icon: IconName }> = {
    index: { label: t('tabs.cashier'), icon: 'calculator-outline' },
    konter: { label: t('konter.tab'), icon: 'swap-horizontal-outline' },
    transactions: { label: t('tabs.transactions'), icon: 'receipt-outline' },
    products: { label: products, icon: 'cube-outline' },
    reports: { label: t('tabs.reports'), icon: 'bar-chart-outline' },
    more: { label: t('tabs.more'), icon: 'apps-outline' },
  }
  return names.map((name) => ({ name, ...looks[name] }))
}

const FILL: Style = { flex: 1, minHeight: 0 }
// The bar stands behind the pages in the source, so that a keyboard reaches the page first.
const SIDE_BY_SIDE: Style = { flexDirection: 'row-reverse' }
// What was found needs the room more.
const GONE: Style = { display: 'none' }
const STAGE: Style = { flex: 1, position: 'relative', minHeight: 0 }
// All are equal, but for a word that needs more than its share.
const BAR_TAB: Style = {
  flex: '1 1 0',
  alignItems: 'center',
  justifyContent: 'flex-end',
  minWidth: 'max-content',
  // Two long words side by side stay apart.
  paddingInline: 2,
}
// With large type on a narrow phone not every word may fit: each gives up a little.
const CRAMPED_TAB: Style = { ...BAR_TAB, flex: '1 1 auto', minWidth: 0, paddingInline: 0 }
const RAIL_TAB: Style = {
  alignItems: 'center',
  justifyContent: 'center',
  gap: 4,
  minHeight: 68,
  flexShrink: 0,
  borderRadius: 16,
  // The rail scrolls, and would cut a ring outside of the tab.
  ':focus-visible': { outlineOffset: -4 },
}
const RAIL_MARK: Style = {
  position: 'absolute',
  top: 'calc(env(safe-area-inset-top) + 8px)',
  insetInline: 0,
  alignItems: 'center',
  pointerEvents: 'none',
}
const RAIL_SETTINGS: Style = {
  position: 'absolute',
  bottom: 'calc(max(env(safe-area-inset-bottom), 8px) + 4px)',
  insetInline: 0,
  alignItems: 'center',
}

const useStyles = makeStyles(({ c, look, bw }) => {
  const size = Math.round(12 * Math.min(look.font.scale, 1.08))
  const isFlat = look.shadow === 'none'
  return {
    bar: {
      flexDirection: 'row',
      flexShrink: 0,
      height: `calc(${TAB_BAR_HEIGHT}px + env(safe-area-inset-bottom))`,
      paddingTop: 8,
      paddingBottom: 'calc(8px + env(safe-area-inset-bottom))',
      backgroundColor: c.backgroundElement,
      borderStartStartRadius: 22,
      borderStartEndRadius: 22,
      ...(bw.hair >= 2 && { borderTop: `${bw.hair}px solid ${c.border}` }),
      ...(!isFlat && { boxShadow: '0 -4px 14px rgb(11 16 32 / 0.08)' }),
      zIndex: 1,
    },
    rail: {
      position: 'relative',
      flexShrink: 0,
      width: RAIL_WIDTH,
      paddingTop: 'calc(env(safe-area-inset-top) + 56px)',
      paddingBottom: 64,
      overflow: 'auto',
      backgroundColor: c.backgroundElement,
      borderInlineEnd: `${Math.max(1, bw.hair)}px solid ${bw.hair >= 2 ? c.border : c.cardBorder}`,
    },
    label: {
      ...fontStyleOf(look.font.family, '600'),
      // Six words side by side leave large type no room.
      fontSize: `min(${textSize(size)}, 14px)`,
      lineHeight: 1.35,
      textTransform: look.font.upper ? 'uppercase' : 'none',
      maxWidth: '100%',
      paddingInline: 2,
      color: 'inherit',
    },
    selected: { color: c.accent },
    resting: { color: c.textMuted },
  }
})
