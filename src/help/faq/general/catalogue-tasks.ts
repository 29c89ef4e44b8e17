/*
 * Supplies the how-to help for the product catalogue as static bilingual data: adding products,
 * variants and add-ons, setting prices, receiving and counting stock, choosing a cost method,
 * sorting into categories and exchanging lists with Excel. Every entry names a route, and those
 * worked from the products tab mostly share the same one, so a route does not identify an entry;
 * the slug does. Only the wholesale entry sets a feature, while the rest give just the module. The
 * entries build on each other, since stock in, stock counts and low-stock warnings all depend on
 * "Track stock" being on for the product.
 */
import type { FaqEntry } from '../../faq-entry'

/**
 * Several steps state pricing rules that must agree with the app. A promo price beats wholesale at
 * any quantity: with a promo of 9,000 and wholesale of 8,000 from 12 units, buying 12 still costs
 * 9,000 each. For cost, 10 units held at 1,000 plus 30 received at 2,000 give 1,750 by weighted
 * average, but 2,000 by last purchase price. Defaults are spelled out too: low stock at 5, expiry
 * warnings 30 days ahead, or 90 for a pharmacy. The CSV column names nama and harga_jual remain
 * untranslated in the English steps because they are literal headers.
 */
export const CATALOGUE_TASKS: readonly FaqEntry[] = [
  {
    slug: 'general-add-product',
    kind: 'task',
    module: 'general',
    title: { id: 'Cara menambah produk', en: 'How to add a product' },
    steps: {
      id: [
        'Buka tab produk (ikon kotak; namanya mengikuti jenis usaha), lalu tekan tombol + "Produk".',
        'Isi "Nama produk" dan "Harga jual". Isi juga "Harga modal" supaya laba bisa dihitung.',
        'Kalau perlu, tambahkan foto, lalu pilih "Kategori" dan "Satuan".',
        'Untuk barang yang dihitung stoknya, nyalakan "Hitung stok" dan isi "Stok awal".',
        'Tekan "Simpan". Produk langsung muncul di tab Kasir. Hanya pemilik yang bisa menambah atau mengubah produk.',
      ],
      en: [
        'Open the products tab (the box icon; it is named after your trade), then press the + "Product" button.',
        'Fill in "Product name" and "Selling price". Fill in "Cost price" too, so that profit can be worked out.',
        'If you like, add a photo, then choose a "Category" and a "Unit".',
        'For goods whose stock you count, turn on "Track stock" and fill in "Opening stock".',
        'Press "Save". The product shows in the Cashier tab at once. Only the owner can add or edit products.',
      ],
    },
    note: {
      id: 'Barang emas dan barang sewa tidak punya harga jual: isi kadar, berat dan ongkosnya, atau tarif dan jumlah unitnya.',
      en: 'Gold and goods for rent have no selling price: enter the purity, weight and making fee, or the rate and the number of units.',
    },
    route: 'products',
    keywords: 'barang dagangan menu layanan input masukkan bikin baru foto add new product item',
  },
  {
    slug: 'general-product-variants',
    kind: 'task',
    module: 'general',
    title: {
      id: 'Cara membuat varian ukuran atau rasa',
      en: 'How to add variants such as sizes or flavours',
    },
    steps: {
      id: [
        'Di tab produk, ketuk produknya, gulir ke "Varian", lalu tekan "Tambah varian".',
        'Isi "Nama varian" dan "Harga jual", lalu tekan "Simpan varian". Ulangi untuk tiap varian.',
        'Tekan "Simpan" di bawah halaman. Sebelum itu variannya belum tersimpan.',
        'Tiap varian punya harga, modal dan stok sendiri. Di tab Kasir, varian dipilih setelah produknya diketuk.',
      ],
      en: [
        'In the products tab, tap the product, scroll to "Variants", then press "Add variant".',
        'Fill in "Variant name" and "Selling price", then press "Save variant". Repeat for each variant.',
        'Press "Save" at the bottom of the page. Until then the variants are not stored.',
        'Each variant has its own price, cost and stock. In the Cashier tab you pick the variant after tapping the product.',
      ],
    },
    route: 'products',
    keywords: 'varian variasi ukuran rasa warna porsi pilihan variant size flavour colour',
  },
  {
    slug: 'general-addons',
    kind: 'task',
    module: 'general',
    title: { id: 'Cara membuat tambahan seperti topping', en: 'How to set up add-ons such as toppings' },
    steps: {
      id: [
        'Buka Menu (tab terakhir), "Tambahan", lalu tekan "Tambah grup" dan isi "Nama grup".',
        'Isi "Nama opsi" dan "Harga tambahan". Tekan "Tambah opsi" untuk pilihan berikutnya.',
        'Atur "Wajib dipilih" dan "Boleh lebih dari satu" sesuai kebutuhan, lalu tekan "Simpan".',
        'Di tab produk, ketuk produknya, pilih grup itu di "Tambahan (add-on)", lalu "Simpan". Pilihannya muncul saat produk diketuk di Kasir.',
      ],
      en: [
        'Open Menu (the last tab), "Add-ons", then press "Add group" and fill in "Group name".',
        'Fill in "Option name" and "Extra price". Press "Add option" for each further choice.',
        'Set "Must choose" and "Allow more than one" as you need, then press "Save".',
        'In the products tab, tap the product, pick the group under "Add-ons", then "Save". The choices show when the product is tapped at the cashier.',
      ],
    },
    route: 'addons',
    keywords: 'topping toping ekstra level pedas gula grup tambahan addon add-on group modifier extra',
  },
  {
    slug: 'general-change-price',
    kind: 'task',
    module: 'general',
    title: {
      id: 'Cara mengubah harga atau memasang harga promo',
      en: 'How to change a price or set a promo price',
    },
    steps: {
      id: [
        'Di tab produk, ketuk produknya, lalu ubah "Harga jual". Produk dengan varian: ubah harga tiap variannya.',
        'Untuk promo, ketuk "Harga lain" dan isi "Harga promo", lebih rendah dari harga jual.',
        'Tekan "Simpan". Transaksi yang sudah selesai tetap memakai harga lamanya.',
        'Promo berlaku sampai Anda mengosongkan "Harga promo" dan menyimpan lagi.',
      ],
      en: [
        'In the products tab, tap the product, then change "Selling price". A product with variants: change the price of each variant.',
        'For a promo, tap "Other prices" and fill in "Promo price", lower than the selling price.',
        'Press "Save". Finished sales keep their old price.',
        'The promo runs until you empty "Promo price" and save again.',
      ],
    },
    note: {
      id: 'Harga emas mengikuti harga hari ini, berat dan ongkosnya; barang sewa mengikuti tarifnya. Keduanya tidak punya harga promo.',
      en: "The price of gold follows today's rate, its weight and making fee; goods for rent follow their rate. Neither has a promo price.",
    },
    route: 'products',
    keywords: 'ganti edit harga naik turun promo coret obral change price raise sale',
  },
  {
    slug: 'general-wholesale-price',
    kind: 'task',
    module: 'general',
    feature: 'grosir',
    title: { id: 'Cara memasang harga grosir', en: 'How to set a wholesale price' },
    steps: {
      id: [
        'Di tab produk, ketuk produknya. Ketuk "Harga lain" kalau bagian itu masih tertutup.',
        'Isi "Harga grosir" per satuan dan "Minimal beli untuk grosir", lalu tekan "Simpan".',
        'Di keranjang, harga grosir berlaku sendiri begitu jumlahnya mencapai batas itu.',
        'Selama "Harga promo" terisi, harga promo yang dipakai, berapa pun jumlahnya.',
      ],
      en: [
        'In the products tab, tap the product. Tap "Other prices" if that part is still folded away.',
        'Fill in "Wholesale price" per unit and "Minimum quantity for wholesale", then press "Save".',
        'In the cart, the wholesale price applies by itself once the quantity reaches that minimum.',
        'While a "Promo price" is set, the promo price is used, whatever the quantity.',
      ],
    },
    route: 'products',
    keywords: 'grosir partai lusinan kulakan borongan banyak reseller wholesale bulk quantity price',
  },
  {
    slug: 'general-stock-in',
    kind: 'task',
    module: 'general',
    title: { id: 'Cara menambah stok saat barang datang', en: 'How to add stock when goods arrive' },
    steps: {
      id: [
        'Di tab produk, ketuk produknya, lalu "Barang masuk & hitung ulang". Tombol ini ada kalau produk tersimpan dengan "Hitung stok" menyala.',
        'Pilih variannya kalau ada. Pilih "Barang masuk" dan isi "Jumlah masuk".',
        'Kalau perlu, isi "Harga beli per satuan", "Pemasok" dan "Tanggal kedaluwarsa". Harga beli mengubah harga modal.',
        'Tekan "Simpan". Jumlahnya ditambahkan ke stok dan tercatat di "Riwayat stok".',
      ],
      en: [
        'In the products tab, tap the product, then "Stock in & recount". The button is there once the product is saved with "Track stock" on.',
        'Pick the variant if there is one. Choose "Stock in" and fill in "Quantity received".',
        'If needed, fill in "Purchase price per unit", "Supplier" and "Expiry date". The purchase price updates the cost price.',
        'Press "Save". The quantity is added to the stock and recorded under "Stock history".',
      ],
    },
    route: 'products',
    keywords:
      'stok tambah kulakan kulak belanja restok pembelian supplier restock purchase receive inventory',
  },
  {
    slug: 'general-stock-opname',
    kind: 'task',
    module: 'general',
    title: { id: 'Cara melakukan stok opname', en: 'How to do a stock count' },
    steps: {
      id: [
        'Buka Menu (tab terakhir), lalu "Stok opname". Yang tampil hanya produk dengan "Hitung stok" menyala.',
        'Hitung barang di rak dan ketik jumlah sebenarnya. Yang dibiarkan kosong tidak berubah.',
        'Periksa lagi dengan "Belum dihitung" dan "Ada selisih".',
        'Tekan "Simpan hitungan", lalu "Simpan". Stok diganti dengan hasil hitungan dan selisihnya tercatat di riwayat tiap produk.',
      ],
      en: [
        'Open Menu (the last tab), then "Stock count". Only products with "Track stock" on are listed.',
        'Count what is on the shelf and type the real number. Whatever you leave empty stays as it is.',
        'Check your work with "Not counted" and "Different".',
        'Press "Save count", then "Save". The stock is replaced by your count, and each product\'s history keeps the difference.',
      ],
    },
    route: 'stock/opname',
    keywords: 'opname so hitung cek fisik gudang rak inventaris stocktake inventory count',
  },
  {
    slug: 'general-low-stock-expiry',
    kind: 'task',
    module: 'general',
    title: {
      id: 'Cara memantau stok menipis dan barang kedaluwarsa',
      en: 'How to watch for low stock and expiring goods',
    },
    steps: {
      id: [
        'Di tab produk, ketuk produknya, nyalakan "Hitung stok", isi "Batas stok menipis", lalu "Simpan". Kalau kosong, batasnya 5.',
        'Kalau ada yang menipis atau habis, pilihan "Stok menipis" muncul di atas daftar produk. Toko emas: barang emas ikut hanya kalau batasnya diisi.',
        'Isi "Tanggal kedaluwarsa" setiap mencatat "Barang masuk".',
        'Di tab Laporan, pilih periode yang ada penjualannya. Stok yang menipis dan yang segera kedaluwarsa tampil di bawah angka utama.',
        'Peringatan mulai 30 hari sebelumnya. Ubah di Menu (tab terakhir), "Kode produk otomatis", "Peringatan kedaluwarsa (hari)".',
        'Toko obat: peringatannya per batch, mulai 90 hari sebelumnya. Ubah di bagian bawah halaman yang sama, dan lihat daftarnya di Menu, "Kedaluwarsa".',
      ],
      en: [
        'In the products tab, tap the product, turn on "Track stock", fill in "Low-stock level", then "Save". Left empty, the level is 5.',
        'When something is low or sold out, a "Low stock" choice appears above the product list. A gold shop: a gold item counts only when its level is filled in.',
        'Fill in "Expiry date" whenever you record "Stock in".',
        'In the Reports tab, choose a period that has sales. What is low and what expires soon shows below the main figures.',
        'The warning starts 30 days ahead. Change that in Menu (the last tab), "Automatic product codes", "Expiry warning (days)".',
        'A pharmacy: the warning is per batch and starts 90 days ahead. Change that lower on the same page, and see the list in Menu, "Expiry".',
      ],
    },
    route: 'reports',
    keywords: 'menipis habis minimum kadaluarsa kadaluwarsa expired basi peringatan low stock expiry alert',
  },
  {
    slug: 'general-set-cost-method',
    kind: 'task',
    module: 'general',
    title: {
      id: 'Cara memilih perhitungan harga modal',
      en: 'How to choose how the cost price is worked out',
    },
    steps: {
      id: [
        'Buka Menu (tab terakhir), "Kode produk otomatis", lalu gulir ke "Cara menghitung harga modal".',
        'Pilih "Harga beli terakhir" supaya modal mengikuti harga beli terbaru.',
        'Atau pilih "Rata-rata tertimbang" supaya harga lama dan baru dirata-rata menurut jumlah stok.',
        'Pilihan ini dipakai mulai barang masuk berikutnya yang diisi harga belinya. Laba transaksi lama tidak berubah.',
      ],
      en: [
        'Open Menu (the last tab), "Automatic product codes", then scroll to "How product cost is worked out".',
        'Choose "Last purchase price" to have the cost follow the newest purchase price.',
        'Or choose "Weighted average" to average old and new prices by the quantity in stock.',
        'The choice applies from the next stock in that has a purchase price. The profit of past sales does not change.',
      ],
    },
    route: 'settings/catalog',
    keywords: 'hpp modal pokok rata-rata harga beli metode cogs cost average method',
  },
  {
    slug: 'general-categories',
    kind: 'task',
    module: 'general',
    title: { id: 'Cara mengelompokkan produk dengan kategori', en: 'How to group products into categories' },
    steps: {
      id: [
        'Buka Menu (tab terakhir), lalu "Kategori produk".',
        'Isi "Nama kategori", lalu tekan "Tambah".',
        'Di tab produk, ketuk produknya, pilih kategorinya di "Kategori", lalu "Simpan".',
        'Kategori tampil di tab Kasir untuk menyaring produk. Menghapus kategori tidak menghapus produknya.',
      ],
      en: [
        'Open Menu (the last tab), then "Product categories".',
        'Fill in "Category name", then press "Add".',
        'In the products tab, tap the product, pick it under "Category", then "Save".',
        'Categories show in the Cashier tab to narrow the products. Deleting a category does not delete its products.',
      ],
    },
    route: 'categories',
    keywords: 'kategori kelompok golongan jenis rak etalase category categories group organise',
  },
  {
    slug: 'general-import-export',
    kind: 'task',
    module: 'general',
    title: {
      id: 'Cara mengimpor atau mengekspor produk lewat Excel',
      en: 'How to import or export products with Excel',
    },
    steps: {
      id: [
        'Buka Menu (tab terakhir), "Impor & ekspor produk", lalu tekan "Unduh template CSV". Untuk daftar yang sudah ada, tekan "Ekspor semua produk".',
        'Isi di Excel atau Google Sheets, satu produk per baris, dan hapus baris contohnya. Kolom nama dan harga_jual harus ada. Simpan sebagai CSV.',
        'Kalau Excel menaruh semuanya di satu kolom, buka lewat Data, Dari Teks/CSV, dengan titik koma sebagai pemisah.',
        'Tekan "Pilih file CSV", periksa baris yang dilewati, lalu tekan "Impor ... produk".',
        'Produk yang barcode, SKU atau namanya sudah ada diperbarui, tidak digandakan. Kolom kosong tidak mengubah data.',
      ],
      en: [
        'Open Menu (the last tab), "Import & export products", then press "Download CSV template". For your existing list, press "Export all products".',
        'Fill it in with Excel or Google Sheets, one product per row, and delete the sample rows. The nama and harga_jual columns must be there. Save as CSV.',
        'If Excel puts everything into one column, open the file through Data, From Text/CSV, with the semicolon as delimiter.',
        'Press "Choose CSV file", check any skipped rows, then press "Import ... products".',
        'Products whose barcode, SKU or name already exist are updated, not doubled. Empty cells change nothing.',
      ],
    },
    route: 'import-products',
    keywords: 'impor ekspor excel csv xlsx massal sekaligus upload unggah import export spreadsheet bulk',
  },
]
