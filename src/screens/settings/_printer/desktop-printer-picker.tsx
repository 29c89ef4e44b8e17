/*
 * Lets a computer's printer be chosen from four groups: installed printers, serial ports, a typed
 * network address and the system's print dialog. Each choice is encoded by formatPrinterTarget
 * into one address string, which goes to onChoose with a name. The stored string is parsed back to
 * see whether a printer is chosen and to fill in the network field. The installed printers and
 * ports come from the desktop host through listPrinters and can be listed again with a button.
 */
import { type ReactNode, useState } from 'react'
import { useFocusLoad } from '../../../core/database/use-focus-load'
import { useAppStore } from '../../../core/shop/app-store'
import { type DesktopPrinters, desktop } from '../../../core/support/desktop-host'
import { useT } from '../../../i18n/use-t'
import {
  formatPrinterTarget,
  type LanAddress,
  parseLanInput,
  parsePrinterTarget,
} from '../../../print/printer/printer-target'
import { Divider } from '../../../ui/cards/divider'
import { Button } from '../../../ui/controls/button'
import { Field } from '../../../ui/fields/field'
import { TextField } from '../../../ui/fields/text-field'
import { AppText } from '../../../ui/text/app-text'
import { CurrentPrinter, type PickerProps, PrinterRows, TestPrint } from './chosen-printer'

/** The printers of a computer: installed ones, serial ports, one in the network, and the system's dialog. */
export function DesktopPrinterPicker({ onChoose }: PickerProps) {
  const t = useT()
  // Null when the stored address cannot be read as a target, and the screen then says that no
  // printer is chosen.
  const target = parsePrinterTarget(useAppStore(({ settings }) => settings.printerAddress))
  const list = useFocusLoad(listPrinters)
  // A failed listing counts as an empty one, so the groups show their empty texts. Before the
  // first result this is undefined, and the two lists draw nothing.
  const printers = list.failed ? NO_PRINTERS : list.data
  // The system's dialog is put in the shape of a printer, so it can be picked from a list of one
  // like any other.
  const dialog = {
    name: t('desktop.printer.dialog'),
    detail: t('desktop.printer.dialogBody'),
    address: formatPrinterTarget({ kind: 'dialog' }),
  }
  // The groups all compare against the same stored address, and the kind is part of the target, so
  // a serial port is marked in its own group and not among the installed printers. A network
  // target has no row; it appears as text in the field instead.
  return (
    <>
      <CurrentPrinter isChosen={target !== null} />
      <Kind label={t('desktop.printer.installed')} help={t('desktop.printer.installedHelp')}>
        <PrinterRows
          label={t('desktop.printer.installed')}
          printers={printers?.system.map(({ name }) => ({
            name,
            address: formatPrinterTarget({ kind: 'raw', name }),
          }))}
          emptyText={t('desktop.printer.noInstalled')}
          onChoose={onChoose}
        />
      </Kind>
      <Kind label={t('desktop.printer.ports')} help={t('desktop.printer.portsHelp')}>
        <PrinterRows
          label={t('desktop.printer.ports')}
          printers={printers?.ports.map(({ path, label }) => ({
            name: path,
            detail: label,
            address: formatPrinterTarget({ kind: 'com', port: path }),
          }))}
          emptyText={t('desktop.printer.noPorts')}
          onChoose={onChoose}
        />
      </Kind>
      <Button
        label={t('desktop.printer.refresh')}
        variant="ghost"
        loading={list.loading}
        onPress={list.reload}
      />
      <Divider />
      <NetworkPrinter start={target?.kind === 'lan' ? addressText(target) : ''} onChoose={onChoose} />
      <Kind label={dialog.name}>
        <PrinterRows label={dialog.name} printers={[dialog]} onChoose={onChoose} />
      </Kind>
      <TestPrint />
    </>
  )
}

/**
 * The help text is optional, as the group for the dialog has none.
 */
function Kind({ label, help, children }: { label: string; help?: string; children: ReactNode }) {
  return (
    <>
      <Divider />
      <Field label={label}>
        {help && (
          <AppText variant="caption" tone="secondary">
            {help}
          </AppText>
        )}
        {children}
      </Field>
    </>
  )
}

/**
 * Typing changes local text only; the printer is chosen on the button or on submitting the field.
 */
function NetworkPrinter({ start, onChoose }: PickerProps & { start: string }) {
  const t = useT()
  // The start value is used on mount alone, so a printer chosen later in another group leaves this
  // text as it is.
  const [text, setText] = useState(start)
  const [isInvalid, setInvalid] = useState(false)
  function apply() {
    const address = parseLanInput(text)
    // Set on every attempt, so a good address also clears an earlier error. Typing alone does not
    // clear it.
    setInvalid(!address)
    if (!address) return
    // The name is built from the parsed address and not from the raw text, so both stored values
    // describe the same host and port.
    onChoose({
      printerName: t('desktop.printer.lanName', { address: addressText(address) }),
      printerAddress: formatPrinterTarget({ kind: 'lan', ...address }),
    })
  }
  return (
    <>
      <TextField
        label={t('desktop.printer.lan')}
        placeholder="192.168.1.100"
        inputMode="url"
        autoCapitalize="none"
        autoCorrect="off"
        spellCheck={false}
        enterKeyHint="done"
        value={text}
        error={isInvalid && t('desktop.printer.lanInvalid')}
        onChangeText={setText}
        onSubmitEditing={apply}
      />
      <AppText variant="caption" tone="secondary">
        {t('desktop.printer.lanHelp')}
      </AppText>
      <Button label={t('desktop.printer.lanUse')} variant="secondary" onPress={apply} />
    </>
  )
}

const NO_PRINTERS: DesktopPrinters = { system: [], ports: [] }

/**
 * Outside the desktop host, desktop is undefined and the listing is empty without failing.
 */
const listPrinters = async () => (await desktop?.listPrinters()) ?? NO_PRINTERS

/**
 * Host "printer" and port 9100 give "printer:9100". The same form is used for the field's start
 * text and in the printer's name.
 */
const addressText = ({ host, port }: LanAddress) => `${host}:${port}`
