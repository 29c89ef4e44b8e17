import { useEffect, useInsertionEffect } from 'react'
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
 * leaves it himself has been asked about what was typed.
 */
export function useKeptLoad(draft: PurchaseDraft | null): void {
  useEffect(() => {
    kept = draft && { draft, userId: currentUserId(), at: Date.now() }
  }, [draft])
  // A covered page keeps what was typed though its other effects end.
  useInsertionEffect(
    () => () => {
      if (!useAppStore.getState().locked) forgetLoad()
    },
    [],
  )
}

export function forgetLoad(): void {
  kept = null
}
