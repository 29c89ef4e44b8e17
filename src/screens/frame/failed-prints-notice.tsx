/*
 * Shows a single notice for all prints waiting in the failedPrints store, with one button to print
 * them again and one to dismiss them. The title names each paper, while the reason is that of the
 * last print. Nothing appears while the app is locked or the store is empty.
 */
import { useStore } from 'zustand'
import { useDatabase } from '../../core/database/database-context'
import { useAppStore } from '../../core/shop/app-store'
import { useT } from '../../i18n/use-t'
import { failedPrints, forgetFailedPrint, tellFailedPrint } from '../../print/printer/failed-prints'
import { PRINTER_REFUSALS } from '../../print/printer/printer-error'
import { IconButton } from '../../ui/controls/icon-button'
import { useAction } from '../../ui/controls/use-action'
import { FailureNotice } from './failure-notice'

/** Tells whoever is at the counter, on whatever page, of prints that failed after their own page was left. */
export function FailedPrintsNotice() {
  const t = useT()
  const db = useDatabase()
  const prints = useStore(failedPrints, (state) => state.prints)
  const isLocked = useAppStore(({ locked }) => locked)
  // If the second of three fails again, the first is already forgotten, the second is kept with
  // its new error and the third is not tried.
  const again = useAction(async () => {
    for (const print of failedPrints.getState().prints) {
      try {
        await print.again(db)
        // Only after the print has succeeded; a failure skips this line and the entry stays.
        forgetFailedPrint(print.key)
      } catch (error) {
        tellFailedPrint({ ...print, error })
        // The others would wait for the same printer, each as long.
        return
      }
    }
  })
  const last = prints.at(-1)
  if (!last || isLocked) return null

  return (
    <FailureNotice
      title={t('printer.notPrinted', { papers: prints.map(({ name }) => name).join(', ') })}
      reason={PRINTER_REFUSALS.textOf(last.error, t) ?? t('common.error')}
    >
      <IconButton
        icon="print-outline"
        label={t('printer.again')}
        variant="soft"
        loading={again.busy}
        onPress={() => void again.run()}
      />
      <IconButton
        icon="close"
        label={t('printer.seen')}
        disabled={again.busy}
        onPress={() => {
          // Goes by the prints of this drawing, so one that failed since is not dismissed unseen.
          for (const { key } of prints) forgetFailedPrint(key)
        }}
      />
    </FailureNotice>
  )
}
