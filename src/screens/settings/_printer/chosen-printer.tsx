/*
 * Shared pieces for the printer pickers: the line that names the current printer, a radio list of
 * printers, and a test print with its status. The current choice is read from the app's settings,
 * while a new one is handed to onChoose and not stored here.
 */
import { useAppStore } from '../../../core/shop/app-store'
import type { ShopSettings } from '../../../core/shop/settings-store'
import { useT } from '../../../i18n/use-t'
import { PrintStatus } from '../../../print/printer/print-status'
import { usePrint } from '../../../print/receipt/use-print'
import { Button } from '../../../ui/controls/button'
import { RadioRows } from '../../../ui/controls/choice-rows'
import { AppText } from '../../../ui/text/app-text'

/**
 * Name and address travel together, so that the name on show belongs to the address in use.
 */
type PrinterChoice = Pick<ShopSettings, 'printerName' | 'printerAddress'>

export interface PickerProps {
  onChoose: (printer: PrinterChoice) => void
}

export function CurrentPrinter({ isChosen }: { isChosen: boolean }) {
  const t = useT()
  const name = useAppStore(({ settings }) => settings.printerName)
  return (
    <AppText variant="label" tone={isChosen ? 'default' : 'secondary'}>
      {isChosen ? t('printer.current', { name }) : t('printer.none')}
    </AppText>
  )
}

interface PrinterRowsProps extends PickerProps {
  label: string
  /** Undefined until they have been listed. */
  printers: readonly { name: string; address: string; detail?: string }[] | undefined
  /**
   * Shown when a listing came back empty, not while it is still awaited.
   */
  emptyText?: string
}

/**
 * Has three outcomes: nothing before a listing, the empty text for an empty one, and radio rows
 * otherwise. The address identifies a printer, so two with the same name remain separate choices.
 */
export function PrinterRows({ label, printers, emptyText, onChoose }: PrinterRowsProps) {
  const chosen = useAppStore(({ settings }) => settings.printerAddress)
  if (!printers) return null
  if (printers.length === 0) return <AppText tone="secondary">{emptyText}</AppText>
  // The radio rows report just an address, so the name is looked up again in the list. If no row
  // has the stored address, none is marked.
  return (
    <RadioRows
      label={label}
      options={printers.map(({ name, address, detail }) => ({ value: address, label: name, body: detail }))}
      value={chosen}
      onChange={(printerAddress) =>
        onChoose({
          printerAddress,
          printerName: printers.find(({ address }) => address === printerAddress)?.name ?? '',
        })
      }
    />
  )
}

/**
 * The button shows as loading while the state is "printing", and PrintStatus is given that same
 * state.
 */
export function TestPrint() {
  const t = useT()
  const { state, print } = usePrint()
  return (
    <>
      <Button
        label={t('printer.test')}
        icon="print-outline"
        variant="secondary"
        loading={state.kind === 'printing'}
        onPress={print}
      />
      <PrintStatus state={state} />
    </>
  )
}
