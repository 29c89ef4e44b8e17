/** "45 mnt", "2 jam", "1 jam 30 mnt": it goes on paper, and so is the same in both languages. */
export function durationText(minutes: number): string {
  const whole = Math.max(0, Math.round(minutes))
  const [hours, rest] = [Math.floor(whole / 60), whole % 60]
  if (hours === 0) return `${rest} mnt`
  return rest === 0 ? `${hours} jam` : `${hours} jam ${rest} mnt`
}
