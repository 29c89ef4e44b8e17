import type { TextKey } from '../../i18n/dictionaries'
import type { Translator } from '../../i18n/translate'
import { DRUG_CLASS_WORDS } from './drug-class-words'
import { BPOM_MAX, INGREDIENTS_MAX } from './edition-cells'

const LABELS: Readonly<Record<string, TextKey>> = {
  name: 'product.name',
  ambiguousName: 'import.ambiguousName',
  price: 'product.price',
  costPrice: 'product.cost',
  category: 'product.category',
  unit: 'product.unit',
  stock: 'product.initialStock',
  reorderPoint: 'product.reorder',
  discountPrice: 'product.promoPrice',
  grosirPrice: 'product.grosirPrice',
  grosirMinQty: 'product.grosirMinQty',
  durationMin: 'polish.field.durationMin',
  rentalUnit: 'polish.field.rentalUnit',
  rentalStock: 'polish.field.rentalStock',
  rentalDeposit: 'polish.field.rentalDeposit',
  rentalLateFee: 'polish.field.rentalLateFee',
  returnable: 'polish.field.returnable',
  containerDeposit: 'polish.field.containerDeposit',
  emptyStock: 'polish.field.emptyStock',
  units: 'bgn.units.title',
  drugClass: 'obat.csv.field.drugClass',
  bpomNo: 'obat.csv.field.bpomNo',
  ingredients: 'obat.csv.field.ingredients',
  trackExpiry: 'obat.csv.field.trackExpiry',
}

const PARAMS: Readonly<Record<string, Record<string, string | number>>> = {
  drugClass: { values: DRUG_CLASS_WORDS.join(', ') },
  bpomNo: { max: BPOM_MAX },
  ingredients: { max: INGREDIENTS_MAX },
}

/** What the list of wrong rows calls a field. A key without a text shows itself: "sku", as in the file. */
export function fieldLabel(t: Translator, field: string): string {
  const key = LABELS[field]
  return key ? t(key, PARAMS[field]) : field
}
