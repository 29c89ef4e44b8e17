/*
 * Lets the shop edit its gold terms: how buyback prices are set, the percentages, the fee, the
 * rounding and the printed terms. The settings and the kadars load together; the settings feed a
 * form that saves them as a whole, while the kadar list sits inside the same page and reports its
 * own changes by asking for a reload. Between the store and the fields the settings pass through a
 * draft form and back.
 */
import type { ReactNode } from 'react'
import type { ShopDatabase } from '../../core/database/database'
import { useDatabase } from '../../core/database/database-context'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { formatRupiah } from '../../core/format/money'
import { listKadars } from '../../editions/emas/rates/kadar-store'
import { GOLD_ROUND_STEPS, ROUND_MODES } from '../../editions/emas/sale/gold-pricing'
import type { GoldSettings } from '../../editions/emas/sale/gold-settings'
import { loadGoldSettings } from '../../editions/emas/sale/gold-settings-store'
import { applyGoldSettings } from '../../editions/emas/settings/apply-gold-settings'
import { settingsDraftOf, settingsFaults, settingsOf } from '../../editions/emas/settings/settings-drafts'
import { useT } from '../../i18n/use-t'
import { SectionTitle } from '../../ui/cards/section-title'
import { Button } from '../../ui/controls/button'
import { ChipGroup } from '../../ui/controls/chips'
import { MessageLine } from '../../ui/feedback/notice'
import { MoneyField } from '../../ui/fields/money-field'
import { QuantityField } from '../../ui/fields/quantity-field'
import { TextField } from '../../ui/fields/text-field'
import { useForm } from '../../ui/fields/use-form'
import { LoadedPage } from '../../ui/page/loaded-page'
import { Screen } from '../../ui/page/screen'
import { KadarList } from './_settings/kadar-list'

/** The purities, and the terms on which the shop sells and buys back. */
export function GoldSettingsScreen() {
  // The reload given to KadarList repeats the whole loader, so it reads the settings again as well
  // as the kadars.
  const load = useFocusLoad(loadSetup)
  return (
    <LoadedPage load={load}>
      {({ settings, kadars }) => (
        <SettingsForm settings={settings}>
          <KadarList kadars={kadars} onChanged={load.reload} />
        </SettingsForm>
      )}
    </LoadedPage>
  )
}

async function loadSetup(db: ShopDatabase) {
  // Neither query needs the other's result, so they run side by side. If one fails, the whole load
  // fails and no half-filled form appears.
  const [settings, kadars] = await Promise.all([loadGoldSettings(db), listKadars(db)])
  return { settings, kadars }
}

/**
 * The children are drawn above the form's own fields but take no part in its draft or its check.
 * With a rounding step of 0 the choice of rounding mode is hidden; nothing here resets the mode in
 * the draft, so it is still passed on when saving.
 */
function SettingsForm({ settings, children }: { settings: GoldSettings; children: ReactNode }) {
  const t = useT()
  const db = useDatabase()
  const { form, save, isSaved } = useForm({
    start: settingsDraftOf(settings),
    // Returns an entry for each percent field, holding a text only where settingsFaults reports
    // something. If just ownCutPercent is at fault, that key gets the message and the other two
    // stay falsy. A fault in a field outside PERCENTS would get no text from here.
    check(draft) {
      const faults = settingsFaults(draft)
      return Object.fromEntries(PERCENTS.map(({ name }) => [name, faults[name] && t('emas.percentInvalid')]))
    },
    // settingsOf turns the draft back into real settings before they are applied, the reverse of
    // settingsDraftOf at the start.
    onSave: (draft) => applyGoldSettings(db, settingsOf(draft)),
  })
  return (
    <Screen
      scroll
      edges={['bottom']}
      footer={
        <>
          <MessageLine message={isSaved && { tone: 'success', text: t('emas.settingsSaved') }} />
          <Button label={t('common.save')} action={save} />
        </>
      }
    >
      {children}

      <SectionTitle title={t('emas.buybackTitle')} />
      <ChipGroup
        label={t('emas.buybackTitle')}
        options={[
          { value: 'PERCENT', label: t('emas.modePercent') },
          { value: 'TYPED', label: t('emas.modeTyped') },
        ]}
        {...form.choice('buybackMode')}
      />
      {PERCENTS.map(({ name, text }) => (
        <QuantityField key={name} label={t(text)} hint={t(`${text}Hint`)} {...form.text(name)} />
      ))}
      <MoneyField
        label={t('emas.secondFee')}
        hint={t('emas.secondFeeHint')}
        {...form.money('secondMakingFee')}
      />

      <SectionTitle title={t('emas.roundTitle')} />
      <ChipGroup<number>
        scroll
        label={t('emas.roundTitle')}
        options={GOLD_ROUND_STEPS.map((value) => ({
          value,
          label: value ? formatRupiah(value) : t('emas.roundNone'),
        }))}
        {...form.choice('roundStep')}
      />
      {form.draft.roundStep > 0 && (
        <ChipGroup
          label={t('emas.roundTitle')}
          options={ROUND_MODES.map((value) => ({ value, label: t(`emas.round.${value}`) }))}
          {...form.choice('roundMode')}
        />
      )}
      <TextField
        multiline
        label={t('emas.terms')}
        hint={t('emas.termsHint')}
        maxLength={300}
        {...form.text('terms')}
      />
    </Screen>
  )
}

/**
 * Drives both the check and the fields, so one new row adds a field together with its validation.
 * `name` must be a key of the draft, and `text` needs a second translation with 'Hint' at its end:
 * 'emas.ownCut' also requires 'emas.ownCutHint'.
 */
const PERCENTS = [
  { name: 'buybackPercent', text: 'emas.buybackPercent' },
  { name: 'ownCutPercent', text: 'emas.ownCut' },
  { name: 'outsideCutPercent', text: 'emas.outsideCut' },
] as const
