/*
 * Lets one of the printers paired with the phone be chosen and tested. Pairings are listed when
 * the button is pressed, not when the screen opens; the result goes into local state, and a picked
 * row is passed to onChoose. The shared parts show the current printer and the test print.
 */
import { useState } from 'react'
import { useAppStore } from '../../../core/shop/app-store'
import { useT } from '../../../i18n/use-t'
import { PRINTER_REFUSALS } from '../../../print/printer/printer-error'
import { listPairedPrinters, type PairedPrinter } from '../../../print/printer/printer-transport'
import { Button } from '../../../ui/controls/button'
import { useAction } from '../../../ui/controls/use-action'
import { AppText } from '../../../ui/text/app-text'
import { CurrentPrinter, type PickerProps, PrinterRows, TestPrint } from './chosen-printer'

/** The printers that are paired with a phone. */
export function PairedPrinterPicker({ onChoose }: PickerProps) {
  const t = useT()
  const isChosen = useAppStore(({ settings }) => settings.printerAddress !== '')
  // Undefined until a listing has succeeded, which PrinterRows draws as nothing; an empty array
  // brings the text for no paired printers.
  const [devices, setDevices] = useState<PairedPrinter[]>()
  // The state is set just after a listing succeeds, so a failed one leaves the earlier devices in
  // place.
  const listing = useAction(async () => setDevices(await listPairedPrinters()), {
    refusals: [PRINTER_REFUSALS],
    failureText: 'printer.error.connect-failed',
  })
  // Rows are hidden while the last listing has an error, so older devices do not stand beside it.
  // The address doubles as the detail line, which tells apart printers of the same name.
  return (
    <>
      <CurrentPrinter isChosen={isChosen} />
      <AppText variant="caption" tone="secondary">
        {t('printer.chooseHelp')}
      </AppText>
      <Button label={t('printer.choose')} variant="secondary" action={listing} />
      {!listing.error && (
        <PrinterRows
          label={t('printer.choose')}
          printers={devices?.map((device) => ({ ...device, detail: device.address }))}
          emptyText={t('printer.noPaired')}
          onChoose={onChoose}
        />
      )}
      <TestPrint />
    </>
  )
}
