/*
 * Turns a station into the texts of an edit form, and those texts back into checked input for
 * saving. The draft holds what was typed, so half-finished or invalid text can stay in the form.
 * Parsing then gives either the whole input or the list of fields that are wrong.
 */
import { formatClock } from '../../../core/format/clock'
import { tidyText } from '../../../core/format/words'
import type { ArenaStation, StationInput } from '../arena-types'
import { parseWindowClock, windowEndText } from '../billing/play-texts'
import type { AltKind } from '../billing/rate-windows'
import { STATION_NAME_MAX } from './station-rules'

export interface StationDraft {
  name: string
  group: string
  rate: string
  altOn: boolean
  altKind: AltKind
  altFrom: string
  altTo: string
  altRate: string
}

export function stationDraftFrom(station: ArenaStation | null): StationDraft {
  // Without a station the alternative rate is off, but its hours are already filled in: 18 * 60 is
  // shown as 18:00, and an end of 0 as 24:00.
  return {
    name: station?.name ?? '',
    group: station?.group ?? '',
    rate: String(station?.rate ?? ''),
    altOn: station !== null && station.altRate !== null && station.altKind !== null,
    altKind: station?.altKind ?? 'HOURS',
    altFrom: formatClock(station?.altFrom ?? 18 * 60),
    altTo: windowEndText(station?.altTo ?? 0),
    altRate: String(station?.altRate ?? ''),
  }
}

/**
 * Errors are reported in this order. A field added here also needs its own entry in `isWrong`.
 */
const CHECKED = ['name', 'rate', 'altRate', 'altFrom', 'altTo'] as const
export type StationField = (typeof CHECKED)[number]

/** A field that is hidden plays no part. */
export function parseStationDraft(
  draft: StationDraft,
): { ok: true; value: StationInput } | { ok: false; errors: StationField[] } {
  const { altOn } = draft
  // Hours count just for the HOURS kind; with any other kind, odd text left in them is ignored and
  // stored as null.
  const hasHours = altOn && draft.altKind === 'HOURS'
  const name = tidyText(draft.name)
  const rate = parseRate(draft.rate)
  const altRate = altOn ? parseRate(draft.altRate) : null
  const altFrom = hasHours ? parseWindowClock(draft.altFrom) : null
  const altTo = hasHours ? parseWindowClock(draft.altTo) : null
  const isWrong = {
    name: name === '' || name.length > STATION_NAME_MAX,
    rate: rate === null,
    altRate: altOn && altRate === null,
    altFrom: hasHours && altFrom === null,
    altTo: hasHours && altTo === null,
  }
  const errors = CHECKED.filter((field) => isWrong[field])
  // The null check on `rate` adds no case of its own, since `errors` already covers it; it lets
  // the compiler treat the rate as a number below.
  if (rate === null || errors.length > 0) return { ok: false, errors }
  // A group that is too long is cut, whereas a name that is too long is an error.
  const group = tidyText(draft.group).slice(0, STATION_NAME_MAX)
  return {
    ok: true,
    value: { name, group, rate, altRate, altKind: altOn ? draft.altKind : null, altFrom, altTo },
  }
}

function parseRate(typed: string): number | null {
  // Dropping all but the digits lets "9.000" read as 9000. Blank text would become 0 here, so the
  // next line turns it into null; a typed "0" stays a valid rate.
  const rate = Number(typed.replace(/\D/g, ''))
  return typed.trim() !== '' && Number.isSafeInteger(rate) ? rate : null
}
