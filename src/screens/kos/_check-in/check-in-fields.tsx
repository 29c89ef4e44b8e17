/*
 * The fields for checking a tenant into a room, with a preview of the first bill at the end. The
 * draft belongs to the form that is passed in; nothing is saved here. Some choices fill in more
 * than their own field: a room, a start date and a tenant each go through a helper that returns
 * the related draft fields. The preview, the proration switch and the hints are worked out from
 * the draft on each render, so they follow the typing.
 */
import { useDatabase } from '../../../core/database/database-context'
import { parseIsoDate } from '../../../core/format/dates'
import { formatRupiah, parseRupiah } from '../../../core/format/money'
import { useToday } from '../../../core/format/use-today'
import { DEPOSIT_METHODS } from '../../../core/shop/payment-methods'
import { CustomerField } from '../../../customers/customer-field'
import type { CustomerRef } from '../../../customers/customer-store'
import { isLongStay } from '../../../editions/kos/billing/calendar'
import { periodLabel } from '../../../editions/kos/billing/period-texts'
import {
  type CheckInDraft,
  detailFields,
  firstBillOf,
  parseBillingDay,
  parseDueDays,
  roomFields,
  startFields,
} from '../../../editions/kos/contracts/check-in-draft'
import { lastTenantDetails } from '../../../editions/kos/contracts/contract-store'
import type { KosRoom } from '../../../editions/kos/rooms/room-store'
import { useLocale, useT } from '../../../i18n/use-t'
import { dateText } from '../../../reports/maths/date-texts'
import { MethodChips } from '../../../sales/payment/method-chips'
import { Card } from '../../../ui/cards/card'
import { KeyValueRow } from '../../../ui/cards/key-value-row'
import { ChipGroup } from '../../../ui/controls/chips'
import { SwitchRow } from '../../../ui/controls/switch-row'
import { useAction } from '../../../ui/controls/use-action'
import { DateField } from '../../../ui/fields/date-field'
import { Field } from '../../../ui/fields/field'
import { FieldPair } from '../../../ui/fields/field-pair'
import { MoneyField } from '../../../ui/fields/money-field'
import { QuantityField } from '../../../ui/fields/quantity-field'
import { TextField } from '../../../ui/fields/text-field'
import type { Form } from '../../../ui/fields/use-form'
import { AppText } from '../../../ui/text/app-text'
import { ErrorText } from '../../../ui/text/error-text'

interface FormProps {
  form: Form<CheckInDraft>
}

/**
 * `rooms` is both the list of chips and the place where the chosen room's data is looked up, so a
 * room that is not in it cannot be chosen.
 */
export function CheckInFields({ form, rooms }: FormProps & { rooms: readonly KosRoom[] }) {
  const t = useT()
  const { draft } = form
  // May be missing while the draft is incomplete, hence the optional access below. The proration
  // switch appears only when this first period is partial, as a full month has nothing to prorate.
  const first = firstBillOf(draft)
  const today = useToday()
  const start = parseIsoDate(draft.start)
  // An unreadable or half-typed date counts as not long, so the deposit keeps its ordinary hint
  // until the date can be parsed.
  const isLong = start !== null && isLongStay(start.getTime(), today)
  const chooseRoom = (roomId: string) => {
    const room = rooms.find(({ id }) => id === roomId)
    // Merges what `roomFields` derives from the whole room, not just its id. An id that matches no
    // room leaves the draft as it is.
    if (room) form.tap(roomFields(room))
  }
  // Where a field spreads `form.text` and then sets a prop again, the later one wins: the start
  // date goes through `startFields`, and the billing day and due days show an error as soon as
  // their text fails to parse. The deposit's payment methods stay hidden for a blank or zero
  // deposit, since no money is taken then.
  return (
    <>
      <Field label={t('kos.checkin.room')}>
        <ChipGroup
          options={rooms.map(({ id, name }) => ({ value: id, label: name }))}
          value={draft.roomId}
          onChange={chooseRoom}
        />
      </Field>
      <TenantFields form={form} />
      <DateField
        label={t('kos.checkin.start')}
        hint={t('kos.dateHint')}
        {...form.text('start')}
        onChangeText={(text) => form.set(startFields(text))}
      />
      <MoneyField label={t('kos.checkin.monthly')} {...form.money('monthly')} />
      <FieldPair long>
        <QuantityField
          whole
          label={t('kos.checkin.billingDay')}
          hint={t('kos.checkin.billingDayHint')}
          {...form.text('billingDay')}
          error={parseBillingDay(draft.billingDay) === null && t('kos.checkin.billingDayInvalid')}
        />
        <QuantityField
          whole
          label={t('kos.checkin.dueDays')}
          hint={t('kos.checkin.dueDaysHint')}
          {...form.text('dueDays')}
          error={parseDueDays(draft.dueDays) === null && t('kos.checkin.dueDaysInvalid')}
        />
      </FieldPair>
      {first?.period.partial && (
        <SwitchRow
          label={t('kos.checkin.prorate')}
          body={t('kos.checkin.prorateBody')}
          {...form.choice('prorateFirst')}
        />
      )}
      <MoneyField
        label={t('kos.checkin.deposit')}
        hint={t(isLong ? 'kos.checkin.depositBefore' : 'kos.checkin.depositHint')}
        {...form.money('deposit')}
      />
      {(parseRupiah(draft.deposit) ?? 0) > 0 && (
        <MethodChips<CheckInDraft['depositMethod']>
          methods={DEPOSIT_METHODS}
          {...form.choice('depositMethod')}
        />
      )}
      <TextField label={t('kos.note')} hint={t('common.optional')} multiline {...form.text('note')} />
      <FirstBill bill={first} isProrated={draft.prorateFirst} />
    </>
  )
}

/**
 * Choosing a tenant can also bring in details kept from an earlier stay, which the user may then
 * change in the two fields below.
 */
function TenantFields({ form }: FormProps) {
  const t = useT()
  const db = useDatabase()
  const choose = useAction(async (tenant: CustomerRef | null) => {
    // Set before the lookup, so the choice shows at once and stands even if the lookup fails; that
    // failure is shown under the field.
    form.set({ tenant })
    // Clearing the tenant skips the query and leaves `last` null.
    const last = tenant && (await lastTenantDetails(db, tenant.id))
    // Uses the updater form because the lookup takes time: the details are merged into the draft
    // as it is by then, so anything typed meanwhile is taken into account.
    form.set((draft) => detailFields(draft, last))
  })
  return (
    <>
      <CustomerField
        label={t('rk.col.tenant')}
        value={form.draft.tenant}
        onChange={(tenant) => void choose.run(tenant)}
        placeholder={t('kos.checkin.pickTenant')}
        hint={t('kos.checkin.tenantHint')}
        error={form.errors.tenant}
      />
      <ErrorText text={choose.error} />
      <TextField
        label={t('kos.checkin.idNumber')}
        hint={t('common.optional')}
        inputMode="tel"
        {...form.text('idNumber')}
      />
      <TextField
        label={t('kos.checkin.emergency')}
        hint={t('kos.checkin.emergencyHint')}
        {...form.text('emergencyContact')}
      />
    </>
  )
}

/**
 * Previews the first bill without storing it. Its type is taken from `firstBillOf`, so the two
 * cannot drift apart.
 */
function FirstBill({ bill, isProrated }: { bill: ReturnType<typeof firstBillOf>; isProrated: boolean }) {
  const t = useT()
  const locale = useLocale()
  // Nothing is shown until period, rent and due date are all known. The rent is compared with
  // null, so a rent of 0 still gets its card.
  if (!bill || bill.rent === null || bill.dueAt === null) return null
  // A partial period with proration turned off is charged in full, and the caption says so,
  // because the dates alone would suggest a smaller sum.
  const { start, end, partial } = bill.period
  return (
    <Card title={t('kos.checkin.firstBill')}>
      <KeyValueRow strong label={periodLabel(start, end, locale)} value={formatRupiah(bill.rent)} />
      <KeyValueRow label={t('kos.bill.due')} value={dateText(bill.dueAt, locale)} />
      {partial && !isProrated && (
        <AppText variant="caption" tone="secondary">
          {t('kos.checkin.fullFirst')}
        </AppText>
      )}
    </Card>
  )
}
