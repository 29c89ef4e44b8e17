/*
 * Shows a failure notice for the file named in the `unsavedFile` store until the user closes it,
 * which sets the name to null. The name stays in the store while the notice is held back, so it
 * appears as soon as the lock and the failed prints are gone.
 */
import { useStore } from 'zustand'
import { useAppStore } from '../../core/shop/app-store'
import { unsavedFile } from '../../core/support/file-sharing'
import { useT } from '../../i18n/use-t'
import { failedPrints } from '../../print/printer/failed-prints'
import { IconButton } from '../../ui/controls/icon-button'
import { FailureNotice } from './failure-notice'

/** Tells of a file whose save dialog outlived the lock. A failed print, which can be repeated, comes first. */
export function UnsavedFileNotice() {
  const t = useT()
  const name = useStore(unsavedFile, (file) => file.name)
  const hasFailedPrint = useStore(failedPrints, ({ prints }) => prints.length > 0)
  const isLocked = useAppStore(({ locked }) => locked)
  if (name === null || hasFailedPrint || isLocked) return null
  return (
    <FailureNotice title={t('offer.notSaved', { name })} reason={t('offer.notSaved.why')}>
      <IconButton
        icon="close"
        label={t('printer.seen')}
        onPress={() => unsavedFile.setState({ name: null })}
      />
    </FailureNotice>
  )
}
