import { use, useMemo } from 'react'
import { type Navigation, PageContext, useNavigation, usePage } from '../../platform/navigation/page'
import { pathOf } from '../../platform/navigation/paths'
import type { RouteName, RouteParams } from './route-table'

/** Parameters may be left out where a route needs none. */
type ParamsArgument<Name extends RouteName> =
  Record<never, string> extends RouteParams[Name] ? [params?: RouteParams[Name]] : [params: RouteParams[Name]]

interface Navigate extends Pick<Navigation, 'dismissAll'> {
  /** Closes this page, whatever is typed on it. */
  back(): void
  /** Closes it for a user who goes back: asks first where something typed would be lost. */
  leave(): void
  /** Takes pages that have nothing more to show out from below this one: Back leads past them. */
  closeCovered(...names: readonly RouteName[]): void
  /** Opens a page on top; a tab's name shows that tab and closes what lies above the tabs. */
  push<Name extends RouteName>(name: Name, ...params: ParamsArgument<Name>): void
  /** Puts a page in the place of this one. */
  replace<Name extends RouteName>(name: Name, ...params: ParamsArgument<Name>): void
}

/**
 * The way from page to page, checked against the route table; the same object as long as the page lives.
 * `back`, `leave` and `replace` belong to the caller's page: once that is gone or covered they do nothing.
 */
export function useNavigate(): Navigate {
  const navigation = useNavigation()
  const from = use(PageContext)?.key
  return useMemo(
    () => ({
      back: () => navigation.back(from),
      leave: () => navigation.leave(from),
      closeCovered: navigation.closeCovered,
      dismissAll: navigation.dismissAll,
      push: (name, ...[params]) => navigation.push(pathOf(name, { ...params })),
      replace: (name, ...[params]) => navigation.replace(pathOf(name, { ...params }), from),
    }),
    [navigation, from],
  )
}

/** The record that a page such as "expense/[id]" was opened for; null for a new one. */
export function useRecordId(): string | null {
  const { id } = usePage().params
  return !id || id === 'new' ? null : id
}

/** The parameters of the page that the caller is drawn in. */
export function useRouteParams<Name extends RouteName>(name: Name): Partial<RouteParams[Name]> {
  const page = usePage()
  if (page.name !== name) throw new Error(`This page is ${page.name}, not ${name}`)
  // An address may have been typed by hand, so no parameter is certain to be there.
  return page.params as Partial<RouteParams[Name]>
}
