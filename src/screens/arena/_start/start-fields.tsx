/*
 * Lays out the form for starting a session: who plays, which station, open play or a package, and
 * the player's details. The draft holds bare ids, and `choiceOf` turns them into the actual
 * station, package and reservation on each render, so the fields show what the draft comes to and
 * not just what was tapped. `WhoPlays` changes the reservation and the name together through
 * `playedBy`; the other fields write their own part of the draft.
 */
import { formatReceiptDate, toTimeText } from '../../../core/format/clock'
import { MINUTE } from '../../../core/format/day'
import { formatRupiah } from '../../../core/format/money'
import { joinPresent } from '../../../core/format/words'
import { ratesCaption, stepText } from '../../../editions/arena/billing/play-texts'
import { useBillingRule } from '../../../editions/arena/billing/use-billing-rule'
import { durationText } from '../../../editions/arena/sale/play-duration'
import { PlayerFields } from '../../../editions/arena/sessions/player-fields'
import { isReservationNear, reservationLate } from '../../../editions/arena/sessions/reservation-rules'
import { useT } from '../../../i18n/use-t'
import { useNow } from '../../../platform/use-now'
import { ChipGroup } from '../../../ui/controls/chips'
import { RadioRows } from '../../../ui/controls/choice-rows'
import { Field } from '../../../ui/fields/field'
import type { Form } from '../../../ui/fields/use-form'
import { AppText } from '../../../ui/text/app-text'
import { choiceOf, type Offer, playedBy, type StartDraft } from './start-draft'

interface StartFieldsProps {
  form: Form<StartDraft>
  offer: Offer
}

export function StartFields({ form, offer }: StartFieldsProps) {
  const t = useT()
  const { step } = useBillingRule()
  // `nextAt` is the station's next booking after the offer was loaded, leaving out the reservation
  // that is being started, so a booking never warns about itself.
  const { station, offered, pkg, nextAt } = choiceOf(offer, form.draft)
  // Only a package has an end that moves with the clock, so it is followed minute by minute; open
  // play passes null.
  const now = useNow(pkg ? MINUTE : null)
  // Starting now at 19:00 with a package of 120 minutes gives 21:00. Open play has no package, and
  // so no end.
  const endAt = pkg && now + pkg.minutes * MINUTE
  // With an end at 21:00, a booking at 20:30 cuts the package short, while one at exactly 21:00
  // doesn't. Open play is never marked as cut, because it has no end to compare.
  const isCut = nextAt !== null && endAt !== null && endAt > nextAt
  const { asked, stations } = offer
  // For the package, `value` stands after the spread on purpose: it overrides the id in the draft,
  // so a package that the newly chosen station doesn't offer shows as open play. The notice about
  // the next booking appears when it cuts the package or is near, and turns to danger only when it
  // cuts. A reserved station that isn't among the free ones is named in red below the chips.
  return (
    <>
      <WhoPlays form={form} offer={offer} />
      <Field label={t('arena.station')}>
        <ChipGroup
          options={stations.map(({ id, name }) => ({ value: id, label: name }))}
          {...form.choice('stationId')}
        />
        {asked && !stations.some(({ id }) => id === asked.stationId) && (
          <AppText variant="caption" tone="danger">
            {t('arena.notFree', { name: asked.stationName })}
          </AppText>
        )}
        {station && (
          <AppText variant="caption" tone="secondary">
            {ratesCaption(t, station)}
          </AppText>
        )}
      </Field>
      <Field label={t('arena.mode')}>
        <ChipGroup
          options={[
            { value: '', label: t('arena.open') },
            ...offered.map(({ id, name, price }) => ({
              value: id,
              label: `${name} · ${formatRupiah(price)}`,
            })),
          ]}
          {...form.choice('packageId')}
          value={pkg?.id ?? ''}
        />
        <AppText variant="caption" tone="secondary">
          {pkg && endAt
            ? t('arena.packageHint', { duration: durationText(pkg.minutes), time: toTimeText(endAt) })
            : t('arena.openHint', { step: stepText(t, step) })}
        </AppText>
        {nextAt !== null && (isCut || isReservationNear({ reservedAt: nextAt }, now)) && (
          <AppText variant="caption" tone={isCut ? 'danger' : 'accent'}>
            {t('arena.bookedNext', { time: toTimeText(nextAt) })}
          </AppText>
        )}
      </Field>
      <PlayerFields
        customer={form.choice('customer')}
        name={form.text('name')}
        nameHint={t('common.optional')}
      />
    </>
  )
}

/** Asked where the station is reserved: whoever merely plays before must not take the booking along. */
function WhoPlays({ form, offer }: StartFieldsProps) {
  const t = useT()
  const { mayCome, reservation } = choiceOf(offer, form.draft)
  // With no booking that could be meant, there is nothing to ask and the field is left out.
  if (mayCome.length === 0) return null
  // Lateness is measured at the time the offer was loaded, as is the list itself, so the warnings
  // don't change while the form is being filled in.
  const owners = mayCome.map((one) => {
    const { id, customerName, reservedAt, deposit } = one
    return {
      value: id,
      label: t('arena.fromReservation', { name: customerName ?? t('arena.walkIn') }),
      body: joinPresent([
        reservedAt !== null && formatReceiptDate(reservedAt),
        deposit > 0 && t('arena.dp', { amount: formatRupiah(deposit) }),
      ]),
      ...(reservationLate(one, offer.loadedAt) && { warning: t('arena.late') }),
    }
  })
  // Its empty value is the same one the draft uses for no reservation, so choosing it needs no
  // special case.
  const other = { value: '', label: t('arena.someoneElse'), body: t('arena.someoneElseBody') }
  // The marked row comes from the reservation that was found, not from the id in the draft. An id
  // that matches none of the rows therefore marks the last one, somebody else.
  return (
    <Field label={t('arena.whoPlays')}>
      <RadioRows
        label={t('arena.whoPlays')}
        options={[...owners, other]}
        value={reservation?.id ?? ''}
        onChange={(id) => form.tap((draft) => playedBy(draft, offer, id))}
      />
    </Field>
  )
}
