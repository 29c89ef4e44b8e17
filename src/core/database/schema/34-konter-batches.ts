/**
 * Holds the SQL for steps 34 and 35, in that order, as two strings of several SQLite statements
 * each. Step 34 creates a ledger in which a transaction names one account, and movement rows can
 * point back to both the account and the transaction. Step 35 creates stock batches with a log of
 * quantity changes, and extends the existing products and stock_movements tables. With foreign
 * keys enforced, rows must be written parent first: account, then transaction, then movement, and
 * likewise batch before its moves. Neither string switches that enforcement on, and SQLite applies
 * it per connection.
 */
export const KONTER_BATCHES = [
  // 34: The konter ledger
  `
    CREATE TABLE konter_accounts (
      id TEXT NOT NULL PRIMARY KEY,
      name TEXT NOT NULL,
      kind TEXT NOT NULL CHECK (kind IN ('BANK', 'PPOB', 'EWALLET')),
      opening_balance INTEGER NOT NULL DEFAULT 0,
      low_balance INTEGER NOT NULL DEFAULT 0 CHECK (low_balance >= 0),
      sort INTEGER NOT NULL DEFAULT 0,
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );

    CREATE TABLE konter_txns (
      id TEXT NOT NULL PRIMARY KEY,
      number TEXT NOT NULL UNIQUE,
      type TEXT NOT NULL
        CHECK (type IN (
          'TARIK_TUNAI', 'TRANSFER', 'SETOR_TUNAI', 'PULSA', 'PAKET_DATA', 'TOKEN_PLN', 'TAGIHAN',
          'TOPUP_EWALLET'
        )),
      status TEXT NOT NULL DEFAULT 'DONE' CHECK (status IN ('DONE', 'VOID')),
      account_id TEXT NOT NULL REFERENCES konter_accounts (id),
      product_name TEXT,
      amount INTEGER NOT NULL DEFAULT 0 CHECK (amount >= 0),
      fee INTEGER NOT NULL DEFAULT 0 CHECK (fee >= 0),
      cost INTEGER NOT NULL DEFAULT 0 CHECK (cost >= 0),
      price INTEGER NOT NULL DEFAULT 0 CHECK (price >= 0),
      fee_manual INTEGER NOT NULL DEFAULT 0 CHECK (fee_manual IN (0, 1)),
      cash_delta INTEGER NOT NULL DEFAULT 0,
      saldo_delta INTEGER NOT NULL DEFAULT 0,
      profit INTEGER NOT NULL DEFAULT 0,
      destination TEXT,
      customer_name TEXT,
      customer_phone TEXT,
      ref_no TEXT,
      note TEXT,
      shift_id TEXT REFERENCES shifts (id),
      user_id TEXT REFERENCES users (id),
      voided_at INTEGER,
      voided_by TEXT REFERENCES users (id),
      void_reason TEXT,
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );
    CREATE INDEX idx_konter_txns_created ON konter_txns (created_at);
    CREATE INDEX idx_konter_txns_account ON konter_txns (account_id);

    CREATE TABLE konter_movements (
      id TEXT NOT NULL PRIMARY KEY,
      account_id TEXT REFERENCES konter_accounts (id),
      type TEXT NOT NULL CHECK (type IN ('TXN', 'VOID', 'TOPUP', 'ADJUST')),
      amount INTEGER NOT NULL,
      txn_id TEXT REFERENCES konter_txns (id),
      group_id TEXT,
      note TEXT,
      shift_id TEXT REFERENCES shifts (id),
      user_id TEXT REFERENCES users (id),
      created_at INTEGER NOT NULL
    );
    CREATE INDEX idx_konter_movements_account ON konter_movements (account_id, created_at);
    CREATE INDEX idx_konter_movements_shift ON konter_movements (shift_id);
    CREATE INDEX idx_konter_movements_txn ON konter_movements (txn_id);

    CREATE TABLE konter_fee_tiers (
      id TEXT NOT NULL PRIMARY KEY,
      type TEXT NOT NULL
        CHECK (type IN (
          'TARIK_TUNAI', 'TRANSFER', 'SETOR_TUNAI', 'PULSA', 'PAKET_DATA', 'TOKEN_PLN', 'TAGIHAN',
          'TOPUP_EWALLET'
        )),
      max_amount INTEGER CHECK (max_amount > 0),
      fee INTEGER NOT NULL DEFAULT 0 CHECK (fee >= 0),
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );
    CREATE INDEX idx_konter_fee_tiers_type ON konter_fee_tiers (type);

    CREATE TABLE konter_price_items (
      id TEXT NOT NULL PRIMARY KEY,
      type TEXT NOT NULL CHECK (type IN ('PULSA', 'PAKET_DATA', 'TOKEN_PLN', 'TAGIHAN', 'TOPUP_EWALLET')),
      name TEXT NOT NULL,
      nominal INTEGER NOT NULL DEFAULT 0 CHECK (nominal >= 0),
      cost INTEGER NOT NULL DEFAULT 0 CHECK (cost >= 0),
      price INTEGER NOT NULL DEFAULT 0 CHECK (price >= 0),
      sort INTEGER NOT NULL DEFAULT 0,
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );
    CREATE INDEX idx_konter_price_items_type ON konter_price_items (type, sort);
  `,
  // 35: Pharmacy fields and stock batches
  `
    CREATE TABLE stock_batches (
      id TEXT NOT NULL PRIMARY KEY,
      product_id TEXT NOT NULL REFERENCES products (id),
      variant_id TEXT REFERENCES product_variants (id),
      batch_no TEXT,
      expiry_at INTEGER,
      qty REAL NOT NULL DEFAULT 0 CHECK (qty >= 0),
      qty_in REAL NOT NULL DEFAULT 0,
      unit_cost INTEGER,
      supplier TEXT,
      note TEXT,
      received_at INTEGER NOT NULL,
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );
    CREATE INDEX idx_stock_batches_product ON stock_batches (product_id, variant_id, expiry_at);
    CREATE INDEX idx_stock_batches_expiry ON stock_batches (expiry_at, qty);

    CREATE TABLE batch_moves (
      id TEXT NOT NULL PRIMARY KEY,
      batch_id TEXT REFERENCES stock_batches (id),
      product_id TEXT NOT NULL REFERENCES products (id),
      variant_id TEXT REFERENCES product_variants (id),
      type TEXT NOT NULL CHECK (type IN ('IN', 'SALE', 'REFUND', 'CANCEL', 'ADJUST', 'OUT')),
      qty_delta REAL NOT NULL,
      order_item_id TEXT REFERENCES order_items (id),
      movement_id TEXT REFERENCES stock_movements (id),
      created_at INTEGER NOT NULL
    );
    CREATE INDEX idx_batch_moves_item ON batch_moves (order_item_id);
    CREATE INDEX idx_batch_moves_batch ON batch_moves (batch_id, created_at);

    ALTER TABLE products ADD COLUMN drug_class TEXT
      CHECK (drug_class IN ('BEBAS', 'BEBAS_TERBATAS', 'KERAS', 'JAMU', 'KOSMETIK', 'SUPLEMEN', 'ALKES'));
    ALTER TABLE products ADD COLUMN bpom_no TEXT;
    ALTER TABLE products ADD COLUMN ingredients TEXT;
    ALTER TABLE products ADD COLUMN track_expiry INTEGER NOT NULL DEFAULT 0;
    ALTER TABLE stock_movements ADD COLUMN reason TEXT;
    CREATE INDEX idx_stock_movements_reason ON stock_movements (reason, created_at);
  `,
]
