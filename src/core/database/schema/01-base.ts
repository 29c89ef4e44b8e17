/**
 * Holds the SQL that turns an empty file into the first whole schema. The single entry lands at
 * index 0 of `MIGRATIONS`, so running it sets `user_version` to 1, and a file already at 1 or
 * higher skips it. People and products come first, then stock, shifts and orders, and the
 * payments, refunds and expenses that point back to them. All of it is one string, sent in one
 * transaction together with its version number, so a statement that fails leaves no half of the
 * tables behind.
 */
export const BASE_SCHEMA = [
  // 1: The core that every shop has
  `
    CREATE TABLE shop_settings (
      key TEXT NOT NULL PRIMARY KEY,
      value TEXT NOT NULL
    );

    CREATE TABLE sequences (
      name TEXT NOT NULL PRIMARY KEY,
      value INTEGER NOT NULL DEFAULT 0
    );

    CREATE TABLE users (
      id TEXT NOT NULL PRIMARY KEY,
      name TEXT NOT NULL,
      role TEXT NOT NULL CHECK (role IN ('OWNER', 'CASHIER')),
      pin_hash TEXT NOT NULL,
      pin_salt TEXT NOT NULL,
      is_active INTEGER NOT NULL DEFAULT 1,
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );

    CREATE TABLE categories (
      id TEXT NOT NULL PRIMARY KEY,
      name TEXT NOT NULL,
      sort INTEGER NOT NULL DEFAULT 0,
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );

    CREATE TABLE products (
      id TEXT NOT NULL PRIMARY KEY,
      category_id TEXT REFERENCES categories (id),
      name TEXT NOT NULL,
      sku TEXT,
      barcode TEXT,
      unit TEXT NOT NULL DEFAULT 'pcs',
      price INTEGER NOT NULL DEFAULT 0,
      cost_price INTEGER,
      discount_price INTEGER,
      grosir_price INTEGER,
      grosir_min_qty REAL,
      track_stock INTEGER NOT NULL DEFAULT 0,
      stock REAL NOT NULL DEFAULT 0,
      reorder_point REAL,
      image_path TEXT,
      notes TEXT,
      status INTEGER NOT NULL DEFAULT 1 CHECK (status IN (0, 1)),
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );
    CREATE INDEX idx_products_category ON products (category_id);
    CREATE INDEX idx_products_barcode ON products (barcode);
    CREATE INDEX idx_products_sku ON products (sku);

    CREATE TABLE stock_movements (
      id TEXT NOT NULL PRIMARY KEY,
      product_id TEXT NOT NULL REFERENCES products (id),
      type TEXT NOT NULL CHECK (type IN ('SALE', 'IN', 'ADJUST', 'CANCEL', 'REFUND')),
      qty_delta REAL NOT NULL,
      ref_id TEXT,
      note TEXT,
      user_id TEXT REFERENCES users (id),
      created_at INTEGER NOT NULL
    );
    CREATE INDEX idx_stock_movements_product ON stock_movements (product_id, created_at);

    CREATE TABLE customers (
      id TEXT NOT NULL PRIMARY KEY,
      name TEXT NOT NULL,
      phone TEXT,
      address TEXT,
      notes TEXT,
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );

    CREATE TABLE shifts (
      id TEXT NOT NULL PRIMARY KEY,
      status TEXT NOT NULL CHECK (status IN ('OPEN', 'CLOSED')),
      opened_by TEXT NOT NULL REFERENCES users (id),
      opened_at INTEGER NOT NULL,
      opening_balance INTEGER NOT NULL DEFAULT 0,
      closed_by TEXT REFERENCES users (id),
      closed_at INTEGER,
      cash_sales INTEGER,
      non_cash_sales INTEGER,
      expected_cash INTEGER,
      counted_cash INTEGER,
      variance INTEGER,
      notes TEXT
    );
    CREATE UNIQUE INDEX idx_shifts_one_open ON shifts (status) WHERE status = 'OPEN';

    CREATE TABLE shift_movements (
      id TEXT NOT NULL PRIMARY KEY,
      shift_id TEXT NOT NULL REFERENCES shifts (id),
      type TEXT NOT NULL CHECK (type IN ('PAY_IN', 'PAY_OUT')),
      amount INTEGER NOT NULL CHECK (amount >= 0),
      reason TEXT,
      user_id TEXT REFERENCES users (id),
      created_at INTEGER NOT NULL
    );

    CREATE TABLE orders (
      id TEXT NOT NULL PRIMARY KEY,
      number TEXT UNIQUE,
      status TEXT NOT NULL CHECK (status IN ('HELD', 'PAID', 'CANCELED')),
      customer_id TEXT REFERENCES customers (id),
      user_id TEXT REFERENCES users (id),
      shift_id TEXT REFERENCES shifts (id),
      table_label TEXT,
      subtotal INTEGER NOT NULL DEFAULT 0,
      discount_type TEXT CHECK (discount_type IN ('AMOUNT', 'PERCENT')),
      discount_value REAL,
      discount INTEGER NOT NULL DEFAULT 0,
      tax_rate REAL NOT NULL DEFAULT 0,
      service_charge_rate REAL NOT NULL DEFAULT 0,
      tax_inclusive INTEGER NOT NULL DEFAULT 0,
      service_charge_taxable INTEGER NOT NULL DEFAULT 1,
      tax INTEGER NOT NULL DEFAULT 0,
      service_charge INTEGER NOT NULL DEFAULT 0,
      grand_total INTEGER NOT NULL DEFAULT 0,
      payment_method TEXT CHECK (payment_method IN ('CASH', 'QRIS_STATIC', 'TRANSFER', 'KASBON')),
      paid_amount INTEGER NOT NULL DEFAULT 0,
      balance_due INTEGER NOT NULL DEFAULT 0,
      cash_received INTEGER,
      change_amount INTEGER NOT NULL DEFAULT 0,
      refunded_amount INTEGER NOT NULL DEFAULT 0,
      refund_status TEXT CHECK (refund_status IN ('PARTIAL', 'FULL')),
      note TEXT,
      paid_at INTEGER,
      canceled_at INTEGER,
      cancel_reason TEXT,
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );
    CREATE INDEX idx_orders_paid ON orders (status, paid_at);
    CREATE INDEX idx_orders_created ON orders (created_at);
    CREATE INDEX idx_orders_customer ON orders (customer_id);
    CREATE INDEX idx_orders_shift ON orders (shift_id);

    CREATE TABLE order_items (
      id TEXT NOT NULL PRIMARY KEY,
      order_id TEXT NOT NULL REFERENCES orders (id),
      product_id TEXT REFERENCES products (id),
      name_snapshot TEXT NOT NULL,
      unit_snapshot TEXT,
      price_snapshot INTEGER NOT NULL,
      cost_snapshot INTEGER,
      qty REAL NOT NULL CHECK (qty > 0),
      line_discount INTEGER NOT NULL DEFAULT 0,
      total INTEGER NOT NULL,
      refunded_qty REAL NOT NULL DEFAULT 0,
      notes TEXT
    );
    CREATE INDEX idx_order_items_order ON order_items (order_id);
    CREATE INDEX idx_order_items_product ON order_items (product_id);

    CREATE TABLE payments (
      id TEXT NOT NULL PRIMARY KEY,
      type TEXT NOT NULL CHECK (type IN ('SALE', 'KASBON_PAYMENT', 'REFUND')),
      method TEXT NOT NULL CHECK (method IN ('CASH', 'QRIS_STATIC', 'TRANSFER', 'OTHER')),
      amount INTEGER NOT NULL,
      order_id TEXT REFERENCES orders (id),
      customer_id TEXT REFERENCES customers (id),
      shift_id TEXT REFERENCES shifts (id),
      user_id TEXT REFERENCES users (id),
      note TEXT,
      created_at INTEGER NOT NULL
    );
    CREATE INDEX idx_payments_created ON payments (created_at);
    CREATE INDEX idx_payments_customer ON payments (customer_id);
    CREATE INDEX idx_payments_shift ON payments (shift_id);

    CREATE TABLE refunds (
      id TEXT NOT NULL PRIMARY KEY,
      number TEXT NOT NULL UNIQUE,
      order_id TEXT NOT NULL REFERENCES orders (id),
      method TEXT NOT NULL CHECK (method IN ('CASH', 'TRANSFER', 'OTHER')),
      amount INTEGER NOT NULL,
      restock INTEGER NOT NULL DEFAULT 1,
      reason TEXT,
      shift_id TEXT REFERENCES shifts (id),
      user_id TEXT REFERENCES users (id),
      created_at INTEGER NOT NULL
    );
    CREATE INDEX idx_refunds_order ON refunds (order_id);

    CREATE TABLE refund_items (
      id TEXT NOT NULL PRIMARY KEY,
      refund_id TEXT NOT NULL REFERENCES refunds (id),
      order_item_id TEXT NOT NULL REFERENCES order_items (id),
      qty REAL NOT NULL CHECK (qty > 0),
      amount INTEGER NOT NULL
    );

    CREATE TABLE expenses (
      id TEXT NOT NULL PRIMARY KEY,
      name TEXT NOT NULL,
      category TEXT NOT NULL
        CHECK (category IN ('SUPPLIES', 'RENT', 'SALARIES', 'UTILITIES', 'MARKETING', 'OTHER')),
      amount INTEGER NOT NULL CHECK (amount >= 0),
      notes TEXT,
      spent_at INTEGER NOT NULL,
      user_id TEXT REFERENCES users (id),
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );
    CREATE INDEX idx_expenses_spent ON expenses (spent_at);
  `,
]
