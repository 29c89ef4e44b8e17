/**
 * Translates between addresses and route names in both directions. Both cut a name into segments
 * in the same way and drop "index", so "settings/index" answers to "/settings". The matcher sorts
 * its routes once and then takes the first that fits.
 */
interface PathMatch {
  name: string
  params: Record<string, string>
}

/** The address of a route: "customer/[id]" with id 7 is "/customer/7"; other parameters follow a "?". */
export function pathOf(name: string, params: Readonly<Record<string, string | undefined>> = {}): string {
  const rest = new Map(
    Object.entries(params).filter((entry): entry is [string, string] => entry[1] !== undefined),
  )
  const segments = segmentsOf(name).map((segment) => {
    const parameter = parameterOf(segment)
    if (!parameter) return segment
    // A path parameter that was not given leaves an empty segment, which the matcher skips, so
    // such an address does not find its route again.
    const value = rest.get(parameter) ?? ''
    rest.delete(parameter)
    return encodeURIComponent(value)
  })
  const query = new URLSearchParams([...rest]).toString()
  return `/${segments.join('/')}${query && `?${query}`}`
}

/** Finds the route of an address; a fixed segment wins over a parameter. */
export function createPathMatcher(names: readonly string[]): (path: string) => PathMatch | null {
  // Fewer parameters come first: "konter/new" is tried before "konter/[id]", whatever the order of
  // the names.
  const routes = names
    .map((name) => ({ name, segments: segmentsOf(name) }))
    .sort((a, b) => countParameters(a.segments) - countParameters(b.segments))

  return (path) => {
    const [address = '', query = ''] = path.split('#')[0]?.split('?') ?? []
    const given = address.split('/').filter(Boolean)
    for (const { name, segments } of routes) {
      if (segments.length !== given.length) continue
      // Without a prototype, a query key such as "constructor" is not mistaken for one already
      // set.
      const params: Record<string, string> = Object.create(null)
      const matches = segments.every((segment, index) => {
        const parameter = parameterOf(segment)
        if (!parameter) return segment === given[index]
        const value = decode(given[index] ?? '')
        if (value === null) return false
        params[parameter] = value
        return true
      })
      if (!matches) continue
      // What the path has set wins: "/labels/1?id=2" keeps id 1. Of a repeated query key the first
      // value stays.
      for (const [key, value] of new URLSearchParams(query)) params[key] ??= value
      return { name, params }
    }
    return null
  }
}

const segmentsOf = (name: string) =>
  name.split('/').filter((segment) => segment !== 'index' && segment !== '')
const parameterOf = (segment: string) => /^\[(\w+)\]$/.exec(segment)?.[1]
const countParameters = (segments: readonly string[]) => segments.filter(parameterOf).length

function decode(text: string): string | null {
  try {
    return decodeURIComponent(text)
  } catch {
    return null
  }
}
