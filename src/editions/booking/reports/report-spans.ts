/*
 * Turns measured times into short texts or whole days, rounding to minutes first and switching to
 * days from 48 hours.
 */
import { DAY, MINUTE } from '../../../core/format/day'
import type { Locale } from '../../../i18n/locale'

/** "45 mnt", "2 j", "2 j 15 mnt" */
export function durationText(minutes: number, locale: Locale): string {
  // Negative input becomes 0; 135 gives "2 j 15 mnt" in Indonesian.
  const whole = Math.max(0, Math.round(minutes))
  const hours = `${Math.floor(whole / 60)} ${UNITS[locale].hours}`
  const rest = `${whole % 60} ${UNITS[locale].minutes}`
  if (whole < 60) return rest
  return whole % 60 === 0 ? hours : `${hours} ${rest}`
}

/** In days from two days on; "-" where nothing was measured. */
export function spanText(ms: number | null, locale: Locale): string {
  if (ms === null || !Number.isFinite(ms)) return '-'
  const minutes = Math.round(ms / MINUTE)
  // 2879 minutes still read as 47 hours 59 minutes, while 2880 become 2 days.
  if (minutes < 2 * DAY_MINUTES) return durationText(minutes, locale)
  return `${Math.round(minutes / DAY_MINUTES)} ${UNITS[locale].days}`
}

/**
 * Rounds down, unlike spanText: 47 hours are 1 full day.
 */
export const spanDays = (ms: number): number => Math.floor(ms / DAY)

const DAY_MINUTES = 1440

const UNITS = {
  id: { days: 'hari', hours: 'j', minutes: 'mnt' },
  en: { days: 'days', hours: 'h', minutes: 'min' },
}
