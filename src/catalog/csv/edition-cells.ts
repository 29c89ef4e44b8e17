/*
 * Turns the cells that belong to single trades into typed values for the import.
 * `readEditionCells` calls one reader for each trade that is switched on and merges what they
 * return, while all of them add the names of faulty fields to one shared list. The difference
 * between an absent key and a null runs through everything here: an empty cell leaves the stored
 * value, a word for no clears it. A reader that finds a fault still returns, so one pass can name
 * the faults of several trades.
 */
import type { UnitDraft } from '../options/option-types'
import { parseUnitsCell, unitDraftsError } from '../options/unit-drafts'
import { validateContainerFields } from '../product-form/container-draft'
import { EMPTY_RENTAL_DRAFT, validateRentalFields } from '../product-form/rental-draft'
import { parseDurationMin } from '../product-form/service-duration'
import type { ContainerSettings, ObatFields, RentalTerms, RentalUnit } from '../products/product-types'
import { parseDrugClass } from './drug-class-words'
import type { CsvColumn, EditionFlags } from './product-csv-columns'

export const BPOM_MAX = 40
export const INGREDIENTS_MAX = 500

/** What a row says about the fields of a trade. What is absent stays as it is stored; null clears it. */
export interface EditionCells {
  /**
   * The one field beside `units` without a null: a file can set a duration but not clear it.
   */
  durationMin?: number
  rental?: RentalTerms | null
  container?: ContainerSettings | null
  units?: UnitDraft[]
  obat?: Partial<ObatFields>
}

/** The trimmed text of a cell; empty when the file has no such column. */
export type CellReader = (column: CsvColumn) => string

/**
 * Readers compare in lower case, so these lists must hold lower case words. The "-" makes a dash
 * clear a rental, a container or the units, and it switches expiry tracking off.
 */
const NO_WORDS = ['tidak', 'bukan', 'no', 'n', '0', 'false', '-']
const YES_WORDS = ['ya', 'yes', 'y', '1', 'true']

const RENTAL_UNIT_WORDS: Readonly<Record<string, RentalUnit>> = {
  jam: 'HOUR',
  hour: 'HOUR',
  hari: 'DAY',
  day: 'DAY',
  minggu: 'WEEK',
  week: 'WEEK',
}

/** Reads the cells of the trades that are switched on, and names the fields that are wrong. */
export function readEditionCells(
  cell: CellReader,
  baseUnit: string,
  flags: EditionFlags,
): { cells: EditionCells; wrong: string[] } {
  // The readers push into this array while the object below is built. A trade that is switched off
  // spreads `false`, which adds no key, so its columns are neither read nor reported.
  const wrong: string[] = []
  const cells: EditionCells = {
    ...(flags.services && readDuration(cell, wrong)),
    ...(flags.rentals && readRental(cell, wrong)),
    ...(flags.containers && readContainer(cell, wrong)),
    ...(flags.multiUnit && readUnits(cell, baseUnit, wrong)),
    ...(flags.expiry && readObat(cell, wrong)),
  }
  return { cells, wrong }
}

function readDuration(cell: CellReader, wrong: string[]): EditionCells {
  const result = parseDurationMin(cell('duration_min'))
  if (!result.ok) wrong.push('durationMin')
  // An empty cell is valid and has the value null. It must not become a key, or it would overwrite
  // the stored duration.
  return result.ok && result.value !== null ? { durationMin: result.value } : {}
}

function readRental(cell: CellReader, wrong: string[]): EditionCells {
  const unitWord = cell('rental_unit').toLowerCase()
  // Comes before the other cells are read: a row that says no to the rental ends it, whatever
  // stock or deposit still stands beside it.
  if (NO_WORDS.includes(unitWord)) return { rental: null }
  const draft = {
    ...EMPTY_RENTAL_DRAFT,
    enabled: true,
    stock: cell('rental_stock'),
    deposit: cell('deposit'),
    lateFee: cell('late_fee_per_unit'),
  }
  // With all four cells empty the row says nothing about rental, and the product keeps its terms.
  // A stock or a fee without a unit goes on and is reported as a wrong unit below.
  if (!unitWord && !draft.stock && !draft.deposit && !draft.lateFee) return {}
  // `hasOwn` keeps out words such as "constructor", which a plain lookup would find on the
  // prototype and take for a unit.
  const unit = Object.hasOwn(RENTAL_UNIT_WORDS, unitWord) ? RENTAL_UNIT_WORDS[unitWord] : undefined
  if (!unit) {
    wrong.push('rentalUnit')
    return {}
  }
  // Our own files hold a 0 where the last unit was lost.
  const result = validateRentalFields({ ...draft, unit }, { unitsOwned: 0 })
  // Errors are pushed under the names that the list of wrong rows uses, which differ from those of
  // the form's validation: `stock` becomes `rentalStock`.
  if (result.ok) return { rental: result.value }
  if (result.errors.stock) wrong.push('rentalStock')
  if (result.errors.deposit) wrong.push('rentalDeposit')
  if (result.errors.lateFee) wrong.push('rentalLateFee')
  return {}
}

function readContainer(cell: CellReader, wrong: string[]): EditionCells {
  const word = cell('returnable').toLowerCase()
  const deposit = cell('container_deposit')
  const emptyStock = cell('empty_stock')
  if (NO_WORDS.includes(word)) return { container: null }
  if (!YES_WORDS.includes(word)) {
    // A deposit or a stock of empties without a clear yes is a fault of the `returnable` cell.
    // Dropping it silently would lose numbers that the owner typed.
    if (word || deposit || emptyStock) wrong.push('returnable')
    return {}
  }
  const result = validateContainerFields({ enabled: true, deposit, emptyStock })
  if (result.ok) return { container: result.value }
  if (result.errors.deposit) wrong.push('containerDeposit')
  if (result.errors.emptyStock) wrong.push('emptyStock')
  return {}
}

function readUnits(cell: CellReader, baseUnit: string, wrong: string[]): EditionCells {
  const text = cell('satuan_lain')
  if (!text) return {}
  // An empty list removes the units of the product, while the empty object of the line above
  // leaves them.
  if (NO_WORDS.includes(text.toLowerCase())) return { units: [] }
  const units = parseUnitsCell(text)
  // Units that can be read may still not fit together or not fit the base unit, so the drafts are
  // checked as a whole. One bad unit refuses the cell, and no part of it is taken over.
  if (units && !unitDraftsError(baseUnit, units)) return { units }
  wrong.push('units')
  return {}
}

function readObat(cell: CellReader, wrong: string[]): EditionCells {
  const obat: Partial<ObatFields> = {}
  const drugClass = cell('golongan')
  if (drugClass) {
    // An unknown word gives null as well, just like the dash that clears the class. Only the entry
    // in `wrong` tells the two apart, so a caller must look there before it uses the cells.
    obat.drugClass = drugClass === '-' ? null : parseDrugClass(drugClass)
    if (drugClass !== '-' && !obat.drugClass) wrong.push('drugClass')
  }
  const bpomNo = cell('no_bpom')
  // A text that is too long is reported and not cut. The dash clears the number, and an empty cell
  // sets no key.
  if (bpomNo.length > BPOM_MAX) wrong.push('bpomNo')
  else if (bpomNo) obat.bpomNo = bpomNo === '-' ? null : bpomNo
  const ingredients = cell('kandungan')
  if (ingredients.length > INGREDIENTS_MAX) wrong.push('ingredients')
  else if (ingredients) obat.ingredients = ingredients === '-' ? null : ingredients
  const trackExpiry = cell('lacak_kedaluwarsa').toLowerCase()
  if (YES_WORDS.includes(trackExpiry)) obat.trackExpiry = true
  else if (NO_WORDS.includes(trackExpiry)) obat.trackExpiry = false
  else if (trackExpiry) wrong.push('trackExpiry')
  // Without a filled cell the key `obat` stays away altogether, so that an empty object is not
  // mistaken for a change.
  return Object.keys(obat).length > 0 ? { obat } : {}
}
