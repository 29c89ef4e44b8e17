/*
 * Turns the typed text of the gold section into numbers that can be stored, or into one error code
 * per faulty field. The form keeps raw text, so half-typed input survives until it is checked. The
 * same check serves the fields on screen and the save, so both agree on what is valid.
 */
import { parseRupiah } from '../../../core/format/money'
import type { GoldCondition, MakingMode } from '../sale/gold-types'
import { parseGrams } from '../sale/gold-weights'

/** The gold section of the product form; weight, fee and stone hold what was typed. */
export interface GoldDraft {
  enabled: boolean
  kadarId: string | null
  weight: string
  makingMode: MakingMode
  makingFee: string
  stoneNote: string
  stonePrice: string
  condition: GoldCondition
}

export interface GoldItemInput {
  kadarId: string
  weightMg: number
  makingMode: MakingMode
  makingFee: number
  stoneNote: string | null
  stonePrice: number
  condition: GoldCondition
}

type GoldDraftErrors = Partial<
  Record<'kadarId' | 'weight' | 'makingFee' | 'stonePrice', 'required' | 'invalid'>
>

export const EMPTY_GOLD_DRAFT: GoldDraft = {
  enabled: false,
  kadarId: null,
  weight: '',
  makingMode: 'PER_GRAM',
  makingFee: '',
  stoneNote: '',
  stonePrice: '',
  condition: 'NEW',
}

/**
 * In milligrams, so a piece may weigh up to 10 kilograms, that weight included.
 */
const MAX_WEIGHT_MG = 10_000_000

/** A null value means that the product is no gold piece. */
export function validateGoldDraft(
  draft: GoldDraft,
): { ok: true; value: GoldItemInput | null } | { ok: false; errors: GoldDraftErrors } {
  if (!draft.enabled) return { ok: true, value: null }
  const { kadarId, makingMode, condition } = draft
  const weightMg = parseGrams(draft.weight)
  const makingFee = amountOf(draft.makingFee)
  const stonePrice = amountOf(draft.stonePrice)

  const errors: GoldDraftErrors = {}
  if (!kadarId) errors.kadarId = 'required'
  // Blank is told apart from unreadable, so that the field can say which of the two it is.
  if (!draft.weight.trim()) errors.weight = 'required'
  else if (weightMg === null || weightMg > MAX_WEIGHT_MG) errors.weight = 'invalid'
  if (makingFee === null) errors.makingFee = 'invalid'
  if (stonePrice === null) errors.stonePrice = 'invalid'
  // The null checks narrow the types for the value below. errors.weight is asked as well, because
  // a weight above the limit is a number and would pass them.
  if (!kadarId || weightMg === null || makingFee === null || stonePrice === null || errors.weight) {
    return { ok: false, errors }
  }
  const stoneNote = draft.stoneNote.trim() || null
  return {
    ok: true,
    value: { kadarId, weightMg, makingMode, makingFee, stoneNote, stonePrice, condition },
  }
}

/**
 * Blank means no fee or no stone and counts as 0, while text that cannot be read gives null and so
 * an error.
 */
const amountOf = (text: string) => (text.trim() ? parseRupiah(text) : 0)
