/**
 * Wording for product import: notices about extra, unknown and skipped columns or products, and
 * names for duration, rental and returnable container fields. Each entry puts Indonesian first and
 * English second. The braces `{columns}` and `{count}` mark where a value goes, so both languages
 * must keep the same placeholder when a text is reworded.
 */
export const importColumns = {
  'polish.import.editionColumns': ['Kolom tambahan edisi ini: {columns}.', 'Extra columns of this edition: {columns}.'],
  'polish.import.ignored': ['Kolom ini tidak dikenal dan diabaikan: {columns}', 'Unknown columns, ignored: {columns}'],
  'polish.import.containerVariants': ['{count} produk tidak dijadikan kemasan kembali karena punya varian.', '{count} products were not made returnable because they have variants.'],
  'polish.field.durationMin': ['Durasi (menit)', 'Duration (minutes)'],
  'polish.field.rentalUnit': ['Satuan sewa', 'Rental unit'],
  'polish.field.rentalStock': ['Jumlah unit sewa', 'Units for rent'],
  'polish.field.rentalDeposit': ['Deposit', 'Deposit'],
  'polish.field.rentalLateFee': ['Denda telat per unit', 'Late fee per unit'],
  'polish.field.returnable': ['Kemasan kembali', 'Returnable container'],
  'polish.field.containerDeposit': ['Jaminan kemasan', 'Container deposit'],
  'polish.field.emptyStock': ['Stok kosong', 'Empties in stock'],
} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
