import { useEffect, useInsertionEffect, useRef } from 'react'
import { HOUR } from '../../../core/format/day'
import { useAppStore } from '../../../core/shop/app-store'
import type { PurchaseDraft } from '../../../editions/trade/purchases/purchase-draft'

// Later than this, nobody expects to find the load again.
const KEPT_FOR = HOUR

let kept: { draft: PurchaseDraft; userId: string | undefined; at: number } | null = null

const currentUserId = () => useAppStore.getState().currentUser?.id

/** The load that the same user was writing down when the app locked. */
export function findKeptLoad(): PurchaseDraft | null {
  return kept && kept.userId === currentUserId() && Date.now() - kept.at < KEPT_FOR ? kept.draft : null
}

/**
 * Keeps what is typed, null for nothing, while the phone sleeps between two sacks: the lock closes the page. Whoever
 * leaves it himself has been asked about what was typed. Gives what forgets the load once it was bought.
 */
export function useKeptLoad(draft: PurchaseDraft | null): () => void {
  const load = useRef<typeof kept>(null)
  useEffect(() => {
    load.current = draft && { draft, userId: currentUserId(), at: Date.now() }
  }, [draft])
  // What was found again stands on this page now, and no other one may find it.
  useEffect(forgetKept, [])
  // A covered page keeps what was typed though its other effects end. The help may have opened another one above it.
  useInsertionEffect(
    () => () => {
      if (load.current && useAppStore.getState().locked) kept = load.current
    },
    [],
  )
  return () => {
    load.current = null
    forgetKept()
  }
}

function forgetKept(): void {
  kept = null
}
