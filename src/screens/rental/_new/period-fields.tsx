/*
 * Edits the quantity, duration and start of a booking and shows what is wrong with them. Text goes
 * into the form's draft, and the figures worked out from that draft come back as a prop. Changes
 * to duration, date or time also renew the draft's stamp, against which a past end is judged.
 */
import { parseRentalCount } from '../../../editions/rental/rentals/rental-fields'
import { DEFAULT_RENTAL_UNIT } from '../../../editions/rental/sale/rental-periods'
import { useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { Button } from '../../../ui/controls/button'
import { DateField } from '../../../ui/fields/date-field'
import { FieldError } from '../../../ui/fields/field'
import { FieldPair } from '../../../ui/fields/field-pair'
import { QuantityField } from '../../../ui/fields/quantity-field'
import { TimeField } from '../../../ui/fields/time-field'
import type { Form } from '../../../ui/fields/use-form'
import { Box } from '../../../ui/layout/box'
import { type BookingDraft, type BookingFigures, startingAt } from './booking-draft'

/** How many units, for how long and from when. Each fault shows at once, as it switches saving off. */
export function PeriodFields({ form, figures }: { form: Form<BookingDraft>; figures: BookingFigures }) {
  const t = useT()
  const { qtyText, durationText } = form.draft
  const { item, startAt, isOver, isTooBig } = figures
  // Null from the parser means the text is no usable count; otherwise this gives false and no
  // error is shown.
  const countError = (typed: string) => parseRentalCount(typed) === null && t('rental.countInvalid')
  // For the three fields that move the end of the rental. The quantity does not, so it uses the
  // plain `form.text`.
  const timed = (name: 'durationText' | 'dateText' | 'timeText') => ({
    value: form.draft[name],
    // Text and stamp go in with one `set`, so the end is not judged with a new text and an old
    // stamp.
    onChangeText: (text: string) => form.set({ [name]: text, timedAt: Date.now() }),
  })
  // A start that cannot be read leaves no end, so the error for a bad start and the one for a past
  // end never show together. The button for now replaces date, time and stamp but keeps the
  // duration.
  return (
    <>
      <FieldPair>
        <QuantityField whole label={t('rental.qty')} {...form.text('qtyText')} error={countError(qtyText)} />
        <QuantityField
          whole
          label={t(`rental.durationLabel.${item?.unit ?? DEFAULT_RENTAL_UNIT}`)}
          {...timed('durationText')}
          error={countError(durationText)}
        />
      </FieldPair>
      <Box style={GROUP}>
        <FieldPair long>
          <DateField label={t('rental.startDate')} hint={t('rental.dateHint')} {...timed('dateText')} />
          <TimeField label={t('rental.startTime')} hint={t('rental.timeHint')} {...timed('timeText')} />
        </FieldPair>
        <FieldError text={startAt === null && t('rental.badStart')} />
        <FieldError text={isOver && t('rental.endPast')} />
        <FieldError text={isTooBig && t('rental.tooBig')} />
        <Button label={t('rental.now')} variant="ghost" onPress={() => form.tap(startingAt(Date.now()))} />
      </Box>
    </>
  )
}

const GROUP: Style = { gap: 4 }
