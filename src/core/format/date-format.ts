const formats = new Map<string, Intl.DateTimeFormat>()

/** The date formatter of a language tag. Making one is slow, and lists need one per row, so all are kept. */
export function dateFormat(tag: string, options: Intl.DateTimeFormatOptions = {}): Intl.DateTimeFormat {
  const key = `${tag}|${JSON.stringify(options)}`
  let format = formats.get(key)
  if (!format) {
    format = new Intl.DateTimeFormat(tag, options)
    formats.set(key, format)
  }
  return format
}
