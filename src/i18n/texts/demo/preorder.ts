/**
 * Wording for adding the sample bakery and catering menu, before and after. The body states that
 * there are two pre-orders as plain words, while the closing message is given its counts through
 * {products} and {records}, so only the latter follows the real numbers.
 */
export const preorderDemo = {
  'preorder.demoConfirmBody': ['Menambahkan menu contoh toko kue dan katering (kue, nasi kotak, dan snack box dengan varian), pelanggan, dan dua pesanan yang belum diambil, satu di antaranya dengan DP. Tidak bisa dibatalkan selain dengan memulihkan cadangan.', 'Adds a sample bakery and catering menu (cakes, rice boxes and snack boxes with variants), customers and two pre-orders not yet picked up, one of them with a DP. It can only be undone by restoring a backup.'],
  'preorder.demoDone': ['Selesai: {products} produk dan {records} pesanan contoh.', 'Done: {products} products and {records} sample pre-orders.'],
} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
