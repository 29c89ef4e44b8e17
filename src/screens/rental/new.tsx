/*
 * Opens the rental form on a chosen item once the item list has loaded. The list comes through a
 * focus load, and the route's productId only picks the starting item. With no items at all, an
 * empty state takes the form's place.
 */
import { useFocusLoad } from '../../core/database/use-focus-load'
import { useRouteParams } from '../../core/routes/navigate'
import { listRentalItems } from '../../editions/rental/rentals/rental-item-store'
import { useT } from '../../i18n/use-t'
import { EmptyState } from '../../ui/feedback/empty-state'
import { LoadedPage } from '../../ui/page/loaded-page'
import { Screen } from '../../ui/page/screen'
import { RentalForm } from './_new/rental-form'

/** Books an item for a customer. The cashier names the item that was tapped. */
export function NewRentalScreen() {
  const t = useT()
  const { productId } = useRouteParams('rental/new')
  const offer = useFocusLoad(listRentalItems)
  return (
    <LoadedPage load={offer}>
      {(items) => {
        // An id that is missing or not in the list falls back to the first item, so first is
        // undefined only when the list is empty.
        const first = items.find(({ id }) => id === productId) ?? items[0]
        if (first) return <RentalForm items={items} firstId={first.id} />
        return (
          <Screen edges={['bottom']}>
            <EmptyState art="rental" icon="cube-outline" title={t('rental.noItems')} />
          </Screen>
        )
      }}
    </LoadedPage>
  )
}
