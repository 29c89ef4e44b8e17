import { useState } from 'react'
import { HOUR } from '../../../core/format/day'
import { guardUnload } from '../../../platform/unload-guard'

interface Counted {
  id: string
  stock: number
}

/** By product: what was typed, and the stock that stood beside it. */
type Entries = ReadonlyMap<string, { text: string; stock: number }>

// Later than this, nobody expects to find the count again.
const KEPT_FOR = HOUR

let unsaved: { entries: Entries; at: number } | null = null

/**
 * What is typed for each product. Back and the lock close the page, but must not cost a long count. Only the
 * count of a product whose stock has moved since is dropped: saving it would undo those sales.
 */
export function useCountInputs(products: readonly Counted[]) {
  const [entries, setEntries] = useState<Entries>(() =>
    unsaved && Date.now() - unsaved.at < KEPT_FOR ? unsaved.entries : new Map(),
  )
  const inputs = new Map<string, string>()
  for (const { id, stock } of products) {
    const entry = entries.get(id)
    if (entry?.stock === stock) inputs.set(id, entry.text)
  }
  function setInput({ id, stock }: Counted, text: string) {
    unsaved = { entries: new Map(entries).set(id, { text, stock }), at: Date.now() }
    setEntries(unsaved.entries)
    guardUnload(
      'count',
      [...unsaved.entries.values()].some((entry) => entry.text !== ''),
    )
  }
  return [inputs, setInput] as const
}

export function forgetCountInputs(): void {
  unsaved = null
  guardUnload('count', false)
}
