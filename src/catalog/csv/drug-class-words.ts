import { DRUG_CLASSES } from '../products/drug-classes'
import type { DrugClass } from '../products/product-types'

/** How a file names the classes; the same in both languages. */
export const DRUG_CLASS_CSV: Readonly<Record<DrugClass, string>> = {
  BEBAS: 'Obat bebas',
  BEBAS_TERBATAS: 'Obat bebas terbatas',
  KERAS: 'Obat keras',
  JAMU: 'Jamu / herbal',
  KOSMETIK: 'Kosmetik',
  SUPLEMEN: 'Suplemen',
  ALKES: 'Alat kesehatan',
}

const OTHER_WORDS: Readonly<Record<DrugClass, readonly string[]>> = {
  BEBAS: ['otc'],
  BEBAS_TERBATAS: ['limited otc'],
  KERAS: ['rx', 'obat resep'],
  JAMU: ['herbal', 'obat tradisional', 'obat herbal'],
  KOSMETIK: ['kosmetika', 'cosmetic'],
  SUPLEMEN: ['suplemen kesehatan', 'supplement'],
  ALKES: ['medical device'],
}

/** The shortest word for each class, for help texts. */
export const DRUG_CLASS_WORDS: readonly string[] = DRUG_CLASSES.map(normalize)

const CLASS_BY_WORD = new Map(
  DRUG_CLASSES.flatMap((drugClass) =>
    [drugClass, DRUG_CLASS_CSV[drugClass], ...OTHER_WORDS[drugClass]].map(
      (word) => [normalize(word), drugClass] as const,
    ),
  ),
)

/** Reads a code, a full name or a common word for a class. */
export function parseDrugClass(text: string): DrugClass | null {
  return CLASS_BY_WORD.get(normalize(text)) ?? null
}

function normalize(text: string): string {
  return text.toLowerCase().replace(/[_-]+/g, ' ').replaceAll('/', ' / ').replace(/\s+/g, ' ').trim()
}
