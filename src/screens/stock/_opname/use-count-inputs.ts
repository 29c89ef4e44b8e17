import { useState } from 'react'
import { HOUR } from '../../../core/format/day'

type Inputs = ReadonlyMap<string, string>

// Later than this the shelf has moved on, and old counts would undo its sales.
const KEPT_FOR = HOUR

let unsaved: { inputs: Inputs; at: number } | null = null

/** What is typed for each product. Back and the lock close the page, but must not cost a long count. */
export function useCountInputs() {
  const [inputs, setInputs] = useState<Inputs>(() =>
    unsaved && Date.now() - unsaved.at < KEPT_FOR ? unsaved.inputs : new Map(),
  )
  function change(typed: Inputs) {
    unsaved = { inputs: typed, at: Date.now() }
    setInputs(typed)
  }
  return [inputs, change] as const
}

export function forgetCountInputs(): void {
  unsaved = null
}
