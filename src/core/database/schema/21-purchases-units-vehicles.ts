/**
 * Holds thirteen SQL batches as plain strings that carry a shop database from schema step 21 to
 * step 33, one array element per step. Each string bundles several SQLite statements, so a runner
 * has to execute the whole string and not just its first statement. The array position carries the
 * order: index 0 is step 21 and index 12 is step 33. Later steps build on earlier ones, as steps
 * 24 and 28 add columns to the rentals table that step 21 rebuilds. The statements have no IF NOT
 * EXISTS, so running a step twice fails on a table or column that already exists.
 */
export const PURCHASES_UNITS_VEHICLES = [
  // 21: Rentals can also be lost or expired; SQLite changes a CHECK only by a rebuild
  `
    CREATE TABLE rentals_new (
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
        CHECK (status IN ('RESERVED', 'PICKED_UP', 'RETURNED', 'LATE', 'CANCELED', 'LOST', 'EXPIRED')),
      order_id TEXT REFERENCES orders (id),
      note TEXT,
      user_id TEXT REFERENCES users (id),
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );
    INSERT INTO rentals_new (
      id, customer_id, product_id, name_snapshot, qty, start_at, end_at, rental_unit, duration,
      rate, rent_amount, deposit_amount, deposit_method, late_fee_per_unit, late_fee, damage_fee,
      deposit_refunded, picked_up_at, returned_at, status, order_id, note, user_id, created_at,
      updated_at, deleted_at
    ) SELECT
      id, customer_id, product_id, name_snapshot, qty, start_at, end_at, rental_unit, duration,
      rate, rent_amount, deposit_amount, deposit_method, late_fee_per_unit, late_fee, damage_fee,
      deposit_refunded, picked_up_at, returned_at, status, order_id, note, user_id, created_at,
      updated_at, deleted_at
    FROM rentals;
    DROP TABLE rentals;
    ALTER TABLE rentals_new RENAME TO rentals;
    CREATE INDEX idx_rentals_product ON rentals (product_id, status);
    CREATE INDEX idx_rentals_open ON rentals (status, end_at);
    CREATE INDEX idx_rentals_order ON rentals (order_id);
  `,
  // 22: Expenses paid from the drawer
  `
    ALTER TABLE expenses ADD COLUMN pay_source TEXT NOT NULL DEFAULT 'OTHER';
    ALTER TABLE expenses ADD COLUMN shift_id TEXT;
    CREATE INDEX idx_expenses_shift ON expenses (shift_id);
  `,
  // 23: Rounding and split payment
  `
    ALTER TABLE orders ADD COLUMN rounding INTEGER NOT NULL DEFAULT 0;
    ALTER TABLE orders ADD COLUMN is_split INTEGER NOT NULL DEFAULT 0;
  `,
  // 24: Reminders, work-order notices and the class waiting list
  `
    CREATE TABLE session_waitlist (
      id TEXT NOT NULL PRIMARY KEY,
      session_id TEXT NOT NULL REFERENCES booking_sessions (id),
      customer_id TEXT REFERENCES customers (id),
      seats INTEGER NOT NULL DEFAULT 1 CHECK (seats > 0),
      status TEXT NOT NULL DEFAULT 'WAITING' CHECK (status IN ('WAITING', 'PROMOTED', 'REMOVED')),
      notified_at INTEGER,
      booking_id TEXT REFERENCES session_bookings (id),
      user_id TEXT REFERENCES users (id),
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );
    CREATE INDEX idx_session_waitlist ON session_waitlist (session_id, status);

    ALTER TABLE appointments ADD COLUMN reminded_for INTEGER;
    ALTER TABLE session_bookings ADD COLUMN reminded_for INTEGER;
    ALTER TABLE rentals ADD COLUMN reminded_for INTEGER;
    ALTER TABLE work_orders ADD COLUMN ready_notified_at INTEGER;
    ALTER TABLE work_orders ADD COLUMN unclaimed_notified_at INTEGER;
  `,
  // 25: Kitchen tickets
  `
    CREATE TABLE kitchen_tickets (
      id TEXT PRIMARY KEY,
      order_id TEXT NOT NULL,
      table_label TEXT,
      items TEXT NOT NULL,
      sent_at INTEGER NOT NULL
    );
    CREATE INDEX idx_kitchen_tickets_order ON kitchen_tickets (order_id, sent_at);
  `,
  // 26: Staff commission
  `
    ALTER TABLE users ADD COLUMN commission_rate INTEGER NOT NULL DEFAULT 0;
    ALTER TABLE users ADD COLUMN commission_basis TEXT NOT NULL DEFAULT 'SALES'
      CHECK (commission_basis IN ('SALES', 'SERVICE'));
    CREATE INDEX idx_orders_user ON orders (user_id, status, paid_at);
  `,
  // 27: Stock cost and expiry, kasbon limit and due date
  `
    ALTER TABLE stock_movements ADD COLUMN unit_cost INTEGER;
    ALTER TABLE stock_movements ADD COLUMN supplier TEXT;
    ALTER TABLE stock_movements ADD COLUMN expiry_at INTEGER;
    ALTER TABLE customers ADD COLUMN credit_limit INTEGER;
    ALTER TABLE orders ADD COLUMN due_at INTEGER;
    CREATE INDEX idx_orders_due ON orders (due_at);
  `,
  // 28: Delivery details and rental damage
  `
    ALTER TABLE orders ADD COLUMN delivery_courier TEXT;
    ALTER TABLE orders ADD COLUMN delivery_note TEXT;
    ALTER TABLE orders ADD COLUMN delivery_slot TEXT;
    ALTER TABLE orders ADD COLUMN delivered_by TEXT REFERENCES users (id);
    ALTER TABLE orders ADD COLUMN delivery_failed_at INTEGER;
    ALTER TABLE orders ADD COLUMN delivery_fail_reason TEXT;
    ALTER TABLE orders ADD COLUMN delivery_attempts INTEGER NOT NULL DEFAULT 0;
    ALTER TABLE rentals ADD COLUMN damage_note TEXT;
    ALTER TABLE rentals ADD COLUMN damage_photo TEXT;
    ALTER TABLE rentals ADD COLUMN debt_amount INTEGER NOT NULL DEFAULT 0;
  `,
  // 29: Farm-produce purchases
  `
    CREATE TABLE purchases (
      id TEXT NOT NULL PRIMARY KEY,
      product_id TEXT NOT NULL REFERENCES products (id),
      supplier TEXT NOT NULL DEFAULT '',
      name_snapshot TEXT NOT NULL,
      gross_qty REAL NOT NULL CHECK (gross_qty > 0),
      deduction_pct REAL NOT NULL DEFAULT 0,
      net_qty REAL NOT NULL CHECK (net_qty > 0),
      unit_cost INTEGER NOT NULL DEFAULT 0,
      total INTEGER NOT NULL DEFAULT 0,
      paid_amount INTEGER NOT NULL DEFAULT 0 CHECK (paid_amount >= 0 AND paid_amount <= total),
      user_id TEXT REFERENCES users (id),
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL
    );
    CREATE INDEX idx_purchases_supplier ON purchases (supplier, created_at);
    CREATE INDEX idx_purchases_product ON purchases (product_id, created_at);

    CREATE TABLE purchase_payments (
      id TEXT NOT NULL PRIMARY KEY,
      purchase_id TEXT NOT NULL REFERENCES purchases (id),
      amount INTEGER NOT NULL CHECK (amount > 0),
      method TEXT NOT NULL CHECK (method IN ('CASH', 'QRIS_STATIC', 'TRANSFER')),
      user_id TEXT REFERENCES users (id),
      created_at INTEGER NOT NULL
    );
    CREATE INDEX idx_purchase_payments_purchase ON purchase_payments (purchase_id);
  `,
  // 30: Delivery vehicle and driver of an order
  `
    ALTER TABLE orders ADD COLUMN vehicle_plate TEXT;
    ALTER TABLE orders ADD COLUMN driver_name TEXT;
  `,
  // 31: Target moisture of produce
  `
    ALTER TABLE products ADD COLUMN target_moisture REAL;
  `,
  // 32: Further selling units and delivery notes
  `
    CREATE TABLE product_units (
      id TEXT NOT NULL PRIMARY KEY,
      product_id TEXT NOT NULL REFERENCES products (id),
      name TEXT NOT NULL,
      factor REAL NOT NULL CHECK (factor > 0),
      price INTEGER NOT NULL DEFAULT 0 CHECK (price >= 0),
      barcode TEXT,
      allow_decimal INTEGER NOT NULL DEFAULT 0 CHECK (allow_decimal IN (0, 1)),
      is_default INTEGER NOT NULL DEFAULT 0 CHECK (is_default IN (0, 1)),
      sort INTEGER NOT NULL DEFAULT 0,
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );
    CREATE INDEX idx_product_units_product ON product_units (product_id);
    CREATE INDEX idx_product_units_barcode ON product_units (barcode);

    CREATE TABLE delivery_notes (
      id TEXT NOT NULL PRIMARY KEY,
      number TEXT NOT NULL UNIQUE,
      order_id TEXT NOT NULL REFERENCES orders (id),
      driver TEXT,
      vehicle_plate TEXT,
      note TEXT,
      issued_at INTEGER NOT NULL,
      printed_at INTEGER,
      user_id TEXT REFERENCES users (id),
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );
    CREATE UNIQUE INDEX idx_delivery_notes_order ON delivery_notes (order_id) WHERE deleted_at IS NULL;
    CREATE INDEX idx_delivery_notes_issued ON delivery_notes (issued_at);

    ALTER TABLE order_items ADD COLUMN unit_id TEXT;
    ALTER TABLE order_items ADD COLUMN unit_factor REAL NOT NULL DEFAULT 1 CHECK (unit_factor > 0);
  `,
  // 33: Vehicles and workshop work orders
  `
    CREATE TABLE vehicles (
      id TEXT NOT NULL PRIMARY KEY,
      customer_id TEXT NOT NULL REFERENCES customers (id),
      plate TEXT NOT NULL,
      plate_key TEXT NOT NULL CHECK (plate_key <> ''),
      kind TEXT NOT NULL DEFAULT 'MOTOR' CHECK (kind IN ('MOTOR', 'MOBIL')),
      brand TEXT,
      model TEXT,
      year INTEGER CHECK (year >= 1900 AND year <= 2100),
      odometer_km INTEGER CHECK (odometer_km >= 0),
      next_service_at INTEGER,
      next_service_km INTEGER CHECK (next_service_km >= 0),
      reminded_for INTEGER,
      note TEXT,
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );
    CREATE UNIQUE INDEX idx_vehicles_plate ON vehicles (plate_key) WHERE deleted_at IS NULL;
    CREATE INDEX idx_vehicles_customer ON vehicles (customer_id);
    CREATE INDEX idx_vehicles_due ON vehicles (next_service_at);

    ALTER TABLE work_orders ADD COLUMN vehicle_id TEXT REFERENCES vehicles (id);
    ALTER TABLE work_orders ADD COLUMN complaint TEXT;
    ALTER TABLE work_orders ADD COLUMN odometer_km INTEGER;
    ALTER TABLE work_orders ADD COLUMN next_service_at INTEGER;
    ALTER TABLE work_orders ADD COLUMN next_service_km INTEGER;
    CREATE INDEX idx_work_orders_vehicle ON work_orders (vehicle_id, created_at);
  `,
]
