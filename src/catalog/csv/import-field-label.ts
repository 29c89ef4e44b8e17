import type { TextKey } from '../../i18n/dictionaries'
import type { Translator } from '../../i18n/translate'
import { DRUG_CLASS_WORDS } from './drug-class-words'
import { BPOM_MAX, INGREDIENTS_MAX } from './edition-cells'
import { COLUMN_RULES } from './product-csv-columns'

const LABELS: ReadonlyMap<string, TextKey | undefined> = new Map([
  ['ambiguousName', 'import.ambiguousName'],
  ['codeOfOther', 'import.codeOfOther'],
  ...Object.values(COLUMN_RULES).map(({ field, label }) => [field, label] as const),
])

const PARAMS: Readonly<Record<string, Record<string, string | number>>> = {
  drugClass: { values: DRUG_CLASS_WORDS.join(', ') },
  bpomNo: { max: BPOM_MAX },
  ingredients: { max: INGREDIENTS_MAX },
}

/** What the list of wrong rows calls a field. A key without a text shows itself: "sku", as in the file. */
export function fieldLabel(t: Translator, field: string): string {
  const key = LABELS.get(field)
  return key ? t(key, PARAMS[field]) : field
}
