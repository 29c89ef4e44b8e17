/**
 * Carries a shop from version 9 to 20 in eleven steps, adding what service, repair, delivery and
 * class businesses record. Tickets, appointments, work orders, container loans and class bookings
 * share one pattern: each row has its own status and an `order_id` that stays NULL until a sale is
 * tied to it. The steps build on earlier ones: they refer to `product_variants` from step 4, and
 * step 20 extends the loans table of step 14. The first entry sits at index 9 of `MIGRATIONS`, so
 * the numbers hold only while the lists before it keep their nine entries.
 */
export const SERVICES_CONTAINERS_TABLES = [
  // 10: Service duration and serving staff
  `
    ALTER TABLE products ADD COLUMN duration_min INTEGER CHECK (duration_min > 0);
    ALTER TABLE orders ADD COLUMN staff_name TEXT;
    CREATE INDEX idx_orders_staff ON orders (status, staff_name, paid_at);
  `,
  // 11: Queue tickets
  `
    CREATE TABLE queue_tickets (
      id TEXT NOT NULL PRIMARY KEY,
      queue_no INTEGER NOT NULL,
      customer_name TEXT,
      product_id TEXT REFERENCES products (id),
      variant_id TEXT REFERENCES product_variants (id),
      service_name TEXT NOT NULL,
      price INTEGER NOT NULL DEFAULT 0,
      staff_name TEXT,
      note TEXT,
      status TEXT NOT NULL DEFAULT 'WAITING'
        CHECK (status IN ('WAITING', 'IN_SERVICE', 'DONE', 'CANCELED')),
      started_at INTEGER,
      done_at INTEGER,
      order_id TEXT REFERENCES orders (id),
      user_id TEXT REFERENCES users (id),
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );
    CREATE INDEX idx_queue_open ON queue_tickets (status, created_at);
    CREATE INDEX idx_queue_order ON queue_tickets (order_id);
  `,
  // 12: Appointments
  `
    CREATE TABLE appointments (
      id TEXT NOT NULL PRIMARY KEY,
      customer_id TEXT REFERENCES customers (id),
      product_id TEXT REFERENCES products (id),
      variant_id TEXT REFERENCES product_variants (id),
      service_name TEXT NOT NULL,
      price INTEGER NOT NULL DEFAULT 0,
      start_at INTEGER NOT NULL,
      end_at INTEGER NOT NULL,
      status TEXT NOT NULL DEFAULT 'BOOKED' CHECK (status IN ('BOOKED', 'DONE', 'CANCELED', 'NO_SHOW')),
      staff_name TEXT,
      deposit INTEGER NOT NULL DEFAULT 0,
      deposit_method TEXT CHECK (deposit_method IN ('CASH', 'TRANSFER')),
      deposit_refunded INTEGER NOT NULL DEFAULT 0,
      note TEXT,
      order_id TEXT REFERENCES orders (id),
      user_id TEXT REFERENCES users (id),
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER,
      CHECK (end_at > start_at)
    );
    CREATE INDEX idx_appointments_day ON appointments (start_at, status);
    CREATE INDEX idx_appointments_order ON appointments (order_id);
  `,
  // 13: Work orders
  `
    CREATE TABLE work_orders (
      id TEXT NOT NULL PRIMARY KEY,
      number TEXT NOT NULL UNIQUE,
      customer_id TEXT REFERENCES customers (id),
      status TEXT NOT NULL DEFAULT 'RECEIVED'
        CHECK (status IN ('RECEIVED', 'IN_PROGRESS', 'READY', 'PICKED_UP', 'CANCELED')),
      promised_at INTEGER,
      deposit INTEGER NOT NULL DEFAULT 0,
      deposit_method TEXT CHECK (deposit_method IN ('CASH', 'TRANSFER')),
      deposit_refunded INTEGER NOT NULL DEFAULT 0,
      note TEXT,
      staff_name TEXT,
      order_id TEXT REFERENCES orders (id),
      ready_at INTEGER,
      picked_up_at INTEGER,
      user_id TEXT REFERENCES users (id),
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );
    CREATE INDEX idx_work_orders_open ON work_orders (status, promised_at);
    CREATE INDEX idx_work_orders_order ON work_orders (order_id);

    CREATE TABLE work_order_items (
      id TEXT NOT NULL PRIMARY KEY,
      work_order_id TEXT NOT NULL REFERENCES work_orders (id),
      product_id TEXT REFERENCES products (id),
      variant_id TEXT REFERENCES product_variants (id),
      name_snapshot TEXT NOT NULL,
      unit_snapshot TEXT,
      price INTEGER NOT NULL DEFAULT 0,
      cost_snapshot INTEGER,
      qty REAL NOT NULL CHECK (qty > 0),
      note TEXT,
      sort INTEGER NOT NULL DEFAULT 0
    );
    CREATE INDEX idx_work_order_items ON work_order_items (work_order_id, sort);
  `,
  // 14: Returnable containers, container loans and delivery state
  `
    CREATE TABLE container_loans (
      id TEXT NOT NULL PRIMARY KEY,
      customer_id TEXT NOT NULL REFERENCES customers (id),
      product_id TEXT NOT NULL REFERENCES products (id),
      name_snapshot TEXT NOT NULL,
      qty_out INTEGER NOT NULL CHECK (qty_out > 0),
      qty_returned INTEGER NOT NULL DEFAULT 0 CHECK (qty_returned >= 0 AND qty_returned <= qty_out),
      deposit_amount INTEGER NOT NULL DEFAULT 0,
      deposit_method TEXT CHECK (deposit_method IN ('CASH', 'QRIS_STATIC', 'TRANSFER')),
      deposit_refunded INTEGER NOT NULL DEFAULT 0,
      order_id TEXT REFERENCES orders (id),
      returned_at INTEGER,
      note TEXT,
      user_id TEXT REFERENCES users (id),
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );
    CREATE INDEX idx_container_loans_customer ON container_loans (customer_id, product_id, created_at);
    CREATE INDEX idx_container_loans_order ON container_loans (order_id);

    ALTER TABLE products ADD COLUMN returnable INTEGER NOT NULL DEFAULT 0 CHECK (returnable IN (0, 1));
    ALTER TABLE products ADD COLUMN container_deposit INTEGER NOT NULL DEFAULT 0;
    ALTER TABLE products ADD COLUMN empty_stock REAL NOT NULL DEFAULT 0;
    ALTER TABLE order_items ADD COLUMN container_mode TEXT CHECK (container_mode IN ('SWAP', 'NEW'));
    ALTER TABLE orders ADD COLUMN delivery_status TEXT CHECK (delivery_status IN ('PENDING', 'DELIVERED'));
    ALTER TABLE orders ADD COLUMN delivery_address TEXT;
    ALTER TABLE orders ADD COLUMN delivered_at INTEGER;
    CREATE INDEX idx_orders_delivery ON orders (delivery_status, paid_at);
  `,
  // 15: Add-on quantities
  `
    ALTER TABLE addon_groups ADD COLUMN allow_qty INTEGER NOT NULL DEFAULT 0;
  `,
  // 16: Dining tables
  `
    CREATE TABLE dining_tables (
      id TEXT NOT NULL PRIMARY KEY,
      name TEXT NOT NULL,
      seats INTEGER NOT NULL DEFAULT 2 CHECK (seats > 0),
      is_active INTEGER NOT NULL DEFAULT 1,
      sort INTEGER NOT NULL DEFAULT 0,
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );
    CREATE INDEX idx_dining_tables_sort ON dining_tables (deleted_at, sort);
  `,
  // 17: Pickup board state
  `
    ALTER TABLE orders ADD COLUMN pickup_status TEXT CHECK (pickup_status IN ('WAITING', 'READY', 'DONE'));
    CREATE INDEX idx_orders_pickup ON orders (pickup_status, created_at);
  `,
  // 18: Class sessions and their bookings
  `
    CREATE TABLE booking_sessions (
      id TEXT NOT NULL PRIMARY KEY,
      product_id TEXT REFERENCES products (id),
      variant_id TEXT REFERENCES product_variants (id),
      service_name TEXT NOT NULL,
      price INTEGER NOT NULL DEFAULT 0,
      start_at INTEGER NOT NULL,
      end_at INTEGER NOT NULL,
      capacity INTEGER NOT NULL CHECK (capacity > 0),
      staff_name TEXT,
      note TEXT,
      status TEXT NOT NULL DEFAULT 'OPEN' CHECK (status IN ('OPEN', 'CANCELED')),
      user_id TEXT REFERENCES users (id),
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER,
      CHECK (end_at > start_at)
    );
    CREATE INDEX idx_booking_sessions_day ON booking_sessions (start_at, status);

    CREATE TABLE session_bookings (
      id TEXT NOT NULL PRIMARY KEY,
      session_id TEXT NOT NULL REFERENCES booking_sessions (id),
      customer_id TEXT REFERENCES customers (id),
      seats INTEGER NOT NULL DEFAULT 1 CHECK (seats > 0),
      status TEXT NOT NULL DEFAULT 'BOOKED' CHECK (status IN ('BOOKED', 'DONE', 'CANCELED', 'NO_SHOW')),
      note TEXT,
      order_id TEXT REFERENCES orders (id),
      user_id TEXT REFERENCES users (id),
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      deleted_at INTEGER
    );
    CREATE INDEX idx_session_bookings_session ON session_bookings (session_id, status);
    CREATE INDEX idx_session_bookings_order ON session_bookings (order_id);
  `,
  // 19: Class seats and schedule of a service product
  `
    ALTER TABLE products ADD COLUMN session_seats INTEGER CHECK (session_seats > 0);
    ALTER TABLE products ADD COLUMN session_schedule TEXT;
  `,
  // 20: Lost containers
  `
    ALTER TABLE container_loans ADD COLUMN lost_qty INTEGER NOT NULL DEFAULT 0 CHECK (lost_qty >= 0);
    ALTER TABLE container_loans ADD COLUMN deposit_forfeited INTEGER NOT NULL DEFAULT 0
      CHECK (deposit_forfeited >= 0);
    ALTER TABLE container_loans ADD COLUMN lost_at INTEGER;
  `,
]
