/*
 * Lays out a page about the app: a hero with its name, version and edition, a description, a list
 * of points and a privacy card. It loads nothing and keeps no state. The texts come from the
 * translations, apart from the product name, the version number and the edition name. Styles that
 * need theme values are made by useStyles, while the rest are plain constants.
 */
import { APP_VERSION } from '../core/edition/build-constants'
import { editionName } from '../core/edition/editions'
import { useT } from '../i18n/use-t'
import type { Style } from '../theme/style'
import { makeStyles, useTones } from '../theme/tokens'
import { Card } from '../ui/cards/card'
import { Box, Row } from '../ui/layout/box'
import { HeroGradient } from '../ui/page/hero-gradient'
import { Screen } from '../ui/page/screen'
import { BrandWatermark, TokovaLogo } from '../ui/pictures/brand-logos'
import { Icon } from '../ui/pictures/icon'
import { AppText } from '../ui/text/app-text'

/**
 * Kept out of the translations, so the name reads the same in every language.
 */
const PRODUCT_NAME = 'Tokova Pocko'

/**
 * Each id is also part of two translation keys: 'sell' leads to about.point.sell.title and
 * about.point.sell.body, so a new entry needs both texts. The as const keeps the ids as literal
 * types, and the keys built from them stay exact instead of widening to string.
 */
const POINTS = [
  { id: 'sell', icon: 'cart-outline', tone: 'blue' },
  { id: 'stock', icon: 'cube-outline', tone: 'teal' },
  { id: 'people', icon: 'people-outline', tone: 'violet' },
  { id: 'report', icon: 'bar-chart-outline', tone: 'orange' },
] as const

/** What the app is, which version and edition this is, and where the shop's data lives. */
export function AboutScreen() {
  const t = useT()
  const styles = useStyles()
  const toneOf = useTones()
  // The hero's own watermark is turned off, as a BrandWatermark with its own size and opacity is
  // placed inside it.
  return (
    <Screen scroll edges={['bottom']}>
      <HeroGradient radius={24} watermark={false} style={HERO}>
        <BrandWatermark size={190} opacity={0.12} />
        <TokovaLogo onDark height={30} />
        <AppText as="h2" variant="title" style={ON_HERO}>
          {PRODUCT_NAME}
        </AppText>
        <AppText style={styles.tagline}>{t('about.tagline')}</AppText>
        <Row style={CHIPS}>
          {[`${t('about.version')} ${APP_VERSION}`, editionName()].map((text) => (
            <AppText key={text} variant="caption" selectable style={styles.chip}>
              {text}
            </AppText>
          ))}
        </Row>
      </HeroGradient>
      <Card title={t('about.what.title')}>
        <AppText tone="secondary">{t('about.what.body')}</AppText>
      </Card>
      <Box style={LIST}>
        <AppText as="h2" variant="label" tone="muted" style={CAPITALS}>
          {t('about.points.title').toUpperCase()}
        </AppText>
        {POINTS.map(({ id, icon, tone }) => (
          <Card key={id} style={POINT}>
            <Box style={styles.tile} frame={{ color: toneOf(tone).fg, backgroundColor: toneOf(tone).bg }}>
              <Icon name={icon} size={22} />
            </Box>
            <Box style={TEXTS}>
              <AppText variant="label">{t(`about.point.${id}.title`)}</AppText>
              <AppText variant="caption" tone="secondary">
                {t(`about.point.${id}.body`)}
              </AppText>
            </Box>
          </Card>
        ))}
      </Box>
      <Card style={styles.privacy}>
        <Row style={LIST}>
          <Icon name="lock-closed-outline" size={20} style={styles.safe} />
          <AppText as="h2" variant="heading" style={[TEXTS, styles.safe]}>
            {t('about.privacy.title')}
          </AppText>
        </Row>
        <AppText tone="secondary">{t('about.privacy.body')}</AppText>
      </Card>
      <AppText variant="caption" tone="muted" style={FOOTER}>
        {t('about.footer')}
      </AppText>
    </Screen>
  )
}

const HERO: Style = { padding: 24, gap: 8, borderRadius: 24, alignItems: 'flex-start' }
const ON_HERO: Style = { color: 'inherit' }
const CHIPS: Style = { flexWrap: 'wrap', gap: 8, marginTop: 4 }
const LIST: Style = { gap: 8 }
/**
 * Only spaces the letters out; the capitals themselves come from toUpperCase on the translated
 * text.
 */
const CAPITALS: Style = { letterSpacing: 0.6 }
const POINT: Style = { flexDirection: 'row', alignItems: 'center', padding: 12 }
/**
 * Lets the text take the width left beside an icon. The privacy heading uses it as well as the
 * point cards, so a change here shows in both.
 */
const TEXTS: Style = { flex: 1, gap: 2 }
const FOOTER: Style = { textAlign: 'center' }

/**
 * The colours follow the theme, except for the chip's background: white at 18% opacity, which
 * lightens whatever part of the hero lies behind it.
 */
const useStyles = makeStyles(({ c, r }) => ({
  tagline: { color: c.onHeroMuted },
  chip: {
    padding: '4px 12px',
    borderRadius: r.pill,
    color: c.onHero,
    backgroundColor: 'rgba(255,255,255,0.18)',
  },
  tile: {
    width: 44,
    height: 44,
    borderRadius: r.md,
    flexShrink: 0,
    alignItems: 'center',
    justifyContent: 'center',
  },
  privacy: { backgroundColor: c.successSoft },
  safe: { color: c.successText },
}))
