/** The text field after this one on its page or dialog. */
export function nextField(field: HTMLElement): HTMLElement | undefined {
  const frame = field.closest('dialog, [data-page]')
  const fields = [...(frame?.querySelectorAll<HTMLElement>(TEXT_FIELDS) ?? [])]
  return fields[fields.indexOf(field) + 1]
}

/** What the return key does where a form gives it no task of its own. */
export function goToNextField(field: HTMLElement) {
  const next = nextField(field)
  if (next) next.focus()
  else field.blur()
}

const TEXT_FIELDS =
  'input:not(:disabled, [type="search"], [type="file"], [aria-hidden]), textarea:not(:disabled)'
