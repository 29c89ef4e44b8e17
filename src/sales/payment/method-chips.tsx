import type { PaymentMethod } from '../../core/shop/payment-methods'
import { useT } from '../../i18n/use-t'
import { ChipGroup } from '../../ui/controls/chips'

interface MethodChipsProps<Method> {
  methods: readonly Method[]
  value: NoInfer<Method>
  onChange: (method: NoInfer<Method>) => void
  /** Where no `Field` around the chips names them. */
  label?: string
}

/** The choice of a method outside the payment page, for a deposit, a rent bill, a debt. */
export function MethodChips<Method extends PaymentMethod>({ methods, ...choice }: MethodChipsProps<Method>) {
  const t = useT()
  const nameOf = (method: PaymentMethod) => t(`payment.${method}`)
  return <ChipGroup options={methods.map((value) => ({ value, label: nameOf(value) }))} {...choice} />
}
