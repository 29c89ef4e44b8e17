/*
 * Leads through a restore in three stages: pick a file, enter its secret, see the result. Picking
 * only inspects the backup, and its manifest decides which secret is asked for. The bytes stay in
 * state until the secret entry hands them to restore together with the secret. Once a row count is
 * back, the result view takes over the whole page.
 */
import { useState } from 'react'
import { type InspectedBackup, inspectBackup, type NamedBytes } from '../backup/backup-service'
import { BACKUP_REFUSALS } from '../backup/restore-refusals'
import { useT } from '../i18n/use-t'
import { pickBinaryFile } from '../platform/files/file-picker'
import { Button } from '../ui/controls/button'
import { useAction } from '../ui/controls/use-action'
import { ResultView } from '../ui/feedback/result-view'
import { Screen } from '../ui/page/screen'
import { AppText } from '../ui/text/app-text'
import { BackupPreview } from './_restore/backup-preview'
import { CodeEntry, PinEntry } from './_restore/secret-entries'
import { useRestore } from './_restore/use-restore'

interface Picked extends NamedBytes {
  manifest: InspectedBackup
  /** Each pick begins with an empty field. */
  key: number
}

/** Replaces the shop with the one in a backup file: on a new phone, or later by the owner. */
export function RestoreScreen() {
  const t = useT()
  const [picked, setPicked] = useState<Picked | null>(null)
  const { restore, restored, enterShop } = useRestore()

  const pick = useAction(
    async () => {
      try {
        const file = await pickBinaryFile()
        // A cancelled picker returns nothing and leaves the earlier pick in place. The key goes 1,
        // 2, 3 with each good pick, so picking the same file again also remounts the entry.
        if (file) setPicked({ ...file, manifest: inspectBackup(file.bytes), key: (picked?.key ?? 0) + 1 })
      } catch (error) {
        // A failed pick drops the earlier file too, so the error never stands beside the preview
        // of another backup.
        setPicked(null)
        throw error
      }
    },
    { refusals: [BACKUP_REFUSALS], failureText: 'restore.error.other' },
  )

  // Compared with null because a restore of 0 rows is finished as well.
  if (restored !== null) {
    return (
      <Screen edges={['bottom']} footer={<Button label={t('restore.continue')} onPress={enterShop} />}>
        <ResultView
          art="backupDone"
          tone="green"
          title={t('restore.done')}
          body={t('restore.doneBody', { rows: restored })}
        />
      </Screen>
    )
  }

  // Anything but a PIN asks for the code, including the time before a pick, when Entry is not
  // rendered.
  const Entry = picked?.manifest.secret === 'pin' ? PinEntry : CodeEntry
  return (
    <Screen scroll edges={['bottom']}>
      <AppText tone="secondary">{t('restore.body')}</AppText>
      <Button
        label={t('restore.pick')}
        icon="document-outline"
        variant={picked ? 'secondary' : 'primary'}
        action={pick}
      />
      {picked && (
        <BackupPreview name={picked.name} manifest={picked.manifest}>
          <Entry
            key={picked.key}
            isPicking={pick.busy}
            onRestore={(secret, onProgress) => restore(picked.bytes, secret, onProgress)}
          />
        </BackupPreview>
      )}
    </Screen>
  )
}
