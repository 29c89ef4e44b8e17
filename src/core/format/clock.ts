import { parseIsoDate, twoDigits } from './dates'

/** The local time as "09:05". */
export function toTimeText(time: number): string {
  const date = new Date(time)
  return formatClock(date.getHours() * 60 + date.getMinutes())
}

/** "05/03/2026 09:05", the same in every language. */
export function formatReceiptDate(time: number): string {
  const date = new Date(time)
  return `${twoDigits(date.getDate())}/${twoDigits(date.getMonth() + 1)}/${date.getFullYear()} ${toTimeText(time)}`
}

/** "05/03/2026" */
export const formatReceiptDay = (time: number) => formatReceiptDate(time).slice(0, -6)

/** "09:05" for 545 minutes after midnight. */
export function formatClock(minutes: number): string {
  return `${twoDigits(Math.floor(minutes / 60))}:${twoDigits(minutes % 60)}`
}

/** The minutes after midnight of "9:05" or "09.05"; null for any other text and for times that no day has. */
export function parseClock(text: string): number | null {
  const match = /^([01]?\d|2[0-3])[:.]([0-5]\d)$/.exec(text.trim())
  return match ? Number(match[1]) * 60 + Number(match[2]) : null
}

/** The local moment of a typed date and time, in epoch milliseconds; null unless both can be read. */
export function parseStart(dateText: string, timeText: string): number | null {
  const date = parseIsoDate(dateText)
  const minutes = parseClock(timeText)
  return date && minutes !== null ? date.setHours(0, minutes) : null
}

/** What a time field makes of a typed text. A number pad has no colon, so the field puts it in. */
export function typedClock(text: string): string {
  if (!/^\d{3,4}$/.test(text)) return text.replace(/^(\d{1,2})[.,]/, '$1:')
  const hourDigits = text.length === 3 && Number(text.slice(0, 2)) > 23 ? 1 : 2
  return `${text.slice(0, hourDigits)}:${text.slice(hourDigits)}`
}
