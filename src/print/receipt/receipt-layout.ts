/*
 * Reads, edits and measures the layout of a receipt. Stored text is untrusted input: parseLayout
 * checks it field by field against a template and builds a complete layout, so the code behind it
 * needs no checks of its own. The editing functions return a new layout instead of changing the
 * one they get, and mark owner edits as 'kustom' while base keeps naming the template behind them.
 * That base is what later tells typed texts from the template's own.
 */
import {
  type ReceiptLayout,
  type ReceiptSection,
  SECTION_IDS,
  SEPARATOR_STYLES,
  type SectionId,
  type SeparatorStyle,
  TEMPLATE_IDS,
  type TemplateId,
  templateLayout,
} from './receipt-templates'

/** The most characters that each free text of a layout takes. */
export const LIMITS = { topText: 120, taxId: 40, returnPolicy: 160, social: 60, qrText: 150 } as const

/**
 * One object shared by everyone who imports it, so it must not be changed in place; editLayout
 * works on a copy.
 */
export const DEFAULT_LAYOUT: ReceiptLayout = templateLayout('standar')

/** Never fails: whatever is missing or unusable in the stored text comes from the template it is based on. */
export function parseLayout(stored: string | null | undefined): ReceiptLayout {
  const source = asRecord(parseJson(stored))
  // The template name is used only when base is absent or null. A base that is present but unknown
  // gives 'standar', whatever the template says.
  const base = oneOf(TEMPLATE_IDS, source.base ?? source.template, 'standar')
  const fallback = templateLayout(base)
  const header = asRecord(source.header)
  const order = asRecord(source.order)
  const items = asRecord(source.items)
  const totals = asRecord(source.totals)
  const footer = asRecord(source.footer)

  // The result is built field by field and never spread from the stored object, so unknown stored
  // keys are dropped and v is 1 whatever was stored.
  return {
    v: 1,
    template: oneOf([...TEMPLATE_IDS, 'kustom'], source.template, base),
    base,
    header: {
      logo: flag(header.logo, fallback.header.logo),
      logoAlign: oneOf(ALIGNS, header.logoAlign, fallback.header.logoAlign),
      logoSize: oneOf(['normal', 'small'], header.logoSize, fallback.header.logoSize),
      nameSize: oneOf(['normal', 'bold', 'double'], header.nameSize, fallback.header.nameSize),
      align: oneOf(ALIGNS, header.align, fallback.header.align),
      address: flag(header.address, fallback.header.address),
      phone: flag(header.phone, fallback.header.phone),
      taxId: shortText(header.taxId, LIMITS.taxId, fallback.header.taxId),
      topText: shortText(header.topText, LIMITS.topText, fallback.header.topText),
    },
    sections: parseSections(source.sections, fallback.sections),
    order: {
      number: flag(order.number, fallback.order.number),
      date: flag(order.date, fallback.order.date),
      cashier: flag(order.cashier, fallback.order.cashier),
      customer: flag(order.customer, fallback.order.customer),
      table: flag(order.table, fallback.order.table),
    },
    items: {
      style: oneOf(['twoLine', 'compact'], items.style, fallback.items.style),
      notes: flag(items.notes, fallback.items.notes),
    },
    totals: {
      subtotal: flag(totals.subtotal, fallback.totals.subtotal),
      discount: flag(totals.discount, fallback.totals.discount),
      service: flag(totals.service, fallback.totals.service),
      tax: flag(totals.tax, fallback.totals.tax),
      rounding: flag(totals.rounding, fallback.totals.rounding),
      totalSize: oneOf(['normal', 'double'], totals.totalSize, fallback.totals.totalSize),
    },
    footer: {
      align: oneOf(ALIGNS, footer.align, fallback.footer.align),
      thanks: flag(footer.thanks, fallback.footer.thanks),
      returnPolicy: shortText(footer.returnPolicy, LIMITS.returnPolicy, fallback.footer.returnPolicy),
      social: shortText(footer.social, LIMITS.social, fallback.footer.social),
      qrText: shortText(footer.qrText, LIMITS.qrText, fallback.footer.qrText),
      poweredBy: flag(footer.poweredBy, fallback.footer.poweredBy),
    },
    separator: oneOf(SEPARATOR_STYLES, source.separator, fallback.separator),
    font: oneOf(['normal', 'small'], source.font, fallback.font),
  }
}

/**
 * Writes the whole layout and not just the differences from its base, so stored values hold even
 * if the template changes later.
 */
export function serializeLayout(layout: ReceiptLayout): string {
  return JSON.stringify(layout)
}

/** The change is made on a copy, which counts as the owner's own from then on. */
export function editLayout(layout: ReceiptLayout, change: (draft: ReceiptLayout) => void): ReceiptLayout {
  const draft = structuredClone(layout)
  change(draft)
  // Set after the change, so the callback cannot leave another template name behind. The base is
  // kept for parseLayout and withTemplate.
  draft.template = 'kustom'
  return draft
}

/** Another template takes its own texts along, and leaves those that the owner typed. */
export function withTemplate(layout: ReceiptLayout, id: TemplateId): ReceiptLayout {
  // This object is written to below, so templateLayout has to give a fresh one on each call.
  const next = templateLayout(id)
  // A text that differs from the one in the layout's base counts as typed by the owner. An equal
  // one is taken for the template's and gives way to the new template's text.
  const { header, footer } = templateLayout(layout.base)
  for (const name of ['taxId', 'topText'] as const)
    if (layout.header[name] !== header[name]) next.header[name] = layout.header[name]
  for (const name of ['returnPolicy', 'social', 'qrText'] as const)
    if (layout.footer[name] !== footer[name]) next.footer[name] = layout.footer[name]
  return next
}

/** A move that leads nowhere gives back the same layout. */
export function moveSection(layout: ReceiptLayout, id: SectionId, delta: number): ReceiptLayout {
  const from = layout.sections.findIndex((section) => section.id === id)
  const to = from + delta
  // An unknown id gives -1 and has to stop here, since splice would take -1 as the last section.
  if (from < 0 || to < 0 || to >= layout.sections.length) return layout
  return editLayout(layout, ({ sections }) => {
    // The inner splice runs first, so the target index counts in the list without the moved
    // section. Moving 'payment' from 3 to 2 leaves order, items, totals, extras, and then puts it
    // before totals.
    sections.splice(to, 0, ...sections.splice(from, 1))
  })
}

/** Characters on a line of the paper in the layout's font. */
export function layoutColumns(paperWidthMm: number, layout: ReceiptLayout): number {
  if (layout.font === 'small') return paperWidthMm === 80 ? 64 : 42
  return paperWidthMm === 80 ? 48 : 32
}

/** A strong rule stands out only where the style has a stronger one. */
export function separatorLine(style: SeparatorStyle, width: number, strong = false): string {
  switch (style) {
    case 'double':
      return '='.repeat(width)
    case 'stars':
      return '*'.repeat(width)
    case 'blank':
      // An empty text, not blanks: the separator is still a line of its own.
      return ''
    default:
      return (strong ? '=' : '-').repeat(width)
  }
}

/**
 * Being a const, it is not ready until the module has loaded this far, so parseLayout must not be
 * called from the code above at load time.
 */
const ALIGNS = ['left', 'center'] as const

function parseSections(stored: unknown, fallback: readonly ReceiptSection[]): ReceiptSection[] {
  // Holds the sections not placed yet. Taking each one out when it is used keeps every id unique
  // in the result.
  const left = new Map(fallback.map((section) => [section.id, section]))
  const sections: ReceiptSection[] = []
  for (const entry of Array.isArray(stored) ? stored : []) {
    const { id, visible, align } = asRecord(entry)
    const known = SECTION_IDS.find((candidate) => candidate === id)
    const base = known && left.get(known)
    // Skips an id that is unknown and one that was already placed, so the first of two duplicates
    // counts.
    if (!base) continue
    left.delete(base.id)
    sections.push({
      id: base.id,
      visible: flag(visible, base.visible),
      align: oneOf(ALIGNS, align, base.align),
    })
  }
  // A Map keeps its insertion order, so sections missing from the stored list follow in the
  // template's order.
  return [...sections, ...left.values()]
}

function parseJson(text: string | null | undefined): unknown {
  try {
    // An empty or missing text becomes the JSON value null, and broken text ends up as null in the
    // catch. asRecord turns both into an empty record, so every field falls back.
    return JSON.parse(text || 'null')
  } catch {
    return null
  }
}

function asRecord(value: unknown): Readonly<Record<string, unknown>> {
  // Arrays are objects to typeof and have to be ruled out by name. The empty record lets callers
  // read fields without a null check.
  return typeof value === 'object' && value !== null && !Array.isArray(value) ? { ...value } : {}
}

function flag(value: unknown, fallback: boolean): boolean {
  // Nothing is converted: 0 or 'no' gives the fallback, while a stored false is kept.
  return typeof value === 'boolean' ? value : fallback
}

/**
 * NoInfer makes the choices alone fix the type, so a fallback outside them is a compile error
 * instead of a wider type.
 */
function oneOf<Choice extends string>(
  choices: readonly Choice[],
  value: unknown,
  fallback: NoInfer<Choice>,
): Choice {
  return choices.find((choice) => choice === value) ?? fallback
}

function shortText(value: unknown, limit: number, fallback: string): string {
  // An empty string is a valid value and is kept, so the owner can clear a text that the template
  // fills.
  return typeof value === 'string' ? value.slice(0, limit) : fallback
}
