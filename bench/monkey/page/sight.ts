import { ROUTE_RULES } from '../../../src/core/routes/route-table'
import { createPathMatcher } from '../../../src/platform/navigation/paths'

export type Field = HTMLInputElement | HTMLTextAreaElement

/** Something that a finger can press or type into. */
export interface Control {
  element: HTMLElement
  label: string
  /** The same for all rows of a list, and for all tiles. */
  kind: string
  /** Filled with a strong colour, as what leads on is: Save, Pay, Add. */
  standsOut: boolean
}

/** What a user has in front of them: the topmost dialog, or else the page. */
export interface Sight {
  route: string
  /** The route, and the dialog over it. */
  place: string
  /** How often Back closes something. */
  depth: number
  scope: HTMLElement
  controls: Control[]
  pinKeys: HTMLElement[]
}

const match = createPathMatcher(Object.keys(ROUTE_RULES))
const CONTROLS = 'button, a[href], input, textarea, select, summary'
const OUT_OF_USE = ':disabled, [aria-disabled=true], [aria-hidden=true], [readonly], [inert] *'

export function look(): Sight {
  const dialogs = [...document.querySelectorAll<HTMLElement>('dialog:modal')]
  const scope = dialogs.at(-1) ?? document.body
  const route = match(location.pathname)?.name ?? location.pathname
  const usable = [...scope.querySelectorAll<HTMLElement>(CONTROLS)].filter(
    (element) => !element.matches(OUT_OF_USE) && element.checkVisibility({ visibilityProperty: true }),
  )
  const pinKeys = usable.filter((element) =>
    element.closest('[role=group]')?.querySelector('[role=img][aria-label$="/6"]'),
  )
  return {
    route,
    place: dialogs.length > 0 ? `${route} > ${withoutFigures(scope.ariaLabel ?? '')}` : route,
    depth: pagesBelow() + dialogs.length,
    scope,
    controls: usable.filter((element) => !pinKeys.includes(element)).map(controlOf),
    pinKeys,
  }
}

/** The app keeps one step of the history in reserve below its lowest page. */
const pagesBelow = () => Math.max(0, (history.state?.depth ?? 0) - 1)
export const withoutFigures = (text: string) => text.replace(/\d[\d.,]*/g, '#')

export function isField(element: Element): element is Field {
  if (element instanceof HTMLInputElement)
    return !['checkbox', 'radio', 'range', 'color'].includes(element.type)
  return element instanceof HTMLTextAreaElement
}

export function labelOf(element: HTMLElement): string {
  const own = isField(element) ? element.labels?.[0]?.textContent || element.placeholder : element.textContent
  return (element.ariaLabel || own || element.title || '').replace(/\s+/g, ' ').slice(0, 50)
}

const SLIPS = /\bNaN|undefined|\[object \w+\]|Infinity|∞|\bnull\b|Invalid Date|\{[a-z]\w*\}/

/** What is wrong with what can be read here. */
export function faultsIn({ scope, controls, pinKeys }: Sight, failureTexts: readonly string[]): string[] {
  // biome-ignore lint/performance/useDomNodeTextContent: covered pages are in the document too, and must not count
  const text = scope.innerText
  const others = controls.flatMap(({ element, label }) => (isField(element) ? [label, element.value] : label))
  const slips = [...text.split('\n'), ...others].filter((line) => SLIPS.test(line))
  return [
    ...slips.slice(0, 1).map((line) => `On screen: "${line.slice(0, 100)}"`),
    ...(failureTexts.some((failure) => text.includes(failure)) ? ['The general failure text'] : []),
    ...(text.trim() === '' && controls.length + pinKeys.length < 3 ? ['A blank page'] : []),
  ]
}

function controlOf(element: HTMLElement): Control {
  return {
    element,
    label: labelOf(element),
    kind: `${element.tagName} ${element.role ?? ''} ${element.className}`,
    standsOut: !element.matches('input, textarea, [role], [aria-pressed], nav *') && standsOut(element),
  }
}

function standsOut(element: HTMLElement): boolean {
  if (getComputedStyle(element).backgroundImage !== 'none') return true
  const own = fillOf(element)
  if (!own) return false
  for (let behind = element.parentElement; behind; behind = behind.parentElement) {
    const other = fillOf(behind)
    if (other) return own.some((channel, index) => Math.abs(channel - (other[index] ?? 0)) > 90)
  }
  return false
}

/** Red, green and blue of a background that nothing shines through. */
function fillOf(element: HTMLElement): number[] | undefined {
  return /^rgb\((.*)\)$/.exec(getComputedStyle(element).backgroundColor)?.[1]?.split(',').map(Number)
}
