/**
 * Holds the SQL for steps 36 to 38, one string of SQLite statements per step, for three kinds of
 * business: room rental, gold trading and timed play stations. The three steps do not refer to
 * each other's tables, but they share customers, products, orders, order_items, shifts and users,
 * which must exist before rows are written with foreign keys enforced. In each step a master table
 * feeds working rows that copy names or rates, so those rows keep their values when the master
 * changes. Much of the business logic sits in constraints, so writers must expect a failed insert
 * or update.
 */
export const KOS_GOLD_ARENA = [
  // 36: The kos edition
  `
    CREATE TABLE rooms (
      id TEXT NOT NULL PRIMARY KEY,
      name TEXT NOT NULL,
      monthly_price INTEGER NOT NULL DEFAULT 0 CHECK (monthly_price >= 0),
      facilities TEXT,
      status TEXT NOT NULL DEFAULT 'READY' CHECK (status IN ('READY', 'REPAIR')),
      sort INTEGER NOT NULL DEFAULT 0,
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );

    CREATE TABLE contracts (
      id TEXT NOT NULL PRIMARY KEY,
      customer_id TEXT NOT NULL REFERENCES customers (id),
      room_id TEXT REFERENCES rooms (id),
      subject_name TEXT NOT NULL,
      start_date INTEGER NOT NULL,
      billing_day INTEGER NOT NULL CHECK (billing_day BETWEEN 1 AND 31),
      due_days INTEGER NOT NULL DEFAULT 0 CHECK (due_days >= 0),
      prorate_first INTEGER NOT NULL DEFAULT 0 CHECK (prorate_first IN (0, 1)),
      deposit_amount INTEGER NOT NULL DEFAULT 0 CHECK (deposit_amount >= 0),
      deposit_method TEXT CHECK (deposit_method IN ('CASH', 'QRIS_STATIC', 'TRANSFER')),
      deposit_used INTEGER NOT NULL DEFAULT 0 CHECK (deposit_used >= 0),
      deposit_refunded INTEGER NOT NULL DEFAULT 0 CHECK (deposit_refunded >= 0),
      damage_amount INTEGER NOT NULL DEFAULT 0,
      id_number TEXT,
      emergency_contact TEXT,
      note TEXT,
      checkout_note TEXT,
      status TEXT NOT NULL DEFAULT 'ACTIVE' CHECK (status IN ('ACTIVE', 'ENDED')),
      ended_at INTEGER,
      user_id TEXT REFERENCES users (id),
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );
    CREATE INDEX idx_contracts_status ON contracts (status, room_id);
    CREATE INDEX idx_contracts_customer ON contracts (customer_id);
    CREATE UNIQUE INDEX idx_contracts_room_active ON contracts (room_id)
      WHERE status = 'ACTIVE' AND room_id IS NOT NULL AND deleted_at IS NULL;

    CREATE TABLE contract_rates (
      id TEXT NOT NULL PRIMARY KEY,
      contract_id TEXT NOT NULL REFERENCES contracts (id),
      effective_from INTEGER NOT NULL,
      amount INTEGER NOT NULL CHECK (amount >= 0),
      created_at INTEGER NOT NULL
    );
    CREATE INDEX idx_contract_rates ON contract_rates (contract_id, effective_from);

    CREATE TABLE bills (
      id TEXT NOT NULL PRIMARY KEY,
      contract_id TEXT NOT NULL REFERENCES contracts (id),
      customer_id TEXT REFERENCES customers (id),
      subject_name TEXT NOT NULL,
      period_key TEXT NOT NULL,
      period_start INTEGER NOT NULL,
      period_end INTEGER NOT NULL,
      due_at INTEGER NOT NULL,
      total INTEGER NOT NULL DEFAULT 0 CHECK (total >= 0),
      status TEXT NOT NULL DEFAULT 'OPEN' CHECK (status IN ('OPEN', 'VOID')),
      order_id TEXT REFERENCES orders (id),
      reminded_for INTEGER,
      note TEXT,
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER,
      CHECK (period_end > period_start)
    );
    CREATE UNIQUE INDEX idx_bills_period ON bills (contract_id, period_key);
    CREATE INDEX idx_bills_due ON bills (status, due_at);
    CREATE INDEX idx_bills_order ON bills (order_id);

    CREATE TABLE bill_lines (
      id TEXT NOT NULL PRIMARY KEY,
      bill_id TEXT NOT NULL REFERENCES bills (id),
      kind TEXT NOT NULL CHECK (kind IN ('RENT', 'CHARGE', 'DISCOUNT')),
      name TEXT NOT NULL,
      qty REAL NOT NULL DEFAULT 1 CHECK (qty > 0),
      unit TEXT,
      price INTEGER NOT NULL DEFAULT 0 CHECK (price >= 0),
      amount INTEGER NOT NULL DEFAULT 0 CHECK (amount >= 0),
      sort INTEGER NOT NULL DEFAULT 0
    );
    CREATE INDEX idx_bill_lines ON bill_lines (bill_id, sort);
  `,
  // 37: The emas edition
  `
    CREATE TABLE gold_kadars (
      id TEXT NOT NULL PRIMARY KEY,
      name TEXT NOT NULL,
      purity INTEGER NOT NULL CHECK (purity > 0 AND purity <= 1000),
      buyback_percent REAL CHECK (buyback_percent > 0 AND buyback_percent <= 100),
      sort INTEGER NOT NULL DEFAULT 0,
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );

    CREATE TABLE gold_rates (
      id TEXT NOT NULL PRIMARY KEY,
      kadar_id TEXT NOT NULL REFERENCES gold_kadars (id),
      day TEXT NOT NULL,
      sell_rate INTEGER NOT NULL CHECK (sell_rate > 0),
      buyback_rate INTEGER CHECK (buyback_rate >= 0),
      user_id TEXT REFERENCES users (id),
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL
    );
    CREATE UNIQUE INDEX idx_gold_rates_day ON gold_rates (kadar_id, day);
    CREATE INDEX idx_gold_rates_by_day ON gold_rates (day);

    CREATE TABLE gold_items (
      product_id TEXT NOT NULL PRIMARY KEY REFERENCES products (id),
      kadar_id TEXT NOT NULL REFERENCES gold_kadars (id),
      weight_mg INTEGER NOT NULL CHECK (weight_mg > 0),
      making_mode TEXT NOT NULL DEFAULT 'PER_GRAM' CHECK (making_mode IN ('PER_GRAM', 'FLAT')),
      making_fee INTEGER NOT NULL DEFAULT 0 CHECK (making_fee >= 0),
      stone_note TEXT,
      stone_price INTEGER NOT NULL DEFAULT 0 CHECK (stone_price >= 0),
      condition TEXT NOT NULL DEFAULT 'NEW' CHECK (condition IN ('NEW', 'SECOND')),
      buyback_id TEXT,
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL
    );
    CREATE INDEX idx_gold_items_kadar ON gold_items (kadar_id);

    CREATE TABLE gold_sale_lines (
      order_item_id TEXT NOT NULL PRIMARY KEY REFERENCES order_items (id),
      order_id TEXT NOT NULL REFERENCES orders (id),
      product_id TEXT REFERENCES products (id),
      code TEXT,
      kadar_id TEXT,
      kadar_name TEXT NOT NULL,
      purity INTEGER NOT NULL,
      weight_mg INTEGER NOT NULL CHECK (weight_mg > 0),
      rate INTEGER NOT NULL,
      metal_value INTEGER NOT NULL,
      making_fee INTEGER NOT NULL DEFAULT 0,
      making_discount INTEGER NOT NULL DEFAULT 0,
      stone_price INTEGER NOT NULL DEFAULT 0,
      rounding INTEGER NOT NULL DEFAULT 0,
      price INTEGER NOT NULL
    );
    CREATE INDEX idx_gold_sale_lines_order ON gold_sale_lines (order_id);
    CREATE INDEX idx_gold_sale_lines_code ON gold_sale_lines (code);

    CREATE TABLE gold_buybacks (
      id TEXT NOT NULL PRIMARY KEY,
      number TEXT NOT NULL UNIQUE,
      source TEXT NOT NULL CHECK (source IN ('OWN', 'OUTSIDE')),
      customer_id TEXT REFERENCES customers (id),
      customer_name TEXT,
      order_id TEXT REFERENCES orders (id),
      order_item_id TEXT,
      product_id TEXT REFERENCES products (id),
      description TEXT NOT NULL,
      kadar_id TEXT REFERENCES gold_kadars (id),
      kadar_name TEXT NOT NULL,
      purity INTEGER NOT NULL,
      weight_mg INTEGER NOT NULL CHECK (weight_mg > 0),
      rate INTEGER NOT NULL CHECK (rate >= 0),
      gross INTEGER NOT NULL,
      cut_percent REAL NOT NULL DEFAULT 0,
      deduction INTEGER NOT NULL DEFAULT 0,
      total INTEGER NOT NULL CHECK (total >= 0),
      method TEXT NOT NULL CHECK (method IN ('CASH', 'TRANSFER', 'TRADE')),
      cash_paid INTEGER NOT NULL DEFAULT 0 CHECK (cash_paid >= 0),
      trade_amount INTEGER NOT NULL DEFAULT 0 CHECK (trade_amount >= 0),
      trade_order_id TEXT REFERENCES orders (id),
      disposition TEXT NOT NULL CHECK (disposition IN ('SECOND', 'MELT')),
      resale_product_id TEXT REFERENCES products (id),
      note TEXT,
      shift_id TEXT REFERENCES shifts (id),
      user_id TEXT REFERENCES users (id),
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );
    CREATE INDEX idx_gold_buybacks_created ON gold_buybacks (created_at);
    CREATE INDEX idx_gold_buybacks_order ON gold_buybacks (order_id);
    CREATE INDEX idx_gold_buybacks_trade ON gold_buybacks (trade_order_id);
  `,
  // 38: The arena edition
  `
    CREATE TABLE arena_stations (
      id TEXT NOT NULL PRIMARY KEY,
      name TEXT NOT NULL,
      group_name TEXT NOT NULL DEFAULT '',
      rate INTEGER NOT NULL DEFAULT 0 CHECK (rate >= 0),
      alt_rate INTEGER CHECK (alt_rate >= 0),
      alt_kind TEXT CHECK (alt_kind IN ('HOURS', 'WEEKEND')),
      alt_from INTEGER CHECK (alt_from >= 0 AND alt_from < 1440),
      alt_to INTEGER CHECK (alt_to >= 0 AND alt_to < 1440),
      status TEXT NOT NULL DEFAULT 'READY' CHECK (status IN ('READY', 'BROKEN')),
      sort INTEGER NOT NULL DEFAULT 0,
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );
    CREATE INDEX idx_arena_stations_sort ON arena_stations (deleted_at, sort);

    CREATE TABLE arena_packages (
      id TEXT NOT NULL PRIMARY KEY,
      name TEXT NOT NULL,
      minutes INTEGER NOT NULL CHECK (minutes > 0),
      price INTEGER NOT NULL DEFAULT 0 CHECK (price >= 0),
      group_name TEXT NOT NULL DEFAULT '',
      sort INTEGER NOT NULL DEFAULT 0,
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );

    CREATE TABLE play_sessions (
      id TEXT NOT NULL PRIMARY KEY,
      station_id TEXT NOT NULL REFERENCES arena_stations (id),
      customer_id TEXT REFERENCES customers (id),
      customer_name TEXT,
      status TEXT NOT NULL
        CHECK (status IN ('RESERVED', 'RUNNING', 'PAUSED', 'STOPPED', 'PAID', 'CANCELED', 'NO_SHOW')),
      reserved_at INTEGER,
      reserved_minutes INTEGER CHECK (reserved_minutes > 0),
      started_at INTEGER,
      ended_at INTEGER,
      package_name TEXT,
      package_minutes INTEGER NOT NULL DEFAULT 0 CHECK (package_minutes >= 0),
      package_price INTEGER NOT NULL DEFAULT 0 CHECK (package_price >= 0),
      bill_step INTEGER NOT NULL DEFAULT 1 CHECK (bill_step IN (1, 15, 30, 60)),
      min_minutes INTEGER NOT NULL DEFAULT 0 CHECK (min_minutes >= 0),
      time_charge INTEGER NOT NULL DEFAULT 0,
      deposit INTEGER NOT NULL DEFAULT 0 CHECK (deposit >= 0),
      deposit_method TEXT CHECK (deposit_method IN ('CASH', 'TRANSFER')),
      deposit_refunded INTEGER NOT NULL DEFAULT 0,
      bill_id TEXT,
      order_id TEXT REFERENCES orders (id),
      note TEXT,
      user_id TEXT REFERENCES users (id),
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER,
      CHECK (ended_at >= started_at)
    );
    CREATE INDEX idx_play_sessions_status ON play_sessions (status, station_id);
    CREATE INDEX idx_play_sessions_order ON play_sessions (order_id);

    CREATE TABLE play_segments (
      id TEXT NOT NULL PRIMARY KEY,
      session_id TEXT NOT NULL REFERENCES play_sessions (id),
      station_id TEXT NOT NULL REFERENCES arena_stations (id),
      station_name TEXT NOT NULL,
      rate INTEGER NOT NULL DEFAULT 0,
      alt_rate INTEGER,
      alt_kind TEXT,
      alt_from INTEGER,
      alt_to INTEGER,
      started_at INTEGER NOT NULL,
      ended_at INTEGER,
      minutes INTEGER NOT NULL DEFAULT 0,
      charge INTEGER NOT NULL DEFAULT 0,
      CHECK (ended_at >= started_at)
    );
    CREATE INDEX idx_play_segments_session ON play_segments (session_id, started_at);
    CREATE INDEX idx_play_segments_station ON play_segments (station_id, started_at);
  `,
]
