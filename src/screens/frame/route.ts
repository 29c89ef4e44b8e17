import type { ComponentType } from 'react'
import type { RouteName } from '../../core/routes/route-table'
import type { TextKey } from '../../i18n/dictionaries'
import type { Transition } from '../../platform/navigation/navigator-view'
import type { PageLook } from '../../ui/page/page-areas'

/** How a page looks and where its screen is. Who may reach it stands in `core/routes/route-table.ts`. */
interface Route extends PageLook {
  /** The title in the page's header; a page without one draws its own head. */
  title?: TextKey | (() => TextKey)
  /** A title that no shopkeeper ever reads. */
  fixedTitle?: string
  transition?: Transition
  /** Fetches the screen. */
  load(): Promise<ComponentType>
}

export type Routes = Readonly<Partial<Record<RouteName, Route>>>

/** The page as this build carries it; another trade's page has no screen, and its guard never opens. */
export const routeOf = (name: RouteName): Route => ROUTES[name] ?? NOT_CARRIED

const NOT_CARRIED: Route = { load: () => Promise.reject(new Error('This build does not carry the page')) }
// A build leaves other trades' pages out of these files: see scripts/own-trade-plugin.ts.
const files = import.meta.glob<Routes>('../routes/**/*.ts', { eager: true, import: 'routes' })
const ROUTES: Routes = Object.assign({}, ...Object.values(files))
