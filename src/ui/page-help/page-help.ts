import type { FeatureName } from '../../core/edition/editions'
import { hasFeature } from '../../core/edition/features'
import { ROUTE_RULES, type RouteName } from '../../core/routes/route-table'
import { hasText, type Translator } from '../../i18n/translate'

const WITHOUT_HELP: readonly string[] = [
  'help',
  'lock',
  'onboarding',
  'sale/[id]',
  'settings/dev-edition',
] satisfies RouteName[]

/** Every page explains itself, so a new one needs its three texts; a test says so. */
export const PAGE_HELP_ROUTES: readonly string[] = Object.keys(ROUTE_RULES).filter(
  (name) => !WITHOUT_HELP.includes(name),
)

/** Pages whose help has a second wording for builds without a feature. */
const HELP_WITHOUT_FEATURE: Readonly<Record<string, { feature: FeatureName; variant: string }>> = {
  'settings/catalog': { feature: 'barcode', variant: 'noBarcode' },
}

export interface PageHelp {
  title: string
  body: string
  tips: string[]
}

export function isHelpRoute(route: string): boolean {
  return PAGE_HELP_ROUTES.includes(route)
}

/** What a page says about itself. `loadHelpTexts` has to be through. */
export function pageHelpOf(route: string, t: Translator): PageHelp {
  const textOf = (part: keyof PageHelp) => {
    const key = helpKey(route, part)
    return hasText(key) ? t(key) : key
  }
  return { title: textOf('title'), body: textOf('body'), tips: tipLines(textOf('tips')) }
}

export function helpKey(route: string, part: keyof PageHelp, has = hasFeature): string {
  const other = HELP_WITHOUT_FEATURE[route]
  const variant = other && !has(other.feature) ? `.${other.variant}` : ''
  return `help.${helpId(route)}${variant}.${part}`
}

function helpId(route: string): string {
  return route
    .replace(/\/index$/, '')
    .replace(/[[\]]/g, '')
    .replaceAll('/', '.')
}

export function tipLines(text: string): string[] {
  return text
    .split('\n')
    .map((line) => line.trim())
    .filter(Boolean)
}
