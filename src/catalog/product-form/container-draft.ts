import { parseRupiah } from '../../core/format/money'
import type { ContainerSettings } from '../products/product-types'

/** The returnable-container section of the product form, as typed. */
export interface ContainerDraft {
  enabled: boolean
  deposit: string
  emptyStock: string
}

export interface ContainerDraftErrors {
  deposit?: 'invalid'
  emptyStock?: 'invalid'
  variants?: 'blocked'
}

const EMPTY_CONTAINER_DRAFT: ContainerDraft = { enabled: false, deposit: '', emptyStock: '' }

export function containerDraftFrom(terms: ContainerSettings | null): ContainerDraft {
  if (!terms) return EMPTY_CONTAINER_DRAFT
  return { enabled: true, deposit: String(terms.deposit), emptyStock: String(terms.emptyStock) }
}

/** A null value means that the product is not returnable. */
export function validateContainerFields(
  draft: ContainerDraft,
  hasVariants = false,
): { ok: true; value: ContainerSettings | null } | { ok: false; errors: ContainerDraftErrors } {
  if (!draft.enabled) return { ok: true, value: null }
  const deposit = draft.deposit.trim() ? parseRupiah(draft.deposit) : 0
  const emptyStock = /^\d*$/.test(draft.emptyStock.trim()) ? Number(draft.emptyStock) : null
  // Variants keep their own stock, which would not match the full and empty containers.
  if (!hasVariants && deposit !== null && emptyStock !== null) {
    return { ok: true, value: { deposit, emptyStock } }
  }
  return {
    ok: false,
    errors: {
      ...(hasVariants && { variants: 'blocked' }),
      ...(deposit === null && { deposit: 'invalid' }),
      ...(emptyStock === null && { emptyStock: 'invalid' }),
    },
  }
}
