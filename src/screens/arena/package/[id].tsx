/*
 * Edits one package, or a new one when the record id is null. loadPackageForm turns the stored
 * record into a draft of strings and gathers the station groups it can be tied to. The form checks
 * minutes and price with the same parsers that save uses, and save then hands the numbers to the
 * package store. Deleting goes past the draft and straight to the store by id.
 */
import type { Statements } from '../../../core/database/database'
import { useDatabase } from '../../../core/database/database-context'
import { useFocusLoad } from '../../../core/database/use-focus-load'
import { parseRupiah } from '../../../core/format/money'
import { useNavigate, useRecordId } from '../../../core/routes/navigate'
import { ARENA_REFUSALS } from '../../../editions/arena/arena-error'
import type { PackageInput } from '../../../editions/arena/arena-types'
import { parseMinutes } from '../../../editions/arena/billing/billing-rule'
import { MinutesFields } from '../../../editions/arena/billing/minutes-fields'
import { durationText } from '../../../editions/arena/sale/play-duration'
import { deletePackage, listPackages, savePackage } from '../../../editions/arena/stations/package-store'
import { groupsOf } from '../../../editions/arena/stations/station-rules'
import { listStations } from '../../../editions/arena/stations/station-store'
import { useT } from '../../../i18n/use-t'
import { Button } from '../../../ui/controls/button'
import { ChipGroup } from '../../../ui/controls/chips'
import { useAction } from '../../../ui/controls/use-action'
import { Field } from '../../../ui/fields/field'
import { MoneyField } from '../../../ui/fields/money-field'
import { TextField } from '../../../ui/fields/text-field'
import { FormPage } from '../../../ui/page/form-page'
import { LoadedPage } from '../../../ui/page/loaded-page'

/** Adds, changes or deletes a package: a length of play at a fixed price. */
export function PackageFormScreen() {
  const t = useT()
  const db = useDatabase()
  const { back } = useNavigate()
  const id = useRecordId()
  const loaded = useFocusLoad(loadPackageForm, id)
  // back() waits for the delete, so a delete that throws leaves the form open. With a null id
  // there is nothing to remove and the screen just goes back.
  const remove = useAction(async () => {
    if (id) await deletePackage(db, id)
    back()
  })

  async function save(draft: PackageDraft) {
    const [minutes, price] = [parseMinutes(draft.minutes), parseRupiah(draft.price)]
    // The form's check reports these same nulls beside their fields; here the return narrows both
    // values to numbers before they are stored.
    if (minutes === null || price === null) return
    // A name of spaces trims to '' and gives way to one built from the length. The name field
    // shows that same text as its placeholder, so the user sees beforehand what an empty name
    // becomes.
    await savePackage(
      db,
      { name: draft.name.trim() || nameByLength(minutes), minutes, price, group: draft.group },
      id,
    )
  }

  return (
    <LoadedPage load={loaded} skeleton={[200]}>
      {({ start, groups }) => (
        <FormPage
          start={start}
          check={({ minutes, price }) => ({
            minutes: parseMinutes(minutes) === null && t('arena.minutesInvalid'),
            price: parseRupiah(price) === null && t('arena.rateRequired'),
          })}
          refusals={[ARENA_REFUSALS]}
          onSave={save}
        >
          {(form) => (
            <>
              <MinutesFields hours={form.choice('minutes')} minutes={form.text('minutes')} />
              <TextField
                label={t('arena.packageName')}
                placeholder={nameByLength(parseMinutes(form.draft.minutes))}
                {...form.text('name')}
              />
              <MoneyField label={t('arena.packagePrice')} {...form.money('price')} />
              <Field label={t('arena.packageFor')}>
                <ChipGroup
                  options={['', ...groups].map((value) => ({
                    value,
                    label: value || t('arena.allStations'),
                  }))}
                  {...form.choice('group')}
                />
              </Field>
              {id !== null && (
                <Button label={t('common.delete')} variant="ghost" icon="trash-outline" action={remove} />
              )}
            </>
          )}
        </FormPage>
      )}
    </LoadedPage>
  )
}

/**
 * Holds each PackageInput key as text. A key added there needs a start value in loadPackageForm
 * before this compiles.
 */
type PackageDraft = Record<keyof PackageInput, string>

/** What a package is called when its name stays empty. */
const nameByLength = (minutes: number | null) => (minutes === null ? '' : `Paket ${durationText(minutes)}`)

async function loadPackageForm(db: Statements, id: string | null) {
  // A null or unknown id finds nothing, and the fallbacks below then give a new package 60
  // minutes, no price and no group.
  const stored = (await listPackages(db)).find((candidate) => candidate.id === id)
  // The ?? keeps a stored price of 0 as '0', where || would blank it. A group of '' means all
  // stations, the first choice among the chips.
  const start: PackageDraft = {
    name: stored?.name ?? '',
    minutes: String(stored?.minutes ?? 60),
    price: String(stored?.price ?? ''),
    group: stored?.group ?? '',
  }
  // The groups offered are taken from the stations as listed now, with '' put in front of them by
  // the form.
  return { start, groups: groupsOf(await listStations(db)) }
}
