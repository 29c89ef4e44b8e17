/*
 * Shows a tick box for each add-on group and keeps the ids of the ticked ones in the product
 * form's draft. Nothing is written here: the choice is stored when the form is saved. With no
 * groups the card explains that, and the link to manage them stays.
 */
import { useNavigate } from '../../../core/routes/navigate'
import { useT } from '../../../i18n/use-t'
import { SectionTitle } from '../../../ui/cards/section-title'
import { CheckRow } from '../../../ui/controls/choice-rows'
import { TextLink } from '../../../ui/controls/text-link'
import { FormSection } from '../../../ui/page/screen'
import type { BlockProps } from './block-props'

/** Which groups of add-ons the product offers. */
export function AddonsCard({ form, stored: { addonGroups } }: BlockProps) {
  const t = useT()
  const navigate = useNavigate()
  // Used for display only; a tap works on the draft it is handed. From [a, b], ticking c gives [a,
  // b, c] and unticking a gives [b], in a new array.
  const ticked = form.draft.addonGroupIds
  return (
    <FormSection>
      <SectionTitle
        title={t('addon.sectionTitle')}
        body={t(addonGroups.length > 0 ? 'addon.sectionBody' : 'addon.sectionEmpty')}
      />
      {addonGroups.map(({ id, name, optionCount }) => (
        <CheckRow
          key={id}
          label={name}
          body={t('addon.optionCount', { count: optionCount })}
          checked={ticked.includes(id)}
          onChange={(isOn) =>
            form.tap(({ addonGroupIds }) => ({
              addonGroupIds: isOn ? [...addonGroupIds, id] : addonGroupIds.filter((other) => other !== id),
            }))
          }
        />
      ))}
      <TextLink label={t('addon.manage')} onPress={() => navigate.push('addons')} />
    </FormSection>
  )
}
