/*
 * Draws the menu page: a shop card on top, then groups of tiles, then rows for help, updates,
 * support and locking. Which tiles appear is decided by tileSections from the app store's state;
 * this code only lays them out and navigates to their routes. The shop card and the rows read the
 * store themselves, so they take no props. Rows that depend on an update or a support number are
 * left out when there is none.
 */
import { APP_VERSION, SUPPORT_WHATSAPP } from '../../core/edition/build-constants'
import { editionName } from '../../core/edition/editions'
import { joinPresent } from '../../core/format/words'
import { useNavigate } from '../../core/routes/navigate'
import { useAppStore, useCan } from '../../core/shop/app-store'
import { supportUrl } from '../../core/support/support-message'
import { useT, useTermT } from '../../i18n/use-t'
import { openLink } from '../../platform/open-link'
import { useUpdateStore } from '../../settings/updates/update-check'
import { textSize } from '../../theme/fonts'
import { Spacing } from '../../theme/scales'
import type { Style } from '../../theme/style'
import { makeStyles, useTokens, useTones } from '../../theme/tokens'
import { DescribedPressable } from '../../ui/controls/described-pressable'
import { PressableScale } from '../../ui/controls/pressable-scale'
import { Box, Row } from '../../ui/layout/box'
import { Grid } from '../../ui/layout/grid'
import { ListRow, ListSection } from '../../ui/lists/list-rows'
import { Rise } from '../../ui/motion/entrances'
import { TabHeader } from '../../ui/page/headers'
import { HeroGradient } from '../../ui/page/hero-gradient'
import { Screen } from '../../ui/page/screen'
import { TokovaLogo } from '../../ui/pictures/brand-logos'
import { Icon } from '../../ui/pictures/icon'
import { ShopLogo } from '../../ui/pictures/shop-logo'
import { AppText } from '../../ui/text/app-text'
import { type Tile, tileSections } from './_more/more-tiles'

/** The menu: everything that has no tab of its own. */
export function MoreScreen() {
  const t = useT()
  // Called without a selector, the hook hands over the whole state, so tileSections can look at
  // whatever part of it a tile depends on. The menu follows all of the store in return, unlike the
  // components below, which select single values.
  const sections = tileSections(useAppStore())
  return (
    <Screen scroll header={<TabHeader title={t('tabs.more')} />}>
      <Rise>
        <ShopCard />
      </Rise>
      <Grid min={400} max={2} gap={Spacing.lg}>
        {sections.map(({ title, tiles }) => (
          <Box as="section" key={title} style={SECTION}>
            <AppText as="h2" variant="label" tone="secondary">
              {t(title)}
            </AppText>
            <Box style={TILES}>
              {tiles.map((tile) => (
                <MenuTile key={tile.route} tile={tile} />
              ))}
            </Box>
          </Box>
        ))}
        <AppRows />
      </Grid>
      <TokovaLogo height={22} style={LOGO} />
      <AppText variant="caption" tone="muted" style={CENTERED}>
        {t('more.version', { version: APP_VERSION })}
      </AppText>
    </Screen>
  )
}

/** The owner's way to the shop's own details; for others it only says where they are. */
function ShopCard() {
  const t = useT()
  const styles = useStyles()
  const navigate = useNavigate()
  const { r } = useTokens()
  // Decides three things together: whether the edit pill is drawn, whether the card can be
  // pressed, and whether it has a spoken label.
  const mayEdit = useCan('manageSettings')
  const shopName = useAppStore((state) => state.settings.shopName)
  // There may be no current user, in which case the name is undefined and joinPresent gets only
  // the edition to work with.
  const userName = useAppStore((state) => state.currentUser?.name)
  // Takes the brand word and the space after it out of the edition's name, to leave the short part
  // for the caption. A name without that word stays as it is.
  const edition = editionName().replace('Tokova ', '')
  // Built once and then returned bare or wrapped, so both kinds of user see the same card apart
  // from the pill.
  const card = (
    <HeroGradient radius={r.lg} style={styles.shopCard}>
      <Row style={SHOP}>
        <ShopLogo textColor={styles.onHero.color} />
        <Box style={SHOP_TEXTS}>
          <AppText variant="heading" numberOfLines={1} style={styles.onHero}>
            {shopName}
          </AppText>
          <AppText variant="caption" numberOfLines={1} style={styles.onHeroMuted}>
            {joinPresent([userName, edition])}
          </AppText>
        </Box>
      </Row>
      {mayEdit && (
        <Row style={styles.pill}>
          <AppText variant="caption" style={styles.onHero}>
            {t('more.editShop')}
          </AppText>
          <Icon name="chevron-forward" size={16} />
        </Row>
      )}
    </HeroGradient>
  )
  // Without the right the card is plain content, not a disabled button, so it offers nothing to
  // press or to reach with the keyboard.
  if (!mayEdit) return card
  // The label joins the shop's name and the action, so that the button is announced as one short
  // phrase rather than by the texts inside it.
  return (
    <DescribedPressable
      label={`${shopName}. ${t('more.editShop')}`}
      onPress={() => navigate.push('settings/shop')}
    >
      {card}
    </DescribedPressable>
  )
}

/**
 * The title goes through useTermT, not the useT of the other components here, so a change to how
 * tile titles are worded belongs there. The tile's tone supplies a matching pair of colours for
 * the disc.
 */
function MenuTile({ tile: { route, icon, tone, title } }: { tile: Tile }) {
  const t = useTermT()
  const styles = useStyles()
  const navigate = useNavigate()
  const { fg, bg } = useTones()(tone)
  return (
    <PressableScale onPress={() => navigate.push(route)} style={styles.tile}>
      <Box style={DISC} frame={{ color: fg, backgroundColor: bg }}>
        <Icon name={icon} size={24} />
      </Box>
      <Box style={TILE_FOOT}>
        <AppText variant="caption" style={styles.tileTitle}>
          {t(title)}
        </AppText>
      </Box>
    </PressableScale>
  )
}

/** Help, our support, and the way out. */
function AppRows() {
  const t = useT()
  const navigate = useNavigate()
  // Selects only the available update. While there is none the row is missing, and with one its
  // version is shown in the badge.
  const update = useUpdateStore((state) => state.available)
  const lock = useAppStore((state) => state.lock)
  // Reads the shop's name at the moment of the tap, so the message carries the current name and
  // this component need not follow the settings. If supportUrl gives no address, the tap does
  // nothing.
  const report = () => {
    const url = supportUrl({ shop: useAppStore.getState().settings.shopName })
    if (url) openLink(url)
  }
  return (
    <ListSection>
      <ListRow
        icon="help-circle-outline"
        iconTone="blue"
        title={t('guide.title')}
        subtitle={t('guide.menuSub')}
        onPress={() => navigate.push('help')}
      />
      {update && (
        <ListRow
          icon="cloud-download-outline"
          title={t('polish.updates.title')}
          badge={t('polish.updates.badge', { version: update.version })}
          onPress={() => navigate.push('settings/updates')}
        />
      )}
      {SUPPORT_WHATSAPP && (
        <ListRow
          icon="bug-outline"
          iconTone="orange"
          title={t('guide.report')}
          subtitle={t('guide.reportSub')}
          onPress={report}
        />
      )}
      <ListRow icon="log-out-outline" tone="danger" title={t('more.lockNow')} onPress={lock} />
    </ListSection>
  )
}

const SECTION: Style = { gap: 8 }
// Three tiles to a row at least and six at most, and in between as many as fit at about 120 pixels.
const TILES: Style = {
  display: 'grid',
  gap: 8,
  gridTemplateColumns:
    'repeat(auto-fill, minmax(max((100% - 40px) / 6, min((100% - 16px) / 3, 114px)), 1fr))',
}
/**
 * Half of 48 is 24, so the disc is a full circle. It may not shrink, or a long title would press
 * it into an oval.
 */
const DISC: Style = {
  width: 48,
  height: 48,
  flexShrink: 0,
  borderRadius: 24,
  alignItems: 'center',
  justifyContent: 'center',
}
// The title takes what is left, so that the discs of a row stand level over one line or two.
const TILE_FOOT: Style = { flex: '1 0 auto', maxWidth: '100%', justifyContent: 'center' }
// A long name gets the whole line, and the pill the next one.
const SHOP: Style = { flex: '1 1 auto', maxWidth: '100%', gap: 12 }
/**
 * Grows into the width left beside the logo; each of its two texts is cut after one line.
 */
const SHOP_TEXTS: Style = { flex: '1 1 auto', gap: 2 }
const LOGO: Style = { alignSelf: 'center', opacity: 0.85, marginTop: 8 }
const CENTERED: Style = { textAlign: 'center' }

/**
 * In the shop card the shop part grows and pushes the pill to the right edge. When the two do not
 * fit on one line the pill wraps, and flex-end keeps it on the right there too. In a tile the
 * shared card style is spread first, so the tile's own padding and radius win over it. The side
 * padding of 1 pixel leaves nearly the whole width to the title.
 */
const useStyles = makeStyles(({ c, r, card, fs }) => ({
  shopCard: {
    flexFlow: 'row wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 8,
    padding: 16,
    borderRadius: r.lg,
  },
  onHero: { color: c.onHero },
  onHeroMuted: { color: c.onHeroMuted },
  pill: {
    gap: 2,
    flexShrink: 0,
    padding: '6px 6px 6px 12px',
    borderRadius: r.pill,
    color: c.onHero,
    backgroundColor: 'rgba(255,255,255,0.16)',
  },
  tileTitle: {
    fontWeight: '600',
    textAlign: 'center',
    maxWidth: '100%',
    // Three tiles side by side have no room for "Pengeluaran" in larger type.
    fontSize: `min(${textSize(fs.caption)}, 16px)`,
  },
  tile: {
    ...card,
    minHeight: 112,
    padding: '14px 1px 6px',
    gap: 4,
    alignItems: 'center',
    borderRadius: r.lg,
  },
}))
