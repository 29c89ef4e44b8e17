/*
 * Two ways to ask for the secret of a backup, a code or a PIN, which is then handed to onRestore.
 * CodeEntry leaves the busy state and the failure text to useAction and covers the page with a
 * dialog meanwhile. PinEntry catches failures itself and returns their text to the PinPrompt. Both
 * look errors up in the same two lists of refusals, and on a device with a shop their button takes
 * the danger variant.
 */
import { useEffect, useState } from 'react'
import { CODE_INPUT } from '../../backup/code-input'
import { ProgressText, roundedProgress } from '../../backup/progress-text'
import { BACKUP_REFUSALS, RESTORE_REFUSALS } from '../../backup/restore-refusals'
import { useIsSetupDone } from '../../core/shop/app-store'
import { failureTextOf } from '../../i18n/failure-text'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { useCardStyles } from '../../ui/cards/card'
import { Button } from '../../ui/controls/button'
import { useAction } from '../../ui/controls/use-action'
import { Spinner } from '../../ui/feedback/spinner'
import { TextField } from '../../ui/fields/text-field'
import { Dialog } from '../../ui/overlays/dialog'
import { PinPrompt } from '../../ui/pin/pin-prompt'
import { AppText } from '../../ui/text/app-text'

interface EntryProps {
  /** While another file is being chosen, the last failure is of no interest any more. */
  isPicking: boolean
  /**
   * Has to reject when the restore fails: both entries take a resolved promise for success.
   * PinEntry passes no onProgress.
   */
  onRestore(secret: string, onProgress?: (rows: number) => void): Promise<void>
}

/** Asks for the backup code. */
export function CodeEntry({ isPicking, onRestore }: EntryProps) {
  const t = useT()
  const cards = useCardStyles()
  const variant = useVariant()
  const [code, setCode] = useState('')
  const [rows, setRows] = useState(0)
  const restore = useAction(
    () => {
      // Otherwise a second try would open with the row count of the first.
      setRows(0)
      // Rounding makes many progress calls end in the same number, and setting an unchanged number
      // does not redraw the dialog.
      return onRestore(code, (done) => setRows(roundedProgress(done)))
    },
    { refusals: [BACKUP_REFUSALS, RESTORE_REFUSALS], failureText: 'restore.error.other' },
  )
  const { clearError } = restore
  // Runs when picking starts, and leaves the error alone when picking ends.
  useEffect(() => {
    if (isPicking) clearError()
  }, [isPicking, clearError])

  // Trimming only tests whether there is a code at all; onRestore gets the text as it stands in
  // the state.
  return (
    <>
      <TextField {...CODE_INPUT} label={t('restore.pass.label')} value={code} onChangeText={setCode} />
      <AppText variant="caption" tone="secondary">
        {t('restore.pass.hint')}
      </AppText>
      <Button
        label={t(restore.busy ? 'common.working' : 'restore.pass.go')}
        variant={variant}
        disabled={!code.trim() || isPicking}
        action={restore}
      />
      {/* Nobody may walk off and sell in a shop that is just being replaced. */}
      <Dialog
        visible={restore.busy}
        busy
        onClose={stay}
        label={t('restore.title')}
        panelStyle={[cards.card, WAITING]}
      >
        <Spinner size={32} />
        <AppText as="h2" variant="heading">
          {t('restore.title')}
        </AppText>
        <ProgressText rows={rows} />
      </Dialog>
    </>
  )
}

/** Asks for the PIN that locks a backup of the older format. */
export function PinEntry({ isPicking, onRestore }: EntryProps) {
  const t = useT()
  const variant = useVariant()
  const [isAsking, setAsking] = useState(false)

  // Resolves to null on success and to the text to show on failure. It does not reject for a
  // failed restore, since the error is caught here.
  async function submit(pin: string): Promise<string | null> {
    try {
      await onRestore(pin)
      return null
    } catch (error) {
      const refusal = BACKUP_REFUSALS.textOf(error, t) ?? RESTORE_REFUSALS.textOf(error, t)
      // A refusal is an expected answer, such as one to a wrong secret, so only errors that
      // neither list knows are reported. Those get the general failure text.
      if (refusal === null) reportError(error)
      return refusal ?? failureTextOf(error, t, 'restore.error.other')
    }
  }

  return (
    <>
      <AppText variant="caption" tone="secondary">
        {t('restore.pass.oldNote')}
      </AppText>
      <Button
        label={t('restore.go')}
        variant={variant}
        disabled={isPicking}
        onPress={() => setAsking(true)}
      />
      <PinPrompt
        visible={isAsking}
        title={t('restore.pinTitle')}
        prompt={t('restore.pinPrompt')}
        hint={t('restore.pinHint')}
        onSubmit={submit}
        onCancel={() => setAsking(false)}
      />
    </>
  )
}

/** A new device has nothing to lose. */
const useVariant = () => (useIsSetupDone() ? 'danger' : 'primary')

/**
 * The onClose of the waiting dialog. It does nothing, so the dialog stays until restore.busy turns
 * false.
 */
const stay = () => undefined

const WAITING: Style = { margin: 'auto', width: 280, padding: 24, gap: 12, alignItems: 'center' }
