/*
 * Supplies bilingual how-to guides for a shop that buys harvests from farmers by weight and sells
 * them on, covering commodity setup, weighing, moisture deductions, debts, advances, drawer cash,
 * reports, delivery notes and stock corrections. The content is static data with no functions:
 * each entry pairs Indonesian and English text under `id` and `en`, and carries fields that sort
 * it by kind, module and feature. `faq-rental-agen-devuveruv.ts` spreads the list into a larger
 * one, so the order here carries over there. The guides lean on each other, since a purchase saved
 * with part payment creates the debt that the later payment guides settle.
 */
import type { FaqEntry } from '../faq-entry'

/**
 * Keep `id` and `en` steps matched one to one, and change figures in both. Button names are plain
 * text, so a renamed label must be edited here by hand. The moisture example works out as 6 ÷ 86 =
 * 6.98%, leaving 930.2 of 1000 kg. The advance guide relies on its order: for a harvest worth 500
 * with 100 advanced, 100 leaves the drawer first, "Paid now" is 400, and the remaining 100 is
 * cleared as "Transfer". The drawer then loses 500 if the 400 is cash; clearing the 100 as "Cash"
 * would make it 600.
 */
export const DEVUVERUV_TASKS: readonly FaqEntry[] = [
  {
    slug: 'devuveruv-set-up-commodity',
    kind: 'task',
    module: 'devuveruv',
    feature: 'purchase',
    route: 'products',
    title: { id: 'Cara menambah komoditas', en: 'How to add a commodity' },
    steps: {
      id: [
        'Buka tab Komoditas, lalu tekan tombol tambah "Produk".',
        'Isi "Nama produk" dan "Harga jual", dengan "Satuan" kg.',
        'Pastikan "Hitung stok" menyala. Isi "Stok awal" kalau gudang sudah berisi.',
        'Tekan "Simpan". Komoditas itu bisa dipilih di Menu > "Beli dari petani".',
      ],
      en: [
        'Open the Commodities tab, then press the add button "Product".',
        'Fill in "Product name" and "Selling price", with kg as the "Unit".',
        'Make sure "Track stock" is on. Fill in "Opening stock" if you already hold some.',
        'Press "Save". The commodity can be chosen in Menu > "Buy from a farmer".',
      ],
    },
    note: {
      id: 'Pembelian selalu ditimbang dalam kg. Satuan gram, ons, kwintal dan ton dihitung sendiri; pada satuan lain, tiap kg menambah stok 1.',
      en: 'Purchases are always weighed in kg. The units gram, ons, kwintal and ton are converted by themselves; with any other unit, each kg adds 1 to the stock.',
    },
    keywords: 'komoditas gabah padi beras jagung kopi hasil panen tambah',
  },
  {
    slug: 'devuveruv-buy-from-farmer',
    kind: 'task',
    module: 'devuveruv',
    feature: 'purchase',
    route: 'stock/purchase',
    title: { id: 'Cara mencatat pembelian dari petani', en: 'How to record a purchase from a farmer' },
    steps: {
      id: [
        'Buka Menu > "Beli dari petani". Halaman ini hanya ada untuk pemilik.',
        'Pilih "Komoditas", lalu isi "Nama petani".',
        'Isi "Berat kotor (kg)", "Potongan (%)" kalau ada, dan "Harga beli per kg".',
        'Periksa "Berat bersih" dan "Bayar ke petani", lalu pilih "Tunai" atau "Transfer".',
        'Tekan "Simpan pembelian · ...". Tekan "Beli lagi" untuk timbangan berikutnya.',
      ],
      en: [
        'Open Menu > "Buy from a farmer". Only the owner has this page.',
        'Choose the "Commodity", then fill in "Farmer name".',
        'Fill in "Gross weight (kg)", any "Deduction (%)", and "Buying price per kg".',
        'Check "Net weight" and "Pay the farmer", then choose "Cash" or "Transfer".',
        'Press "Save purchase · ...". Press "Buy again" for the next load.',
      ],
    },
    note: {
      id: 'Yang dibayar dan masuk stok adalah berat bersih. Periksa dulu angkanya: pembelian yang tersimpan tidak bisa diubah.',
      en: 'What you pay for and stock is the net weight. Check the figures first: a saved purchase cannot be changed.',
    },
    keywords: 'beli petani timbang panen gabah kulakan setor pengepul tengkulak purchase',
  },
  {
    slug: 'devuveruv-moisture-deduction',
    kind: 'task',
    module: 'devuveruv',
    feature: 'purchase',
    route: 'stock/purchase',
    title: {
      id: 'Cara menghitung potongan kadar air dan kotoran',
      en: 'How to work out the deduction for moisture and dirt',
    },
    steps: {
      id: [
        'Buka Menu > "Beli dari petani", pilih "Komoditas", lalu isi "Berat kotor (kg)".',
        'Isi "Kadar air standar (%)", misalnya 14. Angka ini diingat untuk komoditas itu.',
        'Isi "Kadar air terukur (%)", dan "Kotoran (%)" kalau ada. "Potongan (%)" terisi sendiri.',
        'Isi "Harga beli per kg", periksa "Susut", lalu tekan "Simpan pembelian · ...".',
      ],
      en: [
        'Open Menu > "Buy from a farmer", choose the "Commodity", then fill in "Gross weight (kg)".',
        'Fill in "Standard moisture (%)", for example 14. It is remembered for that commodity.',
        'Fill in "Measured moisture (%)", and "Dirt (%)" if any. "Deduction (%)" fills itself in.',
        'Fill in "Buying price per kg", check "Shrinkage", then press "Save purchase · ...".',
      ],
    },
    note: {
      id: 'Contoh: terukur 20 dan standar 14 memberi (20 − 14) ÷ (100 − 14) = 6,98%. Dari 1000 kg, berat bersihnya 930,2 kg.',
      en: 'Example: 20 measured against a standard of 14 gives (20 − 14) ÷ (100 − 14) = 6.98%. Of 1000 kg, the net weight is 930.2 kg.',
    },
    keywords: 'kadar air ka rafaksi refaksi potongan susut basah kotoran hampa',
  },
  {
    slug: 'devuveruv-pay-now-or-owe',
    kind: 'task',
    module: 'devuveruv',
    feature: 'purchase',
    route: 'stock/purchase',
    title: { id: 'Cara membayar petani sebagian atau nanti', en: 'How to pay a farmer in part or later' },
    steps: {
      id: [
        'Buka Menu > "Beli dari petani", lalu isi "Nama petani", berat, dan harganya.',
        'Isi "Dibayar sekarang" dengan uang yang Anda serahkan, atau 0 kalau belum membayar.',
        'Periksa "Sisa utang ke petani", lalu pilih "Tunai" atau "Transfer".',
        'Tekan "Simpan pembelian · ...". Sisanya tercatat di Menu > "Utang ke petani".',
      ],
      en: [
        'Open Menu > "Buy from a farmer", then fill in "Farmer name", the weight and the price.',
        'Fill in "Paid now" with the money you hand over, or 0 if you pay nothing yet.',
        'Check "Still owed to the farmer", then choose "Cash" or "Transfer".',
        'Press "Save purchase · ...". The rest is recorded in Menu > "Owed to farmers".',
      ],
    },
    note: {
      id: '"Dibayar sekarang" yang dibiarkan kosong berarti lunas, bukan belum dibayar.',
      en: '"Paid now" left empty means paid in full, not unpaid.',
    },
    keywords: 'utang hutang bon tempo sebagian bayar nanti petani',
  },
  {
    slug: 'devuveruv-advance',
    kind: 'task',
    module: 'devuveruv',
    feature: 'purchase',
    route: 'shift',
    title: { id: 'Cara mencatat panjar untuk petani', en: 'How to record an advance to a farmer' },
    steps: {
      id: [
        'Saat memberi panjar, buka Menu > "Tutup kasir", tekan "Uang keluar", lalu isi jumlahnya dan nama petaninya.',
        'Saat panennya datang, buka Menu > "Beli dari petani" dan isi "Dibayar sekarang" dengan sisanya saja, tanpa panjar.',
        'Buka Menu > "Utang ke petani", ketuk namanya, isi "Jumlah dibayar" dengan panjarnya, pilih "Transfer", lalu tekan "Bayar petani".',
      ],
      en: [
        'When you give the advance, open Menu > "Close shift", press "Cash out", then fill in the amount and the farmer\'s name.',
        'When the harvest comes, open Menu > "Buy from a farmer" and fill in "Paid now" with the rest only, without the advance.',
        'Open Menu > "Owed to farmers", tap the name, fill in "Amount paid" with the advance, choose "Transfer", then press "Pay the farmer".',
      ],
    },
    note: {
      id: 'Panjarnya sudah keluar dari laci. Dengan "Tunai" ia terhitung dua kali.',
      en: 'The advance has left the drawer already. As "Cash" it would count twice.',
    },
    keywords: 'panjar uang muka dp pinjaman petani advance',
  },
  {
    slug: 'devuveruv-pay-farmer-debt',
    kind: 'task',
    module: 'devuveruv',
    feature: 'purchase',
    route: 'stock/farmers',
    title: { id: 'Cara melunasi utang ke petani', en: 'How to pay what you owe a farmer' },
    steps: {
      id: [
        'Buka Menu > "Utang ke petani", lalu ketuk nama petaninya.',
        'Isi "Jumlah dibayar", atau tekan "Bayar semua".',
        'Pilih "Tunai" atau "Transfer".',
        'Tekan "Bayar petani". Petani yang sudah lunas keluar dari daftar.',
      ],
      en: [
        'Open Menu > "Owed to farmers", then tap the farmer\'s name.',
        'Fill in "Amount paid", or press "Pay all".',
        'Choose "Cash" or "Transfer".',
        'Press "Pay the farmer". A farmer who is paid off leaves the list.',
      ],
    },
    note: {
      id: 'Pembayaran menutup pembelian yang paling lama lebih dulu. Selama masih ada utang, "Kirim rekap ke petani" membagikan rinciannya.',
      en: 'A payment settles the oldest purchase first. While something is owed, "Send statement to farmer" shares the details.',
    },
    keywords: 'bayar lunas cicil angsur utang hutang petani rekap debt',
  },
  {
    slug: 'devuveruv-cash-drawer',
    kind: 'task',
    module: 'devuveruv',
    feature: 'purchase',
    route: 'shift',
    title: {
      id: 'Cara mencatat uang untuk petani di laci kasir',
      en: 'How to have payments to farmers counted in the drawer',
    },
    steps: {
      id: [
        'Sebelum membeli, buka Menu > "Tutup kasir", isi "Uang awal di laci", lalu tekan "Buka kasir".',
        'Pilih "Tunai" saat menyimpan pembelian atau membayar utang ke petani.',
        'Buka lagi Menu > "Tutup kasir". Pembayarannya tampil di "Uang masuk / keluar" sebagai "Bayar petani".',
        'Di akhir hari, cocokkan isi laci dengan "Uang di laci seharusnya".',
      ],
      en: [
        'Before buying, open Menu > "Close shift", fill in "Starting cash in drawer", then press "Open shift".',
        'Choose "Cash" when you save a purchase or pay a farmer what you owe.',
        'Open Menu > "Close shift" again. The payment shows under "Cash in / out" as "Paid to a farmer".',
        'At the end of the day, compare the drawer with "Cash expected in drawer".',
      ],
    },
    note: {
      id: 'Jangan catat pembayaran itu lagi sebagai pengeluaran atau uang keluar, supaya tidak terhitung dua kali.',
      en: 'Do not record that payment again as an expense or as cash out, or it counts twice.',
    },
    keywords: 'laci kas tunai modal shift uang keluar bayar petani',
  },
  {
    slug: 'devuveruv-purchases-report',
    kind: 'task',
    module: 'devuveruv',
    feature: 'purchase',
    route: 'reports',
    title: {
      id: 'Cara melihat laporan pembelian dari petani',
      en: 'How to see the report of purchases from farmers',
    },
    steps: {
      id: [
        'Buka Menu > "Semua laporan", lalu ketuk "Pembelian dari petani".',
        'Pilih periodenya di bagian atas.',
        'Baca "Total pembelian", "Berat bersih", "Susut", dan "Harga rata-rata".',
        'Gulir ke "Per komoditas" dan "Per petani" untuk rinciannya.',
      ],
      en: [
        'Open Menu > "All reports", then tap "Purchases from farmers".',
        'Choose the period at the top.',
        'Read "Total bought", "Net weight", "Shrinkage" and "Average price".',
        'Scroll to "Per commodity" and "Per farmer" for the details.',
      ],
    },
    keywords: 'laporan rekap pembelian petani tonase susut margin untung report',
  },
  {
    slug: 'devuveruv-delivery-note',
    kind: 'task',
    module: 'devuveruv',
    feature: 'deliveryNote',
    route: 'transactions',
    title: { id: 'Cara membuat surat jalan', en: 'How to make a delivery note' },
    steps: {
      id: [
        'Selesaikan penjualannya di tab Kasir, dengan pembelinya dipilih sebagai pelanggan.',
        'Buka tab Transaksi, ketuk penjualan itu, lalu tekan "Surat jalan".',
        'Isi "Nomor kendaraan" dan "Nama sopir".',
        'Tekan "Cetak surat jalan", atau bagikan dari layar yang sama.',
      ],
      en: [
        'Finish the sale on the Cashier tab, with the buyer chosen as the customer.',
        'Open the Transactions tab, tap that sale, then press "Delivery note".',
        'Fill in "Vehicle plate" and "Driver name".',
        'Press "Print delivery note", or share it from the same screen.',
      ],
    },
    note: {
      id: 'Surat jalan memakai nomor penjualannya, selalu berbahasa Indonesia, dan tidak memuat harga.',
      en: "A delivery note carries its sale's number, is always in Indonesian, and shows no prices.",
    },
    keywords: 'surat jalan sj kirim truk sopir supir plat muatan pabrik',
  },
  {
    slug: 'devuveruv-delivery-note-buyer-address',
    kind: 'task',
    module: 'devuveruv',
    feature: 'deliveryNote',
    route: 'customers',
    title: {
      id: 'Cara menampilkan alamat pembeli di surat jalan',
      en: "How to put the buyer's address on a delivery note",
    },
    steps: {
      id: [
        'Buka Menu > "Pelanggan & kasbon", lalu ketuk pembelinya atau tambahkan yang baru.',
        'Isi "Alamat" dan "No. HP", lalu tekan "Simpan pelanggan".',
        'Pilih pelanggan itu di keranjang saat menjual. Surat jalannya lalu memuat "Kepada", "Alamat", dan "Telp".',
      ],
      en: [
        'Open Menu > "Customers & credit", then tap the buyer or add a new one.',
        'Fill in "Address" and "Phone", then press "Save customer".',
        'Choose that customer in the cart when you sell. The delivery note then shows "Kepada", "Alamat" and "Telp".',
      ],
    },
    keywords: 'alamat tujuan pembeli penerima gudang pabrik surat jalan',
  },
  {
    slug: 'devuveruv-adjust-stock-after-sale',
    kind: 'task',
    module: 'devuveruv',
    feature: 'purchase',
    route: 'products',
    title: {
      id: 'Cara membetulkan stok yang susut setelah dijual',
      en: 'How to correct stock that shrank after a sale',
    },
    steps: {
      id: [
        'Timbang sisa komoditas di gudang.',
        'Buka tab Komoditas, ketuk komoditasnya, lalu tekan "Barang masuk & hitung ulang".',
        'Pilih "Hitung ulang", lalu isi "Jumlah sebenarnya di rak" dan alasannya di "Catatan".',
        'Tekan "Simpan". Selisihnya tercatat di "Riwayat stok" sebagai "Koreksi".',
      ],
      en: [
        'Weigh what is left of the commodity in your store.',
        'Open the Commodities tab, tap the commodity, then press "Stock in & recount".',
        'Choose "Recount", then fill in "Actual quantity on the shelf" and the reason under "Note".',
        'Press "Save". The difference is recorded under "Stock history" as a "Correction".',
      ],
    },
    note: {
      id: 'Koreksi hanya mengubah stok. Penjualan, pembelian, dan utang ke petani tetap seperti semula.',
      en: 'A correction only changes the stock. Sales, purchases and what you owe farmers stay as they were.',
    },
    keywords: 'susut kering jemur selisih timbang stok gudang koreksi opname',
  },
]
