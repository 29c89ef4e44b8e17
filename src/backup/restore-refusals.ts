/*
 * Gives each kind of backup and restore error the key of the text that tells the user why a file
 * was refused.
 */
import { refusalTexts } from '../i18n/refusal-texts'
import { BackupError } from './format/backup-error'
import { RestoreError } from './restore-store'

export const BACKUP_REFUSALS = refusalTexts(BackupError, {
  format: 'restore.error.format',
  edition: 'restore.error.edition',
  version: 'restore.error.version',
  'wrong-password': 'restore.error.wrong',
})

export const RESTORE_REFUSALS = refusalTexts(RestoreError, { 'invalid-data': 'restore.error.invalid' })
