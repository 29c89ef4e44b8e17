/*
 * Issues the delivery note of a sale and shows it as a paper whose driver, plate and remark can be
 * filled in. The loader returns the note together with its printout lines. The form starts from
 * the note, and its draft is laid over the printout, so the preview follows the typing. Saving,
 * printing and sending all write the draft to the same note through updateDeliveryNote and then
 * reload the page.
 */
import { untilLock } from '../../core/access/until-lock'
import type { ShopDatabase } from '../../core/database/database'
import { useDatabase } from '../../core/database/database-context'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { useRouteParams } from '../../core/routes/navigate'
import { useAppStore, useUserId } from '../../core/shop/app-store'
import type { ShopSettings } from '../../core/shop/settings-store'
import { openChatAfterWork } from '../../customers/open-chat'
import { parseCourierNames } from '../../editions/trade/sale/delivery-rules'
import {
  loadDeliveryNoteLines,
  printDeliveryNote,
  type SuratJalanPrintout,
  withDetails,
} from '../../editions/trade/surat-jalan/print-surat-jalan'
import type { SuratJalanDetails } from '../../editions/trade/surat-jalan/surat-jalan-rules'
import {
  issueDeliveryNote,
  type SuratJalanNote,
  updateDeliveryNote,
} from '../../editions/trade/surat-jalan/surat-jalan-store'
import { suratJalanMessage } from '../../editions/trade/surat-jalan/surat-jalan-text'
import { useT } from '../../i18n/use-t'
import { PaperPage } from '../../print/paper/paper-page'
import { usePrintJob } from '../../print/printer/use-print-job'
import { Button } from '../../ui/controls/button'
import { ChipGroup } from '../../ui/controls/chips'
import { TextField } from '../../ui/fields/text-field'
import { type Form, useForm } from '../../ui/fields/use-form'
import { LoadedPage } from '../../ui/page/loaded-page'
import { FormSection } from '../../ui/page/screen'
import { AppText } from '../../ui/text/app-text'

/** The numbered paper that travels with a delivered sale. Opening the page is what issues it. */
export function SuratJalanScreen() {
  const t = useT()
  const { id = '' } = useRouteParams('surat-jalan/[id]')
  const settings = useAppStore((state) => state.settings)
  const userId = useUserId()
  // The arguments after the loader reach openSuratJalan in this order, behind the database.
  // Settings are among them because the printout lines are built from them.
  const load = useFocusLoad(openSuratJalan, id, userId, settings)
  return (
    <LoadedPage load={load} skeleton={[]} notFound={t('bgn.note.notFound')}>
      {(opened) => <SuratJalanPage {...opened} onChanged={load.reload} />}
    </LoadedPage>
  )
}

/**
 * This loader writes as well as reads. It runs again on every reload after a save or a print, so
 * the page relies on issueDeliveryNote being repeatable for the same order.
 */
async function openSuratJalan(
  db: ShopDatabase,
  orderId: string,
  userId: string | null,
  settings: ShopSettings,
) {
  const note = await issueDeliveryNote(db, orderId, userId)
  const printout = note && (await loadDeliveryNoteLines(db, orderId, settings))
  // Both parts are needed. If no note comes back, the lines are not even read, and the empty value
  // itself is returned instead of an object, so the page body can count on having both.
  return note && printout && { note, printout }
}

interface SuratJalanPageProps {
  note: SuratJalanNote
  printout: SuratJalanPrintout
  onChanged: () => Promise<void>
}

function SuratJalanPage({ note, printout, onChanged }: SuratJalanPageProps) {
  const t = useT()
  const db = useDatabase()
  // Details not filled in yet are null on the note and become empty strings here, because the text
  // fields work on strings.
  const { form, save, isSaved, noteSaved } = useForm<SuratJalanDetails>({
    start: { driver: note.driver ?? '', vehiclePlate: note.vehiclePlate ?? '', note: note.note ?? '' },
    async onSave(details) {
      // The write has to finish before the reload, or the reload could read the details as they
      // were before.
      await updateDeliveryNote(db, note.id, details)
      await onChanged()
    },
  })
  // Whatever is printed or shared is stored first.
  async function storeDetails() {
    // This path goes around the form's own onSave, so noteSaved has to tell the form which values
    // are now stored. It gets the very draft that was written.
    await updateDeliveryNote(db, note.id, form.draft)
    noteSaved(form.draft)
  }
  const job = usePrintJob(
    async (_, settings) => {
      await storeDetails()
      // The reload runs whether the print succeeds or fails. If storing the details fails, nothing
      // is printed and this line is not reached.
      await printDeliveryNote(db, note.orderId, note.id, settings).finally(onChanged)
    },
    { name: t('bgn.note.title'), of: note.number },
  )
  // Worked out anew on each render from the unsaved draft. The preview and the chat message both
  // read from it, so they agree with each other.
  const typed = withDetails(printout, form.draft)
  async function keepDetails() {
    await storeDetails()
    // Not awaited, so whoever waits for keepDetails goes on as soon as the details are stored,
    // while the page reloads beside it.
    void onChanged()
  }
  async function sendToCustomer() {
    // The chat waits for this step. The phone number and message come from the same render as the
    // draft being stored, so what the customer reads matches what was written.
    await untilLock(keepDetails())
    await openChatAfterWork(typed.data.customerPhone, suratJalanMessage(typed.data))
  }

  return (
    <PaperPage
      paper={typed}
      title={t('bgn.note.title')}
      fileName={note.number}
      job={job}
      printLabel={t('bgn.note.print')}
      imageLabel={t('bgn.note.shareImage')}
      textLabel={t('bgn.note.shareText')}
      besideImage={{ label: t('bgn.note.whatsapp'), onPress: sendToCustomer }}
      prepare={keepDetails}
    >
      <FormSection>
        <DetailFields form={form} />
        <Button
          label={t(isSaved ? 'bgn.note.saved' : 'bgn.note.save')}
          variant="secondary"
          action={save}
          disabled={isSaved}
        />
        <AppText variant="caption" tone="muted">
          {t('bgn.note.noPrices')}
        </AppText>
      </FormSection>
    </PaperPage>
  )
}

function DetailFields({ form }: { form: Form<SuratJalanDetails> }) {
  const t = useT()
  const couriers = parseCourierNames(useAppStore(({ settings }) => settings.deliveryCouriers))
  const { driver } = form.draft
  // A driver who is not among the shop's couriers gets a chip in front of theirs: driver C with
  // couriers A and B gives C, A, B. An empty driver adds no chip, and without couriers the chip
  // row is then left out. The chips and the text field above them fill the same form field.
  const names = driver && !couriers.includes(driver) ? [driver, ...couriers] : couriers
  return (
    <>
      <TextField label={t('bgn.note.driver')} autoCapitalize="words" {...form.text('driver')} />
      {names.length > 0 && (
        <ChipGroup
          scroll
          bleed={16}
          label={t('bgn.note.driver')}
          options={names.map((name) => ({ value: name, label: name }))}
          {...form.choice('driver')}
        />
      )}
      <TextField
        label={t('bgn.note.plate')}
        placeholder={t('bgn.note.platePlaceholder')}
        autoCapitalize="characters"
        autoCorrect="off"
        {...form.text('vehiclePlate')}
      />
      <TextField label={t('bgn.note.note')} hint={t('common.optional')} multiline {...form.text('note')} />
    </>
  )
}
