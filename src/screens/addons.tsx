/*
 * Lists the add-on groups, loaded through useFocusLoad, and leads to the form for one of them. The
 * rows and the footer button share one way of opening it and differ only in the id they pass.
 */
import { listAddonGroups } from '../catalog/options/addon-store'
import { useFocusLoad } from '../core/database/use-focus-load'
import { useNavigate } from '../core/routes/navigate'
import { useT } from '../i18n/use-t'
import { Button } from '../ui/controls/button'
import { StatusChip } from '../ui/feedback/status-chip'
import { RecordRow } from '../ui/lists/record-row'
import { ListPage } from '../ui/page/list-page'

/** The groups of add-ons that products can offer. */
export function AddonsScreen() {
  const t = useT()
  const navigate = useNavigate()
  const groups = useFocusLoad(listAddonGroups)
  // The button passes 'new' where a row passes its group's id, so a single route serves both
  // making and changing a group.
  const open = (id: string) => navigate.push('addon/[id]', { id })
  return (
    <ListPage
      load={groups}
      skeleton={[56, 56, 56]}
      renderRow={(group) => (
        <RecordRow
          icon="options-outline"
          iconTone="violet"
          title={group.name}
          subtitle={[
            t('addon.optionCount', { count: group.optionCount }),
            t('addon.productCount', { count: group.productCount }),
          ]}
          trailing={group.isRequired && <StatusChip label={t('addon.required')} dot={false} />}
          onPress={() => open(group.id)}
        />
      )}
      empty={{ art: 'products', title: t('addon.empty'), compact: true }}
      footer={<Button label={t('addon.add')} onPress={() => open('new')} />}
    />
  )
}
