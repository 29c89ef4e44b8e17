/*
 * Prepares a batch of labels: it loads the requested entries, lets the user set a quantity for
 * each, and sends the result to a printer or shares it as a sheet, depending on the chosen preset.
 * Quantities, jobs, the total and the warnings are worked out again on each render from the loaded
 * entries and the typed text. Creating barcodes writes to the database and then reloads, and the
 * new codes reach the jobs that way. One success message is shared by these actions, and each
 * clears it on starting.
 */
import { useMemo, useState } from 'react'
import { findDuplicateCodes } from '../../catalog/codes/barcodes'
import { useDatabase } from '../../core/database/database-context'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { useRouteParams } from '../../core/routes/navigate'
import { useAppStore } from '../../core/shop/app-store'
import { useT } from '../../i18n/use-t'
import { generateBarcodeFor, type LabelEntry } from '../../print/labels/label-entries'
import { isPrintable, type LabelJob, totalLabels } from '../../print/labels/label-jobs'
import { presetById, type SheetPreset } from '../../print/labels/label-presets'
import { printLabels, shareLabelSheet } from '../../print/labels/label-printing'
import { PrintButton } from '../../print/printer/print-button'
import { usePrintJob } from '../../print/printer/use-print-job'
import { Button } from '../../ui/controls/button'
import { useAction } from '../../ui/controls/use-action'
import { useShare } from '../../ui/controls/use-share'
import { EmptyState } from '../../ui/feedback/empty-state'
import { MessageLine, Notice } from '../../ui/feedback/notice'
import { LoadedPage } from '../../ui/page/loaded-page'
import { Screen } from '../../ui/page/screen'
import { ErrorText } from '../../ui/text/error-text'
import { EntryCard } from './_id/entry-card'
import { LabelPreview, LabelSettings } from './_id/label-look'
import { loadLabels, startQty } from './_id/label-request'

/** Prints labels for some products, on a roll or on a sheet, and gives a barcode to those that lack one. */
export function LabelsScreen() {
  const t = useT()
  const db = useDatabase()
  const request = useRouteParams('labels/[id]')
  const settings = useAppStore((state) => state.settings)
  const labels = useFocusLoad(loadLabels, request)
  // Holds only the quantities the user has changed, by item key. Being apart from the loaded
  // entries, they survive the reload after a barcode is made.
  const [typed, setTyped] = useState<Record<string, string>>({})
  const [message, setMessage] = useState<string | null>(null)

  const { entries = [], codeRows } = labels.data ?? {}
  // `??` falls back only for an entry that was never touched. A cleared field is an empty string
  // and stays empty instead of jumping back to the starting quantity.
  const qtyOf = (entry: LabelEntry) => typed[entry.item.key] ?? String(startQty(entry, request))
  // `Number('')` is 0, so a cleared field asks for no labels, while "12" becomes 12.
  const jobs = entries.map((entry): LabelJob => ({ item: entry.item, qty: Number(qtyOf(entry)) }))
  const count = totalLabels(jobs)
  const preset = presetById(settings.labelPreset)
  const withoutCode = entries.filter(({ item }) => item.code === '')
  const previewed = entries.find(({ item }) => isPrintable(item))
  // Looking through the whole catalogue is too much for every keystroke.
  const sharedCodes = useMemo(
    () =>
      findDuplicateCodes(
        labels.data?.entries.map(({ item }) => item.code).filter(Boolean) ?? [],
        codeRows ?? [],
      ),
    [labels.data, codeRows],
  )
  // Narrows the shared codes to those about to be printed. Setting an entry's quantity to 0 drops
  // its code from the warning, unless another entry with that code still has labels to print.
  const duplicates = sharedCodes.filter((code) => jobs.some(({ item, qty }) => qty > 0 && item.code === code))

  const generate = useAction(async (wanted: readonly LabelEntry[]) => {
    setMessage(null)
    const codes: string[] = []
    try {
      // One at a time, each waiting for the one before. A failure ends the loop, and the remaining
      // entries are not tried.
      for (const entry of wanted) codes.push(await generateBarcodeFor(db, entry))
    } finally {
      // Runs after a failure too: if the third of five fails, the first two already have their
      // barcodes and the cards must show them.
      await labels.reload()
    }
    // Names the code when exactly one was made; `join` on a single element gives just that
    // element. After several, the reloaded cards show the result.
    if (codes.length === 1) setMessage(t('labels.generated', { code: codes.join() }))
  })
  // The job is described by the first entry that has labels to print, and by no item name when all
  // quantities are 0.
  const job = usePrintJob(
    (_db, current) => {
      setMessage(null)
      return printLabels(jobs, current, preset.id)
    },
    { name: t('labels.title'), of: jobs.find(({ qty }) => qty > 0)?.item.name },
  )
  const sheet = useShare(
    (sheetPreset: SheetPreset) => shareLabelSheet(jobs, settings, sheetPreset, t('labels.title')),
    { failureText: 'labels.sheetFailed' },
  )
  // Takes the preset as an argument because the footer has already narrowed it to a sheet there.
  // Success is announced only if the share reports it; a failure shows through `sheet.error`.
  async function shareSheet(sheetPreset: SheetPreset) {
    setMessage(null)
    if (await sheet.run(sheetPreset)) setMessage(t('labels.sheetShared'))
  }

  const footer = (
    <>
      <MessageLine message={message !== null && { tone: 'success', text: message }} />
      <ErrorText text={generate.error} />
      {preset.kind === 'sheet' ? (
        <>
          <ErrorText text={sheet.error} />
          <Button
            label={t('labels.sheet', { count })}
            disabled={count === 0}
            onPress={() => shareSheet(preset)}
          />
        </>
      ) : (
        <PrintButton
          job={job}
          label={t('labels.print', { count })}
          disabled={count === 0}
          doneText={t('labels.printed')}
        />
      )}
    </>
  )

  // The page's children ignore the loaded value they could receive, since the hooks above need the
  // same data before the page draws and have read it already. `generate.busy` covers the whole
  // batch, so making one barcode puts each generate button into its loading state. The button for
  // all of them appears from two missing codes on, because a single one has its own card.
  return (
    <LoadedPage load={labels} skeleton={[120, 120]}>
      {() => (
        <Screen scroll edges={['bottom']} footer={footer}>
          {entries.length === 0 && <EmptyState compact art="coupons" title={t('labels.empty')} />}
          {entries.map((entry) => (
            <EntryCard
              key={entry.item.key}
              entry={entry}
              qty={qtyOf(entry)}
              onChangeQty={(qty) => setTyped((earlier) => ({ ...earlier, [entry.item.key]: qty }))}
              isGenerating={generate.busy}
              onGenerate={() => void generate.run([entry])}
            />
          ))}
          {withoutCode.length > 1 && (
            <Button
              label={t('labels.generateAll')}
              variant="secondary"
              loading={generate.busy}
              onPress={() => void generate.run(withoutCode)}
            />
          )}
          {duplicates.length > 0 && (
            <Notice tone="danger" text={t('labels.duplicate', { codes: duplicates.join(', ') })} />
          )}
          <LabelSettings />
          {previewed && <LabelPreview item={previewed.item} count={count} />}
        </Screen>
      )}
    </LoadedPage>
  )
}
