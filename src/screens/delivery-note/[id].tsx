/*
 * Previews a delivery note and lets the user add a vehicle plate and a driver before printing it.
 * What is typed shows on the paper at once, but is stored only when a field is left, the page
 * closes or the paper is about to be used. Storing is followed by a reload, and the reloaded note
 * is the measure of whether something is still unsaved.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { useDatabase } from '../../core/database/database-context'
import { isSameValue } from '../../core/database/same-value'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { useRouteParams } from '../../core/routes/navigate'
import { useAppStore } from '../../core/shop/app-store'
import { saveDispatch } from '../../editions/trade/delivery-note/delivery-note-store'
import {
  type DeliveryNotePrintout,
  loadDeliveryNoteLines,
  printDeliveryNote,
  withDispatch,
} from '../../editions/trade/delivery-note/print-delivery-note'
import { useT } from '../../i18n/use-t'
import { PaperPage } from '../../print/paper/paper-page'
import { usePrintJob } from '../../print/printer/use-print-job'
import { useAction } from '../../ui/controls/use-action'
import { TextField } from '../../ui/fields/text-field'
import { useUnsaved } from '../../ui/fields/use-unsaved'
import { LoadedPage } from '../../ui/page/loaded-page'
import { FormSection } from '../../ui/page/screen'
import { AppText } from '../../ui/text/app-text'
import { ErrorText } from '../../ui/text/error-text'

/** The paper that goes with sold produce. */
export function DeliveryNoteScreen() {
  const t = useT()
  const { id = '' } = useRouteParams('delivery-note/[id]')
  const settings = useAppStore((state) => state.settings)
  const load = useFocusLoad(loadDeliveryNoteLines, id, settings)
  return (
    <LoadedPage load={load} skeleton={[]} notFound={t('dn.notFound')}>
      {(printout) => <DeliveryNotePage orderId={id} printout={printout} onChanged={load.reload} />}
    </LoadedPage>
  )
}

interface DeliveryNotePageProps {
  orderId: string
  printout: DeliveryNotePrintout
  onChanged: () => Promise<void>
}

function DeliveryNotePage({ orderId, printout, onChanged }: DeliveryNotePageProps) {
  const t = useT()
  const db = useDatabase()
  // Read from the printout only when the page mounts, so the reload after each save does not
  // overwrite what the user is typing meanwhile. A missing value becomes an empty field.
  const [vehiclePlate, setVehiclePlate] = useState(printout.note.vehiclePlate ?? '')
  const [driver, setDriver] = useState(printout.note.driver ?? '')
  const typed = withDispatch(printout, { vehiclePlate, driver })

  // Shared by leaving a field, printing and the page's prepare step. A failed save is passed on to
  // the caller, but the reload is not waited for, so printing need not stand by for a fresh
  // preview.
  async function keepFields() {
    await saveDispatch(db, orderId, { vehiclePlate, driver })
    void onChanged()
  }
  const keep = useAction(keepFields)
  // Stays true after a save until the reload has brought the stored values back, since it compares
  // with the loaded note and not with the last one written.
  const isUnsaved = !isSameValue(typed.note, printout.note)
  useUnsaved(isUnsaved, { outlastsPage: true })
  // The system's Back closes the page without leaving the field.
  const keepLast = useEffectEvent(() => void (isUnsaved && keep.run()))
  // The empty list makes the cleanup run as the page goes away and not after each keystroke. The
  // effect event lets it see the latest fields; a plain closure would hold those of the first
  // render, when nothing was unsaved.
  useEffect(() => () => keepLast(), [])
  const job = usePrintJob(
    async (_, settings) => {
      // Must come first: printDeliveryNote is given the order id and not the typed values, so they
      // have to be in the database by then.
      await keepFields()
      await printDeliveryNote(db, orderId, settings)
    },
    { name: t('dn.title') },
  )
  // Spread into both fields, so leaving either one stores the two together. A failure appears in
  // the error text under them.
  const optional = { hint: t('common.optional'), onBlur: () => void keep.run() }

  return (
    <PaperPage
      paper={typed}
      title={t('dn.title')}
      fileName={`surat-jalan-${printout.note.number}`}
      job={job}
      printLabel={t('dn.print')}
      prepare={keepFields}
    >
      <AppText tone="secondary">{t('dn.intro')}</AppText>
      <FormSection>
        <TextField
          label={t('dn.plate')}
          autoCapitalize="characters"
          value={vehiclePlate}
          onChangeText={setVehiclePlate}
          {...optional}
        />
        <TextField
          label={t('dn.driver')}
          autoCapitalize="words"
          value={driver}
          onChangeText={setDriver}
          {...optional}
        />
        <ErrorText text={keep.error} />
      </FormSection>
    </PaperPage>
  )
}
