/**
 * Describes how a sale receipt looks and supplies the ready-made layouts. The id and style lists
 * are constant arrays from which the union types are derived, so a value added to a list is at
 * once known to the compiler and at run time. The templates are variations on one complete layout
 * and share nested objects with it. A caller obtains one through `templateLayout`, which adds the
 * version and the ids to a deep copy.
 */
export const SECTION_IDS = ['order', 'items', 'totals', 'payment', 'extras'] as const
export type SectionId = (typeof SECTION_IDS)[number]

export const TEMPLATE_IDS = ['standar', 'ringkas', 'lengkap', 'modern', 'minimal'] as const
export type TemplateId = (typeof TEMPLATE_IDS)[number]

export const SEPARATOR_STYLES = ['dash', 'double', 'stars', 'blank'] as const
export type SeparatorStyle = (typeof SEPARATOR_STYLES)[number]

export type ReceiptAlign = 'left' | 'center'

/** How a shop's sale receipts look. */
export interface ReceiptLayout {
  v: 1
  /** "kustom" once the owner changed anything by hand. */
  template: TemplateId | 'kustom'
  /** Fills what a stored layout lacks, and is what a reset returns to. */
  base: TemplateId
  header: {
    logo: boolean
    logoAlign: ReceiptAlign
    logoSize: 'normal' | 'small'
    nameSize: 'normal' | 'bold' | 'double'
    align: ReceiptAlign
    address: boolean
    phone: boolean
    taxId: string
    topText: string
  }
  /** Every section once, in the order of printing. */
  sections: ReceiptSection[]
  order: { number: boolean; date: boolean; cashier: boolean; customer: boolean; table: boolean }
  items: { style: 'twoLine' | 'compact'; notes: boolean }
  totals: {
    subtotal: boolean
    discount: boolean
    service: boolean
    tax: boolean
    rounding: boolean
    totalSize: 'normal' | 'double'
  }
  footer: {
    align: ReceiptAlign
    thanks: boolean
    returnPolicy: string
    social: string
    /** The content of a QR code at the bottom; empty for none. */
    qrText: string
    poweredBy: boolean
  }
  separator: SeparatorStyle
  font: 'normal' | 'small'
}

/**
 * The place in the list carries the printing order. A hidden section keeps its entry with
 * `visible` false, so its position and alignment are still there when it is shown again.
 */
export interface ReceiptSection {
  id: SectionId
  visible: boolean
  align: ReceiptAlign
}

/** A fresh copy, free to be changed. */
export function templateLayout(id: TemplateId): ReceiptLayout {
  // The clone has to be deep: `ringkas.sections`, for one, is the very array of `STANDAR`, so
  // editing a shallow copy would change several templates at once. `template` and `base` start out
  // equal.
  return { v: 1, template: id, base: id, ...structuredClone(TEMPLATES[id]) }
}

/**
 * Leaves out the three fields that `templateLayout` sets, so the spread there cannot overwrite
 * them.
 */
type Template = Omit<ReceiptLayout, 'v' | 'template' | 'base'>

/**
 * A value changed here reaches the templates that do not override it: `separator` passes to
 * `ringkas`, `lengkap` and `minimal`, while `modern` sets its own. It must stand above
 * `TEMPLATES`, which reads it while the module loads.
 */
const STANDAR: Template = {
  header: {
    logo: true,
    logoAlign: 'center',
    logoSize: 'normal',
    nameSize: 'double',
    align: 'center',
    address: true,
    phone: true,
    taxId: '',
    topText: '',
  },
  sections: SECTION_IDS.map((id) => ({ id, visible: true, align: 'left' })),
  order: { number: true, date: true, cashier: true, customer: true, table: true },
  items: { style: 'twoLine', notes: true },
  totals: { subtotal: true, discount: true, service: true, tax: true, rounding: true, totalSize: 'normal' },
  footer: { align: 'center', thanks: true, returnPolicy: '', social: '', qrText: '', poweredBy: false },
  separator: 'dash',
  font: 'normal',
}

/**
 * Spreads are shallow, so a group that changes in part has to spread its `STANDAR` counterpart
 * again before its own values. The `Record` type makes an id without a template a compile error.
 */
const TEMPLATES: Readonly<Record<TemplateId, Template>> = {
  standar: STANDAR,
  ringkas: {
    ...STANDAR,
    header: { ...STANDAR.header, logo: false, nameSize: 'bold', phone: false },
    order: { ...STANDAR.order, cashier: false, customer: false },
    items: { style: 'compact', notes: true },
    totals: { ...STANDAR.totals, rounding: false },
    footer: { ...STANDAR.footer, poweredBy: true },
    font: 'small',
  },
  lengkap: {
    ...STANDAR,
    footer: {
      ...STANDAR.footer,
      returnPolicy: 'Barang yang sudah dibeli tidak dapat ditukar atau dikembalikan.',
      poweredBy: true,
    },
  },
  modern: {
    ...STANDAR,
    totals: { ...STANDAR.totals, totalSize: 'double' },
    footer: { ...STANDAR.footer, poweredBy: true },
    separator: 'double',
  },
  minimal: {
    ...STANDAR,
    header: { ...STANDAR.header, logo: false, nameSize: 'bold', address: false, phone: false },
    sections: STANDAR.sections.map((section) => ({
      ...section,
      visible: section.id === 'items' || section.id === 'totals',
    })),
    order: { number: false, date: true, cashier: false, customer: false, table: false },
    items: { style: 'compact', notes: false },
    totals: {
      subtotal: false,
      discount: true,
      service: false,
      tax: false,
      rounding: false,
      totalSize: 'normal',
    },
  },
}
