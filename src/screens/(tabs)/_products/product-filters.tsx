/*
 * Shows the controls above the products: the view switcher, the search field, and chips for
 * category and stock. It holds no filter of its own: each input reports its new value through
 * onChange, and the filter passed back in decides what is shown as chosen. The view takes another
 * way, through keep of useKeepChoice, and comes back as the view prop.
 */
import type { Category } from '../../../catalog/products/category-store'
import { PRODUCT_VIEWS, type ProductView } from '../../../catalog/products/product-views'
import { useNavigate } from '../../../core/routes/navigate'
import { useCan } from '../../../core/shop/app-store'
import { useT } from '../../../i18n/use-t'
import { useKeepChoice } from '../../../settings/keep-choice'
import type { Style } from '../../../theme/style'
import { Button } from '../../../ui/controls/button'
import { ChipGroup } from '../../../ui/controls/chips'
import { ViewSwitcher } from '../../../ui/controls/view-switcher'
import { SearchField } from '../../../ui/fields/search-field'
import { Box, Row } from '../../../ui/layout/box'
import { ErrorText } from '../../../ui/text/error-text'

export interface ProductFilter {
  /**
   * The text as typed; nothing here trims it or changes its case.
   */
  search: string
  /** Empty for all. */
  categoryId: string
  stock: 'all' | 'low'
}

interface ProductFiltersProps {
  view: ProductView
  filter: ProductFilter
  /**
   * Gets just the field that changed, such as { stock: 'low' }, so the receiver has to merge it
   * into the filter and leave the other fields alone.
   */
  onChange: (change: Partial<ProductFilter>) => void
  categories: readonly Category[]
  /**
   * Stands in brackets behind the low choice, as in "(3)". At zero the stock chips are left out.
   */
  lowCount: number
}

/** What stands above the products: how they are shown, and which of them. */
export function ProductFilters({ view, filter, onChange, categories, lowCount }: ProductFiltersProps) {
  const t = useT()
  const navigate = useNavigate()
  // Decides only about the shortcut to the categories. Searching, filtering and switching the view
  // stay open to users without this permission.
  const mayEdit = useCan('editCatalog')
  // The error concerns the choice of view alone, which is why it is shown right below the
  // switcher; the filters don't go through keep.
  const { keep, error } = useKeepChoice()
  return (
    <Box style={FILTERS}>
      <Row style={TOP}>
        <ViewSwitcher
          options={PRODUCT_VIEWS.map((value) => ({ value, icon: ICONS[value], label: t(`view.${value}`) }))}
          value={view}
          onChange={(productView) => keep({ productView })}
        />
        {mayEdit && (
          <Button
            label={t('products.categories')}
            variant="secondary"
            style={SMALL}
            onPress={() => navigate.push('categories')}
          />
        )}
      </Row>
      <ErrorText text={error} />
      <SearchField
        aria-label={t('products.search')}
        placeholder={t('products.search')}
        value={filter.search}
        onChangeText={(search) => onChange({ search })}
      />
      {categories.length > 0 && (
        <ChipGroup
          scroll
          bleed={16}
          label={t('products.categories')}
          options={[
            { value: '', label: t('products.allCategories') },
            ...categories.map(({ id, name }) => ({ value: id, label: name })),
          ]}
          value={filter.categoryId}
          onChange={(categoryId) => onChange({ categoryId })}
        />
      )}
      {lowCount > 0 && (
        <ChipGroup
          scroll
          bleed={16}
          label={t('stock.title')}
          options={[
            { value: 'all', label: t('products.filterAll') },
            { value: 'low', label: `${t('products.filterLow')} (${lowCount})` },
          ]}
          value={filter.stock}
          onChange={(stock) => onChange({ stock })}
        />
      )}
    </Box>
  )
}

/**
 * Kept as literals, so that each name fits the icon type. The lookup by view also stops compiling
 * when a view is added without an icon here.
 */
const ICONS = { list: 'list-outline', grid: 'grid-outline', compact: 'menu-outline' } as const

/**
 * Doesn't shrink, so that a long list in the same column can't squeeze the controls.
 */
const FILTERS: Style = { gap: 12, marginBottom: 12, flexShrink: 0 }
const TOP: Style = { justifyContent: 'space-between', gap: 12 }
const SMALL: Style = { minHeight: 46 }
