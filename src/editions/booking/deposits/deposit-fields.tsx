import { parseRupiah } from '../../../core/format/money'
import { DEPOSIT_METHODS, type DepositMethod } from '../../../core/shop/payment-methods'
import { useTermT } from '../../../i18n/use-t'
import { MethodChips } from '../../../sales/payment/method-chips'
import { Field } from '../../../ui/fields/field'
import { MoneyField } from '../../../ui/fields/money-field'

interface DepositFieldsProps {
  label: string
  methodLabel: string
  /** `form.money(…)` and `form.choice(…)` */
  amount: { value: string; onChangeValue: (digits: string) => void; error?: string | null }
  method: { value: DepositMethod; onChange: (method: DepositMethod) => void }
}

/** An optional deposit and, once there is one, how it was paid. */
export function DepositFields({ label, methodLabel, amount, method }: DepositFieldsProps) {
  const t = useTermT()
  return (
    <>
      <MoneyField label={label} hint={t('common.optional')} {...amount} />
      {Boolean(parseDeposit(amount.value)) && (
        <Field label={methodLabel}>
          <MethodChips methods={DEPOSIT_METHODS} {...method} />
        </Field>
      )}
    </>
  )
}

/** An empty field is no deposit; null for a text that is no amount. */
export function parseDeposit(typed: string): number | null {
  return typed.trim() ? parseRupiah(typed) : 0
}
