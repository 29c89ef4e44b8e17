/** An opened page. */
export interface Entry {
  key: string
  name: string
  path: string
  params: Readonly<Record<string, string>>
}

/**
 * Where the user is. At the bottom lies either one page alone (a lock screen) or the tabs, of which
 * one is shown and every visited one is kept; above it lie the stacked pages.
 */
export interface Place {
  root: Entry
  tabs: readonly Entry[]
  pages: readonly Entry[]
}

export interface Plan {
  tabNames: readonly string[]
  /** The pages that may stand alone at the bottom, in order of preference; the tabs come after them. */
  gateNames: readonly string[]
  isReachable(name: string, params?: Entry['params']): boolean
}

export const topOf = (place: Place): Entry => place.pages.at(-1) ?? place.root
export const isTabs = (place: Place): boolean => place.tabs.length > 0

/** Opens a page on top; a tab is shown in its place, without what lay above. */
export function open(place: Place, entry: Entry, plan: Plan): Place {
  if (!plan.isReachable(entry.name, entry.params) || topOf(place).path === entry.path) return place
  if (plan.tabNames.includes(entry.name)) return isTabs(place) ? showTab(place, entry) : place
  if (plan.gateNames.includes(entry.name)) return place
  return { ...place, pages: [...place.pages, entry] }
}

/** Puts a page in the place of the topmost one. */
export function replaceTop(place: Place, entry: Entry, plan: Plan): Place {
  const below = { ...place, pages: place.pages.slice(0, -1) }
  return plan.isReachable(entry.name, entry.params) ? open(below, entry, plan) : place
}

/** Closes the topmost page; from another tab it leads to the first one. Gives the same place where there is no way back. */
export function back(place: Place, makeEntry: (name: string) => Entry, plan: Plan): Place {
  if (place.pages.length > 0) return { ...place, pages: place.pages.slice(0, -1) }
  const [first] = plan.tabNames
  if (!first || !isTabs(place) || place.root.name === first) return place
  return showTab(place, makeEntry(first))
}

/** Takes covered pages out, so that Back leads past them. */
export function closeCovered(place: Place, names: readonly string[]): Place {
  const top = topOf(place)
  const pages = place.pages.filter((entry) => entry === top || !names.includes(entry.name))
  return pages.length === place.pages.length ? place : { ...place, pages }
}

/** Drops every page that may no longer be reached; when none is left, the first reachable one is shown. */
export function applyGuards(place: Place | null, makeEntry: (name: string) => Entry, plan: Plan): Place {
  const isOpen = (entry: Entry) => plan.isReachable(entry.name, entry.params)
  const gate = plan.gateNames.find((name) => plan.isReachable(name))
  const tabs = gate ? [] : (place?.tabs.filter(isOpen) ?? [])
  const pages = place?.pages.filter(isOpen) ?? []

  const keepsRoot = place && (gate ? place.root.name === gate : tabs.includes(place.root))
  if (keepsRoot) {
    const isUnchanged = tabs.length === place.tabs.length && pages.length === place.pages.length
    return isUnchanged ? place : { ...place, tabs, pages }
  }
  if (gate) return { root: makeEntry(gate), tabs, pages }
  const first = plan.tabNames.find((name) => plan.isReachable(name)) ?? ''
  const known = tabs.find((tab) => tab.name === first)
  const root = known ?? makeEntry(first)
  return { root, tabs: known ? tabs : [...tabs, root], pages }
}

/**
 * How many steps back the browser should offer. One is always kept in reserve below the lowest page:
 * a wrong swipe there must not close the app, and with it what nobody has saved yet.
 */
export function depthOf(place: Place, plan: Plan): number {
  const otherTab = isTabs(place) && place.root.name !== plan.tabNames[0] ? 1 : 0
  return 1 + otherTab + place.pages.length
}

function showTab(place: Place, entry: Entry): Place {
  const known = place.tabs.find((tab) => tab.name === entry.name)
  if (known && known.path === entry.path) return { ...place, root: known, pages: [] }
  const others = place.tabs.filter((tab) => tab.name !== entry.name)
  return { root: entry, tabs: [...others, entry], pages: [] }
}
