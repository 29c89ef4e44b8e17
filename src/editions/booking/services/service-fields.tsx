/*
 * Draws the parts that booking forms share: a choice of service, a choice of staff, and a page for
 * when there is nothing to book. The two choices hold no state of their own; the form passes the
 * value in and gets the new one through onChange.
 */
import type { ReactNode } from 'react'
import { ProductChips } from '../../../catalog/products/product-chips'
import { useAppStore } from '../../../core/shop/app-store'
import { useT, useTermT } from '../../../i18n/use-t'
import { ChipGroup } from '../../../ui/controls/chips'
import { EmptyState } from '../../../ui/feedback/empty-state'
import { Field } from '../../../ui/fields/field'
import { Screen } from '../../../ui/page/screen'
import { parseStaffNames, staffKey, staffOptions } from '../sale/staff-names'
import { type ServiceOption, serviceName, servicePriceText } from './service-options'

interface ChoiceProps {
  label: string
  value: string
  onChange: (value: string) => void
}

interface ServiceChipsProps extends ChoiceProps {
  services: readonly ServiceOption[]
  error?: string | false | null | undefined
}

/** Chooses a service by its key; the label tells its price. */
export function ServiceChips({ label, services, error, ...choice }: ServiceChipsProps) {
  const t = useT()
  // Undefined when the key is not on offer, for example an empty one; the label then shows no
  // price.
  const chosen = services.find(({ key }) => key === choice.value)
  const options = services.map((service) => ({
    value: service.key,
    name: serviceName(service),
    productId: service.productId,
    hasPhoto: service.hasPhoto,
  }))
  return (
    <Field label={chosen ? `${label} · ${servicePriceText(chosen, t)}` : label} error={error}>
      <ProductChips options={options} {...choice} />
    </Field>
  )
}

/** Chooses one of the shop's staff, or the record's `own`; the empty value is nobody. Without names it is not drawn. */
export function StaffChips({ label, own = null, value, onChange }: ChoiceProps & { own?: string | null }) {
  const t = useTermT()
  const configured = useAppStore(({ settings }) => settings.staffNames)
  // Passing `own` lets a record offer the name it holds even if the shop's settings do not list
  // it.
  const names = staffOptions(parseStaffNames(configured), own)
  // Comes after the hooks, which must run in the same order on every render.
  if (names.length === 0) return null
  // The value is compared by staffKey and not letter by letter, and the chip gets the spelling of
  // the list. A value that matches no name selects the chip for nobody.
  return (
    <Field label={label}>
      <ChipGroup
        options={[
          { value: '', label: t('booking.noStaff') },
          ...names.map((name) => ({ value: name, label: name })),
        ]}
        value={names.find((name) => staffKey(name) === staffKey(value)) ?? ''}
        onChange={onChange}
      />
    </Field>
  )
}

/** The page in place of a form, while there is nothing to book. */
export function NoServicesPage({ children }: { children?: ReactNode }) {
  const t = useTermT()
  return (
    <Screen scroll edges={['bottom']}>
      {children}
      <EmptyState art="products" icon="cut-outline" title={t('queue.noServices')} />
    </Screen>
  )
}
