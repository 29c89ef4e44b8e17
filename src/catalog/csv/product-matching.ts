import { isAutomaticSku } from '../codes/sku-formats'
import type { Product } from '../products/product-types'
import type { ImportRow, ProductNames } from './product-csv-reader'
import { codeKey, isFormOf, isShortened, keepStored, nameKey } from './spreadsheet-forms'

/** A product as it was before any row changed it. One that the file has made is read only when needed. */
type Match = () => Product | null | Promise<Product | null>

interface Known extends ProductNames {
  match: Match
  /** The codes under which the file has it. A row of its name with none of them means another product. */
  inFile: string[]
  /** Of its row in the file: its own, else the first one that has its code. One of another name was copied from it. */
  nameInFile: string | null
  /** Likewise the barcode that this row gives it: '' where it leaves the stored one. */
  barcodeInFile: string | null
}

/** The row with the names and codes that its product has, as far as a spreadsheet only changed their form. */
type Matched = { row: ImportRow; match: Match | null } | { wrong: string[] }

/**
 * Finds the stored product that a row of the file means: by barcode, then SKU, then name. `inFile` has the names
 * of all rows, also of those that cannot be read.
 */
export function indexProducts(products: readonly Product[], inFile: readonly ProductNames[]) {
  const byCode = { barcode: new Map<string, Known[]>(), sku: new Map<string, Known[]>() }
  const byName = new Map<string, Known[]>()

  function add({ name, sku, barcode }: ProductNames, match: Match): Known {
    const known = { name, sku, barcode, match, inFile: [], nameInFile: null, barcodeInFile: null }
    for (const field of CODES) {
      const code = known[field]
      if (code) addTo(byCode[field], codeKey(code), known)
    }
    addTo(byName, nameKey(name), known)
    return known
  }

  function holdersOfCode(input: ProductNames): Known[] {
    for (const field of CODES) {
      const code = input[field]
      if (!code || isShortened(code)) continue
      const holders = byCode[field].get(codeKey(code))?.filter((known) => means(code, known[field]))
      if (holders?.length) return holders
    }
    return []
  }

  function candidatesOf(input: ProductNames): Known[] {
    const holders = holdersOfCode(input)
    if (holders.length > 0) return holders
    const namesakes = byName.get(nameKey(input.name)) ?? []
    const codes = codesOf(input)
    // A shortened code could be that of any of them.
    const couldBe = codes.length === 0 || codes.some(isShortened) ? () => true : isKnownBy(codes)
    // One that is left over, after the file has named the others by their codes, is not meant by that alone.
    const isMeant = namesakes.some((known) => couldBe(known) && hasNameOf(input, known))
    return isMeant ? namesakes.filter((known) => hasNameOf(input, known)) : []
  }

  /**
   * Every shop counts its automatic SKUs from 1: one alone does not mean a product of another name where the barcode
   * is another one too, or where that name is another product's.
   */
  function isNumberedAlike(input: ProductNames, known: Known): boolean {
    if (hasNameOf(input, known) || !isAutomaticSku(known.sku ?? '')) return false
    if (input.barcode && known.barcode) return !means(input.barcode, known.barcode)
    return (byName.get(nameKey(input.name)) ?? []).some((other) => hasNameOf(input, other))
  }

  for (const product of products) add(product, () => product)
  // A row further down may have the code of a product whose name stands here already.
  for (const input of inFile) {
    const codes = codesOf(input)
    const known = theOneMeant(input, codes.length > 0 ? holdersOfCode(input) : candidatesOf(input))
    if (known && !isNumberedAlike(input, known)) noteRow(input, known)
  }
  return {
    find(row: ImportRow): Matched {
      const candidates = row.isNew ? [] : candidatesOf(row.input)
      const known = theOneMeant(row.input, candidates)
      if (!known && candidates.length > 0) return { wrong: ['ambiguousName'] }
      if (known && (isCopied(row.input, known) || isNumberedAlike(row.input, known))) {
        return { wrong: [codeOf(row.input, known), 'codeOfOther'] }
      }
      const input = { ...row.input, ...(known && storedNames(row.input, known)) }
      // What a shortened number was before is known only from the product that has it.
      const lost = NAMES.filter((field) => isShortened(input[field] ?? ''))
      if (lost.length > 0) return { wrong: lost }
      if (known) noteRow(input, known)
      return { row: { ...row, input }, match: known?.match ?? null }
    },
    /** Under the codes of the row only: automatic ones were never in the file. */
    add: ({ input }: ImportRow, match: Match) => noteRow(input, add(input, match)),
  }
}

const CODES = ['barcode', 'sku'] as const
const NAMES = ['name', ...CODES] as const

const codesOf = (input: ProductNames) => CODES.flatMap((field) => input[field] ?? [])

const means = (cell: string, stored: string | null) =>
  cell === stored || (stored !== null && isFormOf(cell, stored))

const hasNameOf = (input: ProductNames, known: Known) =>
  means(input.name.toLowerCase(), known.name.toLowerCase())

/** The field whose code led from the row to the product. */
const codeOf = (input: ProductNames, known: Known) =>
  input.barcode && means(input.barcode, known.barcode) ? 'barcode' : 'sku'

/** What a row says of its product, for the rows that were copied from it. */
function noteRow(input: ProductNames, known: Known) {
  const codes = codesOf(input)
  known.inFile.push(...codes)
  const hasName = hasNameOf(input, known)
  if (known.nameInFile === null || hasName) known.nameInFile = input.name
  // Its own row has its name and a code, or both codes: a barcode alone may have moved on to another product.
  const hasCodes = CODES.every((field) => input[field] && means(input[field], known[field]))
  const isItsOwn = hasCodes || (hasName && codes.length > 0)
  const barcode = newBarcode(input, known)
  if (isItsOwn && (known.barcodeInFile === null || !barcode)) known.barcodeInFile = barcode
}

function isCopied(input: ProductNames, known: Known): boolean {
  const { nameInFile, barcodeInFile } = known
  const barcode = newBarcode(input, known)
  if (barcode && barcodeInFile !== null && barcode !== barcodeInFile) return true
  return nameInFile !== null && nameKey(input.name) !== nameKey(nameInFile) && !hasNameOf(input, known)
}

/** '' where the product keeps its own. A shortened one is a problem by itself. */
const newBarcode = ({ barcode }: ProductNames, known: Known) =>
  !barcode || isShortened(barcode) || means(barcode, known.barcode) ? '' : codeKey(barcode)

/** False of a product that the file has under other codes only. Asked of each namesake, of which there may be many. */
const isKnownBy =
  (codes: readonly string[]) =>
  ({ inFile }: Known) =>
    inFile.length === 0 || inFile.some((code) => codes.includes(code))

function addTo(index: Map<string, Known[]>, key: string, known: Known) {
  const others = index.get(key)
  if (others) others.push(known)
  else index.set(key, [known])
}

/** Where several products could be meant, whatever leaves only one of them decides. */
function theOneMeant(input: ProductNames, candidates: readonly Known[]): Known | undefined {
  const hasCode = (known: Known) => CODES.some((field) => input[field] && input[field] === known[field])
  const couldHaveCode = (known: Known) =>
    CODES.some((field) => input[field] && means(input[field], known[field]))
  return [() => true, (known: Known) => hasNameOf(input, known), hasCode, couldHaveCode]
    .map((test) => candidates.filter(test))
    .find((left) => left.length === 1)?.[0]
}

function storedNames(input: ProductNames, known: Known): ProductNames {
  return {
    name: keepStored(input.name, known.name),
    sku: input.sku && keepStored(input.sku, known.sku),
    barcode: input.barcode && keepStored(input.barcode, known.barcode),
  }
}
