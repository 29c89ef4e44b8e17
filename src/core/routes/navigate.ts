import { useMemo } from 'react'
import { type Navigation, useNavigation, usePage } from '../../platform/navigation/page'
import { pathOf } from '../../platform/navigation/paths'
import type { RouteName, RouteParams } from './route-table'

/** Parameters may be left out where a route needs none. */
type ParamsArgument<Name extends RouteName> =
  Record<never, string> extends RouteParams[Name] ? [params?: RouteParams[Name]] : [params: RouteParams[Name]]

export interface Navigate extends Pick<Navigation, 'back' | 'dismissAll'> {
  /** Opens a page on top; a tab's name shows that tab and closes what lies above the tabs. */
  push<Name extends RouteName>(name: Name, ...params: ParamsArgument<Name>): void
  /** Puts a page in the place of the current one. */
  replace<Name extends RouteName>(name: Name, ...params: ParamsArgument<Name>): void
}

/** The way from page to page, checked against the route table. The same object for the whole run. */
export function useNavigate(): Navigate {
  const navigation = useNavigation()
  return useMemo(
    () => ({
      back: navigation.back,
      dismissAll: navigation.dismissAll,
      push: (name, ...[params]) => navigation.push(pathOf(name, { ...params })),
      replace: (name, ...[params]) => navigation.replace(pathOf(name, { ...params })),
    }),
    [navigation],
  )
}

/** The parameters of the page that the caller is drawn in. */
export function useRouteParams<Name extends RouteName>(name: Name): Partial<RouteParams[Name]> {
  const page = usePage()
  if (page.name !== name) throw new Error(`This page is ${page.name}, not ${name}`)
  // An address may have been typed by hand, so no parameter is certain to be there.
  return page.params as Partial<RouteParams[Name]>
}
