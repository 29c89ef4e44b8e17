import { useState } from 'react'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { joinPresent } from '../../core/format/words'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { ChipGroup } from '../../ui/controls/chips'
import { SearchField } from '../../ui/fields/search-field'
import { Box } from '../../ui/layout/box'
import { AppText } from '../../ui/text/app-text'
import { listProductPhotos } from './photo-store'
import { findByName } from './product-search'

interface ProductChoice {
  value: string
  name: string
  /** Follows the name. */
  detail?: string | false
  productId: string
  hasPhoto?: boolean
}

interface ProductChipsProps {
  options: readonly ProductChoice[]
  value: string
  onChange: (value: string) => void
  /** What is chosen here, where no `Field` around it says so. */
  label?: string
  /**
   * Has the search also over a few, in words of its own, and among more than the options. A choice that it does not
   * find is let go. The page makes something of a code.
   */
  search?: { label: string; noMatch: string; among: readonly ProductChoice[] }
  /** One line that scrolls sideways instead of several. */
  scroll?: boolean
}

const MOST_CHIPS = 30

/** One choice out of a catalogue, with photos: a few chips, and a search where there are more. */
export function ProductChips({ options, value, onChange, label, search, scroll = false }: ProductChipsProps) {
  const t = useT()
  const [text, setText] = useState('')
  const matches = findByName((text.trim() && search?.among) || options, text).slice(0, MOST_CHIPS)
  const chosen = options.find((option) => option.value === value)
  const shown = chosen && !matches.includes(chosen) ? [chosen, ...matches] : matches
  const load = useFocusLoad(
    listProductPhotos,
    shown.filter(({ hasPhoto }) => hasPhoto).map(({ productId }) => productId),
  )
  const photos = load.data ?? load.earlier
  const searchLabel = search?.label ?? t('cashier.searchPlain')
  const type = (typed: string) => {
    setText(typed)
    if (search && chosen && findByName([chosen], typed).length === 0) onChange('')
  }

  return (
    <Box style={CLOSE}>
      {(search || options.length > MOST_CHIPS) && (
        <SearchField
          data-passes-codes={search && true}
          aria-label={searchLabel}
          placeholder={searchLabel}
          value={text}
          onChangeText={type}
        />
      )}
      {matches.length === 0 && <AppText tone="secondary">{search?.noMatch ?? t('cashier.noMatch')}</AppText>}
      <ChipGroup
        label={label}
        options={shown.map(({ value, name, detail, productId, hasPhoto }) => ({
          value,
          label: joinPresent([name, detail]),
          ...(hasPhoto && { image: photos?.get(productId) ?? null }),
        }))}
        value={value}
        onChange={onChange}
        scroll={scroll}
        bleed={scroll ? 16 : 0}
      />
    </Box>
  )
}

const CLOSE: Style = { gap: 8 }
