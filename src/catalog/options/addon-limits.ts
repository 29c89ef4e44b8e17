/** The most options that a multiple-choice group lets the customer pick. */
export const MAX_MULTI = 99

export function selectionLimits(group: { isRequired: boolean; minSelect: number; maxSelect: number }): {
  min: number
  max: number
} {
  const max = Math.max(1, group.maxSelect)
  return { min: Math.min(max, Math.max(group.isRequired ? 1 : 0, group.minSelect)), max }
}
