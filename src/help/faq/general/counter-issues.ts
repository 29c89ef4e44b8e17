/*
 * Holds troubleshooting answers for problems met at the counter: printers and receipts, stock
 * figures, totals, cash rounding and refused coupons. Like a lookup table, it has no logic of its
 * own; an entry starts from a symptom and its steps lead through likely causes to the setting or
 * action that resolves them. Many steps open with a quoted app message or a visible sign followed
 * by a colon, so a reader can jump to the matching case instead of working from the top. Keywords
 * mix everyday Indonesian complaints with English terms in one space-separated string shared by
 * both languages.
 */
import type { FaqEntry } from '../../faq-entry'

/**
 * Quoted messages must match the app's text in both languages, or readers cannot find their case.
 * Some steps depend on earlier ones: the total entry ends with "the same tax page", which its
 * second step names, so reordering breaks the reference. The silent-printer entry also cites
 * another guide by title, as plain text the compiler cannot check. The rounding figures use a dot
 * for thousands and nearest-step rounding: with a step of 500, 12.200 is 200 above 12.000 and 300
 * below 12.500, so it drops; 12.300 is 200 below 12.500, so it rises. Recalculate both results if
 * the step changes.
 */
export const COUNTER_ISSUES: readonly FaqEntry[] = [
  {
    slug: 'general-issue-printer-silent',
    kind: 'issue',
    module: 'general',
    title: { id: 'Printer tidak mau mencetak', en: 'The printer does not print' },
    steps: {
      id: [
        'Pastikan printer menyala, baterainya terisi, kertasnya ada dan tutupnya rapat. Kertas keluar polos: balik gulungannya.',
        '"Belum ada printer": ikuti "Cara menyambungkan printer struk".',
        '"Tidak bisa terhubung ke printer": nyalakan Bluetooth, dekatkan printer, dan putuskan dari HP atau aplikasi lain.',
        '"Gagal mengirim struk ke printer": matikan printer, nyalakan lagi, lalu cetak ulang.',
        'Masih diam: sebagai pemilik, buka Menu (tab terakhir), "Printer & struk", pilih lagi printernya lewat "Pilih printer", lalu tekan "Cetak percobaan".',
      ],
      en: [
        'Make sure the printer is on, charged, has paper and is closed properly. Paper comes out blank: turn the roll over.',
        '"No printer yet": follow "How to connect a receipt printer".',
        '"Couldn\'t connect to the printer": turn Bluetooth on, bring the printer closer, and disconnect it from other phones or apps.',
        '"Couldn\'t send the receipt to the printer": turn the printer off and on, then print again.',
        'Still nothing: as the owner, open Menu (the last tab), "Printer & receipt", pick the printer again with "Choose printer", then press "Test print".',
      ],
    },
    note: {
      id: 'Transaksinya sudah tersimpan walau struk tidak keluar. Sementara itu, kirim struk lewat WhatsApp atau cetak nanti dari tab Transaksi.',
      en: 'The sale is saved even when no receipt comes out. Meanwhile, send the receipt on WhatsApp or print it later from the Transactions tab.',
    },
    route: 'settings/printer',
    keywords: 'printer macet mati error gagal ngeprint print konek bluetooth struk nota offline stuck',
  },
  {
    slug: 'general-issue-printer-not-listed',
    kind: 'issue',
    module: 'general',
    title: { id: 'Printer tidak muncul di daftar', en: 'The printer is not in the list' },
    steps: {
      id: [
        'Nyalakan printer dan Bluetooth, lalu pasangkan dulu di pengaturan Bluetooth HP. Kodenya biasanya 0000 atau 1234.',
        '"Tidak ada perangkat Bluetooth yang dipasangkan": tekan "Pilih printer" lagi dan pilih printernya di jendela browser, jangan ditutup.',
        '"Izin Bluetooth ditolak": di pengaturan HP, beri Chrome izin perangkat di sekitar, lalu coba lagi.',
        '"Cetak lewat Bluetooth hanya ada di Chrome 138 ke atas": perbarui Chrome. Di iPhone dan iPad struk hanya bisa dibagikan.',
        'Kalau harus ganti browser, cadangkan dulu lalu pulihkan di sana. Data toko tidak ikut pindah sendiri.',
      ],
      en: [
        "Turn on the printer and Bluetooth, then pair it in the phone's Bluetooth settings first. The code is usually 0000 or 1234.",
        '"No paired Bluetooth devices": press "Choose printer" again and pick the printer in the browser\'s window instead of closing it.',
        '"Bluetooth permission was denied": in the phone\'s settings, give Chrome the nearby devices permission, then try again.',
        '"Bluetooth printing only works in Chrome 138 or later": update Chrome. On an iPhone or iPad, receipts can only be shared.',
        "If you have to change browsers, back up first and restore there. The shop's data does not move by itself.",
      ],
    },
    route: 'settings/printer',
    keywords:
      'printer bluetooth terdeteksi ketemu kebaca pairing izin iphone missing found detected permission',
  },
  {
    slug: 'general-issue-receipt-layout-wrong',
    kind: 'issue',
    module: 'general',
    title: { id: 'Struk terpotong, berantakan atau pudar', en: 'The receipt is cut off, jumbled or faint' },
    steps: {
      id: [
        'Baris terpotong atau terlalu sempit: di Menu (tab terakhir), "Printer & struk", samakan "Lebar kertas" dengan kertas Anda, 58 mm atau 80 mm.',
        'Kolom tidak lurus: di "Tampilan struk", ubah "Ukuran huruf" ke "Biasa". Tidak semua printer punya huruf kecil.',
        'Huruf acak atau blok hitam di atas: matikan "Cetak logo di struk", lalu matikan dan nyalakan printer.',
        'Tulisan pudar: isi baterai printer atau ganti kertasnya. Periksa hasilnya dengan "Cetak percobaan".',
      ],
      en: [
        'Lines cut off or too narrow: in Menu (the last tab), "Printer & receipt", match "Paper width" to your paper, 58 mm or 80 mm.',
        'Columns out of line: in "Receipt layout", set "Text size" to "Normal". Not every printer has the small type.',
        'Random characters or a black block at the top: turn off "Print the logo on receipts", then turn the printer off and on.',
        'Faint print: charge the printer or change the paper. Check the result with "Test print".',
      ],
    },
    route: 'settings/printer',
    keywords: 'struk nota kepotong miring acak buram pudar kertas 58 80 garbled cut faint',
  },
  {
    slug: 'general-issue-product-sold-out',
    kind: 'issue',
    module: 'general',
    title: {
      id: 'Produk bertanda "Habis" padahal barangnya ada',
      en: 'A product shows "Out" although it is on the shelf',
    },
    steps: {
      id: [
        'Stoknya tercatat 0, dan hanya pemilik yang bisa mengubahnya. Di tab produk, ketuk produknya, lalu "Barang masuk & hitung ulang".',
        'Pilih "Hitung ulang", isi "Jumlah sebenarnya di rak", lalu "Simpan". Produk dengan varian dihitung per varian.',
        'Jasa atau masakan yang tidak perlu dihitung: matikan "Hitung stok" di produk itu, lalu "Simpan".',
        'Supaya stok 0 tetap bisa dijual: buka Menu (tab terakhir), "Kode produk otomatis", lalu nyalakan "Izinkan jual saat stok habis".',
        'Produknya tetap tidak bisa diketuk di Kasir: ketik nama lengkapnya di kotak cari lalu tekan Enter, atau scan. Stoknya menjadi minus.',
      ],
      en: [
        'Its recorded stock is 0, and only the owner can change that. In the products tab, tap the product, then "Stock in & recount".',
        'Choose "Recount", fill in "Actual quantity on the shelf", then "Save". A product with variants is counted per variant.',
        'A service or dish that needs no counting: turn off "Track stock" on that product, then "Save".',
        'To sell at stock 0 anyway: open Menu (the last tab), "Automatic product codes", then turn on "Sell when out of stock".',
        'The product still takes no tap at the cashier: type its full name in the search box and press Enter, or scan it. Its stock goes negative.',
      ],
    },
    route: 'products',
    keywords: 'habis kosong nol stok minus diklik dipencet abu-abu sold out zero disabled',
  },
  {
    slug: 'general-issue-stock-wrong',
    kind: 'issue',
    module: 'general',
    title: {
      id: 'Stok di aplikasi tidak sama dengan di rak',
      en: 'The stock in the app does not match the shelf',
    },
    steps: {
      id: [
        'Di tab produk, ketuk produknya, lalu "Barang masuk & hitung ulang". "Riwayat stok" menunjukkan tiap perubahan.',
        'Stok tidak berkurang: pastikan "Hitung stok" menyala. Penjualan lewat "Barang manual" tidak mengurangi stok.',
        'Stok minus atau kurang: mungkin ada kiriman yang belum dicatat. Catat lewat "Barang masuk".',
        'Betulkan satu produk dengan "Hitung ulang", atau banyak sekaligus di Menu (tab terakhir), "Stok opname".',
      ],
      en: [
        'In the products tab, tap the product, then "Stock in & recount". "Stock history" shows each change.',
        'Stock does not go down: make sure "Track stock" is on. Selling a "Custom item" takes nothing off the stock.',
        'Stock is negative or too low: a delivery may not have been recorded. Record it with "Stock in".',
        'Correct one product with "Recount", or many at once in Menu (the last tab), "Stock count".',
      ],
    },
    route: 'stock/opname',
    keywords: 'stok selisih beda minus salah berkurang koreksi mutasi stock mismatch negative inventory',
  },
  {
    slug: 'general-issue-total-wrong',
    kind: 'issue',
    module: 'general',
    title: { id: 'Total belanja tidak sesuai harga barang', en: 'The total does not match the prices' },
    steps: {
      id: [
        'Lihat rincian di atas total di keranjang: diskon, biaya layanan dan PPN punya baris sendiri.',
        'Lebih mahal: di Menu (tab terakhir), "Pajak & biaya layanan", matikan yang tidak dipakai atau nyalakan "Harga sudah termasuk pajak", lalu "Simpan".',
        'Lebih murah: periksa harga promo atau grosir produknya, kupon, dan diskon member pelanggan itu.',
        'Harga baru saja diubah: hapus barang itu dari keranjang, lalu masukkan lagi.',
        'Beda sedikit saat bayar tunai: itu "Pembulatan tunai", di halaman pajak yang sama.',
      ],
      en: [
        'Look at the lines above the total in the cart: discount, service charge and VAT each have their own.',
        'Too high: in Menu (the last tab), "Tax & service charge", turn off what you do not charge or turn on "Prices already include tax", then "Save".',
        "Too low: check the product's promo or wholesale price, any coupon, and the customer's member discount.",
        'The price was just changed: remove the item from the cart, then add it again.',
        'A little off when paying cash: that is "Cash rounding", on the same tax page.',
      ],
    },
    route: 'settings/tax',
    keywords: 'total harga salah beda mahal nambah hitungan pajak wrong amount higher price',
  },
  {
    slug: 'general-issue-rounding',
    kind: 'issue',
    module: 'general',
    title: { id: 'Total tunai dibulatkan, atau justru tidak', en: 'The cash total is rounded, or is not' },
    steps: {
      id: [
        'Buka Menu (tab terakhir), "Pajak & biaya layanan", dan lihat "Pembulatan tunai": "Tanpa", Rp 100, Rp 500 atau Rp 1.000.',
        'Total dibulatkan ke yang terdekat, bisa naik atau turun. Dengan Rp 500, Rp 12.200 menjadi Rp 12.000 dan Rp 12.300 menjadi Rp 12.500.',
        'Pembulatan baru tampil di halaman pembayaran, kalau ada yang dibayar tunai, juga pada bayar campur. QRIS, transfer dan kasbon saja tidak dibulatkan.',
        'Untuk mematikannya, pilih "Tanpa", lalu tekan "Simpan".',
      ],
      en: [
        'Open Menu (the last tab), "Tax & service charge", and look at "Cash rounding": "Off", Rp 100, Rp 500 or Rp 1.000.',
        'The total goes to the nearest step, up or down. With Rp 500, Rp 12.200 becomes Rp 12.000 and Rp 12.300 becomes Rp 12.500.',
        'Rounding only shows on the payment page, when cash is paid, also in a split payment. QRIS, transfer and kasbon alone are not rounded.',
        'To turn it off, choose "Off", then press "Save".',
      ],
    },
    route: 'settings/tax',
    keywords: 'pembulatan bulat receh ratusan perak koin kembalian rounding round coins change',
  },
  {
    slug: 'general-issue-discount-conflict',
    kind: 'issue',
    module: 'general',
    title: { id: 'Kupon ditolak atau diskon hilang', en: 'A coupon is refused or a discount disappears' },
    steps: {
      id: [
        'Kupon, diskon seluruh belanja dan diskon member tidak digabung. Kupon atau diskon yang terakhir dimasukkan yang dipakai.',
        '"Kode kupon tidak ditemukan": cocokkan ejaannya dengan daftar di Menu (tab terakhir), "Kupon".',
        '"Belanja minimal ... untuk kupon ini": tambah belanjanya sampai jumlah itu.',
        '"Pilih pelanggan dulu": ketuk "Tambah pelanggan" di keranjang, lalu masukkan kuponnya lagi.',
        'Kupon nonaktif, kedaluwarsa atau habis: pemilik bisa membukanya di Menu, "Kupon", lalu menyalakannya atau mengubah tanggal dan batasnya.',
      ],
      en: [
        'A coupon, a discount on the whole sale and the member discount do not combine. The coupon or discount entered last is used.',
        '"Coupon code not found": compare the spelling with the list in Menu (the last tab), "Coupons".',
        '"Spend at least ... to use this coupon": add items until the sale reaches that amount.',
        '"Pick a customer first": tap "Add customer" in the cart, then enter the coupon again.',
        'A coupon that is off, expired or used up: the owner can open it in Menu, "Coupons", and turn it on or change its dates and limits.',
      ],
    },
    route: 'coupons',
    keywords: 'kupon voucher diskon gabung dobel ditolak gagal promo coupon discount stack rejected invalid',
  },
]
