/*
 * Turns what is typed about a vehicle into values fit to store, and stored vehicles into text for
 * the screen. A form starts from EMPTY_VEHICLE_FORM or vehicleForm, and readVehicleForm gives back
 * either the cleaned values or the fields that failed. Plates have two shapes: plateKey for
 * comparing and searching, normalizePlate for showing. The functions are pure; whether a plate is
 * already taken is decided in the store.
 */
import { formatWhole } from '../../../core/format/money'
import { joinPresent } from '../../../core/format/words'
import { isMisread, parseKm, parseYear } from '../typed-numbers'

/**
 * VehicleKind is derived from this list. A kind added here also needs a branch in
 * resolveVehicleKind, or it would be read back as MOTOR.
 */
export const VEHICLE_KINDS = ['MOTOR', 'MOBIL'] as const
type VehicleKind = (typeof VEHICLE_KINDS)[number]

/**
 * Null, an unknown text or a value of another type falls back to MOTOR, so a read never fails on
 * the kind.
 */
export const resolveVehicleKind = (stored: unknown): VehicleKind => (stored === 'MOBIL' ? 'MOBIL' : 'MOTOR')

export interface VehicleInput {
  customerId: string
  plate: string
  kind: VehicleKind
  brand: string | null
  model: string | null
  year: number | null
  odometerKm: number | null
  note: string | null
}

/**
 * The fields added here are not typed in the vehicle form: the name and phone come from the
 * customer's row, and lastServisAt is worked out from the work orders on each read.
 */
export interface Vehicle extends VehicleInput {
  id: string
  customerName: string | null
  customerPhone: string | null
  nextServiceAt: number | null
  nextServiceKm: number | null
  /** The date of the service that the owner was last reminded of. */
  remindedFor: number | null
  createdAt: number
  /** When it last came in, also if it is still here. */
  lastServisAt: number | null
}

/** What searches go by, and what two live vehicles may not share. */
export const plateKey = (plate: string) => plate.toUpperCase().replace(/[^A-Z0-9]/g, '')

/**
 * Tested on the key, so spaces and dashes do not count towards the 2 to 12 characters. At least
 * one letter and one digit are needed: "B 1" passes as B1, "1234" and "ABC" do not.
 */
export const isValidPlate = (plate: string) => /^(?=.*[A-Z])(?=.*\d).{2,12}$/.test(plateKey(plate))

/** "B 1234 XYZ"; a plate of another pattern keeps its own groups. */
export function normalizePlate(plate: string): string {
  // "b1234-xyz" has the key B1234XYZ and splits into B, 1234 and XYZ. The last group may be empty,
  // as in "B 12".
  const groups = /^([A-Z]{1,2})(\d{1,4})([A-Z]{0,3})$/.exec(plateKey(plate))?.slice(1)
  // Without a match the typed separators decide: "ri-1-x2" becomes "RI 1 X2". Only separators and
  // case change, so the key stays the same.
  return joinPresent(groups ?? plate.toUpperCase().split(/[^A-Z0-9]/), ' ')
}

/** "12.500 km" */
export const formatKm = (km: number) => `${formatWhole(Math.round(km))} km`

export function vehicleName({ brand, model }: Pick<Vehicle, 'brand' | 'model'>): string {
  return joinPresent([brand?.trim(), model?.trim()], ' ')
}

export const vehicleTitle = (vehicle: Vehicle) => joinPresent([vehicle.plate, vehicleName(vehicle)])

/** A vehicle as it is typed. */
export type VehicleForm = Record<'plate' | 'brand' | 'model' | 'year' | 'km' | 'note', string> & {
  kind: VehicleKind
}

type VehicleFormErrors = Partial<Record<'plate' | 'year' | 'km', true>>

export const EMPTY_VEHICLE_FORM: VehicleForm = {
  plate: '',
  kind: 'MOTOR',
  brand: '',
  model: '',
  year: '',
  km: '',
  note: '',
}

export function vehicleForm({ plate, kind, brand, model, year, odometerKm, note }: Vehicle): VehicleForm {
  // A stored 0 km shows as "0"; only null becomes an empty field.
  const numbers = { year: String(year ?? ''), km: String(odometerKm ?? '') }
  return { plate, kind, brand: brand ?? '', model: model ?? '', ...numbers, note: note ?? '' }
}

export function readVehicleForm(
  form: VehicleForm,
): { ok: true; value: Omit<VehicleInput, 'customerId'> } | { ok: false; errors: VehicleFormErrors } {
  // Parsed before the checks, because isMisread compares the typed text with its result: a null
  // alone does not tell an empty field from an unreadable one.
  const [year, odometerKm] = [parseYear(form.year), parseKm(form.km)]
  // A check that passes spreads false, which adds no key, so the number of keys is the number of
  // failed fields.
  const errors: VehicleFormErrors = {
    ...(!isValidPlate(form.plate) && { plate: true }),
    ...(isMisread(form.year, year) && { year: true }),
    ...(isMisread(form.km, odometerKm) && { km: true }),
  }
  if (Object.keys(errors).length > 0) return { ok: false, errors }
  // A field of blanks only is trimmed to an empty text and then stored as null.
  const texts = {
    brand: form.brand.trim() || null,
    model: form.model.trim() || null,
    note: form.note.trim() || null,
  }
  // The owner is not part of the form, so the caller has to add customerId before the value can be
  // stored.
  return {
    ok: true,
    value: { plate: normalizePlate(form.plate), kind: form.kind, ...texts, year, odometerKm },
  }
}
