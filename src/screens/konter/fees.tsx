/*
 * Edits the fee tiers of several transaction types on one screen, one type at a time. Stored tiers
 * are turned into text rows for typing, and edited rows are kept per type in a map, so switching
 * type loses nothing. Saving turns the edited types back into tiers, checks them, writes them
 * together and reloads. The edits are dropped only after that, when the stored tiers can take
 * their place.
 */
import { useState } from 'react'
import { useDatabase } from '../../core/database/database-context'
import { isSameValue } from '../../core/database/same-value'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { formatRupiah, parseRupiah } from '../../core/format/money'
import { typeOptions } from '../../editions/konter/konter-looks'
import { FEE_TIER_TYPES, type KonterType } from '../../editions/konter/konter-types'
import { checkTiers, type TierProblem } from '../../editions/konter/ledger/konter-fees'
import { listFeeTiers, saveFeeTiers, type TypedFeeTier } from '../../editions/konter/tariffs/tariff-store'
import { type TierRow, tierRowsOf, tiersOf, withBlankRow } from '../../editions/konter/tariffs/tier-rows'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { Card } from '../../ui/cards/card'
import { Button } from '../../ui/controls/button'
import { ChipGroup } from '../../ui/controls/chips'
import { IconButton } from '../../ui/controls/icon-button'
import { useAction } from '../../ui/controls/use-action'
import { MessageLine } from '../../ui/feedback/notice'
import { FieldPair } from '../../ui/fields/field-pair'
import { MoneyField } from '../../ui/fields/money-field'
import { useUnsaved } from '../../ui/fields/use-unsaved'
import { Row } from '../../ui/layout/box'
import { LoadedPage } from '../../ui/page/loaded-page'
import { Screen } from '../../ui/page/screen'
import { AppText } from '../../ui/text/app-text'
import { ErrorText } from '../../ui/text/error-text'

/** The admin fee of each kind of work, by the amount. */
export function KonterFeesScreen() {
  // The editor gets the loader's own `reload`, so a save refreshes the very `stored` tiers it is
  // given.
  const tiers = useFocusLoad(listFeeTiers)
  return (
    <LoadedPage load={tiers}>{(stored) => <TierEditor stored={stored} reload={tiers.reload} />}</LoadedPage>
  )
}

function TierEditor({ stored, reload }: { stored: readonly TypedFeeTier[]; reload: () => Promise<void> }) {
  const t = useT()
  const db = useDatabase()
  // Builds the rows afresh from what is stored. It serves both as the display of an untouched type
  // and as the baseline for finding unsaved changes.
  const storedRows = (of: KonterType) => tierRowsOf(stored.filter((tier) => tier.type === of))
  const [type, setType] = useState<KonterType>('TARIK_TUNAI')
  // Holds only the types that were edited, each with its full list of rows. A type that is missing
  // here shows its stored rows, whereas one with an empty array has had its rows removed.
  const [changed, setChanged] = useState<ReadonlyMap<KonterType, TierRow[]>>(new Map())
  const [isSaved, setSaved] = useState(false)
  const [problem, setProblem] = useState<TierProblem | null>(null)
  const rows = changed.get(type) ?? storedRows(type)
  // Compares parsed tiers rather than typed rows, so an edit that is undone by hand no longer
  // counts as unsaved, although its type is still in the map.
  useUnsaved([...changed].some(([of, typed]) => !isSameValue(tiersOf(typed), tiersOf(storedRows(of)))))

  // Takes the complete new list for the shown type. It must be a new array each time, because
  // saving tells later edits apart by array identity; `with`, `toSpliced` and a copied map also
  // leave the old state untouched.
  function change(next: TierRow[]) {
    setChanged(new Map(changed).set(type, next))
    setSaved(false)
  }

  const save = useAction(async () => {
    const tiers = new Map([...changed].map(([of, typed]) => [of, tiersOf(typed)]))
    // The shown type is checked first, so that its own fault is reported before the screen jumps
    // to another type. The rest follow in the order in which they were first edited. A shown type
    // without edits is not in `tiers` and is checked as an empty list.
    const faulty = [type, ...tiers.keys()].find((of) => checkTiers(tiers.get(of) ?? []))
    setSaved(false)
    setProblem(faulty ? checkTiers(tiers.get(faulty) ?? []) : null)
    // One faulty type stops the whole save, so nothing is written. `setType` is called directly
    // because `pick` would clear the problem that was just set.
    if (faulty) return setType(faulty)
    await saveFeeTiers(db, tiers)
    // The edits stay in place until the new tiers have arrived; dropping them earlier would
    // briefly bring back the old stored rows.
    await reload()
    // What was typed meanwhile stays, and is not called saved.
    setChanged((now) => new Map([...now].filter(([of, typed]) => typed !== changed.get(of))))
    // The message also waits for an empty `changed`, so it stays hidden when something was typed
    // during the save.
    setSaved(true)
  })

  // Clears the messages, which belong to the type being left, but keeps its edits. Tapping the
  // current type again changes nothing, so a message on show survives.
  function pick(chosen: KonterType) {
    if (chosen === type) return
    setType(chosen)
    setSaved(false)
    setProblem(null)
    save.clearError()
  }

  return (
    <Screen
      scroll
      edges={['bottom']}
      footer={
        <>
          <ErrorText text={problem && t(`konter.tier.${problem}`)} />
          <MessageLine
            message={isSaved && changed.size === 0 && { tone: 'success', text: t('common.saved') }}
          />
          <Button label={t('common.save')} action={save} />
        </>
      }
    >
      <ChipGroup
        scroll
        bleed={16}
        label={t('konter.typeLabel')}
        options={typeOptions(t, FEE_TIER_TYPES)}
        value={type}
        onChange={pick}
      />
      <AppText tone="secondary">{t('konter.fees.body')}</AppText>
      {rows.length === 0 && <AppText tone="muted">{t('konter.fees.empty')}</AppText>}
      {rows.map((row, index) => (
        <TierCard
          key={row.key}
          row={row}
          onChange={(typed) => change(rows.with(index, { ...row, ...typed }))}
          onRemove={() => change(rows.toSpliced(index, 1))}
        />
      ))}
      <Button
        label={t('konter.tierAdd')}
        variant="secondary"
        icon="add"
        onPress={() => change(withBlankRow(rows))}
      />
    </Screen>
  )
}

interface TierCardProps {
  row: TierRow
  /**
   * Carries just the field that was typed; the editor merges it into the row and keeps the row's
   * key.
   */
  onChange: (change: Partial<TierRow>) => void
  onRemove: () => void
}

function TierCard({ row, onChange, onRemove }: TierCardProps) {
  const t = useT()
  // Both figures go to whichever caption is chosen. A blank maximum gives 0 here, but then the
  // caption for the rest is used instead of the one with an upper limit.
  const amounts = {
    max: formatRupiah(parseRupiah(row.max) ?? 0),
    fee: formatRupiah(parseRupiah(row.fee) ?? 0),
  }
  return (
    <Card style={CARD}>
      <FieldPair>
        <MoneyField
          label={t('konter.tierMax')}
          placeholder={t('konter.tierAbove')}
          value={row.max}
          onChangeValue={(max) => onChange({ max })}
        />
        <MoneyField label={t('konter.fee')} value={row.fee} onChangeValue={(fee) => onChange({ fee })} />
      </FieldPair>
      <Row style={FOOT}>
        <AppText variant="caption" tone="secondary">
          {t(row.max ? 'konter.tierUpTo' : 'konter.tierRest', amounts)}
        </AppText>
        <IconButton variant="danger" icon="trash-outline" label={t('konter.tierRemove')} onPress={onRemove} />
      </Row>
    </Card>
  )
}

const CARD: Style = { gap: 8, paddingBottom: 8 }
const FOOT: Style = { gap: 12, justifyContent: 'space-between' }
