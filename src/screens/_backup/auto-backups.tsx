/*
 * Lists the backup files kept on the device and lets the user share or save a copy of one. The
 * list is loaded through useFocusLoad, and sharing runs per row. On the desktop the card also
 * shows the backup folder and a button that opens it.
 */
import { listLocalBackups } from '../../backup/backup-folder'
import { backupLabel } from '../../backup/backup-schedule'
import { shareLocalBackup } from '../../backup/share-backup'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { useAppStore } from '../../core/shop/app-store'
import { desktop, isDesktop } from '../../core/support/desktop-host'
import { useT } from '../../i18n/use-t'
import type { FileEntry } from '../../platform/files/private-folder'
import { Card } from '../../ui/cards/card'
import { SectionTitle } from '../../ui/cards/section-title'
import { Button } from '../../ui/controls/button'
import { useShare } from '../../ui/controls/use-share'
import { Loaded } from '../../ui/feedback/loaded'
import { Notice } from '../../ui/feedback/notice'
import { RecordRow } from '../../ui/lists/record-row'
import { AppText } from '../../ui/text/app-text'
import { ErrorText } from '../../ui/text/error-text'

/** The backups that the device has made for itself. */
export function AutoBackups() {
  const t = useT()
  const backups = useFocusLoad(listLocalBackups)
  // Zero stands for a code that has not been shown yet. The notice about it appears only when
  // there are backups in the list.
  const isCodeSeen = useAppStore(({ settings }) => settings.backupPassphraseShownAt > 0)
  // The folder part depends on the desktop host being present, not on the load, so it stands there
  // even while the list is loading or empty.
  return (
    <Card>
      <SectionTitle title={t('backup.auto')} body={t('backup.autoBody')} />
      {desktop && (
        <>
          <AppText variant="caption" selectable>
            {desktop.backups.folder}
          </AppText>
          <Button
            label={t('desktop.backup.openFolder')}
            variant="secondary"
            onPress={async () => void (await desktop?.backups.openFolder())}
          />
        </>
      )}
      <Loaded load={backups} skeleton={[48]}>
        {(entries) =>
          entries.length === 0 ? (
            <AppText tone="muted">{t('backup.autoEmpty')}</AppText>
          ) : (
            <>
              {!isCodeSeen && <Notice text={t('backup.autoUnseen')} />}
              {entries.map((entry) => (
                <BackupRow key={entry.name} {...entry} />
              ))}
            </>
          )
        }
      </Loaded>
    </Card>
  )
}

/**
 * A component per file, because the hook can't be called inside the map, and so that busy state
 * and error text belong to the row that was pressed.
 */
function BackupRow({ name, size }: FileEntry) {
  const t = useT()
  const share = useShare(() => shareLocalBackup(name, t('backup.title')), { failureText: 'backup.failed' })
  // The size is rounded to whole KB but not below 1: 300 bytes would round to 0 and shows as 1 KB,
  // 2600 bytes show as 3 KB. The file name serves as the button's hint, since the buttons of all
  // rows carry the same label.
  return (
    <RecordRow
      plain
      title={backupLabel(name)}
      subtitle={`${Math.max(1, Math.round(size / 1024))} KB`}
      trailing={
        <Button
          label={t(isDesktop ? 'desktop.backup.saveCopy' : 'backup.share')}
          accessibilityHint={name}
          variant="secondary"
          loading={share.busy}
          onPress={() => void share.run()}
        />
      }
    >
      <ErrorText text={share.error} />
    </RecordRow>
  )
}
