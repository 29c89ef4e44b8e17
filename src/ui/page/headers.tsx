import type { ReactNode } from 'react'
import { useNavigate } from '../../core/routes/navigate'
import { hasText } from '../../i18n/translate'
import { useT, useTermT } from '../../i18n/use-t'
import { useMediaQuery } from '../../platform/media-query'
import { usePage } from '../../platform/navigation/page'
import { useStatusBarColor } from '../../platform/status-bar'
import { textSize } from '../../theme/fonts'
import type { Style } from '../../theme/style'
import { heroStyle } from '../../theme/style-builders'
import { makeStyles, useTheme } from '../../theme/tokens'
import { PressableScale } from '../controls/pressable-scale'
import { SettingsButton } from '../controls/settings-button'
import { Box, Row } from '../layout/box'
import { CONTENT_MAX_WIDTH, WIDE_MAX_WIDTH } from '../layout/layout'
import { PageHelpButton } from '../page-help/page-help-button'
import { Icon, type IconName } from '../pictures/icon'
import { AppText } from '../text/app-text'
import { FitText } from '../text/fit-text'
import { areaOf, subtitleKeyOf, usePageLook } from './page-areas'
import { type HeaderButton, usePageHeaderStore } from './page-header-store'
import { useHiddenSave } from './saved-record'

/** Between the system's bar and the title row of a tab. */
export const HEADER_TOP_PAD = 18
export const HEADER_ROW_HEIGHT = 48

/** The header of every page that is opened on top of the tabs; see `usePageHeader`. */
export function PageHeader({ title }: { title: string }) {
  const t = useTermT()
  const page = usePage()
  const look = usePageLook()
  const navigate = useNavigate()
  // Below this width the symbol would leave the title less room than the narrowest phone does.
  const isNarrow = useMediaQuery('(max-width: 399px)')
  const own = usePageHeaderStore((state) => state.own[page.key])
  const ownSubtitle = usePageHeaderStore((state) => state.subtitles[page.key])
  const key = subtitleKeyOf(page.name)
  const subtitle = ownSubtitle ?? (page.params.headerSubtitle || (hasText(key) ? t(key) : ''))
  // The keyboard leaves a small phone room for the title alone.
  const isLow = useMediaQuery('(max-height: 480px)')
  return (
    <HeaderBand>
      <Row style={[PAGE_BAR, isLow && LOW_BAR, look.isWide && WIDE]}>
        {page.hasPageBelow && (
          <HeaderIconButton icon="chevron-back" label={t('common.back')} onPress={navigate.leave} />
        )}
        {!isNarrow && <AreaTile icon={areaOf(look).icon} />}
        <Titles title={own?.title || title} subtitle={isLow ? '' : subtitle} />
        <PageHelpButton />
        {own?.button && <HeaderIconButton {...own.button} />}
      </Row>
    </HeaderBand>
  )
}

/** The header of a tab, handed to its `Screen`. */
export function TabHeader({ title }: { title: string }) {
  const t = useT()
  const { name } = usePage()
  const { isWide } = usePageLook()
  const key = subtitleKeyOf(name)
  return (
    <HeaderBand>
      <Row style={[TAB_BAR, isWide && WIDE]}>
        <Titles title={title} subtitle={hasText(key) ? t(key) : ''} isLarge />
        <PageHelpButton />
        <SettingsButton onHero />
      </Row>
    </HeaderBand>
  )
}

/** The coloured band behind a header, up to the top edge of the window. */
export function HeaderBand({ children }: { children: ReactNode }) {
  const { heroFrom } = useTheme()
  useStatusBarColor(heroFrom)
  return (
    <Box as="header" style={useStyles().band}>
      {children}
    </Box>
  )
}

/** A round button on the band. */
function HeaderIconButton({ icon, label, onPress }: HeaderButton) {
  const styles = useStyles()
  return (
    <PressableScale
      aria-label={label}
      hitSlop={6}
      onPress={onPress}
      style={styles.iconButton}
      pressedStyle={HELD_ICON_BUTTON}
    >
      <Icon name={icon} size={22} />
    </PressableScale>
  )
}

/** The symbol of the page beside its title. */
function AreaTile({ icon }: { icon: IconName }) {
  return <Icon name={icon} size={22} style={useStyles().areaTile} />
}

function Titles({ title, subtitle, isLarge }: { title: string; subtitle: string; isLarge?: boolean }) {
  const t = useT()
  const styles = useStyles()
  const saved = useHiddenSave()
  return (
    <Box style={[styles.titles, subtitle !== '' && WITH_SUBTITLE]}>
      {saved !== null && (
        // Here it neither covers a button nor moves a row.
        <Row role="status" style={styles.saved}>
          <Icon name="checkmark-circle-outline" size={20} />
          <AppText variant="label" numberOfLines={2} style={SAVED_TEXT}>
            {t('common.savedRecord', { what: saved })}
          </AppText>
        </Row>
      )}
      <Box style={[LINES, saved !== null && UNDER_NOTICE]}>
        <FitText
          as="h1"
          variant="heading"
          text={title}
          minScale={0.65}
          style={[styles.title, isLarge && LARGE_TITLE]}
        />
        {subtitle && (
          <AppText variant="caption" numberOfLines={2} style={styles.subtitle}>
            {subtitle}
          </AppText>
        )}
      </Box>
    </Box>
  )
}

const BAR: Style = { gap: 8, width: '100%', maxWidth: CONTENT_MAX_WIDTH, marginInline: 'auto' }
const PAGE_BAR: Style = { ...BAR, padding: '14px 12px 20px', minHeight: 60 }
const LOW_BAR: Style = { padding: '8px 12px', minHeight: 0 }
const TAB_BAR: Style = { ...BAR, padding: `${HEADER_TOP_PAD}px 16px 22px`, minHeight: 88 }
const WIDE: Style = { maxWidth: WIDE_MAX_WIDTH }
// A second line takes its room mostly from the padding below, and leaves the title its air above.
const WITH_SUBTITLE: Style = {
  display: 'grid',
  gridTemplate: '1fr auto 2fr / minmax(0, 1fr)',
  marginBlock: '-4px -10px',
}
const LINES: Style = { gridRow: 2 }
const UNDER_NOTICE: Style = { opacity: 0 }
const SAVED_TEXT: Style = { color: 'inherit', fontSize: 13, lineHeight: textSize(17) }
const LARGE_TITLE: Style = { fontSize: 22, lineHeight: textSize(28) }
const HELD_ICON_BUTTON: Style = { backgroundColor: 'rgba(255,255,255,0.28)', opacity: 1 }

const useStyles = makeStyles(({ c, r, look }) => {
  const scaled = (points: number) => textSize(Math.round(points * look.font.scale))
  const corner = Math.min(r.lg + 6, 28)
  return {
    band: {
      ...heroStyle(c),
      flexShrink: 0,
      paddingTop: 'env(safe-area-inset-top)',
      borderRadius: `0 0 ${corner}px ${corner}px`,
      // The accent of the focus ring would be lost on a band of the same colour.
      '--focus': c.onHero,
    },
    iconButton: {
      width: 40,
      height: 40,
      borderRadius: r.pill,
      flexShrink: 0,
      alignItems: 'center',
      justifyContent: 'center',
      color: c.onHero,
      backgroundColor: 'rgba(255,255,255,0.16)',
    },
    areaTile: { color: c.onHeroMuted, margin: '0 2px 0 8px' },
    title: { color: c.onHero },
    subtitle: { color: c.onHeroMuted, lineHeight: scaled(16), textWrap: 'balance' },
    saved: {
      position: 'absolute',
      insetBlock: 4,
      left: 0,
      maxWidth: '100%',
      zIndex: 1,
      gap: 8,
      paddingInline: 12,
      alignItems: 'center',
      borderRadius: r.md,
      color: c.successText,
      backgroundColor: c.backgroundElement,
    },
    // Room for a subtitle of two lines, used or not: all headers of a look are equally high.
    titles: {
      position: 'relative',
      flex: 1,
      justifyContent: 'center',
      minHeight: scaled(58),
      marginBlock: -7,
    },
  }
})
