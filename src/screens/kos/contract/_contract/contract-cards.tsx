/*
 * Draws the read-only view of a tenancy: one card for the person and the agreed terms, one for the
 * deposit and what is still unpaid. Both cards work from a loaded tenancy and the caller's `now`,
 * which decides the current rate and how each bill stands; passing both the same value keeps their
 * figures on the same moment. Nothing is saved here, and the one action is opening a chat with the
 * tenant.
 */
import { formatRupiah } from '../../../../core/format/money'
import { openChat } from '../../../../customers/open-chat'
import { givenBackLabel } from '../../../../editions/booking/deposits/given-back'
import { billState } from '../../../../editions/kos/billing/bill-state'
import { rateFor } from '../../../../editions/kos/billing/periods'
import { depositHeld } from '../../../../editions/kos/contracts/deposit-settlement'
import type { Tenancy } from '../../../../editions/kos/contracts/load-tenancy'
import { useLocale, useT } from '../../../../i18n/use-t'
import { dateText } from '../../../../reports/maths/date-texts'
import { Card } from '../../../../ui/cards/card'
import { KeyValueRow } from '../../../../ui/cards/key-value-row'
import { SectionTitle } from '../../../../ui/cards/section-title'
import { Button } from '../../../../ui/controls/button'
import { StatusChip } from '../../../../ui/feedback/status-chip'
import { AppText } from '../../../../ui/text/app-text'

/**
 * Future rates get a row each only if they start after both `now` and the contract's start. For a
 * contract that starts on day 20, seen on day 10, a rate effective on day 20 is its opening rate
 * and is not listed as a change, while one effective on day 50 is. An ended contract lists none. A
 * missing phone number hides both its row and the chat button.
 */
export function TenantCard({ contract, now }: Omit<Tenancy, 'bills'>) {
  const t = useT()
  const locale = useLocale()
  const { tenantName, tenantPhone, endedAt, billingDay, dueDays, idNumber, emergencyContact } = contract
  const isActive = contract.status === 'ACTIVE'
  return (
    <Card>
      <SectionTitle
        title={tenantName ?? '-'}
        body={contract.subject}
        trailing={
          <StatusChip
            label={t(isActive ? 'kos.contract.active' : 'kos.contract.ended')}
            tone={isActive ? 'teal' : 'neutral'}
          />
        }
      />
      <KeyValueRow label={t('kos.contract.since')} value={dateText(contract.startDate, locale)} />
      {endedAt !== null && (
        <KeyValueRow label={t('kos.contract.endedAt')} value={dateText(endedAt, locale)} />
      )}
      <KeyValueRow strong label={t('kos.contract.rate')} value={formatRupiah(rateFor(contract.rates, now))} />
      {isActive &&
        contract.rates
          .filter(({ effectiveFrom }) => effectiveFrom > Math.max(now, contract.startDate))
          .map(({ effectiveFrom, amount }) => (
            <KeyValueRow
              key={effectiveFrom}
              label={t('kos.contract.rateFrom', { date: dateText(effectiveFrom, locale) })}
              value={formatRupiah(amount)}
            />
          ))}
      <KeyValueRow
        label={t('kos.contract.billing')}
        value={t('kos.contract.billingValue', { day: billingDay, days: dueDays })}
      />
      {tenantPhone && <KeyValueRow label={t('kos.contract.phone')} value={tenantPhone} />}
      {idNumber && <KeyValueRow label={t('kos.checkin.idNumber')} value={idNumber} />}
      {emergencyContact && <KeyValueRow label={t('kos.checkin.emergency')} value={emergencyContact} />}
      <Note text={contract.note} />
      {tenantPhone && (
        <Button
          label={t('kos.contract.chat')}
          icon="logo-whatsapp"
          variant="ghost"
          onPress={() => openChat(tenantPhone, '')}
        />
      )}
    </Card>
  )
}

/**
 * Optional rows appear only above zero, so an untouched deposit shows just its amount, what is
 * held and what is owed. The used part is negated to read as a deduction, and the held row
 * disappears once the contract is no longer active.
 */
export function DepositCard({ contract, bills, now }: Tenancy) {
  const t = useT()
  const { depositAmount, depositUsed, depositRefunded, damageAmount } = contract
  // Adds up what remains on each bill as of `now`: remainders of 500,000 and 250,000 give 750,000.
  // No bills give 0, which leaves the row without its danger tone.
  const owed = bills.reduce((sum, bill) => sum + billState(bill, now).remaining, 0)
  return (
    <Card>
      <KeyValueRow label={t('kos.contract.deposit')} value={formatRupiah(depositAmount)} />
      {depositUsed > 0 && (
        <KeyValueRow label={t('kos.contract.depositUsed')} value={formatRupiah(-depositUsed)} />
      )}
      {depositRefunded > 0 && (
        <KeyValueRow
          label={givenBackLabel(
            t('kos.contract.depositRefunded'),
            depositRefunded,
            contract.depositMethod,
            t,
          )}
          value={formatRupiah(depositRefunded)}
        />
      )}
      {contract.status === 'ACTIVE' && (
        <KeyValueRow
          strong
          label={t('kos.contract.depositHeld')}
          value={formatRupiah(depositHeld(contract))}
        />
      )}
      {damageAmount > 0 && (
        <KeyValueRow label={t('kos.checkout.damage')} value={formatRupiah(damageAmount)} />
      )}
      <Note text={contract.checkoutNote} />
      <KeyValueRow
        label={t('kos.contract.owed')}
        value={formatRupiah(owed)}
        tone={owed > 0 ? 'danger' : undefined}
      />
    </Card>
  )
}

/**
 * Gives back the falsy `text` itself when there is nothing to show, so callers can pass a nullable
 * note without a check of their own.
 */
function Note({ text }: { text: string | null }) {
  return (
    text && (
      <AppText selectable variant="caption" tone="secondary">
        {text}
      </AppText>
    )
  )
}
