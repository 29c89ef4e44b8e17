import { useState } from 'react'
import { ServiceChips } from '../../../editions/booking/services/service-fields'
import {
  type ServiceOption,
  serviceKey,
  servicePriceText,
} from '../../../editions/booking/services/service-options'
import { useT } from '../../../i18n/use-t'
import { PickerRow } from '../../../ui/fields/picker-row'
import { PickSheet } from '../../../ui/overlays/pick-sheet'

interface ClassServiceProps {
  /** With open variants. */
  services: readonly ServiceOption[]
  error: string | false | null | undefined
  /** The key of a service, or of one of its variants. */
  value: string
  onChange: (key: string) => void
}

/** What a class offers. Where that has variants, a class may be of one, or leave it to whoever pays. */
export function ClassService({ services, error, value, onChange }: ClassServiceProps) {
  const t = useT()
  const [isPicking, setPicking] = useState(false)
  const chosen = services.find(({ key }) => key === value)
  const shown = chosen ? serviceKey(chosen.productId, null) : ''
  const own = services.filter(({ productId }) => productId === chosen?.productId)
  const variants = own.length > 1 ? own : []
  const nameOf = ({ variantName }: ServiceOption) => variantName ?? t('sess.variantOpen')
  return (
    <>
      <ServiceChips
        label={t('sess.service')}
        services={services.filter(({ variantId }) => !variantId)}
        error={error}
        value={shown}
        // The one that is chosen already keeps its variant.
        onChange={(key) => key !== shown && onChange(key)}
      />
      {chosen && variants.length > 0 && (
        <PickerRow
          label={t('variant.pick')}
          placeholder={t('sess.variantOpen')}
          value={nameOf(chosen)}
          detail={chosen.variantId && servicePriceText(chosen, t)}
          onPress={() => setPicking(true)}
        />
      )}
      <PickSheet
        visible={isPicking}
        title={t('picker.variant')}
        options={variants.map((variant) => ({ ...variant, id: variant.key, name: nameOf(variant) }))}
        icon="pricetag-outline"
        subOf={(variant) => servicePriceText(variant, t)}
        onPick={({ key }) => {
          onChange(key)
          setPicking(false)
        }}
        onClose={() => setPicking(false)}
      />
    </>
  )
}
