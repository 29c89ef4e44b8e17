/**
 * Carries a shop from version 1 to 9 in eight steps, adding pictures, variants and add-ons, bank
 * accounts, discounts and points, kitchen fields and rentals. The first entry sits at index 1 of
 * `MIGRATIONS`, right after the base, and so becomes version 2. Each entry commits with its own
 * number: a file whose step 6 fails stays at 5 and tries 6 again at the next start. The order
 * counts, since the steps add columns to tables of the base and later lists refer to
 * `product_variants`, made in step 4.
 */
export const OPTIONS_LOYALTY_RENTALS = [
  // 2: Product photos
  `
    CREATE TABLE product_images (
      product_id TEXT NOT NULL PRIMARY KEY REFERENCES products (id),
      data TEXT NOT NULL,
      updated_at INTEGER NOT NULL
    );
  `,
  // 3: Category pictures
  `
    ALTER TABLE categories ADD COLUMN image TEXT;
  `,
  // 4: Variants, add-on groups and the add-ons of order lines
  `
    CREATE TABLE product_variants (
      id TEXT NOT NULL PRIMARY KEY,
      product_id TEXT NOT NULL REFERENCES products (id),
      name TEXT NOT NULL,
      sku TEXT,
      barcode TEXT,
      price INTEGER NOT NULL DEFAULT 0,
      cost_price INTEGER,
      stock REAL NOT NULL DEFAULT 0,
      reorder_point REAL,
      sort INTEGER NOT NULL DEFAULT 0,
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );
    CREATE INDEX idx_variants_product ON product_variants (product_id);
    CREATE INDEX idx_variants_barcode ON product_variants (barcode);

    CREATE TABLE addon_groups (
      id TEXT NOT NULL PRIMARY KEY,
      name TEXT NOT NULL,
      is_required INTEGER NOT NULL DEFAULT 0,
      min_select INTEGER NOT NULL DEFAULT 0,
      max_select INTEGER NOT NULL DEFAULT 1,
      sort INTEGER NOT NULL DEFAULT 0,
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );

    CREATE TABLE addon_options (
      id TEXT NOT NULL PRIMARY KEY,
      group_id TEXT NOT NULL REFERENCES addon_groups (id),
      name TEXT NOT NULL,
      price INTEGER NOT NULL DEFAULT 0,
      is_default INTEGER NOT NULL DEFAULT 0,
      is_available INTEGER NOT NULL DEFAULT 1,
      sort INTEGER NOT NULL DEFAULT 0,
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );
    CREATE INDEX idx_addon_options_group ON addon_options (group_id);

    CREATE TABLE product_addons (
      product_id TEXT NOT NULL REFERENCES products (id),
      group_id TEXT NOT NULL REFERENCES addon_groups (id),
      PRIMARY KEY (product_id, group_id)
    );

    CREATE TABLE order_item_addons (
      id TEXT NOT NULL PRIMARY KEY,
      order_item_id TEXT NOT NULL REFERENCES order_items (id),
      option_id TEXT,
      name_snapshot TEXT NOT NULL,
      price_snapshot INTEGER NOT NULL DEFAULT 0,
      qty REAL NOT NULL DEFAULT 1
    );
    CREATE INDEX idx_order_item_addons_item ON order_item_addons (order_item_id);

    ALTER TABLE order_items ADD COLUMN variant_id TEXT;
    ALTER TABLE stock_movements ADD COLUMN variant_id TEXT;
  `,
  // 5: Bank accounts
  `
    CREATE TABLE bank_accounts (
      id TEXT NOT NULL PRIMARY KEY,
      bank_name TEXT NOT NULL,
      account_no TEXT NOT NULL,
      account_name TEXT NOT NULL,
      sort INTEGER NOT NULL DEFAULT 0,
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );
  `,
  // 6: Coupons, membership tiers and loyalty points
  `
    CREATE TABLE coupons (
      id TEXT NOT NULL PRIMARY KEY,
      code TEXT NOT NULL,
      name TEXT NOT NULL,
      type TEXT NOT NULL CHECK (type IN ('AMOUNT', 'PERCENT')),
      value REAL NOT NULL,
      max_discount INTEGER,
      min_purchase INTEGER NOT NULL DEFAULT 0,
      starts_at INTEGER,
      expires_at INTEGER,
      max_uses INTEGER,
      max_uses_per_customer INTEGER,
      is_active INTEGER NOT NULL DEFAULT 1,
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );
    CREATE UNIQUE INDEX idx_coupons_code ON coupons (code) WHERE deleted_at IS NULL;

    CREATE TABLE membership_tiers (
      id TEXT NOT NULL PRIMARY KEY,
      name TEXT NOT NULL,
      grade INTEGER NOT NULL DEFAULT 1,
      min_spend INTEGER NOT NULL DEFAULT 0,
      discount_percent REAL NOT NULL DEFAULT 0,
      color TEXT,
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );

    CREATE TABLE point_ledger (
      id TEXT NOT NULL PRIMARY KEY,
      customer_id TEXT NOT NULL REFERENCES customers (id),
      order_id TEXT,
      type TEXT NOT NULL CHECK (type IN ('EARN', 'REDEEM', 'ADJUST', 'REVERSAL')),
      points INTEGER NOT NULL,
      note TEXT,
      user_id TEXT,
      created_at INTEGER NOT NULL
    );
    CREATE INDEX idx_point_ledger_customer ON point_ledger (customer_id);
    CREATE INDEX idx_point_ledger_order ON point_ledger (order_id);

    ALTER TABLE orders ADD COLUMN coupon_id TEXT;
    ALTER TABLE orders ADD COLUMN coupon_code TEXT;
    ALTER TABLE orders ADD COLUMN discount_source TEXT;
    ALTER TABLE orders ADD COLUMN points_redeemed INTEGER NOT NULL DEFAULT 0;
    ALTER TABLE orders ADD COLUMN points_discount INTEGER NOT NULL DEFAULT 0;
    ALTER TABLE orders ADD COLUMN points_earned INTEGER NOT NULL DEFAULT 0;
    CREATE INDEX idx_orders_coupon ON orders (coupon_id);
  `,
  // 7: The membership tier of a customer
  `
    ALTER TABLE customers ADD COLUMN tier_id TEXT;
  `,
  // 8: Order type, queue number and kitchen quantities
  `
    ALTER TABLE orders ADD COLUMN order_type TEXT CHECK (order_type IN ('DINE_IN', 'TAKEAWAY', 'DELIVERY'));
    ALTER TABLE orders ADD COLUMN queue_no INTEGER;
    ALTER TABLE order_items ADD COLUMN sent_qty REAL NOT NULL DEFAULT 0;
    CREATE INDEX idx_orders_table ON orders (status, table_label);
  `,
  // 9: Rentals
  `
    CREATE TABLE rentals (
      id TEXT NOT NULL PRIMARY KEY,
      customer_id TEXT REFERENCES customers (id),
      product_id TEXT NOT NULL REFERENCES products (id),
      name_snapshot TEXT NOT NULL,
      qty INTEGER NOT NULL DEFAULT 1 CHECK (qty > 0),
      start_at INTEGER NOT NULL,
      end_at INTEGER NOT NULL,
      rental_unit TEXT NOT NULL CHECK (rental_unit IN ('HOUR', 'DAY', 'WEEK')),
      duration INTEGER NOT NULL CHECK (duration > 0),
      rate INTEGER NOT NULL DEFAULT 0,
      rent_amount INTEGER NOT NULL DEFAULT 0,
      deposit_amount INTEGER NOT NULL DEFAULT 0,
      deposit_method TEXT CHECK (deposit_method IN ('CASH', 'TRANSFER')),
      late_fee_per_unit INTEGER NOT NULL DEFAULT 0,
      late_fee INTEGER NOT NULL DEFAULT 0,
      damage_fee INTEGER NOT NULL DEFAULT 0,
      deposit_refunded INTEGER NOT NULL DEFAULT 0,
      picked_up_at INTEGER,
      returned_at INTEGER,
      status TEXT NOT NULL DEFAULT 'RESERVED'
        CHECK (status IN ('RESERVED', 'PICKED_UP', 'RETURNED', 'LATE', 'CANCELED')),
      order_id TEXT REFERENCES orders (id),
      note TEXT,
      user_id TEXT REFERENCES users (id),
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );
    CREATE INDEX idx_rentals_product ON rentals (product_id, status);
    CREATE INDEX idx_rentals_open ON rentals (status, end_at);
    CREATE INDEX idx_rentals_order ON rentals (order_id);

    ALTER TABLE products ADD COLUMN rental_unit TEXT CHECK (rental_unit IN ('HOUR', 'DAY', 'WEEK'));
    ALTER TABLE products ADD COLUMN rental_stock INTEGER NOT NULL DEFAULT 0;
    ALTER TABLE products ADD COLUMN rental_deposit INTEGER NOT NULL DEFAULT 0;
    ALTER TABLE products ADD COLUMN rental_late_fee INTEGER NOT NULL DEFAULT 0;
  `,
]
