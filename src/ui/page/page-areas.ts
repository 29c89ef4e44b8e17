import { createContext, use } from 'react'
import type { ToneName } from '../../theme/colors/tones'
import type { IconName } from '../pictures/icon'

/** What a page's entry in the routes tells the header and the frame. */
export interface PageLook {
  /** The part of the shop's work that the page belongs to. */
  area?: keyof typeof TONE_OF_AREA
  icon?: IconName
  /** Its lists and boards may use the wide column. */
  isWide?: boolean
}

interface PageArea {
  area: keyof typeof TONE_OF_AREA | 'neutral'
  tone: ToneName
  icon: IconName
}

export const DEFAULT_AREA: PageArea = { area: 'neutral', tone: 'slate', icon: 'apps-outline' }

export const PageLookContext = createContext<PageLook>({})

/** The look of the page that the caller is drawn in. */
export const usePageLook = () => use(PageLookContext)

export const areaOf = ({ area, icon }: PageLook): PageArea =>
  area && icon ? { area, tone: TONE_OF_AREA[area], icon } : DEFAULT_AREA

/** The key of the line under a page's title; not every page has one. */
export const subtitleKeyOf = (route: string) => `sub.${route.replace(/[[\]]/g, '').replaceAll('/', '.')}.desc`

const TONE_OF_AREA = {
  sales: 'blue',
  catalog: 'teal',
  money: 'green',
  settings: 'slate',
  people: 'violet',
  booking: 'orange',
  rental: 'pink',
} as const satisfies Record<string, ToneName>
