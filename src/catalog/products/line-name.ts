/** A product as a cart or a receipt names it, with its variant. */
export function lineName(line: { name: string; variantName?: string | null }): string {
  return line.variantName ? `${line.name} · ${line.variantName}` : line.name
}
