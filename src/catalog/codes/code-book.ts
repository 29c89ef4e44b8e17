/*
 * Answers from memory whether a code was ever used, who holds it now and which number is the
 * highest after a prefix. One query fills the maps, and later changes in the database are not
 * noticed: whoever saves a product must call `hold` so that the next row sees its codes. Codes are
 * folded to lower case on the way in and on each lookup.
 */
import type { Statements } from '../../core/database/database'
import type { UsedCodes } from './automatic-code-store'

type Kind = 'product' | 'variant' | 'unit'

/** All codes of the shop in memory, for who saves many products: no row needs a look into the file. */
export interface CodeBook extends UsedCodes {
  /** As `anythingHoldsCode` has it: what belongs to the excepted product does not count. */
  isHeld(code: string, exceptProductId: string | null): boolean
  /** Notes the codes that a product or its units have from now on. */
  hold(kind: Kind, productId: string, codes: readonly (string | null)[]): void
}

export async function readCodeBook(db: Statements): Promise<CodeBook> {
  const used = new Set<string>()
  const highest = new Map<string, { sku: string; number: number }>()
  const holders = new Map<string, Set<string>>()
  // The reverse of `holders`, so that `hold` can find a holder's old codes without searching all
  // of them. The two must change together.
  const codesOf = new Map<string, string[]>()

  function noteUse(code: string) {
    used.add(code)
    // For "bev-007" the start is "bev-" and the number 7. A code without digits at its end gives 0
    // and is never the highest.
    const start = code.replace(/\d+$/, '')
    const number = Number(code.slice(start.length))
    if (number > (highest.get(start)?.number ?? 0)) highest.set(start, { sku: code, number })
  }

  function addHolder(holder: string, code: string) {
    const others = holders.get(code)
    if (others) others.add(holder)
    else holders.set(code, new Set([holder]))
    codesOf.set(holder, [...(codesOf.get(holder) ?? []), code])
  }

  for (const { code, kind, productId, isLive } of await db.getAll<CodeRow>(ALL_CODES_SQL)) {
    noteUse(fold(code))
    // A deleted row marks its code as used but does not hold it: `isUsed` says true, `isHeld` can
    // say false.
    if (isLive) addHolder(holderOf(kind, productId), fold(code))
  }

  return {
    isUsed: (code) => used.has(fold(code)),
    highestSku: (prefix) => highest.get(fold(`${prefix}-`))?.sku ?? null,
    isHeld(code, exceptProductId) {
      // All three kinds are excepted, so a product does not clash with its own variants or units.
      // For a new product the id is null, which matches no holder, so every holder counts.
      const own = KINDS.map((kind) => holderOf(kind, exceptProductId))
      return [...(holders.get(fold(code)) ?? [])].some((holder) => !own.includes(holder))
    },
    hold(kind, productId, codes) {
      const holder = holderOf(kind, productId)
      // The new codes replace the old ones of this kind, so the caller must pass the full list.
      // Released codes stay in `used` and in `highest`, so no automatic code repeats them.
      for (const code of codesOf.get(holder) ?? []) holders.get(code)?.delete(holder)
      codesOf.delete(holder)
      for (const code of codes) {
        if (!code?.trim()) continue
        noteUse(fold(code.trim()))
        addHolder(holder, fold(code.trim()))
      }
    },
  }
}

const KINDS: readonly Kind[] = ['product', 'variant', 'unit']

/**
 * SQLite has no booleans: `isLive` comes as 0 or 1.
 */
interface CodeRow {
  code: string
  kind: Kind
  productId: string
  isLive: number
}

const ALL_CODES_SQL = `
  SELECT sku AS code, 'product' AS kind, id AS productId, deleted_at IS NULL AS isLive
  FROM products WHERE sku IS NOT NULL
  UNION ALL SELECT barcode, 'product', id, deleted_at IS NULL FROM products WHERE barcode IS NOT NULL
  UNION ALL SELECT sku, 'variant', product_id, deleted_at IS NULL FROM product_variants WHERE sku IS NOT NULL
  UNION ALL SELECT barcode, 'variant', product_id, deleted_at IS NULL FROM product_variants
  WHERE barcode IS NOT NULL
  UNION ALL SELECT barcode, 'unit', product_id, deleted_at IS NULL FROM product_units WHERE barcode IS NOT NULL`

const holderOf = (kind: Kind, productId: string | null) => `${kind} ${productId}`

/** As the database compares codes: only the plain letters have two cases. */
const fold = (code: string) => code.replace(/[A-Z]+/g, (letters) => letters.toLowerCase())
