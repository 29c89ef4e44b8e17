/*
 * Supplies the how-to answers for everyday shop work as static data, from adding a customer
 * through shifts and expenses to reports and tax. These entries carry the kind task, and their
 * steps are one procedure to follow from first to last, whereas troubleshooting steps are often
 * separate causes to check. Title and steps exist in Indonesian and English, while the route and
 * the keyword string are shared by both. No code runs beyond building the array at load time, and
 * the type-only import disappears from the emitted JavaScript.
 */
import type { FaqEntry } from '../../faq-entry'

/**
 * Step order matters because later steps rely on earlier ones: membership is switched on before
 * its rates are filled in, and a shift is opened before it is closed. The last expense step
 * prevents counting a cost twice. Say goods cost Rp 50.000 and sell for Rp 70.000: gross profit is
 * already Rp 20.000, and recording the purchase as an expense too would show a net of minus Rp
 * 30.000, while "Cash out" leaves it at Rp 20.000. Keywords hold spellings and synonyms missing
 * from the titles, such as omset beside omzet, so keep them when rewording.
 */
export const SHOP_TASKS: readonly FaqEntry[] = [
  {
    slug: 'general-add-customer',
    kind: 'task',
    module: 'general',
    title: { id: 'Cara menambah pelanggan', en: 'How to add a customer' },
    steps: {
      id: [
        'Buka Menu (tab terakhir), "Pelanggan & kasbon", lalu tekan tombol + "Pelanggan".',
        'Isi "Nama". Isi juga "No. HP" supaya bisa dikirimi pesan WhatsApp.',
        'Tekan "Simpan pelanggan".',
        'Saat berjualan: di keranjang ketuk "Tambah pelanggan", lalu pilih namanya, atau isi "Nama" dan tekan "Tambah & pilih".',
      ],
      en: [
        'Open Menu (the last tab), "Customers & credit", then press the + "Customer" button.',
        'Fill in "Name". Add the "Phone" too, so that you can message them on WhatsApp.',
        'Press "Save customer".',
        'While selling: in the cart tap "Add customer", then pick their name, or fill in "Name" and press "Add & choose".',
      ],
    },
    route: 'customers',
    keywords: 'detail pelanggan langganan pembeli konsumen kontak nomor customer details client contact',
  },
  {
    slug: 'general-membership',
    kind: 'task',
    module: 'general',
    title: { id: 'Cara memakai member dan poin', en: 'How to use membership and points' },
    steps: {
      id: [
        'Buka Menu (tab terakhir), "Aturan poin & member", lalu nyalakan "Nyalakan membership".',
        'Isi "Setiap belanja Rp ... dapat 1 poin" dan "1 poin = potongan Rp ...", lalu tekan "Simpan aturan poin".',
        'Untuk diskon member, ketuk "Jenis membership", lalu isi "Jenis baru" dan tekan "Tambah", atau tekan "Buat contoh: Silver, Gold, Platinum".',
        'Saat berjualan, pilih pembelinya lewat "Tambah pelanggan" di keranjang. Diskon dan poinnya dihitung sendiri; kasbon tidak mendapat poin.',
        'Untuk menukar poin, pilih jumlah poin atau "Pakai semua" di halaman pembayaran.',
      ],
      en: [
        'Open Menu (the last tab), "Points & member rules", then switch on "Turn on membership".',
        'Fill in "Every Rp ... spent earns 1 point" and "1 point = Rp ... off", then press "Save points rules".',
        'For member discounts, tap "Membership types", then fill in "New type" and press "Add", or press "Create samples: Silver, Gold, Platinum".',
        'When selling, choose the buyer with "Add customer" in the cart. Discount and points are worked out for you; kasbon earns no points.',
        'To spend points, choose a number of points or "Use all" on the payment page.',
      ],
    },
    route: 'settings/membership',
    keywords: 'membership & poin member loyalitas langganan hadiah tingkat points loyalty reward tier',
  },
  {
    slug: 'general-shift',
    kind: 'task',
    module: 'general',
    title: { id: 'Cara buka dan tutup kasir', en: 'How to open and close a shift' },
    steps: {
      id: [
        'Sebelum berjualan, buka Menu (tab terakhir), "Tutup kasir". Isi "Uang awal di laci", lalu tekan "Buka kasir".',
        'Uang laci yang bukan penjualan: tekan "Uang masuk" atau "Uang keluar", isi "Jumlah" dan "Keterangan", lalu "Simpan".',
        'Di akhir hari, tekan "Tutup kasir" di halaman yang sama, hitung uang di laci, dan isi "Uang yang dihitung".',
        'Tekan "Tutup kasir", lalu sekali lagi untuk memastikan. Hasilnya, pas, lebih atau kurang, tersimpan di "Riwayat shift".',
      ],
      en: [
        'Before you start selling, open Menu (the last tab), "Close shift". Fill in "Starting cash in drawer", then press "Open shift".',
        'Drawer money that is not a sale: press "Cash in" or "Cash out", fill in "Amount" and "Reason", then "Save".',
        'At the end of the day, press "Close shift" on the same page, count the drawer and fill in "Cash counted".',
        'Press "Close shift", then once more to confirm. The result, balanced, over or short, is kept under "Shift history".',
      ],
    },
    route: 'shift',
    keywords: 'shift sif laci kas modal awal setoran closing tutup buku drawer float till',
  },
  {
    slug: 'general-expenses',
    kind: 'task',
    module: 'general',
    title: { id: 'Cara mencatat pengeluaran', en: 'How to record an expense' },
    steps: {
      id: [
        'Buka Menu (tab terakhir), "Pengeluaran", lalu tekan tombol + "Pengeluaran".',
        'Isi "Untuk apa?" dan "Jumlah".',
        'Pilih "Kategori": "Belanja stok", "Sewa", "Gaji", "Listrik & air", "Promosi" atau "Lainnya".',
        'Di "Dibayar dari", pilih "Uang laci" kalau uangnya diambil dari laci, atau "Lainnya" kalau bukan.',
        'Periksa "Tanggal", lalu tekan "Simpan". Pengeluaran mengurangi "Laba bersih" di laporan.',
        'Belanja barang yang punya "Harga modal" sudah mengurangi laba saat terjual. Supaya tidak dua kali, catat sebagai "Uang keluar" di Menu, "Tutup kasir".',
      ],
      en: [
        'Open Menu (the last tab), "Expenses", then press the + "Expense" button.',
        'Fill in "What for?" and "Amount".',
        'Choose a "Category": "Stock & supplies", "Rent", "Salaries", "Utilities", "Marketing" or "Other".',
        'Under "Paid from", choose "Cash drawer" if the money came out of the drawer, or "Other" if not.',
        'Check the "Date", then press "Save". Expenses lower the "Net profit" in reports.',
        'Goods with a "Cost price" already lower profit when sold. So that buying them does not count twice, record it as "Cash out" in Menu, "Close shift".',
      ],
    },
    route: 'expenses',
    keywords: 'catat biaya operasional belanja beban ongkos bayar record expense cost spending bills',
  },
  {
    slug: 'general-read-reports',
    kind: 'task',
    module: 'general',
    title: { id: 'Cara melihat omzet dan laba', en: 'How to see sales and profit' },
    steps: {
      id: [
        'Buka tab Laporan. Tab ini hanya ada untuk pemilik.',
        'Pilih "Hari ini", "7 hari", "Bulan ini", "Bulan lalu", "Semua" atau "Pilih tanggal".',
        '"Omzet" adalah nilai penjualan, termasuk kasbon. "Laba kotor" sudah dikurangi modal barang, dan "Laba bersih" juga dikurangi pengeluaran.',
        'Di "Bagikan laporan", pilih "Ringkasan (WhatsApp)", "Laporan PDF" atau "Daftar transaksi (Excel)".',
        'Untuk laporan yang lebih rinci, ketuk "Semua laporan" di bagian atas.',
      ],
      en: [
        'Open the Reports tab. Only the owner has this tab.',
        'Choose "Today", "7 days", "This month", "Last month", "All time" or "Pick dates".',
        '"Sales" is what you sold, kasbon included. "Gross profit" takes off the cost of the goods, and "Net profit" the expenses too.',
        'Under "Share report", choose "Summary (WhatsApp)", "PDF report" or "Sales list (Excel)".',
        'For reports in more detail, tap "All reports" at the top.',
      ],
    },
    route: 'reports',
    keywords:
      'omset untung keuntungan rugi rekap pendapatan harian bulanan pembukuan terlaris report revenue profit income',
  },
  {
    slug: 'general-tax-service-rounding',
    kind: 'task',
    module: 'general',
    title: {
      id: 'Cara mengatur pajak, biaya layanan dan pembulatan',
      en: 'How to set tax, service charge and cash rounding',
    },
    steps: {
      id: [
        'Buka Menu (tab terakhir), lalu "Pajak & biaya layanan".',
        'Nyalakan "Pakai PPN" dan isi "Persen PPN". Kalau perlu, nyalakan "Biaya layanan" dan isi persennya.',
        'Kalau harga jual Anda sudah memuat keduanya, nyalakan "Harga sudah termasuk pajak" supaya total tidak bertambah.',
        'Di "Pembulatan tunai", pilih "Tanpa", Rp 100, Rp 500 atau Rp 1.000.',
        'Tekan "Simpan". Transaksi yang sudah selesai tidak berubah.',
      ],
      en: [
        'Open Menu (the last tab), then "Tax & service charge".',
        'Turn on "Charge VAT" and fill in "VAT percent". If needed, turn on "Service charge" and enter its percent.',
        'If your prices already contain them, turn on "Prices already include tax" so that nothing is added to the total.',
        'Under "Cash rounding", choose "Off", Rp 100, Rp 500 or Rp 1.000.',
        'Press "Save". Finished sales do not change.',
      ],
    },
    route: 'settings/tax',
    keywords: 'pajak ppn pb1 pbjt servis bulatkan receh tax vat service charge rounding',
  },
]
