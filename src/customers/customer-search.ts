/** On the columns of `customers`, with the pattern as the first parameter. */
export const MATCHES_SEARCH =
  'customers.deleted_at IS NULL AND (customers.name LIKE ?1 OR customers.phone LIKE ?1)'
