import { plainBarcode } from '../codes/barcodes'
import type { FormShape } from './check-form'
import type { FormDraft } from './form-draft'
import type { Editor } from './option-editors'

/**
 * What a scanned code changes in the form. It is that of the unit or the variant whose editor is open, but the
 * product's own where the cursor stands `outside` of every editor. Null where another code stands already, or where
 * nobody can tell whose it is.
 */
export function withScannedCode(
  { barcode, variants, units, ...draft }: CodedDraft,
  { isPlain, hasVariants }: Pick<FormShape, 'isPlain' | 'hasVariants'>,
  code: string,
  outside: boolean,
): Partial<CodedDraft> | null {
  const variantEditor = isPlain ? draft.variantEditor : null
  const unitEditor = isPlain && !hasVariants ? draft.unitEditor : null
  const isCode = (row: Coded) => plainBarcode(row.barcode) === plainBarcode(code)
  const fits = (row: Coded) => !plainBarcode(row.barcode) || isCode(row)
  const mayTake = (rows: readonly Coded[], { row, fields }: Editor<Coded>) =>
    fits(fields) && !others(rows, row).some(isCode)

  if (!outside && variantEditor && unitEditor) return null
  if (!outside && variantEditor) {
    // The till asks for the size of what has the product's code.
    if (isCode({ barcode })) return {}
    return mayTake(variants, variantEditor) ? { variantEditor: withCode(variantEditor, code) } : null
  }
  if (!outside && unitEditor) {
    return mayTake(units, unitEditor) ? { unitEditor: withCode(unitEditor, code) } : null
  }
  // A scanner may read a finished row twice.
  const rows = [...edited(variants, variantEditor), ...edited(hasVariants ? [] : units, unitEditor)]
  if (rows.some(isCode)) return {}
  return fits({ barcode }) ? { barcode: code } : null
}

type CodedDraft = Pick<FormDraft, 'barcode' | 'variants' | 'variantEditor' | 'units' | 'unitEditor'>

interface Coded {
  barcode: string
}

/** The rows as they will be, with what the open editor holds. */
const edited = (rows: readonly Coded[], editor: Editor<Coded> | null) =>
  editor ? [...others(rows, editor.row), editor.fields] : rows

const others = (rows: readonly Coded[], row: number | null) => rows.filter((_, at) => at !== row)

const withCode = <Fields extends Coded>({ row, fields }: Editor<Fields>, code: string): Editor<Fields> => ({
  row,
  fields: { ...fields, barcode: code },
})
