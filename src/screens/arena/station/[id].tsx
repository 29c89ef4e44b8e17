/*
 * Edits one station, found by id in the full station list; the list also supplies the groups
 * already in use. Field values go through the form: parseStationDraft judges the draft for the
 * check and again for the save. The status takes another path, written as soon as it is tapped and
 * followed by a reload of the list. Status and deletion are offered for a station that exists, not
 * for a new one.
 */
import { useDatabase } from '../../../core/database/database-context'
import { useFocusLoad } from '../../../core/database/use-focus-load'
import { useRecordId } from '../../../core/routes/navigate'
import { ARENA_REFUSALS } from '../../../editions/arena/arena-error'
import type { ArenaStation, StationStatus } from '../../../editions/arena/arena-types'
import {
  parseStationDraft,
  type StationDraft,
  type StationField,
  stationDraftFrom,
} from '../../../editions/arena/stations/station-draft'
import { groupsOf, STATION_NAME_MAX } from '../../../editions/arena/stations/station-rules'
import {
  deleteStation,
  listStations,
  saveStation,
  setStationStatus,
} from '../../../editions/arena/stations/station-store'
import type { TextKey } from '../../../i18n/dictionaries'
import { useT } from '../../../i18n/use-t'
import { ChipGroup } from '../../../ui/controls/chips'
import { SwitchRow } from '../../../ui/controls/switch-row'
import { useAction } from '../../../ui/controls/use-action'
import { Field } from '../../../ui/fields/field'
import { FieldPair } from '../../../ui/fields/field-pair'
import { MoneyField } from '../../../ui/fields/money-field'
import { TextField } from '../../../ui/fields/text-field'
import { TimeField } from '../../../ui/fields/time-field'
import type { Form } from '../../../ui/fields/use-form'
import { FormPage } from '../../../ui/page/form-page'
import { LoadedPage } from '../../../ui/page/loaded-page'

/** Adds, changes or deletes a station, and takes it out of order. */
export function StationFormScreen() {
  const t = useT()
  const db = useDatabase()
  const id = useRecordId()
  const stations = useFocusLoad(listStations)
  return (
    <LoadedPage load={stations} skeleton={[200]}>
      {(all) => {
        // No match gives null, which stands for a new station: the draft starts from
        // stationDraftFrom(null), and neither deletion nor status is shown.
        const station = all.find((candidate) => candidate.id === id) ?? null
        return (
          <FormPage
            start={stationDraftFrom(station)}
            check={(draft) => {
              // The form wants texts keyed by field, while the parser gives a list of field names.
              // Errors of rate and altTo, for example, become an object with those two keys and
              // their texts; a valid draft becomes {}.
              const parsed = parseStationDraft(draft)
              return parsed.ok
                ? {}
                : Object.fromEntries(parsed.errors.map((name) => [name, t(ERROR_TEXTS[name])]))
            }}
            refusals={[ARENA_REFUSALS]}
            onSave={async (draft) => {
              const parsed = parseStationDraft(draft)
              // Parsing again yields the typed value that the store takes; the check kept only its
              // errors. A null id goes along for a new station.
              if (parsed.ok) await saveStation(db, parsed.value, id)
            }}
            deletion={
              station !== null && {
                label: t('arena.deleteStation'),
                title: t('arena.deleteStationTitle', { name: station.name }),
                message: '',
                // Uses the id of the station that was found and not the id from the route, which
                // may be null.
                onDelete: () => deleteStation(db, station.id),
              }
            }
          >
            {(form) => (
              <>
                <StationFields form={form} groups={groupsOf(all)} />
                {station && <StatusChoice station={station} onChanged={stations.reload} />}
              </>
            )}
          </FormPage>
        )
      }}
    </LoadedPage>
  )
}

/**
 * The group can be typed or picked: the text field and the chips are bound to the same draft
 * value, so a tap on a chip replaces what was typed. With no groups yet, the chips are left out
 * and typing is the way to create the first.
 */
function StationFields({ form, groups }: { form: Form<StationDraft>; groups: readonly string[] }) {
  const t = useT()
  // These two decide which fields show. The second rate needs altOn, and the from and to times
  // also need the kind HOURS, since WEEKEND has no times to enter. Nothing here clears a field
  // when it is hidden, so what parseStationDraft receives may still hold its text.
  const { altOn, altKind } = form.draft
  return (
    <>
      <TextField
        label={t('arena.stationName')}
        placeholder={t('arena.stationNameHint')}
        maxLength={STATION_NAME_MAX}
        {...form.text('name')}
      />
      <TextField label={t('arena.group')} placeholder={t('arena.groupHint')} {...form.text('group')} />
      {groups.length > 0 && (
        <ChipGroup
          label={t('arena.group')}
          options={groups.map((value) => ({ value, label: value }))}
          {...form.choice('group')}
        />
      )}
      <MoneyField label={t('arena.rateLabel')} {...form.money('rate')} />
      <SwitchRow label={t('arena.altOn')} body={t('arena.altOnBody')} {...form.choice('altOn')} />
      {altOn && (
        <>
          <ChipGroup
            label={t('arena.altOn')}
            options={[
              { value: 'HOURS', label: t('arena.altHours') },
              { value: 'WEEKEND', label: t('arena.altWeekend') },
            ]}
            {...form.choice('altKind')}
          />
          {altKind === 'HOURS' && (
            <FieldPair>
              <TimeField label={t('arena.altFrom')} hint="HH:MM" {...form.text('altFrom')} />
              <TimeField label={t('arena.altTo')} hint="HH:MM" {...form.text('altTo')} />
            </FieldPair>
          )}
          <MoneyField label={t('arena.altRateLabel')} {...form.money('altRate')} />
        </>
      )}
    </>
  )
}

/** Written at once, apart from the form. */
function StatusChoice({ station, onChanged }: { station: ArenaStation; onChanged: () => Promise<void> }) {
  const t = useT()
  const db = useDatabase()
  // Refusals from the store appear as this field's error, apart from the errors of the form around
  // it.
  const change = useAction(
    async (status: StationStatus) => {
      // The write must finish before the reload, or the list could be read with the old status.
      // The chips take their value from station.status and hold no copy, so the new choice shows
      // once the reloaded station arrives.
      await setStationStatus(db, station.id, status)
      await onChanged()
    },
    { refusals: [ARENA_REFUSALS] },
  )
  return (
    <Field label={t('arena.statusLabel')} error={change.error}>
      <ChipGroup<StationStatus>
        options={[
          { value: 'READY', label: t('arena.state.FREE') },
          { value: 'BROKEN', label: t('arena.state.BROKEN') },
        ]}
        value={station.status}
        onChange={change.run}
      />
    </Field>
  )
}

/**
 * Typed over every StationField, so a field added to the parser's errors will not compile until it
 * has a text. The two rates share one message, as do the two times.
 */
const ERROR_TEXTS: Record<StationField, TextKey> = {
  name: 'arena.nameRequired',
  rate: 'arena.rateRequired',
  altRate: 'arena.rateRequired',
  altFrom: 'arena.timeInvalid',
  altTo: 'arena.timeInvalid',
}
