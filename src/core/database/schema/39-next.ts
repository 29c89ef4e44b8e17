/**
 * A new table or column goes here, as a step of its own behind the last one. The steps before it have run in
 * shops that are in use, and never run there again: what is added to one of them never arrives.
 *
 * A step may add, and may rebuild a table to widen a CHECK, as step 21 does with the rentals and their indexes.
 * Copy such a table from `sqlite_schema`: later steps have added to it. A step never renames, drops or rewrites
 * what a shop has, since a restored backup brings rows from before the step into tables from after it. So a new
 * column takes null or has a default, and either means what the row meant without it.
 */
export const NEXT_STEPS: readonly string[] = [
  // 39: Container deposits paid by several methods: what each of them paid, or null where one paid it all
  `
    ALTER TABLE container_loans ADD COLUMN deposit_parts TEXT CHECK (json_valid(deposit_parts));
  `,
  // 40: Equal shares of a table's bill: how many are left to pay, and what of each dish was paid in shares before
  `
    ALTER TABLE orders ADD COLUMN shares_left INTEGER;
    ALTER TABLE order_items ADD COLUMN shared_qty REAL NOT NULL DEFAULT 0;
  `,
]
