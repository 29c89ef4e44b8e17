/*
 * Shows the day's gold rates per kadar, lets the user type new ones or copy the previous day's,
 * and lists the rate history. A loader gathers the whole sheet for one day; RateSheet lays the
 * typed edits over the saved rates. Saving and copying run through one shared action, then reload
 * the sheet and drop the edits, so that the fields show what is stored.
 */
import { useState } from 'react'
import type { ShopDatabase } from '../../core/database/database'
import { useDatabase } from '../../core/database/database-context'
import { isSameValue } from '../../core/database/same-value'
import { useEveryFocusLoad } from '../../core/database/use-focus-load'
import { parseRupiah } from '../../core/format/money'
import { useNavigate } from '../../core/routes/navigate'
import { useCan, useUserId } from '../../core/shop/app-store'
import {
  copyPreviousRates,
  latestRatesBefore,
  rateHistory,
  ratesForDay,
  saveRates,
} from '../../editions/emas/rates/day-rate-store'
import { listKadars } from '../../editions/emas/rates/kadar-store'
import { useDayText } from '../../editions/emas/rates/use-day-text'
import { rateStatus } from '../../editions/emas/sale/gold-numbers'
import { todayKey } from '../../editions/emas/sale/gold-rate-store'
import { loadGoldSettings } from '../../editions/emas/sale/gold-settings-store'
import { useT } from '../../i18n/use-t'
import { SectionTitle } from '../../ui/cards/section-title'
import { Button } from '../../ui/controls/button'
import { useAction } from '../../ui/controls/use-action'
import { type Message, MessageLine } from '../../ui/feedback/notice'
import { StatusChip } from '../../ui/feedback/status-chip'
import { useUnsaved } from '../../ui/fields/use-unsaved'
import { Grid } from '../../ui/layout/grid'
import { LoadedPage } from '../../ui/page/loaded-page'
import { Screen } from '../../ui/page/screen'
import { RateCard, type TypedRates } from './_rates/rate-card'
import { RateHistory } from './_rates/rate-history'

/** Where the shop enters every morning what a gram costs. */
export function GoldRatesScreen() {
  const load = useEveryFocusLoad(loadRateSheet)
  return (
    <LoadedPage load={load} skeleton={[72]}>
      {(sheet) => <RateSheet {...sheet} reload={load.reload} />}
    </LoadedPage>
  )
}

async function loadRateSheet(db: ShopDatabase) {
  // The day is read once, so the saved rates, the previous rates and the heading agree even if
  // midnight passes while the queries run.
  const day = todayKey()
  const [kadars, settings, saved, previous, history] = await Promise.all([
    listKadars(db),
    loadGoldSettings(db),
    ratesForDay(db, day),
    latestRatesBefore(db, day),
    rateHistory(db),
  ])
  return { day, kadars, settings, saved, previous, history }
}

/**
 * Derived from the loader, so a field added to its result becomes a prop of the sheet without a
 * second declaration.
 */
type RateSheetProps = Awaited<ReturnType<typeof loadRateSheet>> & { reload: () => Promise<void> }

function RateSheet({ day, kadars, settings, saved, previous, history, reload }: RateSheetProps) {
  const t = useT()
  const db = useDatabase()
  const dayText = useDayText()
  const navigate = useNavigate()
  const userId = useUserId()
  const canManage = useCan('manageSettings')
  // Holds only the kadars that were touched since the last write. The others have no entry and
  // keep following the saved rates.
  const [edits, setEdits] = useState<Readonly<Record<string, TypedRates>>>({})
  const [message, setMessage] = useState<Message | null>(null)

  // Missing rates become empty text instead of 'undefined' or 'null'. A row with sellRate 1200000
  // and buybackRate null gives { sell: '1200000', buyback: '' }, and a kadar with no row gives two
  // empty fields.
  function savedFor(kadarId: string): TypedRates {
    const rate = saved.find((row) => row.kadarId === kadarId)
    return { sell: String(rate?.sellRate ?? ''), buyback: String(rate?.buybackRate ?? '') }
  }
  const typedFor = (kadarId: string) => edits[kadarId] ?? savedFor(kadarId)
  // Compares contents, not whether an edit exists: savedFor builds a new object on each call, and
  // a user who types the stored number back has nothing left unsaved.
  useUnsaved(kadars.some(({ id }) => !isSameValue(typedFor(id), savedFor(id))))

  // The order matters. The edits stay in place until the reload is done; if they were cleared
  // first, the fields would fall back to the old saved rates for a moment. Should the reload
  // throw, the typed text is still there.
  async function showStored(outcome: Message) {
    await reload()
    setEdits({})
    setMessage(outcome)
  }

  // Both write under the day of the tap: the page may have stood open since last night.
  async function saveTyped() {
    // A kadar whose sell rate parses to nothing or to 0 is left out by the empty array, which
    // flatMap drops. With three kadars and one sell field left blank, two rates are written and
    // the message counts 2.
    const rates = kadars.flatMap(({ id }) => {
      const { sell, buyback } = typedFor(id)
      const sellRate = parseRupiah(sell)
      // Outside the 'TYPED' mode null is stored, even if the edit carries some buyback text.
      const buybackRate = settings.buybackMode === 'TYPED' ? parseRupiah(buyback) : null
      return sellRate ? { kadarId: id, sellRate, buybackRate } : []
    })
    // Ends before the database is touched and without showStored, so whatever was typed stays in
    // the fields.
    if (rates.length === 0) return setMessage({ tone: 'danger', text: t('emas.ratesNone') })
    await saveRates(db, todayKey(), rates, userId)
    await showStored({ tone: 'success', text: t('emas.ratesSaved', { count: rates.length }) })
  }

  // copyPreviousRates tells by its result whether there was anything to copy, and that alone picks
  // the tone and text of the message.
  async function copyPrevious() {
    await showStored(
      (await copyPreviousRates(db, todayKey(), userId))
        ? { tone: 'success', text: t('emas.ratesCopied') }
        : { tone: 'danger', text: t('emas.ratesNoPrevious') },
    )
  }

  // One action serves both writes, so they share `busy` and `error`: while either runs, the copy
  // button is disabled and the save button shows loading. The old message goes first, so it can't
  // be taken for the result of the new attempt.
  const write = useAction((task: () => Promise<void>) => {
    setMessage(null)
    return task()
  })
  // Judged by the saved rates, not by the typed ones, so the chip changes only after a write and
  // its reload.
  const status = rateStatus(
    kadars.map(({ id }) => id),
    saved,
  )

  return (
    <Screen
      scroll
      edges={['bottom']}
      footer={
        <>
          <MessageLine message={write.error ? { tone: 'danger', text: write.error } : message} />
          <Button
            label={t('emas.ratesSave')}
            loading={write.busy}
            onPress={() => void write.run(saveTyped)}
          />
        </>
      }
    >
      <SectionTitle
        title={t('emas.ratesToday', { date: dayText(day) })}
        trailing={
          <StatusChip label={t(STATUS_TEXTS[status])} tone={status === 'ok' ? 'success' : 'warning'} />
        }
      />
      {previous && (
        <Button
          label={t('emas.usePrevious', { date: dayText(previous.day) })}
          variant="secondary"
          icon="copy-outline"
          disabled={write.busy}
          onPress={() => void write.run(copyPrevious)}
        />
      )}
      <Grid max={2}>
        {kadars.map((kadar) => (
          <RateCard
            key={kadar.id}
            kadar={kadar}
            settings={settings}
            previousRate={previous?.rates.find(({ kadarId }) => kadarId === kadar.id)?.sellRate}
            typed={typedFor(kadar.id)}
            onChange={(typed) => {
              // Built from the last state, so changes to two cards in quick succession are both
              // kept.
              setEdits((last) => ({ ...last, [kadar.id]: typed }))
              // A message such as "saved" no longer fits once a field has changed.
              setMessage(null)
            }}
          />
        ))}
      </Grid>
      {canManage && (
        <Button
          label={t('emas.settingsTitle')}
          variant="ghost"
          icon="settings-outline"
          onPress={() => navigate.push('gold/settings')}
        />
      )}
      {history.length > 0 && <RateHistory days={history} kadars={kadars} />}
    </Screen>
  )
}

/**
 * Needs one entry for each status that rateStatus can return; `as const` keeps the keys literal,
 * so t can check them.
 */
const STATUS_TEXTS = { ok: 'emas.rateOk', partial: 'emas.ratePartial', missing: 'emas.rateMissing' } as const
