/*
 * Takes a reservation for a station at a later time, with the player, the length of play and a
 * deposit. loadOffer lists the stations and prepares a first draft, or null when there is no
 * station, which shows the empty state instead of the form. The draft keeps its numbers as text;
 * numbersOf parses them for the check, for the start's error and for saving, so the three agree on
 * what is valid. On save the reservation is written first and then announced with its new id.
 */
import type { Statements } from '../../core/database/database'
import { useDatabase } from '../../core/database/database-context'
import { followUntouched } from '../../core/database/same-value'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { parseStart, toTimeText } from '../../core/format/clock'
import { toIsoDate } from '../../core/format/dates'
import { HOUR, MINUTE } from '../../core/format/day'
import { useUserId } from '../../core/shop/app-store'
import type { DepositMethod } from '../../core/shop/payment-methods'
import { ARENA_REFUSALS } from '../../editions/arena/arena-error'
import type { ArenaStation } from '../../editions/arena/arena-types'
import { parseMinutes } from '../../editions/arena/billing/billing-rule'
import { MinutesFields } from '../../editions/arena/billing/minutes-fields'
import { type PlayerDraft, PlayerFields, playerOf } from '../../editions/arena/sessions/player-fields'
import { createReservation } from '../../editions/arena/sessions/reservation-store'
import { listStations } from '../../editions/arena/stations/station-store'
import { DepositFields, parseDeposit } from '../../editions/booking/deposits/deposit-fields'
import { endHasPassed } from '../../editions/rental/sale/rental-periods'
import type { TextKey } from '../../i18n/dictionaries'
import { useDates } from '../../i18n/use-dates'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { ChipGroup } from '../../ui/controls/chips'
import { EmptyState } from '../../ui/feedback/empty-state'
import { DateField } from '../../ui/fields/date-field'
import { Field, FieldError } from '../../ui/fields/field'
import { DateTimePair } from '../../ui/fields/field-pair'
import { TextField } from '../../ui/fields/text-field'
import { TimeField } from '../../ui/fields/time-field'
import type { Form } from '../../ui/fields/use-form'
import { Box } from '../../ui/layout/box'
import { FormPage } from '../../ui/page/form-page'
import { LoadedPage } from '../../ui/page/loaded-page'
import { Screen } from '../../ui/page/screen'

/** Books a station for later, with or without a deposit. */
export function ReserveScreen() {
  const t = useT()
  const db = useDatabase()
  const userId = useUserId()
  const dates = useDates()
  const stations = useFocusLoad(loadOffer)

  async function save(draft: ReservationDraft, tell: (id: string, what: string) => void) {
    const { at, minutes, deposit } = numbersOf(draft)
    // The check reports these nulls beside the fields; the return narrows the values for the
    // store. A deposit of 0 would pass, since the test is for null and not for falsy.
    if (at === null || minutes === null || deposit === null) return
    const { stationId, depositMethod, note } = draft
    const player = playerOf(draft)
    const id = await createReservation(db, {
      stationId,
      at,
      minutes,
      ...player,
      deposit,
      depositMethod,
      note,
      userId,
    })
    // Needs the id that the store returns, so it runs after the insert; if createReservation
    // throws, nothing is announced.
    tell(id, `${dates.dayMonthTime(at)} · ${player.customerName}`)
  }

  return (
    <LoadedPage load={stations} skeleton={[48, 56, 56]}>
      {({ all, start }) =>
        start ? (
          <FormPage
            start={start}
            refresh={followUntouched}
            check={(draft) => {
              const { minutes, deposit } = numbersOf(draft)
              // One fault covers date and time together and is filed under date, so a bad time
              // also blocks the save through that key.
              const fault = startFault(draft)
              return {
                date: fault && t(fault),
                minutes: minutes === null && t('arena.minutesInvalid'),
                name: !playerOf(draft).customerName && t('arena.nameRequired'),
                deposit: deposit === null && t('arena.dpInvalid'),
              }
            }}
            saveLabel={t('arena.reserveSave')}
            refusals={[ARENA_REFUSALS]}
            onSave={(draft, _, tell) => save(draft, tell)}
          >
            {(form) => <ReservationFields form={form} stations={all} />}
          </FormPage>
        ) : (
          <Screen edges={['bottom']}>
            <EmptyState art="clock" title={t('arena.emptyTitle')} />
          </Screen>
        )
      }
    </LoadedPage>
  )
}

/**
 * The player's fields come from PlayerDraft. Date, time, minutes and deposit are raw text until
 * numbersOf parses them.
 */
interface ReservationDraft extends PlayerDraft {
  stationId: string
  date: string
  time: string
  minutes: string
  deposit: string
  depositMethod: DepositMethod
  note: string
}

function ReservationFields({
  form,
  stations,
}: {
  form: Form<ReservationDraft>
  stations: readonly ArenaStation[]
}) {
  const t = useT()
  // Worked out from the draft on each render, so the message follows the typing. It is shown once
  // under the date and time pair; the date field's own error is set to null after the spread, or
  // the same text could appear twice.
  const fault = startFault(form.draft)
  return (
    <>
      <Field label={t('arena.station')}>
        <ChipGroup
          options={stations.map(({ id, name }) => ({ value: id, label: name }))}
          {...form.choice('stationId')}
        />
      </Field>
      <Box aria-invalid={fault ? true : undefined} style={START}>
        <DateTimePair>
          <DateField
            label={t('rental.startDate')}
            placeholder={t('rental.dateHint')}
            {...form.text('date')}
            error={null}
          />
          <TimeField
            label={t('rental.startTime')}
            placeholder={t('rental.timeHint')}
            {...form.text('time')}
          />
        </DateTimePair>
        <FieldError text={fault && t(fault)} />
      </Box>
      <MinutesFields hours={form.choice('minutes')} minutes={form.text('minutes')} />
      <PlayerFields customer={form.choice('customer')} name={form.text('name')} />
      <DepositFields
        label={t('arena.dpLabel')}
        methodLabel={t('payment.method')}
        amount={form.money('deposit')}
        method={form.choice('depositMethod')}
      />
      <TextField label={t('arena.note')} hint={t('common.optional')} multiline {...form.text('note')} />
    </>
  )
}

async function loadOffer(db: Statements) {
  const all = await listStations(db)
  // The first station listed is preselected. With an empty list all[0] is undefined and start is
  // null, which the screen takes as its sign that there is nothing to book.
  return { all, start: all[0] ? firstDraft(all[0].id) : null }
}

/** In an hour, to the nearest quarter, which late in the evening is tomorrow. */
function firstDraft(stationId: string): ReservationDraft {
  // Rounds to the nearest quarter, so the start lies 52.5 to 67.5 minutes ahead. At 14:05 the hour
  // gives 15:05 and the draft says 15:00; at 14:10 it gives 15:10 and the draft says 15:15.
  const at = Math.round((Date.now() + HOUR) / QUARTER) * QUARTER
  // Date and time are both cut from the same instant. At 23:10 it is 00:15, and the date is then
  // tomorrow's; taking the date from the current time would put the start in the past.
  return {
    stationId,
    date: toIsoDate(new Date(at)),
    time: toTimeText(at),
    minutes: '60',
    customer: null,
    name: '',
    deposit: '',
    depositMethod: 'CASH',
    note: '',
  }
}

/**
 * Each part is parsed on its own, and null marks the part that failed, so one bad field does not
 * hide the state of the others.
 */
function numbersOf({ date, time, minutes, deposit }: ReservationDraft) {
  return { at: parseStart(date, time), minutes: parseMinutes(minutes), deposit: parseDeposit(deposit) }
}

/** Late in the evening, "00:30" may be typed without the next day. */
function startFault(draft: ReservationDraft): TextKey | null {
  // An unreadable start is reported first, since no end can be computed without it. Unreadable
  // minutes give no fault here because the minutes field has its own message.
  const { at, minutes } = numbersOf(draft)
  if (at === null) return 'rental.badStart'
  // Tests the end and not the start, so play that has already begun can still be entered. At
  // 14:00, a start of 13:30 for 60 minutes ends at 14:30 and passes; today's 00:30 for 60 minutes
  // ended at 01:30 and is refused.
  return minutes !== null && endHasPassed(at + minutes * MINUTE, Date.now()) ? 'arena.endPast' : null
}

const QUARTER = 15 * MINUTE
const START: Style = { gap: 6 }
