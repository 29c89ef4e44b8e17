/*
 * Lets the user fill in a draft for a new tenancy and turns it into a contract. The vacant rooms
 * are loaded together with a start draft, and without a vacant room the form gives way to an empty
 * state. While the draft is edited, the footer works out from it which bills the check-in would
 * make. Saving converts the draft to input, writes it and moves on to the new contract.
 */
import type { Statements } from '../../core/database/database'
import { useDatabase } from '../../core/database/database-context'
import { followUntouched } from '../../core/database/same-value'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { parseIsoDate } from '../../core/format/dates'
import { formatRupiah, parseRupiah } from '../../core/format/money'
import { useToday } from '../../core/format/use-today'
import { useNavigate, useRouteParams } from '../../core/routes/navigate'
import { useUserId } from '../../core/shop/app-store'
import {
  billsMadeBy,
  type CheckInDraft,
  checkInInputOf,
  newCheckInDraft,
  parseBillingDay,
  parseDueDays,
} from '../../editions/kos/contracts/check-in-draft'
import { checkIn } from '../../editions/kos/contracts/tenancy-store'
import { KOS_REFUSALS, KosError } from '../../editions/kos/kos-error'
import { listVacantRooms } from '../../editions/kos/rooms/room-store'
import { useT } from '../../i18n/use-t'
import { KeyValueRow } from '../../ui/cards/key-value-row'
import { EmptyState } from '../../ui/feedback/empty-state'
import { FormPage } from '../../ui/page/form-page'
import { LoadedPage } from '../../ui/page/loaded-page'
import { Screen } from '../../ui/page/screen'
import { CheckInFields } from './_check-in/check-in-fields'

/** Lets a vacant room to a tenant. */
export function KosCheckInScreen() {
  const t = useT()
  const db = useDatabase()
  const navigate = useNavigate()
  const userId = useUserId()
  const today = useToday()
  // The room can come in with the route, for instance when it was chosen elsewhere; null means no
  // preference.
  const vacancies = useFocusLoad(loadVacancies, useRouteParams('kos/check-in').roomId ?? null)

  async function save(draft: CheckInDraft) {
    // The draft holds what was typed, and this conversion gives nothing when it can't be turned
    // into valid input. In that case the method ends without writing or navigating.
    const input = checkInInputOf(draft, userId)
    if (!input) return
    try {
      // Replacing the route rather than pushing means that going back from the contract doesn't
      // land on a form that has already been saved.
      navigate.replace('kos/contract/[id]', { id: await checkIn(db, input) })
    } catch (error) {
      // A room that was just taken stays chosen: which other one to let is for the user to say.
      if (error instanceof KosError && error.reason === 'not-found') await vacancies.reload()
      // Thrown on in each case, so that the form can show the refusal; swallowing it would make a
      // failed save look like a successful one. Only 'not-found' reloads the rooms first, as it is
      // the refusal that can mean the list is out of date.
      throw error
    }
  }

  return (
    <LoadedPage load={vacancies} skeleton={[48, 120]}>
      {({ rooms, start }) =>
        start ? (
          <FormPage
            start={start}
            refresh={(typed, before, now) => {
              // The room and its price are the user's as long as it is vacant; dates are those of the present day.
              const { roomId, monthly } = rooms.some(({ id }) => id === typed.roomId) ? typed : now
              // Here `now` is the freshly loaded start draft, not a time. Room and rent come after
              // the spread so that they override its result, and both are taken from the same
              // draft: a rent typed for one room can't end up beside another.
              return { ...followUntouched(typed, before, now), roomId, monthly }
            }}
            check={(draft) => ({
              tenant: !draft.tenant && t('kos.checkin.tenantRequired'),
              start: !parseIsoDate(draft.start) && t('kos.dateInvalid'),
              monthly: parseRupiah(draft.monthly) === null && t('kos.room.priceRequired'),
              billingDay: parseBillingDay(draft.billingDay) === null && t('kos.checkin.billingDayInvalid'),
              dueDays: parseDueDays(draft.dueDays) === null && t('kos.checkin.dueDaysInvalid'),
            })}
            onSave={save}
            refusals={[KOS_REFUSALS]}
            saveLabel={t('kos.checkin.save')}
            footer={({ draft }) => <BillsMade {...billsMadeBy(draft, today)} />}
          >
            {(form) => <CheckInFields form={form} rooms={rooms} />}
          </FormPage>
        ) : (
          <Screen edges={['bottom']}>
            <EmptyState
              art="rental"
              icon="key-outline"
              title={t('kos.checkin.noRooms')}
              body={t('kos.checkin.noRoomsBody')}
            />
          </Screen>
        )
      }
    </LoadedPage>
  )
}

/** One bill is no surprise, and stands among the fields. */
function BillsMade({ count, total }: ReturnType<typeof billsMadeBy>) {
  // With a count of 0 or 1 this yields false, which React renders as nothing. From 2 on the row
  // appears with the number of bills and their total.
  const t = useT()
  return (
    count > 1 && (
      <KeyValueRow strong label={t('kos.checkin.billsMade', { count })} value={formatRupiah(total)} />
    )
  )
}

async function loadVacancies(db: Statements, roomId: string | null) {
  const rooms = await listVacantRooms(db)
  // A requested room that is no longer vacant, or no request at all, falls back to the first
  // vacant one. With an empty list even that is undefined.
  const room = rooms.find(({ id }) => id === roomId) ?? rooms[0]
  // An undefined room makes `start` undefined too, and the screen takes that as the sign that
  // there is nothing to let. Otherwise the draft is built for this room and the present date.
  return { rooms, start: room && newCheckInDraft(room, new Date()) }
}
