/*
 * Shows the help topics as groups of questions that open in place, filtered by tab, module and a
 * search text. The topics load for the current language and become rows; each keystroke or chip
 * then derives the groups, the count and the columns anew from those rows. Only the choices, the
 * search text, the open row and the measured width are kept as state. A card for asking support
 * always closes the list.
 */
import { useMemo, useState } from 'react'
import { useFocusLoad } from '../core/database/use-focus-load'
import { SUPPORT_WHATSAPP } from '../core/edition/build-constants'
import { useRouteParams } from '../core/routes/navigate'
import { useAppStore } from '../core/shop/app-store'
import type { FaqTopic } from '../help/faq-entry'
import {
  dealColumns,
  HELP_TABS,
  type HelpFilter,
  type HelpGroup,
  helpGroupsOf,
  helpRowsOf,
  MODULE_LABELS,
  modulesOf,
  questionsAbout,
} from '../help/help-rows'
import { loadHelp } from '../help/load-help'
import type { Locale } from '../i18n/locale'
import { useLocale, useTermT } from '../i18n/use-t'
import type { Style } from '../theme/style'
import { Card } from '../ui/cards/card'
import { ChipGroup } from '../ui/controls/chips'
import { SearchField } from '../ui/fields/search-field'
import { Box, Row } from '../ui/layout/box'
import { CONTENT_MAX_WIDTH, columnsFor } from '../ui/layout/layout'
import { useMeasuredWidth } from '../ui/layout/use-measured-width'
import { LoadedPage } from '../ui/page/loaded-page'
import { Screen } from '../ui/page/screen'
import { IconBadge } from '../ui/pictures/icon-badge'
import { AppText } from '../ui/text/app-text'
import { AskButton, AskCard } from './_help/ask-support'
import { EntryRow } from './_help/entry-row'

/** So few results are all shown open. */
const FEW_RESULTS = 3

/** The help centre: how to do things, common problems and the pages' guides, with one search over all. */
export function HelpScreen() {
  const topics = useFocusLoad(loadTopics, useLocale())
  return <LoadedPage load={topics}>{(loaded) => <HelpCenter topics={loaded} />}</LoadedPage>
}

/**
 * Fits the loader's shape, where the database comes first; help needs only the language.
 */
const loadTopics = (_db: unknown, locale: Locale) => loadHelp(locale)

function HelpCenter({ topics }: { topics: readonly FaqTopic[] }) {
  const t = useTermT()
  const { q = '' } = useRouteParams('help')
  const [tab, setTab] = useState<HelpFilter['tab']>('task')
  const [module, setModule] = useState<HelpFilter['module']>('all')
  // One key, not a set, so opening a question closes the one that was open before.
  const [openKey, setOpenKey] = useState<string | null>(null)
  const [width, measure] = useMeasuredWidth()
  // Not used by name below, yet the memo must depend on it: without it the rows would still
  // reflect the old booking mode after a change.
  const bookingMode = useAppStore(({ settings }) => settings.bookingMode)
  // biome-ignore lint/correctness/useExhaustiveDependencies: the booking mode decides which features are on
  const rows = useMemo(() => helpRowsOf(topics, t), [topics, t, bookingMode])
  // The initialiser runs once, when the centre first appears. It turns `q` from the route into the
  // starting search text; after that the field belongs to the user, and a render can't overwrite
  // it.
  const [typed, setTyped] = useState(() => questionsAbout(rows, q))

  // Text of spaces alone counts as no search, so the chips stay visible. While a search hides
  // them, `tab` and `module` keep their values, and clearing the field brings back the same
  // choice.
  const query = typed.trim()
  // Taken from all rows, not from the filtered groups, so the module chips don't vanish when one
  // of them is chosen.
  const modules = modulesOf(rows)
  const groups = helpGroupsOf(rows, { tab, module, query })
  const count = groups.reduce((sum, group) => sum + group.rows.length, 0)
  // With a search that finds 3 rows all of them are open; with 4, only the row in openKey is.
  // Without a search the count doesn't matter. While all are open a tap still changes openKey, but
  // no row closes.
  const areAllOpen = query !== '' && count <= FEW_RESULTS
  // The support card travels as a block among the groups, so it is dealt into a column like them
  // and remains even when nothing is found.
  const blocks = [...groups, 'ask' as const]
  // Two columns are dealt by weight; any other answer from columnsFor puts all blocks in one
  // column, in their own order. The width comes from the row that holds the columns, through
  // `measure`.
  const columns = columnsFor(width, 360, 2, 16) === 2 ? dealColumns(blocks, weightOf) : [blocks]

  // Takes both kinds of block, so 'ask' has to be told apart before `rows` or `label` is read.
  const drawBlock = (block: HelpGroup | 'ask') =>
    block === 'ask' ? (
      <AskCard key="ask" topic={query} />
    ) : (
      <Box key={block.label} style={GROUP}>
        <AppText as="h2" variant="label" tone="secondary">
          {t(block.label)}
        </AppText>
        <Card divided style={ROWS}>
          {block.rows.map((row) => (
            <EntryRow
              key={row.key}
              entry={row}
              open={areAllOpen || row.key === openKey}
              onToggle={() => setOpenKey(row.key === openKey ? null : row.key)}
            />
          ))}
        </Card>
      </Box>
    )

  return (
    <Screen scroll edges={['bottom']}>
      <Box style={INTRO}>
        <Row style={HERO}>
          <IconBadge icon="help-circle-outline" size={52} />
          <Box style={FREE}>
            <AppText variant="heading">{t('guide.hero')}</AppText>
            <AppText tone="secondary">{t('guide.intro')}</AppText>
          </Box>
        </Row>
        <SearchField
          aria-label={t('guide.search')}
          placeholder={t('guide.search')}
          value={typed}
          onChangeText={setTyped}
        />
        {!query && (
          <ChipGroup
            filled
            options={HELP_TABS.map((value) => ({ value, label: t(`guide.tab.${value}`) }))}
            value={tab}
            onChange={setTab}
          />
        )}
        {!query && tab !== 'page' && modules.length > 1 && (
          <ChipGroup
            scroll
            bleed={16}
            options={['all' as const, ...modules].map((value) => ({ value, label: t(MODULE_LABELS[value]) }))}
            value={module}
            onChange={setModule}
          />
        )}
        <AppText role="status" variant="caption" tone="muted">
          {t('guide.count', { count })}
        </AppText>
        {count === 0 && (
          <Card>
            <AppText tone="secondary">
              {t(SUPPORT_WHATSAPP ? 'guide.resultsEmpty' : 'guide.resultsEmpty.noNumber', { query })}
            </AppText>
            <AskButton variant="secondary" topic={query} />
          </Card>
        )}
      </Box>
      <Row ref={measure} style={COLUMNS}>
        {columns.map((column, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a column has nothing but its place
          <Box key={index} style={COLUMN}>
            {column.map(drawBlock)}
          </Box>
        ))}
      </Row>
    </Screen>
  )
}

/**
 * A group weighs its rows plus one for the heading, so four rows count as 5. The support card
 * weighs 0 and doesn't tip the balance between the columns.
 */
const weightOf = (block: HelpGroup | 'ask') => (block === 'ask' ? 0 : block.rows.length + 1)

const INTRO: Style = { gap: 12, maxWidth: CONTENT_MAX_WIDTH }
const HERO: Style = { gap: 12 }
const FREE: Style = { flex: 1, gap: 2 }
const COLUMNS: Style = { gap: 16, alignItems: 'flex-start' }
/**
 * Equal flex gives the columns the same width whatever they hold.
 */
const COLUMN: Style = { flex: 1, gap: 16 }
const GROUP: Style = { gap: 8 }
/**
 * Rows reach the card's edge without padding, and the hidden overflow clips them to its shape.
 */
const ROWS: Style = { padding: 0, gap: 0, overflow: 'hidden' }
