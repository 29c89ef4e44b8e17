import { createContext, use } from 'react'

/** One opened page. Two openings of the same route are two pages with two keys. */
export interface Page {
  key: string
  /** The route's name in the route table, such as "customer/[id]"; the first tab is "index". */
  name: string
  /** The address with its parameters filled in. */
  path: string
  params: Readonly<Record<string, string>>
  /** Whether Back leads to a page below this one. */
  hasPageBelow: boolean
  /** False while the page slides in; what is heavy may wait for it. */
  settled: boolean
}

export interface Navigation {
  /** Opens a page on top of the current one; a tab's address shows that tab and closes what lies above. */
  push(path: string): void
  /** Puts a page in the place of the current one. With `from`, only while the page of that key is on top. */
  replace(path: string, from?: string): void
  /** Closes the current page; does nothing on the lowest one. `from` as above. */
  back(from?: string): void
  /** The same for a user who goes back: asks first where something typed would be lost. */
  leave(from?: string): void
  /** Closes the pages of these names that lie below the current one. */
  closeCovered(...names: readonly string[]): void
  /** Closes every page above the tabs. */
  dismissAll(): void
}

export const PageContext = createContext<Page | null>(null)
export const NavigationContext = createContext<Navigation | null>(null)

/** The page that the caller is drawn in. */
export function usePage(): Page {
  const page = use(PageContext)
  if (!page) throw new Error('usePage belongs inside a page')
  return page
}

/** The same object for the whole run. */
export function useNavigation(): Navigation {
  const navigation = use(NavigationContext)
  if (!navigation) throw new Error('useNavigation belongs inside the navigator')
  return navigation
}
