/*
 * Turns style objects into class names through two caches. The inputs are flattened and followed
 * one by one through a tree of nodes, keyed by object identity, so the same objects in the same
 * order end at the same node. The node at the end has its merged style written out as CSS text
 * once; equal text shares a class, and new text adds its rules to one sheet. As nodes keep their
 * results, a style object must not change after its first use.
 */
import type { CSSProperties } from 'react'
import type { Style, StyleInput } from '../../theme/style'

/**
 * The class name that draws the given styles, merged from left to right. A list of the same style
 * objects costs a look-up; only a combination never seen before writes a rule.
 */
export function classNameOf(...inputs: readonly StyleInput[]): string {
  let node = root
  visit(inputs, (style) => {
    let next = node.next.get(style)
    if (!next) {
      next = { next: new WeakMap(), merged: merge(node.merged, style), className: undefined }
      node.next.set(style, next)
    }
    node = next
  })
  // Only the node where a path ends gets a class, so the steps on the way write no rules.
  node.className ??= classNameOfRules(node.merged)
  return node.className
}

interface MergeNode {
  next: WeakMap<Style, MergeNode>
  merged: Style
  className: string | undefined
}

/**
 * Its empty class name is the answer when every input is falsy.
 */
const root: MergeNode = { next: new WeakMap(), merged: {}, className: '' }

function visit(inputs: readonly StyleInput[], see: (style: Style) => void) {
  for (const input of inputs) {
    if (!input) continue
    if (isList(input)) visit(input, see)
    else see(input)
  }
}

const isList = (input: Style | readonly StyleInput[]): input is readonly StyleInput[] => Array.isArray(input)

function merge(below: Style, above: Style): Style {
  const merged: Style & Record<string, unknown> = { ...below }
  for (const [name, value] of Object.entries(above)) {
    const known = merged[name]
    // States merge one level deep into a new object, which leaves `below` untouched. A plain
    // property is replaced even by `undefined`, which removes it from the CSS.
    merged[name] = name.startsWith(':') && known ? { ...known, ...value } : value
  }
  return merged
}

const classNames = new Map<string, string>()
let sheet: CSSStyleSheet | undefined

// States are written in this order, so that a pressed button looks pressed though it is hovered too.
const STATES = [
  ':hover',
  ':focus-within',
  ':focus-visible',
  ':active',
  ':disabled',
  '::placeholder',
  '::backdrop',
] as const

function classNameOfRules(style: Style): string {
  const plain = declarations(style)
  const states = STATES.flatMap((state) => {
    const nested = style[state]
    return nested ? [{ state, text: declarations(nested) }] : []
  })
  const text = [plain, ...states.map((part) => part.state + part.text)].join('|')
  const known = classNames.get(text)
  if (known !== undefined) return known

  // The size is read before the entry is added, so names count up: `t0`, `t1`, and `t10` for the
  // 37th.
  const className = `t${classNames.size.toString(36)}`
  classNames.set(text, className)
  addRule(`.${className}{${plain}}`)
  for (const part of states) {
    const rule = `.${className}${part.state}{${part.text}}`
    // On a touch screen a hover stays behind after the tap.
    addRule(part.state === ':hover' ? `@media (hover:hover){${rule}}` : rule)
  }
  return className
}

function addRule(rule: string) {
  if (typeof document === 'undefined') return
  if (!sheet) {
    sheet = new CSSStyleSheet()
    document.adoptedStyleSheets.push(sheet)
  }
  // Appended at the end, because among rules of equal weight the later one wins, and the order of
  // `STATES` relies on that.
  sheet.insertRule(rule, sheet.cssRules.length)
}

function declarations(style: CSSProperties): string {
  let text = ''
  for (const [name, value] of Object.entries(style)) {
    if (name.startsWith(':') || value === undefined || value === null || value === false) continue
    const property = name.startsWith('--')
      ? name
      : name.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`)
    // `WebkitLineClamp` already got its dash from the capital; `webkitLineClamp` gets it here.
    const vendor = /^(webkit|moz)-/.test(property) ? `-${property}` : property
    text += `${vendor}:${typeof value === 'number' ? lengthOf(name, value) : value};`
  }
  return text
}

function lengthOf(name: string, value: number): string | number {
  // Type must follow the text size of the system, whoever sets it.
  if (name === 'fontSize') return `${value / 16}rem`
  // So `padding: 4` becomes `4px`, while `lineHeight: 1.5` stays a bare number.
  return value === 0 || name.startsWith('--') || UNITLESS.has(name) ? value : `${value}px`
}

const UNITLESS = new Set([
  'animationIterationCount',
  'aspectRatio',
  'columnCount',
  'fillOpacity',
  'flex',
  'flexGrow',
  'flexShrink',
  'fontWeight',
  'gridColumn',
  'gridColumnEnd',
  'gridColumnStart',
  'gridRow',
  'gridRowEnd',
  'gridRowStart',
  'lineClamp',
  'lineHeight',
  'opacity',
  'order',
  'orphans',
  'scale',
  'strokeOpacity',
  'strokeWidth',
  'tabSize',
  'WebkitLineClamp',
  'widows',
  'zIndex',
  'zoom',
])
