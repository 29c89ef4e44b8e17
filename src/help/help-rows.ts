import type { RouteName } from '../core/routes/route-table'
import type { TextKey } from '../i18n/dictionaries'
import type { Translator } from '../i18n/translate'
import { pageHelpOf } from '../ui/page-help/page-help'
import { FAQ_MODULES, type FaqModule, type FaqTopic } from './faq-entry'
import { foldText, matchesQuery, visibleFaq } from './faq-search'
import { availableGuides, GUIDE_GROUPS, type Guide, type GuideGroup } from './guides'

export const HELP_TABS = ['task', 'issue', 'page'] as const
type HelpTab = (typeof HELP_TABS)[number]

export const MODULE_LABELS: Readonly<Record<FaqModule | 'all', TextKey>> = {
  all: 'guide.moduleAll',
  general: 'guide.moduleGeneral',
  fnb: 'guide.moduleFnb',
  booking: 'guide.moduleBooking',
  rental: 'guide.moduleRental',
  agen: 'guide.moduleAgen',
  devuveruv: 'guide.moduleDevuveruv',
}

/** A question or a page's guide, as the help centre lists it. */
export interface HelpRow {
  key: string
  tab: HelpTab
  section: FaqModule | GuideGroup
  title: string
  body?: string
  steps: readonly string[]
  note?: string | undefined
  route: RouteName | undefined
  /** Folded once, so that a key press only compares. */
  search: string
}

export interface HelpFilter {
  tab: HelpTab
  module: FaqModule | 'all'
  /** Trimmed. With one, tab and module do not count. */
  query: string
}

export interface HelpGroup {
  label: TextKey
  rows: HelpRow[]
}

/** All that this edition has to say: its questions, then its guides. */
export function helpRowsOf(topics: readonly FaqTopic[], t: Translator): HelpRow[] {
  return [...visibleFaq(topics).map(topicRow), ...availableGuides().map((guide) => guideRow(guide, t))]
}

export function modulesOf(rows: readonly HelpRow[]): FaqModule[] {
  return FAQ_MODULES.filter((module) => rows.some(({ section }) => section === module))
}

/** The rows that pass the filter under their headings; no group is empty. */
export function helpGroupsOf(rows: readonly HelpRow[], { tab, module, query }: HelpFilter): HelpGroup[] {
  const group = (label: TextKey, belongs: (row: HelpRow) => boolean) => {
    const own = rows.filter(belongs)
    return own.length > 0 ? [{ label, rows: own }] : []
  }
  if (query) {
    return HELP_TABS.flatMap((kind) =>
      group(`guide.tab.${kind}`, (row) => row.tab === kind && matchesQuery(row.search, query)),
    )
  }
  if (tab === 'page')
    return GUIDE_GROUPS.flatMap((id) => group(`guide.group.${id}`, (row) => row.section === id))
  const modules = module === 'all' ? FAQ_MODULES : [module]
  return modules.flatMap((id) => group(MODULE_LABELS[id], (row) => row.tab === tab && row.section === id))
}

/** What the help of a page goes on to search for: the page's title, or nothing where no question tells of it. */
export function questionsAbout(rows: readonly HelpRow[], title: string): string {
  return rows.some(({ tab, search }) => tab !== 'page' && matchesQuery(search, title)) ? title : ''
}

/** Each block goes to the lighter column, on a tie to the left one. */
export function dealColumns<Block>(
  blocks: readonly Block[],
  weightOf: (block: Block) => number,
): [Block[], Block[]] {
  const columns: [Block[], Block[]] = [[], []]
  let leftLead = 0
  for (const block of blocks) {
    const isRight = leftLead > 0
    columns[isRight ? 1 : 0].push(block)
    leftLead += isRight ? -weightOf(block) : weightOf(block)
  }
  return columns
}

/** The help centre numbers steps itself. "1.000 poin" begins with a figure, not with a number of its own. */
export function withoutNumber(step: string): string {
  return step.replace(/^\s*\d+[.)]\s+/, '')
}

function topicRow({ slug, kind, module, title, steps, note, route, keywords }: FaqTopic): HelpRow {
  const search = foldText([title, ...steps, note ?? '', keywords].join(' '))
  return { key: slug, tab: kind, section: module, title, steps, note, route, search }
}

function guideRow({ route, group }: Guide, t: Translator): HelpRow {
  const { title, body, tips } = pageHelpOf(route, t)
  const search = foldText([title, body, ...tips].join(' '))
  return { key: `page:${route}`, tab: 'page', section: group, title, body, steps: tips, route, search }
}
