import { readdirSync, readFileSync } from 'node:fs'
import { type ESTree, parseSync, Visitor } from 'vite'

/** Where a text stands: with a screen reader alone, over a page or a part of it, or anywhere else. */
export type Place = 'spoken' | 'heading' | 'drawn'

/** By "Component.prop". The `label` of a symbol or of a group is not drawn. */
const SPOKEN =
  /\.(aria-label|accessibilityLabel|alt|spoken|(previous|next|less|more)Label)$|^(IconButton|HeaderIconButton|(Multi)?ChipGroup|ChoiceRows|PressableCard|Dialog)\.label$|^usePageHeader\.button$/
const HEADING = /^(usePageHeader|EmptyState|ReportScaffold|\w*(Section|Sheet|Dialog))\.title$/

/**
 * The places at which the sources name a key, or could put it together. What is handed on through a
 * variable counts as drawn, so a text that can be seen is never taken for one that cannot.
 */
export function placesIn(sources: Iterable<[file: string, code: string]>): (key: string) => Place[] {
  const named = new Map<string, Place[]>()
  const built: { shape: RegExp; place: Place }[] = []
  for (const [file, code] of sources) {
    const spans: { span: ESTree.Span; place: Place }[] = []
    const mark = (prop: string, span: ESTree.Span) => {
      if (SPOKEN.test(prop)) spans.push({ span, place: 'spoken' })
      if (HEADING.test(prop)) spans.push({ span, place: 'heading' })
    }
    const placeOf = ({ start }: ESTree.Span) =>
      spans.find(({ span }) => span.start <= start && start < span.end)?.place ?? 'drawn'
    new Visitor({
      JSXOpeningElement: ({ name, attributes }) => {
        for (const prop of attributes)
          if (prop.type === 'JSXAttribute') mark(`${nameOf(name)}.${nameOf(prop.name)}`, prop)
      },
      CallExpression: ({ callee, arguments: [options] }) => {
        for (const prop of options?.type === 'ObjectExpression' ? options.properties : [])
          if (prop.type === 'Property') mark(`${nameOf(callee)}.${nameOf(prop.key)}`, prop)
      },
      Literal: (literal) => {
        const { value } = literal
        if (typeof value === 'string') named.set(value, [...(named.get(value) ?? []), placeOf(literal)])
      },
      TemplateLiteral: (template) => {
        const pieces = template.quasis.map(({ value }) => value.raw)
        if (!couldBeKey(pieces.join(''))) return
        const shape = new RegExp(`^${pieces.map((piece) => piece.replaceAll('.', '\\.')).join('.+')}$`)
        built.push({ shape, place: placeOf(template) })
      },
    }).visit(parseSync(file, code).program)
  }
  return (key) => [
    ...(named.get(key) ?? []),
    ...built.filter(({ shape }) => shape.test(key)).map(({ place }) => place),
  ]
}

/** The app without its tests, its texts and the answers about them. */
export function* appSources(): Iterable<[file: string, code: string]> {
  const root = new URL('../../', import.meta.url)
  for (const entry of readdirSync(root, { recursive: true, encoding: 'utf8' })) {
    const file = entry.replaceAll('\\', '/')
    if (/\.tsx?$/.test(file) && !/\.test\.|\btesting\b|^i18n\/texts\/|^help\/faq\//.test(file))
      yield [file, readFileSync(new URL(file, root), 'utf8')]
  }
}

const nameOf = (node: ESTree.Node) => ('name' in node && typeof node.name === 'string' ? node.name : '')

/** A word with a point beside it, or an ending such as "Hint". */
const couldBeKey = (letters: string) => /^[\w.-]+$/.test(letters) && /\w\.|\.\w|^[A-Z][a-z]/.test(letters)
