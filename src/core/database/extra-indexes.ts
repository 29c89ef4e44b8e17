/** Indexes that years of data need, made after the migrations where they are missing. */
export const EXTRA_INDEXES: readonly string[] = [
  // Codes are compared without regard to case, which the plain indexes cannot serve.
  'CREATE INDEX IF NOT EXISTS idx_products_barcode_nocase ON products (barcode COLLATE NOCASE)',
  'CREATE INDEX IF NOT EXISTS idx_products_sku_nocase ON products (sku COLLATE NOCASE)',
  'CREATE INDEX IF NOT EXISTS idx_variants_barcode_nocase ON product_variants (barcode COLLATE NOCASE)',
  'CREATE INDEX IF NOT EXISTS idx_variants_sku_nocase ON product_variants (sku COLLATE NOCASE)',
  'CREATE INDEX IF NOT EXISTS idx_product_units_barcode_nocase ON product_units (barcode COLLATE NOCASE)',
  // The last number of an automatic SKU: its prefix, then the number behind it.
  ...['products', 'product_variants'].map(
    (table) => `CREATE INDEX IF NOT EXISTS idx_${table}_sku_number ON ${table} (
      RTRIM(sku, '0123456789') COLLATE NOCASE,
      CAST(SUBSTR(sku, LENGTH(RTRIM(sku, '0123456789')) + 1) AS INTEGER)
    )`,
  ),
  // When each photo changed, without reading the photos.
  'CREATE INDEX IF NOT EXISTS idx_product_images_changed ON product_images (product_id, updated_at)',
  // The few stock-ins with an expiry date among years of sales.
  `CREATE INDEX IF NOT EXISTS idx_stock_movements_dated ON stock_movements (product_id, created_at)
    WHERE expiry_at IS NOT NULL`,
  // What moved in a period, and the few movements in it that are no sales.
  'CREATE INDEX IF NOT EXISTS idx_stock_movements_created ON stock_movements (created_at, type)',
  // Who owes what: few of all sales are open debts, and only those are in it.
  `CREATE INDEX IF NOT EXISTS idx_orders_open_debt
    ON orders (customer_id, balance_due, status, deleted_at) WHERE balance_due > 0`,
  // What members have spent, without reading their sales.
  `CREATE INDEX IF NOT EXISTS idx_orders_member_spend
    ON orders (customer_id, deleted_at, status, grand_total, refunded_amount) WHERE customer_id IS NOT NULL`,
  // The points of each customer on the list of all of them.
  'CREATE INDEX IF NOT EXISTS idx_point_ledger_customer_points ON point_ledger (customer_id, points)',
  // What came back of one line, without reading all refunds for each slice of a report.
  'CREATE INDEX IF NOT EXISTS idx_refund_items_line ON refund_items (order_item_id)',
  // The deliveries done today among years of them.
  'CREATE INDEX IF NOT EXISTS idx_orders_delivered ON orders (delivered_at) WHERE delivered_at IS NOT NULL',
  // The balance of a counter account is the sum of all its movements: read from here alone.
  `CREATE INDEX IF NOT EXISTS idx_konter_movements_sums ON konter_movements (account_id, created_at, amount)
    WHERE account_id IS NOT NULL`,
  // The tickets done today among years of them.
  'CREATE INDEX IF NOT EXISTS idx_queue_done ON queue_tickets (status, done_at)',
  // The kitchen tickets of a period, without reading all of them for each slice of a report.
  'CREATE INDEX IF NOT EXISTS idx_kitchen_tickets_sent ON kitchen_tickets (sent_at)',
  // What was played in a period.
  'CREATE INDEX IF NOT EXISTS idx_play_segments_ended ON play_segments (ended_at, started_at)',
  // The work orders that came in, were finished or were collected in a period.
  ...['created_at', 'ready_at', 'picked_up_at'].map(
    (time) => `CREATE INDEX IF NOT EXISTS idx_work_orders_${time} ON work_orders (${time})`,
  ),
  // The rentals closed in a period among years of them.
  'CREATE INDEX IF NOT EXISTS idx_rentals_closed ON rentals (status, COALESCE(returned_at, updated_at))',
  // The few sales that a deposit or old gold helped to pay, without reading the payments of the others.
  `CREATE INDEX IF NOT EXISTS idx_payments_held ON payments (order_id, method, amount)
    WHERE type = 'SALE' AND note IS NOT NULL`,
  // How one sale was paid, and the cash moved in one shift.
  'CREATE INDEX IF NOT EXISTS idx_payments_order ON payments (order_id)',
  'CREATE INDEX IF NOT EXISTS idx_shift_movements_shift ON shift_movements (shift_id)',
]
