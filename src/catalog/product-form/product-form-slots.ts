import type { ReactNode } from 'react'
import type { Statements } from '../../core/database/database'

/**
 * What editions add to the product form. Rental terms, containers, service lengths and schedules are columns
 * of the product, and the form draws them itself.
 */
export interface ProductFormSlots {
  /** Under the name: a record that an edition keeps beside the product, such as a gold piece. */
  sections?: readonly ProductSection[]
  /** Run in order as the last steps of the product's transaction. */
  afterSaveWithin?: readonly ((tx: Statements, productId: string, userId: string | null) => Promise<void>)[]
}

/**
 * The form loads a section with the product, holds its draft, and saves both or neither. `Stored` is read
 * again whenever the form comes back into view; the draft stays as typed.
 */
export interface ProductSection<Stored = unknown, Draft = unknown> {
  /** The id is null for a new product. */
  load(db: Statements, productId: string | null): Promise<Stored>
  draftFrom(stored: Stored): Draft
  /** Shown while the product has no variants. */
  Fields(props: ProductSectionProps<Stored, Draft>): ReactNode
  /** False stops the save; the fields say why. */
  isValid(draft: Draft): boolean
  /** Not null while the section makes the product a single piece with a price that is worked out. */
  pieceOf(draft: Draft, stored: Stored): Piece | null
  /** Runs after the product's own row is written, also for a section that is switched off. */
  saveWithin(tx: Statements, productId: string, draft: Draft, stored: Stored): Promise<void>
}

export interface ProductSectionProps<Stored, Draft> {
  stored: Stored
  draft: Draft
  onChange(draft: Draft): void
  /** The same for a chip or a switch, with what it changes. */
  onTap(change: Partial<Draft>): void
  /** Whether saving has been tried: errors show from then on. */
  submitted: boolean
}

/** A piece has one in stock, and no promo, wholesale price, variants, units or add-ons to choose. */
export interface Piece {
  /** Null while it cannot be worked out: the product then keeps its price. */
  price: number | null
  /** The barcode of a piece that has none. */
  newCode(tx: Statements): Promise<string>
}
