/*
 * Walks a seller through the daily work at the till, roughly in the order it happens: filling the
 * cart, lowering the price, taking payment, following up debt, and parking an order for later. The
 * basic sale comes first and the others branch from it, so steps such as pressing "Charge" and
 * "Finish sale" recur with the same wording. Two answers prepare things ahead of a sale: creating
 * a coupon, and adding the QRIS picture and bank accounts. The kasbon answers form a chain of
 * their own, from recording the debt, through receiving payment, to sending a reminder, and the
 * last two share the 'customers' route.
 */
import type { FaqEntry } from '../../faq-entry'

/**
 * Whole-sale discounts and coupons replace each other, but item discounts stay: 100,000 of goods
 * less 5,000 on one item and 10,000 overall comes to 85,000, and a coupon would take the place of
 * the 10,000. Split example: for 100,000 with 60,000 by QRIS, "Fill the rest" puts 40,000 in cash,
 * and 50,000 handed over gives 10,000 change. Payments settle the earliest due debt first, so
 * 40,000 against debts of 30,000 and then 50,000 clears the first and leaves 40,000. QRIS and
 * transfers are not checked by the app, hence the advice to confirm the money before finishing.
 * Saved orders are not sales until paid.
 */
export const SELLING_TASKS: readonly FaqEntry[] = [
  {
    slug: 'general-sell',
    kind: 'task',
    module: 'general',
    title: { id: 'Cara menjual dan menerima pembayaran', en: 'How to make a sale and take payment' },
    steps: {
      id: [
        'Di tab Kasir, ketuk produk yang dibeli, atau cari dulu di kotak cari. Ketuk lagi untuk menambah jumlahnya.',
        'Tekan "Lihat keranjang" di bawah, periksa isinya, lalu tekan "Bayar". Di layar lebar keranjang sudah ada di kanan.',
        'Di "Cara bayar", pilih "Tunai", "QRIS", "Transfer" atau "Kasbon".',
        'Tunai: ketik uang dari pembeli atau ketuk "Uang pas". QRIS dan transfer: pastikan dulu uangnya sudah masuk.',
        'Tekan "Selesaikan transaksi". Stok berkurang dan kembalian tampil. Tekan "Transaksi baru" untuk pembeli berikutnya.',
      ],
      en: [
        'In the Cashier tab, tap the products being bought, or find them with the search box first. Tap again to add one more.',
        'Press "View cart" at the bottom, check the items, then press "Charge". On a wide screen the cart is already on the right.',
        'Under "Pay with", choose "Cash", "QRIS", "Transfer" or "Pay later".',
        'Cash: type what the buyer hands over or tap "Exact". QRIS and transfer: first make sure the money has arrived.',
        'Press "Finish sale". The stock goes down and the change is shown. Press "New sale" for the next buyer.',
      ],
    },
    route: 'index',
    keywords: 'jual jualan transaksi bayar kasir penjualan keranjang sell sale checkout charge cash cart',
  },
  {
    slug: 'general-custom-item',
    kind: 'task',
    module: 'general',
    title: {
      id: 'Cara menjual barang yang tidak ada di daftar',
      en: 'How to sell an item that is not in the list',
    },
    steps: {
      id: [
        'Di tab Kasir, ketuk ikon papan angka di bagian atas ("Barang manual").',
        'Isi "Nama barang", "Harga" dan "Jumlah".',
        'Tekan "Masukkan ke keranjang", lalu bayar seperti biasa.',
        'Barang manual tidak masuk daftar produk dan tidak punya stok atau harga modal. Kalau sering dijual, jadikan produk.',
      ],
      en: [
        'In the Cashier tab, tap the keypad icon at the top ("Custom item").',
        'Fill in "Item name", "Price" and "Quantity".',
        'Press "Add to cart", then take payment as usual.',
        'A custom item is not added to your products and has no stock or cost price. If you sell it often, make it a product.',
      ],
    },
    route: 'index',
    keywords: 'manual bebas dadakan ongkos lain-lain ketik harga custom item open price misc',
  },
  {
    slug: 'general-discount',
    kind: 'task',
    module: 'general',
    title: { id: 'Cara memberi diskon', en: 'How to give a discount' },
    steps: {
      id: [
        'Masukkan barang di tab Kasir, lalu buka keranjang.',
        'Seluruh belanja: ketuk "Tambah diskon", pilih "Rp" atau "Persen", lalu isi besarnya.',
        'Satu barang: ketuk ikon label harga di baris barang itu, pilih "Rp" atau "Persen", lalu isi besarnya.',
        'Total langsung berubah. Pilih "Tanpa" untuk menghapus diskon.',
        'Diskon seluruh belanja menggantikan kupon dan diskon member. Diskon per barang tetap berlaku.',
      ],
      en: [
        'Add the items in the Cashier tab, then open the cart.',
        'Whole sale: tap "Add discount", choose "Rp" or "Percent", then enter the amount.',
        'One item: tap the price tag icon on its line, choose "Rp" or "Percent", then enter the amount.',
        'The total changes at once. Choose "None" to take the discount off.',
        'A discount on the whole sale replaces a coupon and the member discount. Item discounts still apply.',
      ],
    },
    route: 'cart',
    keywords: 'diskon potongan korting kortingan nego persen murah discount percent off reduce',
  },
  {
    slug: 'general-use-coupon',
    kind: 'task',
    module: 'general',
    title: { id: 'Cara memakai kupon pembeli', en: "How to use a buyer's coupon" },
    steps: {
      id: [
        'Masukkan barang di tab Kasir, buka keranjang, lalu ketuk "Pakai kupon".',
        'Isi "Kode kupon" lalu tekan "Pakai", atau ketuk salah satu di "Kupon yang tersedia".',
        'Kupon yang dibatasi per pelanggan: pilih dulu pembelinya lewat "Tambah pelanggan".',
        'Satu transaksi hanya memakai satu kupon, dan kupon menggantikan diskon manual. Tekan "Hapus kupon" untuk melepasnya.',
      ],
      en: [
        'Add the items in the Cashier tab, open the cart, then tap "Use a coupon".',
        'Fill in "Coupon code" and press "Apply", or tap one under "Available coupons".',
        'A coupon limited per customer: first choose the buyer with "Add customer".',
        'A sale takes one coupon only, and it replaces a manual discount. Press "Remove coupon" to take it off.',
      ],
    },
    route: 'cart',
    keywords: 'kupon voucher voucer kode promo tukar coupon code redeem apply',
  },
  {
    slug: 'general-create-coupon',
    kind: 'task',
    module: 'general',
    title: { id: 'Cara membuat kupon', en: 'How to create a coupon' },
    steps: {
      id: [
        'Buka Menu (tab terakhir), "Kupon", lalu tekan "Tambah kupon".',
        'Isi "Kode kupon" dengan 3 sampai 20 huruf atau angka, atau tekan "Buat kode acak". Isi juga "Nama kupon".',
        'Di "Jenis potongan", pilih "Persen (%)" atau "Rp", lalu isi besar potongannya.',
        'Kalau perlu, atur "Minimal belanja", "Masa berlaku", "Batas pemakaian total" dan "Batas per pelanggan".',
        'Tekan "Simpan". Kupon bisa dimatikan kapan saja dengan sakelarnya di daftar kupon.',
      ],
      en: [
        'Open Menu (the last tab), "Coupons", then press "Add coupon".',
        'Fill in "Coupon code" with 3 to 20 letters or digits, or press "Make a random code". Fill in "Coupon name" too.',
        'Under "Discount type", choose "Percent (%)" or "Rp", then enter the size of the discount.',
        'If needed, set "Minimum purchase", "Valid for", "Limit in total" and "Limit per customer".',
        'Press "Save". You can turn a coupon off at any time with its switch in the list.',
      ],
    },
    route: 'coupons',
    keywords: 'kupon baru / ubah voucher voucer promo bikin new coupon edit code',
  },
  {
    slug: 'general-split-payment',
    kind: 'task',
    module: 'general',
    title: {
      id: 'Cara menerima bayar campur, misalnya tunai dan QRIS',
      en: 'How to take a split payment, such as cash and QRIS',
    },
    steps: {
      id: [
        'Di keranjang tekan "Bayar", lalu nyalakan "Bayar campur".',
        'Isi bagian "Tunai", "QRIS" atau "Transfer". "Isi sisa" mengisi kekurangannya untuk Anda.',
        'Kalau pembeli memberi uang lebih, isi "Uang tunai diterima" untuk melihat kembaliannya.',
        'Setelah tampil "Pas", tekan "Selesaikan transaksi". Kasbon tidak bisa dicampur.',
      ],
      en: [
        'In the cart press "Charge", then turn on "Split payment".',
        'Enter the part paid by "Cash", "QRIS" or "Transfer". "Fill the rest" enters what is left for you.',
        'If the buyer hands over more cash, fill in "Cash received" to see the change.',
        'Once it shows "Exact", press "Finish sale". Kasbon cannot be one of the methods.',
      ],
    },
    route: 'payment',
    keywords: 'campur gabung sebagian separuh setengah dua metode split mixed partial payment',
  },
  {
    slug: 'general-setup-qris',
    kind: 'task',
    module: 'general',
    title: { id: 'Cara memasang QRIS dan rekening transfer', en: 'How to set up QRIS and transfer accounts' },
    steps: {
      id: [
        'Buka Menu (tab terakhir), lalu "QRIS & rekening".',
        'Di "QRIS toko", tekan "Pilih foto" atau "Ambil foto" untuk memasukkan gambar QRIS dari bank atau penyedia Anda.',
        'Di "Tambah rekening", isi "Bank / e-wallet", "Nomor rekening / HP" dan "Atas nama", lalu tekan "Tambah".',
        'Keduanya tampil saat pembayaran. Aplikasi tidak mengecek uang masuk, jadi lihat sendiri di aplikasi bank sebelum menyelesaikan transaksi.',
      ],
      en: [
        'Open Menu (the last tab), then "QRIS & bank accounts".',
        'Under "Shop\'s QRIS", press "Choose photo" or "Take photo" to add the QRIS picture from your bank or provider.',
        'Under "Add account", fill in "Bank / e-wallet", "Account / phone number" and "Account holder", then press "Add".',
        "Both show when a buyer pays. The app does not check that money has arrived, so look in your bank's app before you finish the sale.",
      ],
    },
    route: 'settings/payments',
    keywords: 'qris qr rekening bank transfer e-wallet dana ovo gopay nontunai account cashless',
  },
  {
    slug: 'general-kasbon-sale',
    kind: 'task',
    module: 'general',
    title: { id: 'Cara mencatat penjualan kasbon', en: 'How to sell on kasbon (pay later)' },
    steps: {
      id: [
        'Di keranjang tekan "Bayar", lalu pilih "Kasbon".',
        'Tekan "Pilih pelanggan" dan ketuk namanya. Pelanggan baru: isi "Nama", lalu tekan "Tambah & pilih".',
        'Tekan "Selesaikan transaksi". Totalnya tercatat sebagai utang pelanggan itu.',
        'Lihat semua utang di Menu (tab terakhir), "Pelanggan & kasbon". Jatuh temponya diatur di Menu, "QRIS & rekening"; awalnya 14 hari.',
      ],
      en: [
        'In the cart press "Charge", then choose "Pay later".',
        'Press "Choose customer" and tap their name. New customer: fill in "Name", then press "Add & choose".',
        'Press "Finish sale". The total is recorded as what that customer owes.',
        'See all debts in Menu (the last tab), "Customers & credit". When they fall due is set in Menu, "QRIS & bank accounts"; at first it is 14 days.',
      ],
    },
    route: 'payment',
    keywords:
      'kasbon utang hutang bon ngutang ngebon piutang kredit tempo proyek project credit debt later tab',
  },
  {
    slug: 'general-receive-kasbon',
    kind: 'task',
    module: 'general',
    title: { id: 'Cara menerima pembayaran kasbon', en: 'How to receive a kasbon payment' },
    steps: {
      id: [
        'Buka Menu (tab terakhir), "Pelanggan & kasbon", lalu ketuk nama pelanggan.',
        'Di "Terima pembayaran", isi "Jumlah dibayar", atau ketuk "Lunas" untuk seluruh utangnya.',
        'Pilih "Tunai", "QRIS" atau "Transfer", lalu tekan "Catat pembayaran".',
        'Utang yang jatuh tempo lebih dulu dilunasi lebih dulu. Boleh dicicil, tetapi tidak bisa lebih dari utangnya.',
      ],
      en: [
        'Open Menu (the last tab), "Customers & credit", then tap the customer.',
        'Under "Receive a payment", fill in "Amount paid", or tap "Pay in full" for the whole debt.',
        'Choose "Cash", "QRIS" or "Transfer", then press "Record payment".',
        'The debt that falls due first is settled first. It can be paid in parts, but never more than is owed.',
      ],
    },
    route: 'customers',
    keywords:
      'utang hutang cicil cicilan angsuran nyicil pelunasan piutang bon tempo proyek project credit debt repay instalment settle',
  },
  {
    slug: 'general-remind-kasbon',
    kind: 'task',
    module: 'general',
    title: { id: 'Cara menagih kasbon lewat WhatsApp', en: 'How to chase kasbon on WhatsApp' },
    steps: {
      id: [
        'Buka Menu (tab terakhir), "Pelanggan & kasbon", lalu ketuk pelanggan yang punya utang.',
        'Kalau "No. HP" masih kosong, isi lalu tekan "Simpan pelanggan".',
        'Tekan "Kirim pengingat WhatsApp". Kalau sudah jatuh tempo, tombolnya bernama "Tagih lewat WhatsApp".',
        'WhatsApp terbuka dengan pesan berisi jumlah utangnya. Periksa, lalu kirim sendiri.',
      ],
      en: [
        'Open Menu (the last tab), "Customers & credit", then tap a customer who owes money.',
        'If "Phone" is empty, fill it in and press "Save customer".',
        'Press "Send WhatsApp reminder". Once the debt is due, the button reads "Chase on WhatsApp".',
        'WhatsApp opens with a message that names the amount. Check it, then send it yourself.',
      ],
    },
    route: 'customers',
    keywords: 'tagih nagih utang hutang piutang telat wa ingatkan remind chase overdue debt',
  },
  {
    slug: 'general-hold-order',
    kind: 'task',
    module: 'general',
    title: { id: 'Cara menyimpan pesanan untuk dibayar nanti', en: 'How to save an order to be paid later' },
    steps: {
      id: [
        'Di keranjang, ketuk ikon penanda di kiri tombol "Bayar" ("Simpan pesanan"). Keranjang kosong lagi untuk pembeli lain.',
        'Untuk membukanya, buka Menu (tab terakhir), lalu "Pesanan tersimpan", atau ketuk ikon jam di atas tab Kasir.',
        'Tekan "Lanjutkan" pada pesanan itu, ubah isinya kalau perlu, lalu tekan "Bayar". Kalau catatannya menyebut yang belum termasuk, bayar itu dari layarnya sendiri.',
        'Pesanan tersimpan belum dihitung sebagai penjualan. "Hapus" membuangnya untuk selamanya.',
      ],
      en: [
        'In the cart, tap the bookmark icon left of "Charge" ("Save order"). The cart is free again for another buyer.',
        'To get it back, open Menu (the last tab), then "Saved orders", or tap the clock icon at the top of the Cashier tab.',
        'Press "Resume" on that order, change it if needed, then press "Charge". If its note names something that is not included, take payment for that from its own screen.',
        'A saved order does not count as a sale yet. "Delete" removes it for good.',
      ],
    },
    route: 'held',
    keywords: 'tahan tunda pending parkir gantung nanti draft hold park resume saved order',
  },
]
