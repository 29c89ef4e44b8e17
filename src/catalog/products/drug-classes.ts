/*
 * Lists the drug classes, gives each a tone and turns stored values back into a class.
 */
import type { DrugClass } from './product-types'

export const DRUG_CLASSES: readonly DrugClass[] = [
  'BEBAS',
  'BEBAS_TERBATAS',
  'KERAS',
  'JAMU',
  'KOSMETIK',
  'SUPLEMEN',
  'ALKES',
]

/**
 * A class without a tone here fails the type check.
 */
export const DRUG_CLASS_TONE = {
  BEBAS: 'success',
  BEBAS_TERBATAS: 'info',
  KERAS: 'danger',
  JAMU: 'teal',
  KOSMETIK: 'pink',
  SUPLEMEN: 'warning',
  ALKES: 'neutral',
} as const satisfies Record<DrugClass, string>

/**
 * The match is exact: 'KERAS' gives KERAS, while 'keras', null or an unknown text gives null.
 */
export function asDrugClass(value: unknown): DrugClass | null {
  return DRUG_CLASSES.find((drugClass) => drugClass === value) ?? null
}

/** Whether the cart holds a drug that only a prescription allows. */
export function needsPrescriptionNote(classes: readonly (DrugClass | null)[]): boolean {
  return classes.includes('KERAS')
}
