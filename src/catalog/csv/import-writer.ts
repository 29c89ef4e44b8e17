/*
 * Checks product rows against codes, units and stocks held in memory and writes them in batches
 * within the caller's transaction. `open` reads that state once, `create` and `update` test a row
 * and queue its columns in `pending`, and `flush` sends the queue. An accepted row takes its codes
 * at once, so a later row collides with it even before it reaches the database. The caller has to
 * flush after its last row, or the rows still queued are lost.
 */
import { insertRows, updateRows } from '../../core/database/bulk-rows'
import type { Columns } from '../../core/database/columns'
import type { Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import { isSameValue } from '../../core/database/same-value'
import { hasFeature } from '../../core/edition/features'
import { productsWithBatches, trimToStockWithin } from '../batches/batch-store'
import { type AutoCodes, fillCodes, loadAutoCodes } from '../codes/automatic-code-store'
import { type CodeBook, readCodeBook } from '../codes/code-book'
import type { ProductUnit, UnitDraft } from '../options/option-types'
import { toUnitDraft, unitDraftsError } from '../options/unit-drafts'
import { listUnits, newUnitColumns, saveUnitsWithin, UnitError, unitsByProduct } from '../options/unit-store'
import { syncProductFromVariants } from '../options/variant-store'
import { DuplicateCodeError, newProduct, productColumns } from '../products/product-store'
import type { Product, ProductInput } from '../products/product-types'
import { type EditionFields, editionColumns } from '../products/save-product'
import { movementColumns, type NewMovement } from '../stock/movement-store'
import { stockDelta } from '../stock/stock-rules'
import { mergeUnits } from './product-merge'

/** What a row makes of its product. */
interface ProductWrite {
  input: ProductInput
  edition: EditionFields
  /** The other units; undefined leaves them as they are. */
  units: readonly UnitDraft[] | undefined
}

export interface ImportSource {
  userId: string | null
  /** Stands on the stock movements that the import writes. */
  note: string | null
}

/**
 * Saves products by the rules of the product form, but many at once: codes are compared in memory, and rows
 * wait until `flush` sends them together. A refused product throws before anything of it is written.
 */
export class ImportWriter {
  private pending = noRows()
  /** Stocks and units that this import has changed. */
  private readonly stocks = new Map<string, number>()
  /**
   * Ids whose entry in `units`, read once by `open`, no longer holds; `unitsOf` asks the database
   * for these.
   */
  private readonly staleUnits = new Set<string>()

  private constructor(
    private readonly tx: Statements,
    private readonly source: ImportSource,
    private readonly codes: CodeBook,
    private readonly auto: AutoCodes,
    private readonly units: ReadonlyMap<string, ProductUnit[]>,
    private readonly inBatches: ReadonlySet<string>,
  ) {}

  static async open(tx: Statements, source: ImportSource): Promise<ImportWriter> {
    // Without the expiry feature the set stays empty, so no lower count is queued for trimming
    // batches.
    const inBatches = new Set(hasFeature('expiry') ? await productsWithBatches(tx) : [])
    const [codes, auto, units] = [await readCodeBook(tx), await loadAutoCodes(tx), await unitsByProduct(tx)]
    return new ImportWriter(tx, source, codes, auto, units, inBatches)
  }

  async create({ input, edition, units = [] }: ProductWrite, categoryName: string | null): Promise<string> {
    // Runs before anything is queued, so a throw leaves `pending` as it was.
    this.refuse(input, units, null)
    const filled = await fillCodes(input, this.auto, this.codes, categoryName)
    const { columns, opening } = newProduct(filled, this.source.userId, this.source.note)
    const { id, created_at: now } = columns
    this.pending.products.push({ ...columns, ...editionColumns(edition) })
    this.pending.units.push(...units.map((unit, position) => newUnitColumns(id, unit, position, now)))
    if (opening) this.pending.movements.push(opening)
    this.staleUnits.add(id)
    // Takes the filled input, not the given one, so that automatic codes count as taken too.
    this.holdCodes(id, filled, units)
    return id
  }

  /** A stock is a count: null leaves the stored one. */
  async update(product: Product, write: ProductWrite, count: number | null): Promise<void> {
    const { id } = product
    const { input, edition } = write
    const hasVariants = product.variantCount > 0
    const stored = write.units && !hasVariants ? await this.unitsOf(id) : []
    // Units from the file are merged into the stored ones. A product with variants gets undefined
    // here, which leaves its units alone.
    const units = write.units && !hasVariants ? mergeUnits(stored, write.units) : undefined
    this.refuse(input, units ?? [], id)
    // Two rows of one product: the later one has to be written last.
    if (this.pending.changes.has(id)) await this.flush()
    // A second `set` for one id would replace the first row's columns, losing a stock that the
    // second row leaves out. `countStock` also queues its movement here, after the possible flush,
    // so both go out together. Spreading `false` adds no column.
    this.pending.changes.set(id, {
      id,
      ...productColumns(input),
      ...editionColumns(edition),
      ...(count !== null && this.countStock(product, count)),
      updated_at: Date.now(),
    })
    if (hasVariants) this.pending.parents.push(id)
    this.holdCodes(id, input, units)
    if (!units || isSameValue(units, stored.map(toUnitDraft))) return
    // `saveUnitsWithin` does not go through the queue, so the rows waiting there are sent first.
    await this.flush()
    await saveUnitsWithin(this.tx, id, input.unit, units)
    this.staleUnits.add(id)
  }

  async flush(): Promise<void> {
    const { products, changes, units, movements, shrunk, parents } = this.pending
    // Swapped before the first await: rows queued from here on wait for the next flush, and a
    // flush that fails does not send its rows twice.
    this.pending = noRows()
    // Products go first because the queued units and movements carry their ids.
    await insertRows(this.tx, 'products', products)
    await updateRows(this.tx, 'products', [...changes.values()])
    await insertRows(this.tx, 'product_units', units)
    await insertRows(this.tx, 'stock_movements', movements.map(movementColumns))
    for (const { id, productId, at } of shrunk) {
      await trimToStockWithin(this.tx, { productId, variantId: null, movementId: id, at })
    }
    // Comes after the updates, so the values from the variants replace what a row wrote to the
    // parent.
    if (parents.length > 0) await syncProductFromVariants(this.tx, ...parents)
  }

  private refuse({ sku, barcode, unit }: ProductInput, units: readonly UnitDraft[], id: string | null) {
    if (sku && this.codes.isHeld(sku, id)) throw new DuplicateCodeError('sku')
    if (barcode && this.codes.isHeld(barcode, id)) throw new DuplicateCodeError('barcode')
    const reason = unitDraftsError(unit, units)
    if (reason) throw new UnitError(reason)
    // A new product's own codes are not in the code book yet, so they are compared here: sku "Ab1"
    // refuses a unit with barcode "aB1".
    const own = [sku, barcode].map((code) => code?.toLowerCase())
    for (const { barcode: code } of units) {
      if (code && (own.includes(code.toLowerCase()) || this.codes.isHeld(code, id))) {
        throw new UnitError('duplicate-code')
      }
    }
  }

  private holdCodes(id: string, { sku, barcode }: ProductInput, units?: readonly UnitDraft[]) {
    this.codes.hold('product', id, [sku, barcode])
    const barcodes = units?.map((unit) => unit.barcode)
    if (barcodes) this.codes.hold('unit', id, barcodes)
  }

  private async unitsOf(id: string): Promise<ProductUnit[]> {
    if (!this.staleUnits.has(id)) return this.units.get(id) ?? []
    // The units of a product created by this import may still be queued.
    await this.flush()
    return listUnits(this.tx, id)
  }

  private countStock({ id, stock }: Product, count: number): Columns {
    // `product.stock` can predate an earlier row. With 10 in stock, a count of 7 gives -3; a later
    // count of 9 starts from 7 and gives +2, not -1.
    const change = stockDelta('COUNT', this.stocks.get(id) ?? stock, count)
    if (change === 0) return {}
    const { userId, note } = this.source
    const movement: NewMovement = {
      id: newId(),
      productId: id,
      type: 'ADJUST',
      qtyDelta: change,
      note,
      userId,
      at: Date.now(),
    }
    this.stocks.set(id, count)
    this.pending.movements.push(movement)
    if (change < 0 && this.inBatches.has(id)) this.pending.shrunk.push(movement)
    return { stock: count }
  }
}

interface PendingRows {
  products: Columns[]
  /**
   * Keyed by product id, so one flush updates a product at most once.
   */
  changes: Map<string, Columns & { id: string }>
  units: Columns[]
  movements: NewMovement[]
  /** Counts that found less than the stock, which batches have to follow. */
  shrunk: NewMovement[]
  /** Products that take their price and stock from their variants. */
  parents: string[]
}

/**
 * A function, so that each queue gets arrays and a map of its own.
 */
const noRows = (): PendingRows => ({
  products: [],
  changes: new Map(),
  units: [],
  movements: [],
  shrunk: [],
  parents: [],
})
