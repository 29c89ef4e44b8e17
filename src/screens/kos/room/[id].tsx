/*
 * Edits one room, or a new one when the id is null. `loadRoom` turns the stored record into a text
 * draft, `FormPage` checks it, and `save` turns the price back into a number before storing it.
 * The second save button runs the same submit but leaves a mark in a ref that sends the user on to
 * a check-in. Whether the room was occupied at loading decides if that button and deletion are
 * offered.
 */
import { useRef } from 'react'
import type { Statements } from '../../../core/database/database'
import { useDatabase } from '../../../core/database/database-context'
import { useFocusLoad } from '../../../core/database/use-focus-load'
import { parseRupiah } from '../../../core/format/money'
import { useNavigate, useRecordId } from '../../../core/routes/navigate'
import { KOS_REFUSALS } from '../../../editions/kos/kos-error'
import {
  deleteRoom,
  getRoom,
  type KosRoom,
  ROOM_STATUSES,
  saveRoom,
} from '../../../editions/kos/rooms/room-store'
import { useT } from '../../../i18n/use-t'
import { Button } from '../../../ui/controls/button'
import { ChipGroup } from '../../../ui/controls/chips'
import { Field } from '../../../ui/fields/field'
import { MoneyField } from '../../../ui/fields/money-field'
import { TextField } from '../../../ui/fields/text-field'
import type { Form } from '../../../ui/fields/use-form'
import { FormPage } from '../../../ui/page/form-page'
import { LoadedPage } from '../../../ui/page/loaded-page'
import { AppText } from '../../../ui/text/app-text'

interface RoomDraft {
  name: string
  /**
   * Kept as typed, so an unfinished or empty price can stay in the field; the form's check is what
   * refuses it.
   */
  price: string
  facilities: string
  status: KosRoom['status']
}

/** Adds, changes or deletes one room; a free one can go straight on to a check-in. */
export function KosRoomScreen() {
  const t = useT()
  const db = useDatabase()
  const id = useRecordId()
  const navigate = useNavigate()
  const room = useFocusLoad(loadRoom, id)
  // A ref rather than state, because `save` has to see the new value within the same press, before
  // another render could deliver it.
  const goesOnToCheckIn = useRef(false)

  async function save({ price, ...draft }: RoomDraft, tell: (id: string, what: string) => void) {
    // Has to be read before the first `await`. By the time `saveRoom` answers, `saveAndCheckIn`
    // has set the ref back to false, and a later read would never go on to the check-in.
    const goesOn = goesOnToCheckIn.current
    try {
      // The check has already turned away a price that doesn't parse, so the 0 mainly satisfies
      // the type. The id that comes back is used from here on, since a new room has none of its
      // own yet.
      const roomId = await saveRoom(db, id, { ...draft, monthlyPrice: parseRupiah(price) ?? 0 })
      tell(roomId, draft.name.trim())
      // Replaces this form in the history, so going back from the check-in doesn't return to it.
      if (goesOn) navigate.replace('kos/check-in', { roomId })
    } catch (error) {
      // A refused save can mean that the room has changed since it was loaded, so it is read again
      // first. The error is then thrown on, for the form to match with `SAVE_REFUSALS`.
      await room.reload()
      throw error
    }
  }

  function saveAndCheckIn(form: Form<RoomDraft>) {
    // A form that passes its check has begun to save by the time `submit` returns.
    goesOnToCheckIn.current = true
    form.submit()
    // If the check fails, `save` is not called and nothing else clears the mark. Left at true, it
    // would send the next ordinary save to the check-in.
    goesOnToCheckIn.current = false
  }

  // The check-in button follows the status in the draft, not the stored one, so it disappears as
  // soon as another status is picked.
  return (
    <LoadedPage load={room} skeleton={[56, 56]} notFound={t('kos.notFound')}>
      {({ start, occupied }) => (
        <FormPage
          start={start}
          check={({ name, price }) => ({
            name: !name.trim() && t('kos.room.nameRequired'),
            price: parseRupiah(price) === null && t('kos.room.priceRequired'),
          })}
          onSave={(draft, _, tell) => save(draft, tell)}
          refusals={SAVE_REFUSALS}
          footer={(form) =>
            !occupied &&
            form.draft.status === 'READY' && (
              <Button
                label={t('kos.room.saveCheckIn')}
                icon="key-outline"
                variant="secondary"
                onPress={() => saveAndCheckIn(form)}
              />
            )
          }
          deletion={
            id !== null &&
            !occupied &&
            (({ name }) => ({
              label: t('kos.room.delete'),
              title: t('kos.room.deleteTitle', { name }),
              message: t('kos.room.deleteBody'),
              confirmLabel: t('kos.room.delete'),
              refusals: DELETE_REFUSALS,
              onDelete: () => deleteRoom(db, id),
            }))
          }
        >
          {(form) => (
            <>
              <TextField label={t('kos.room.name')} hint={t('kos.room.nameHint')} {...form.text('name')} />
              <MoneyField
                label={t('kos.room.price')}
                hint={t('kos.room.priceHint')}
                {...form.money('price')}
              />
              <TextField
                label={t('kos.room.facilities')}
                hint={t('kos.room.facilitiesHint')}
                multiline
                {...form.text('facilities')}
              />
              <Field label={t('kos.room.status')}>
                <ChipGroup
                  options={ROOM_STATUSES.map((value) => ({ value, label: t(`kos.room.status.${value}`) }))}
                  {...form.choice('status')}
                />
                {occupied && (
                  <AppText variant="caption" tone="secondary">
                    {t('kos.room.occupiedNote')}
                  </AppText>
                )}
              </Field>
            </>
          )}
        </FormPage>
      )}
    </LoadedPage>
  )
}

async function loadRoom(
  db: Statements,
  id: string | null,
): Promise<{ start: RoomDraft; occupied: boolean } | null> {
  // A new room skips the database and counts as free. Its empty name fails the check until
  // something is typed.
  if (id === null) return { start: { name: '', price: '', facilities: '', status: 'READY' }, occupied: false }
  const room = await getRoom(db, id)
  // Null stands for a record that doesn't exist, which is kept apart from the null id of a new
  // room above.
  if (!room) return null
  const { name, monthlyPrice, facilities, status, occupied } = room
  return { start: { name, price: String(monthlyPrice), facilities: facilities ?? '', status }, occupied }
}

/**
 * The same `occupied` refusal gets its own wording for each action: one text for saving, another
 * for deleting.
 */
const SAVE_REFUSALS = [KOS_REFUSALS.with({ occupied: 'kos.room.occupiedRepair' })]
const DELETE_REFUSALS = [KOS_REFUSALS.with({ occupied: 'kos.room.occupiedDelete' })]
