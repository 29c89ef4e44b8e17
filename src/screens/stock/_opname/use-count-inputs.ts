import { useEffect, useState } from 'react'
import { HOUR } from '../../../core/format/day'
import { useAppStore } from '../../../core/shop/app-store'

type Inputs = ReadonlyMap<string, string>

// Later than this the shelf has moved on, and old counts would undo its sales.
const KEPT_FOR = HOUR

let interrupted: { inputs: Inputs; at: number } | null = null

/** What is typed for each product. The lock closes the page, but must not cost a long count. */
export function useCountInputs() {
  const [inputs, setInputs] = useState<Inputs>(() =>
    interrupted && Date.now() - interrupted.at < KEPT_FOR ? interrupted.inputs : new Map(),
  )
  useEffect(() => {
    interrupted = null
    return () => {
      if (useAppStore.getState().locked) interrupted = { inputs, at: Date.now() }
    }
  }, [inputs])
  return [inputs, setInputs] as const
}
