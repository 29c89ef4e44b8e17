/*
 * Explains why no products are shown: either the narrowing leaves none, or there are none yet, in
 * which case a user who may edit the catalog gets a button to add the first.
 */
import { useNavigate } from '../../core/routes/navigate'
import { useCan } from '../../core/shop/app-store'
import { useTerm, useTermT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { Button } from '../../ui/controls/button'
import { EmptyState } from '../../ui/feedback/empty-state'
import { Box } from '../../ui/layout/box'

interface NoProductsProps {
  /** Whether a search, a category or a filter is what leaves nothing. */
  isNarrowed: boolean
  /**
   * Adds a button that leads to the settings and picks the body text that goes with it. It changes
   * nothing for a user who may not edit the catalog.
   */
  offersDemo: boolean
}

/** Stands on the cashier tab where there is no tile to show. */
export function NoProducts({ isNarrowed, offersDemo }: NoProductsProps) {
  const t = useTermT()
  const navigate = useNavigate()
  const products = useTerm('products')
  const mayEdit = useCan('editCatalog')
  // Comes after the hooks, which have to run on every render, and before the rest, so a search
  // without a match never invites anyone to add a first product.
  if (isNarrowed) return <EmptyState compact art="search" title={t('cashier.noMatch')} />
  return (
    <EmptyState
      compact
      art="products"
      title={t('cashier.emptyTitle')}
      body={t(
        !mayEdit ? 'cashier.noProducts' : offersDemo ? 'cashier.emptyBody' : 'cashier.emptyBodyNoDemo',
        { products },
      )}
      action={
        mayEdit && (
          <Box style={ACTIONS}>
            <Button
              label={t('cashier.addFirst')}
              onPress={() => navigate.push('products/[id]', { id: 'new' })}
            />
            {offersDemo && (
              <Button label={t('demo.row')} variant="ghost" onPress={() => navigate.push('settings/index')} />
            )}
          </Box>
        )
      }
    />
  )
}

const ACTIONS: Style = { gap: 8, marginTop: 8 }
