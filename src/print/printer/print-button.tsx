/*
 * Pairs the outcome of a print job with the button that starts it. When a job failed for want of a
 * printer, the button turns into a way to the settings, provided none is set by now and the user
 * may manage settings.
 */
import { useNavigate } from '../../core/routes/navigate'
import { useAppStore, useCan } from '../../core/shop/app-store'
import { useT } from '../../i18n/use-t'
import { Button, type ButtonVariant } from '../../ui/controls/button'
import { PrintStatus } from './print-status'
import type { PrintJob } from './use-print-job'

interface PrintButtonProps {
  job: PrintJob
  label: string
  variant?: ButtonVariant
  disabled?: boolean
  doneText?: string | undefined
}

/** Prints, and says how it went. Once a printer is missed, it leads whoever may choose one to the settings. */
export function PrintButton({
  job: { state, print },
  label,
  variant = 'primary',
  disabled = false,
  doneText,
}: PrintButtonProps) {
  const t = useT()
  const navigate = useNavigate()
  const canSetUp = useCan('manageSettings')
  // Read from the live settings, not from the failed job. Once an address is set, the old "not
  // configured" message disappears and the print button returns for another try.
  const hasPrinter = useAppStore(({ settings }) => settings.printerAddress !== '')
  const missedPrinter = state.kind === 'error' && state.reason === 'not-configured'
  return (
    <>
      {!(missedPrinter && hasPrinter) && <PrintStatus state={state} doneText={doneText} />}
      {missedPrinter && !hasPrinter && canSetUp ? (
        <Button
          label={t('printer.setup')}
          icon="settings-outline"
          variant={variant}
          onPress={() => navigate.push('settings/printer')}
        />
      ) : (
        <Button
          label={label}
          icon="print-outline"
          variant={variant}
          disabled={disabled}
          loading={state.kind === 'printing'}
          onPress={print}
        />
      )}
    </>
  )
}
