import { useNavigate } from '../core/routes/navigate'
import { useAppStore, useCan } from '../core/shop/app-store'
import { useT } from '../i18n/use-t'
import type { StyleInput } from '../theme/style'
import { Button } from '../ui/controls/button'
import { Notice } from '../ui/feedback/notice'
import { backupReminder } from './backup-schedule'

interface BackupReminderProps {
  /** Read with the page: a reminder that came after it would push the tiles away under a finger. */
  hasData: boolean
  style?: StyleInput
}

/** Tells the owner when no copy of the shop has left the device for a week. */
export function BackupReminder({ hasData, style }: BackupReminderProps) {
  const t = useT()
  const navigate = useNavigate()
  const mayBackUp = useCan('backup')
  const { lastBackupAt, lastAutoBackupAt, setupCompletedAt } = useAppStore((state) => state.settings)
  const reminder = backupReminder({
    lastSharedAt: lastBackupAt,
    lastAutoAt: lastAutoBackupAt,
    startedAt: setupCompletedAt,
    // Not the time of the first draw: a backup made since then would lie in the future, and count as none.
    now: Date.now(),
    hasData,
  })
  if (!reminder || !mayBackUp) return null

  const text =
    reminder.kind === 'stale'
      ? t('backup.reminder', { days: reminder.days })
      : t(reminder.kind === 'never' ? 'backup.reminderNever' : 'backup.reminderAutoOnly')
  return (
    <Notice tone="warning" icon="cloud-upload-outline" text={text} style={style}>
      <Button
        label={t('backup.reminderAction')}
        variant="secondary"
        onPress={() => navigate.push('backup')}
      />
    </Notice>
  )
}
