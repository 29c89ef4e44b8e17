/*
 * Draws the band at the top of the cashier tab: the shop's name, the buttons with the view switch,
 * the editions' strips and the search row. The header keeps no choice of its own: the view comes
 * in as a prop and a change goes out through `onViewChange`. TitleRow takes no props and reads the
 * shop and the user from the app store itself. Where height is scarce, a low window drops the
 * title row, and typing a search hides the strips.
 */
import type { ReactNode } from 'react'
import { CASHIER_VIEWS, type CashierView } from '../../catalog/products/product-views'
import { useAppStore } from '../../core/shop/app-store'
import { useT } from '../../i18n/use-t'
import { useMediaQuery } from '../../platform/media-query'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { DescribedPressable } from '../../ui/controls/described-pressable'
import { SettingsButton } from '../../ui/controls/settings-button'
import { ViewSwitcher } from '../../ui/controls/view-switcher'
import { Box, Row } from '../../ui/layout/box'
import { useFieldTypedLow } from '../../ui/layout/use-is-typing-low'
import { HEADER_ROW_HEIGHT, HEADER_TOP_PAD, HeaderBand } from '../../ui/page/headers'
import { PageHelpButton } from '../../ui/page-help/page-help-button'
import { BrandBadge } from '../../ui/pictures/brand-logos'
import { Icon, type IconName } from '../../ui/pictures/icon'
import { ShopLogo } from '../../ui/pictures/shop-logo'
import { AppText } from '../../ui/text/app-text'
import { FitText } from '../../ui/text/fit-text'

interface CashierHeaderProps {
  /** `BandButton`s. */
  buttons: ReactNode
  view: CashierView
  onViewChange: (view: CashierView) => void
  /** Under the buttons, from the editions. */
  strips: ReactNode
  /** The search row. */
  children: ReactNode
}

/**
 * The strips are hidden by style and not left out, so they stay mounted and keep their state while
 * a search goes on. The title row holds nothing worth keeping and is unmounted instead.
 */
export function CashierHeader({ buttons, view, onViewChange, strips, children }: CashierHeaderProps) {
  const t = useT()
  // Above the keyboard, or on a phone on its side, the products need the room more than the shop's name does.
  const isLow = useMediaQuery('(max-height: 520px)')
  // With the strips above it, only the pictures of what a search finds would be in sight.
  const isSearching = useFieldTypedLow()?.matches('[type=search]')
  return (
    <HeaderBand>
      <Box style={[CONTENT, isLow && LOW]}>
        {!isLow && <TitleRow />}
        <Row style={ACTIONS}>
          <Row style={BUTTONS}>{buttons}</Row>
          <ViewSwitcher
            onHero
            value={view}
            onChange={onViewChange}
            options={CASHIER_VIEWS.map((value) => ({
              value,
              icon: VIEW_ICONS[value],
              label: t(`view.${value}`),
            }))}
          />
        </Row>
        <Box style={isSearching ? HIDDEN : IN_LINE}>{strips}</Box>
        {children}
      </Box>
    </HeaderBand>
  )
}

interface BandButtonProps {
  icon: IconName
  title: string
  /**
   * Left out, it counts as zero: no badge is drawn and the label is the bare title.
   */
  count?: number
  onPress: () => void
}

/** A round button of the header, with the count of what waits behind it. */
export function BandButton({ icon, title, count = 0, onPress }: BandButtonProps) {
  const styles = useStyles()
  // The label carries the exact number and the badge a short one: a count of 120 is read out as
  // "title (120)" but drawn as "99+".
  return (
    <DescribedPressable
      label={count > 0 ? `${title} (${count})` : title}
      title={title}
      onPress={onPress}
      style={styles.button}
      pressedStyle={HELD}
    >
      <Icon name={icon} size={22} />
      {count > 0 && (
        <AppText variant="caption" style={styles.badge}>
          {count > 99 ? '99+' : count}
        </AppText>
      )}
    </DescribedPressable>
  )
}

function TitleRow() {
  const t = useT()
  const styles = useStyles()
  const shopName = useAppStore(({ settings }) => settings.shopName)
  // Only whether there is a logo matters here; ShopLogo is given nothing but a size.
  const hasLogo = useAppStore(({ settings }) => settings.shopLogo !== '')
  // Undefined without a current user, and then the line under the name is left out.
  const userName = useAppStore(({ currentUser }) => currentUser?.name)
  return (
    <Row style={TITLE_ROW}>
      {hasLogo ? <ShopLogo size={40} /> : <BrandBadge size={40} />}
      <Box style={TITLES}>
        <FitText
          as="h1"
          variant="heading"
          minScale={0.7}
          text={shopName || t('tabs.cashier')}
          style={styles.title}
        />
        {userName && (
          <AppText variant="caption" numberOfLines={1} style={styles.subtitle}>
            {`${t('tabs.cashier')} · ${userName}`}
          </AppText>
        )}
      </Box>
      <PageHelpButton />
      <SettingsButton onHero />
    </Row>
  )
}

/**
 * `satisfies` makes the compiler ask for an icon as soon as a view is added to CashierView, while
 * `as const` keeps the exact icon names.
 */
const VIEW_ICONS = {
  theme: 'albums-outline',
  thumbnail: 'grid-outline',
  list: 'list-outline',
  compact: 'reorder-four-outline',
} as const satisfies Record<CashierView, IconName>

const CONTENT: Style = { padding: `${HEADER_TOP_PAD}px 16px 16px`, gap: 10 }
/**
 * Laid over CONTENT in a low window: the gap shrinks from 10 to 6 and the bottom padding from 16
 * to 8.
 */
const LOW: Style = { padding: '8px 16px', gap: 6 }
const TITLE_ROW: Style = { minHeight: HEADER_ROW_HEIGHT, gap: 8 }
/**
 * Takes the width that is left, which pushes the help and settings buttons to the far edge.
 */
const TITLES: Style = { flex: 1, marginLeft: 4 }
/**
 * Aligned to the start, so the view switch stays on the first line when the buttons wrap onto a
 * second.
 */
const ACTIONS: Style = { gap: 4, alignItems: 'flex-start' }
// Four buttons and the view switch share one line on a usual phone.
const BUTTONS: Style = { flex: 1, flexWrap: 'wrap', gap: '8px clamp(3px, 100vw - 387px, 8px)' }
const HELD: Style = { backgroundColor: 'rgba(255,255,255,0.26)', opacity: 1 }
const HIDDEN: Style = { display: 'none' }
/**
 * The wrapper makes no box of its own, so each strip is spaced by the gap of CONTENT, and without
 * strips no empty gap is left.
 */
const IN_LINE: Style = { display: 'contents' }

/**
 * The badge hangs 4px over the button's corner, and its border in `heroFrom` sets it off from the
 * button's fill. `minWidth` keeps a single digit from looking thin, while "99+" may widen the
 * badge.
 */
const useStyles = makeStyles(({ c }) => ({
  title: { color: c.onHero },
  subtitle: { color: c.onHeroMuted },
  button: {
    // A fifth one makes them all narrower on a phone, before it takes a line of its own.
    flex: '1 1 35px',
    maxWidth: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    color: c.onHero,
    backgroundColor: 'rgba(255,255,255,0.14)',
  },
  badge: {
    position: 'absolute',
    zIndex: 1,
    top: -4,
    right: -4,
    minWidth: 22,
    paddingInline: 4,
    borderRadius: 999,
    border: `2px solid ${c.heroFrom}`,
    textAlign: 'center',
    whiteSpace: 'nowrap',
    fontWeight: '700',
    color: c.onHighlight,
    backgroundColor: c.highlight,
  },
}))
