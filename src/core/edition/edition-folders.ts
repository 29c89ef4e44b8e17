/** The folders of `editions/`, in the order in which their entries stand in a slot. */
export const EDITION_FOLDERS = [
  'rental',
  'kos',
  'arena',
  'fnb',
  'booking',
  'workorder',
  'trade',
  'konter',
  'emas',
] as const
