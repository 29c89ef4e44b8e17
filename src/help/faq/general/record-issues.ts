/*
 * Answers questions about records that look wrong or will not go through: hidden reports,
 * duplicate products and customers, a refused kasbon, a sale that cannot be canceled, profit that
 * looks too high, and imports or products that fail to save. Several answers are keyed by the
 * exact message the user sees, followed by its cause and the way out. Others explain that the app
 * is behaving as intended, such as what a cashier may not open. Some rules are also told in the
 * selling and past-sale answers, among them the owner PIN for returns and kasbon being barred from
 * split payment, so a changed rule must be updated in both places.
 */
import type { FaqEntry } from '../../faq-entry'

/**
 * Duplicates cannot be merged, so order protects the data: note the extra product's stock before
 * deleting it, then recount the kept one; 5 kept plus 3 noted becomes 8. Customer points likewise
 * move before deletion, and a customer in debt must wait. Kasbon example: with a 500,000 limit and
 * 450,000 owed, a 100,000 sale reaches 550,000 and is refused; receiving 60,000 first brings it to
 * 490,000. Profit keeps the cost at sale time, so 7,000 entered later leaves an old 10,000 sale at
 * 10,000 profit. The headings nama and harga_jual stay untranslated because the CSV needs them,
 * and 8.99E+12 has lost a barcode's remaining digits.
 */
export const RECORD_ISSUES: readonly FaqEntry[] = [
  {
    slug: 'general-issue-cashier-cannot-see',
    kind: 'issue',
    module: 'general',
    title: {
      id: 'Kasir tidak bisa melihat laporan atau pengaturan',
      en: 'A cashier cannot see reports or settings',
    },
    steps: {
      id: [
        'Ini memang aturannya. Laporan, harga modal, pengaturan, cadangan dan mengubah produk hanya untuk pemilik.',
        'Kasir bisa berjualan, melayani pelanggan dan kasbon, mencatat pengeluaran, serta buka dan tutup kasir. Retur dan pembatalan perlu PIN pemilik.',
        'Lihat siapa yang sedang masuk di kartu paling atas tab Menu.',
        'Untuk masuk sebagai pemilik, buka Menu (tab terakhir), "Kunci aplikasi", lalu masukkan PIN pemilik.',
      ],
      en: [
        'This is intended. Reports, cost prices, settings, backups and editing products are for the owner only.',
        'A cashier can sell, handle customers and kasbon, record expenses, and open and close shifts. Returns and cancelling need the owner PIN.',
        'See who is signed in on the card at the top of the Menu tab.',
        'To sign in as the owner, open Menu (the last tab), "Lock app", then enter the owner PIN.',
      ],
    },
    route: 'settings/staff',
    keywords: 'karyawan pegawai akses hak menu hilang laporan owner staff permission role missing hidden',
  },
  {
    slug: 'general-issue-duplicate-product',
    kind: 'issue',
    module: 'general',
    title: { id: 'Ada produk yang dobel', en: 'A product is in the list twice' },
    steps: {
      id: [
        'Cari namanya di tab produk dan tentukan mana yang dipakai terus. Dua produk tidak bisa digabung.',
        'Buka yang dobel, catat stok dan kodenya, lalu tekan "Hapus produk" dan "Hapus". Riwayat penjualannya tetap ada.',
        'Di produk yang dipakai, betulkan stoknya lewat "Barang masuk & hitung ulang", lalu "Hitung ulang".',
        'Dobel setelah impor: nama atau kodenya di file berbeda. Lain kali mulai dari file "Ekspor semua produk".',
      ],
      en: [
        'Search for its name in the products tab and decide which one to keep. Two products cannot be merged.',
        'Open the extra one, note its stock and codes, then press "Delete product" and "Delete". Its past sales stay.',
        'On the one you keep, correct the stock with "Stock in & recount", then "Recount".',
        'Doubled after an import: its name or code was different in the file. Next time start from the "Export all products" file.',
      ],
    },
    route: 'products',
    keywords: 'dobel double ganda kembar duplikat gabung barang duplicate twice merge',
  },
  {
    slug: 'general-issue-duplicate-customer',
    kind: 'issue',
    module: 'general',
    title: { id: 'Ada pelanggan yang dobel', en: 'A customer is in the list twice' },
    steps: {
      id: [
        'Buka Menu (tab terakhir), "Pelanggan & kasbon", cari namanya, dan tentukan mana yang dipakai terus. Dua pelanggan tidak bisa digabung.',
        'Kalau ada poin, pindahkan dengan "Sesuaikan poin": kurangi di yang satu, tambahkan di yang lain.',
        'Buka yang dobel, tekan "Hapus pelanggan", lalu "Hapus". Riwayat transaksinya tetap tersimpan.',
        '"Pelanggan masih punya utang": ubah dulu namanya supaya tidak terpilih lagi, dan hapus setelah utangnya lunas.',
      ],
      en: [
        'Open Menu (the last tab), "Customers & credit", search for the name, and decide which one to keep. Two customers cannot be merged.',
        'If there are points, move them with "Adjust points": remove them from one and add them to the other.',
        'Open the extra one, press "Delete customer", then "Delete". Their past sales stay.',
        '"This customer still owes money": rename them for now so that nobody picks them again, and delete them once the debt is paid.',
      ],
    },
    route: 'customers',
    keywords: 'dobel double ganda kembar duplikat gabung langganan duplicate twice merge',
  },
  {
    slug: 'general-issue-kasbon-refused',
    kind: 'issue',
    module: 'general',
    title: {
      id: 'Muncul "Kasbon ditolak" atau kasbon tidak bisa diselesaikan',
      en: 'It says "Kasbon refused" or a kasbon sale cannot be finished',
    },
    steps: {
      id: [
        '"Pilih pelanggan untuk kasbon": tekan "Pilih pelanggan". Kasbon selalu perlu nama.',
        '"Kasbon ditolak": utangnya akan melewati batas. Terima dulu sebagian pembayarannya, atau pakai cara bayar lain.',
        'Untuk menaikkan batas, buka pelanggannya di Menu (tab terakhir), "Pelanggan & kasbon", ubah "Batas kasbon", lalu "Simpan pelanggan".',
        'Untuk semua pelanggan: di Menu, "QRIS & rekening", ubah "Batas kasbon pelanggan" ke "Beri peringatan" atau "Tidak dicek".',
        'Pilihan "Kasbon" tidak bisa diketuk: matikan "Bayar campur".',
      ],
      en: [
        '"Choose a customer for pay later": press "Choose customer". Kasbon always needs a name.',
        '"Kasbon refused": the debt would pass the limit. Receive a payment from them first, or use another payment method.',
        'To raise the limit, open the customer in Menu (the last tab), "Customers & credit", change "Kasbon limit", then "Save customer".',
        'For all customers: in Menu, "QRIS & bank accounts", set "Customer credit limit" to "Warn" or "Not checked".',
        '"Pay later" takes no tap: turn off "Split payment".',
      ],
    },
    route: 'settings/payments',
    keywords: 'kasbon utang hutang bon limit batas plafon ditolak credit refused debt',
  },
  {
    slug: 'general-issue-cannot-cancel',
    kind: 'issue',
    module: 'general',
    title: {
      id: 'Transaksi bertuliskan "Tidak bisa dibatalkan"',
      en: 'A sale says "This sale can\'t be canceled"',
    },
    steps: {
      id: [
        'Transaksi tidak bisa dibatalkan kalau sudah ada retur, pembayaran kasbon atau kemasan yang kembali, atau kalau ikut dibayar dengan DP, deposit, atau jaminan.',
        'Sebagai gantinya, tekan "Retur barang", lalu "Semua" untuk barang yang tersisa.',
        'Tekan "Retur ..." dan masukkan PIN pemilik. Sisa utang dikurangi dulu, selebihnya dikembalikan ke pembeli.',
        '"PIN salah": retur dan pembatalan hanya menerima PIN pemilik, bukan PIN kasir.',
        'Toko emas: transaksi dengan tukar tambah juga tidak bisa dibatalkan. Barang yang sudah dibeli kembali tidak bisa dibatalkan atau diretur.',
      ],
      en: [
        'A sale cannot be canceled once it has a return, a kasbon payment or containers that came back, or if a deposit helped to pay it.',
        'Instead, press "Return items", then "All" for the items that are left.',
        'Press "Refund ..." and enter the owner PIN. Any debt is lowered first, and the rest goes back to the buyer.',
        '"Wrong PIN": returns and cancelling only take the owner PIN, not a cashier\'s.',
        'A gold shop: a sale with a trade-in cannot be canceled either. A piece that was bought back can be neither canceled nor returned.',
      ],
    },
    route: 'transactions',
    keywords: 'batal void hapus transaksi tombol gagal cancel blocked cannot sale',
  },
  {
    slug: 'general-issue-profit-too-high',
    kind: 'issue',
    module: 'general',
    title: { id: 'Laba di laporan terlalu besar', en: 'The profit in the report is too high' },
    steps: {
      id: [
        '"... barang yang terjual belum punya harga modal": isi "Harga modal" produk itu di tab produk, juga di tiap variannya.',
        'Laba memakai modal saat barang terjual. Modal yang baru diisi hanya berlaku untuk penjualan berikutnya.',
        '"Barang manual" tidak punya modal, jadi seluruh harganya terhitung laba. Jadikan produk kalau sering dijual.',
        'Catat sewa, gaji dan listrik di Menu (tab terakhir), "Pengeluaran", lalu lihat "Laba bersih", bukan "Laba kotor".',
      ],
      en: [
        '"... items sold have no cost price": fill in "Cost price" for those products in the products tab, and for each variant.',
        'Profit uses the cost at the time of sale. A cost entered now only counts for later sales.',
        'A "Custom item" has no cost, so its whole price counts as profit. Make it a product if you sell it often.',
        'Record rent, salaries and electricity in Menu (the last tab), "Expenses", then read "Net profit", not "Gross profit".',
      ],
    },
    route: 'reports',
    keywords: 'laba untung keuntungan hpp modal margin salah kebesaran profit cost wrong',
  },
  {
    slug: 'general-issue-import-skipped',
    kind: 'issue',
    module: 'general',
    title: {
      id: 'Impor produk gagal atau ada baris yang dilewati',
      en: 'The product import fails or skips rows',
    },
    steps: {
      id: [
        '"File tidak bisa dibaca": simpan dari Excel sebagai CSV, bukan .xlsx.',
        'Kolom nama atau harga_jual tidak ditemukan: tekan "Unduh template CSV" dan pakai judul kolomnya di baris pertama.',
        '"... baris dilewati karena ada yang salah": betulkan baris dan kolom yang disebut. Tulis harga dan stok sebagai angka, dan barcode lengkap, bukan 8,99E+12.',
        '"... baris dilewati karena barcode atau SKU sudah dipakai produk lain": beri tiap produk kodenya sendiri.',
        'Pilih lagi file yang sudah dibetulkan. Produk yang tadi sudah masuk diperbarui, tidak digandakan.',
      ],
      en: [
        '"The file could not be read": save it from Excel as CSV, not as .xlsx.',
        'The nama or harga_jual column is not found: press "Download CSV template" and use its headings in the first row.',
        '"... rows skipped because something is wrong": correct the rows and columns it names. Write prices and stock as numbers, and barcodes in full, not as 8.99E+12.',
        '"... rows skipped because the barcode or SKU belongs to another product": give each product its own code.',
        'Choose the corrected file again. Products that already came in are updated, not doubled.',
      ],
    },
    route: 'import-products',
    keywords: 'impor import excel csv xlsx gagal error kolom upload skipped failed rows',
  },
  {
    slug: 'general-issue-product-save-error',
    kind: 'issue',
    module: 'general',
    title: { id: 'Produk tidak bisa disimpan', en: 'A product cannot be saved' },
    steps: {
      id: [
        '"Wajib diisi": cari kolom bertanda merah. Nama dan harga jual tidak boleh kosong.',
        '"SKU ini sudah dipakai produk lain": ganti atau kosongkan kodenya; begitu juga barcode. Cari kode itu di tab produk untuk melihat pemakainya.',
        '"Harga promo harus lebih rendah dari harga jual": turunkan atau kosongkan "Harga promo".',
        '"Harga modal lebih tinggi dari harga jual": ini hanya peringatan, seperti harga Rp 0. Kalau memang benar, tekan "Simpan" lagi.',
      ],
      en: [
        '"Required": look for the field marked in red. The name and the selling price cannot be empty.',
        '"Another product already uses this SKU": change or empty the code; the same goes for a barcode. Search the products tab for it to see which.',
        '"The promo price must be lower than the selling price": lower or empty "Promo price".',
        '"The cost is higher than the selling price": this is only a warning, like a price of Rp 0. If it is right, press "Save" again.',
      ],
    },
    route: 'products',
    keywords: 'simpan gagal error merah barang sku barcode save failed duplicate invalid',
  },
]
