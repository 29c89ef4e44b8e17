import { EDITION_SWITCHER } from '../../core/edition/build-constants'
import { editionName } from '../../core/edition/editions'
import { useNavigate } from '../../core/routes/navigate'
import { useAppStore } from '../../core/shop/app-store'
import { DemoDialogs } from '../../demo/demo-dialogs'
import { useDemoRunner } from '../../demo/use-demo-runner'
import { useTermT } from '../../i18n/use-t'
import { useUpdateStore } from '../../settings/updates/update-check'
import { Spacing } from '../../theme/scales'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { MessageLine } from '../../ui/feedback/notice'
import { Grid } from '../../ui/layout/grid'
import { ListRow, ListSection } from '../../ui/lists/list-rows'
import { HeroGradient } from '../../ui/page/hero-gradient'
import { Screen } from '../../ui/page/screen'
import { TokovaLogo } from '../../ui/pictures/brand-logos'
import { AppText } from '../../ui/text/app-text'

/** The owner's way to the settings of the app and to the shop's data. */
export function SettingsScreen() {
  const t = useTermT()
  const { push } = useNavigate()
  const wasNeverBackedUp = useAppStore(({ settings }) => settings.lastBackupAt === 0)
  const update = useUpdateStore((state) => state.available)
  const demo = useDemoRunner()
  return (
    <Screen scroll edges={['bottom']}>
      <ShopBand />
      <Grid min={360} max={2} gap={Spacing.lg}>
        <ListSection title={t('settings.appSection')}>
          <ListRow
            icon="color-palette-outline"
            title={t('more.appearance')}
            onPress={() => push('settings/appearance')}
          />
          <ListRow
            icon="language-outline"
            title={t('more.language')}
            onPress={() => push('settings/preferences')}
          />
          <ListRow
            icon="lock-closed-outline"
            title={t('more.security')}
            onPress={() => push('settings/security')}
          />
          <ListRow
            icon="people-outline"
            title={t('staff.title')}
            subtitle={t('staff.menuSub')}
            onPress={() => push('settings/staff')}
          />
        </ListSection>
        <ListSection title={t('settings.dataSection')}>
          <ListRow
            icon="cloud-upload-outline"
            title={t('more.backup')}
            badge={wasNeverBackedUp ? t('more.backupNever') : undefined}
            onPress={() => push('backup')}
          />
          <ListRow icon="flask-outline" title={t('demo.row')} onPress={demo.ask} />
          <ListRow
            icon="cloud-download-outline"
            title={t('polish.updates.title')}
            subtitle={t('polish.updates.menuSub')}
            badge={update ? t('polish.updates.badge', { version: update.version }) : undefined}
            onPress={() => push('settings/updates')}
          />
          <ListRow
            icon="information-circle"
            title={t('about.title')}
            subtitle={t('about.menuSub')}
            onPress={() => push('about')}
          />
          {EDITION_SWITCHER && (
            <ListRow
              icon="bug-outline"
              title="Dev: edition"
              subtitle={editionName()}
              onPress={() => push('settings/dev-edition')}
            />
          )}
        </ListSection>
      </Grid>
      <MessageLine message={demo.message} />
      <TokovaLogo height={20} style={LOGO} />
      <DemoDialogs runner={demo} />
    </Screen>
  )
}

function ShopBand() {
  const styles = useStyles()
  const shopName = useAppStore(({ settings }) => settings.shopName)
  return (
    <HeroGradient style={styles.band}>
      <AppText variant="heading" numberOfLines={1} style={styles.name}>
        {shopName || editionName()}
      </AppText>
      <AppText variant="caption" numberOfLines={1} style={styles.edition}>
        {editionName()}
      </AppText>
    </HeroGradient>
  )
}

const LOGO: Style = { alignSelf: 'center', opacity: 0.85 }

const useStyles = makeStyles(({ c, r }) => ({
  band: { padding: 16, gap: 2, borderRadius: r.lg },
  name: { color: c.onHero },
  edition: { color: c.onHeroMuted },
}))
