/*
 * Supplies the how-to help for food and drink shops as plain data, from setting up tables and
 * opening orders to kitchen tickets, moving, merging, splitting and closing bills, add-ons and
 * table QR codes. Nothing is computed here; the whole list is built once, when the module loads.
 * Each entry carries its title and steps twice, under id for Indonesian and en for English, with
 * the two step arrays matching one to one. The slug tells entries apart, while keywords mixes
 * lowercase words from both languages in a single string. The import is type-only, so it is erased
 * and adds no runtime dependency.
 */
import type { FaqEntry } from '../faq-entry'

/**
 * Limits are written out as prose, so a changed rule must be edited by hand in both languages: 1
 * to 99 seats, 6 tables per bill, 2 to 9 people in an equal split. In that split, 4 guests become
 * 3 after the first payment, and the last one pays through "Charge". Quoted words repeat button
 * and field labels, and must match them for the steps to be followed. "Meja 5" and "** CETAK ULANG
 * **" stay Indonesian in the English steps because they show literal output. Route is left out
 * where an entry has no screen of its own to name, as with moving a table.
 */
export const FNB_TASKS: readonly FaqEntry[] = [
  {
    slug: 'fnb-add-table',
    kind: 'task',
    module: 'fnb',
    feature: 'tables',
    route: 'tables/index',
    title: { id: 'Cara menambah meja ke daftar meja', en: 'How to add a table to the table list' },
    steps: {
      id: [
        'Buka Menu (tab terakhir) > "Daftar meja", lalu tekan "Tambah meja".',
        'Isi "Nama atau nomor meja". Angka 5 saja menjadi "Meja 5". Nama tidak boleh memakai tanda +.',
        'Isi "Jumlah kursi", 1 sampai 99, dan biarkan "Aktif" menyala.',
        'Tekan "Simpan". Untuk mengubah atau menghapusnya nanti, ketuk meja itu di daftar.',
      ],
      en: [
        'Open Menu (last tab) > "Table list", then press "Add table".',
        'Fill in "Table name or number". Just 5 becomes "Meja 5". A name cannot contain a + sign.',
        'Fill in "Seats", from 1 to 99, and leave "Active" on.',
        'Press "Save". To edit or delete it later, tap that table in the list.',
      ],
    },
    keywords: 'meja baru ubah / daftar kursi denah restoran kafe table new edit',
  },
  {
    slug: 'fnb-open-table-order',
    kind: 'task',
    module: 'fnb',
    feature: 'tables',
    title: { id: 'Cara membuka pesanan untuk sebuah meja', en: 'How to open an order for a table' },
    steps: {
      id: [
        'Di tab Kasir, tekan "Meja baru" di deretan meja di atas kolom pencarian.',
        'Pilih meja dari daftar atau isi "Nama atau nomor meja", lalu tekan "Buka meja".',
        'Ketuk menu yang dipesan, lalu buka keranjang.',
        'Tekan "Kirim ke dapur", atau simpan saja dengan ikon garpu dan pisau di kiri "Bayar". Bill tetap terbuka di meja itu sampai dibayar.',
      ],
      en: [
        'On the Cashier tab, press "New table" in the row of tables above the search field.',
        'Pick a table from the list or fill in "Table name or number", then press "Open table".',
        'Tap the dishes that were ordered, then open the cart.',
        'Press "Send to kitchen", or just save with the fork and knife icon left of "Charge". The bill stays open on that table until it is paid.',
      ],
    },
    keywords: 'buka meja pesan tamu bayar nanti open bill order dine-in pelayan',
  },
  {
    slug: 'fnb-add-to-open-table',
    kind: 'task',
    module: 'fnb',
    feature: 'tables',
    title: {
      id: 'Cara menambah pesanan ke meja yang sudah terbuka',
      en: 'How to add to the order of an open table',
    },
    steps: {
      id: [
        'Di tab Kasir, ketuk mejanya di deretan meja (kecuali sudah terpilih). Pesanannya masuk ke keranjang.',
        'Ketuk menu yang ditambah, lalu buka keranjang.',
        'Tekan "Kirim ke dapur", lalu "Cetak tiket": hanya tambahannya yang tercetak. Tanpa tiket, simpan dengan ikon garpu dan pisau di kiri "Bayar".',
      ],
      en: [
        'On the Cashier tab, tap the table in the row of tables (unless already selected). Its order goes into the cart.',
        'Tap the extra dishes, then open the cart.',
        'Press "Send to kitchen", then "Print ticket": only what is new prints. Without a ticket, save with the fork and knife icon left of "Charge".',
      ],
    },
    keywords: 'tambah nambah pesanan susulan meja bill order lagi',
  },
  {
    slug: 'fnb-order-type',
    kind: 'task',
    module: 'fnb',
    feature: 'orderType',
    route: 'cart',
    title: {
      id: 'Cara memilih makan di sini, bungkus, atau antar',
      en: 'How to choose dine in, takeaway or delivery',
    },
    steps: {
      id: [
        'Di tab Kasir, ketuk menu yang dipesan, lalu buka keranjang.',
        'Di "Jenis pesanan", pilih "Makan di sini", "Bungkus", atau "Antar". Baris "Meja" hanya ada untuk makan di sini.',
        'Tekan "Bayar" dan selesaikan pembayaran. Jenis pesanan ikut tercetak di tiket dapur.',
      ],
      en: [
        'On the Cashier tab, tap the dishes that were ordered, then open the cart.',
        'Under "Order type", choose "Dine in", "Takeaway" or "Delivery". The "Table" row is only there for dining in.',
        'Press "Charge" and finish the payment. The order type is printed on the kitchen ticket.',
      ],
    },
    keywords: 'jenis pesanan bungkus bawa pulang takeaway dine-in delivery ojol antar',
  },
  {
    slug: 'fnb-queue-number',
    kind: 'task',
    module: 'fnb',
    feature: 'queue',
    route: 'antrean',
    title: { id: 'Cara memakai nomor antrean pesanan', en: 'How to use queue numbers for orders' },
    steps: {
      id: [
        'Bayar pesanan bungkus, antar, atau tanpa meja seperti biasa. "Nomor antrean" tampil setelah pembayaran; sebutkan ke pelanggan.',
        'Buka Menu (tab terakhir) > "Antrean". Tekan "Siap" saat pesanannya selesai dibuat.',
        'Tekan "Sudah diambil" saat pesanan diserahkan. Nomornya keluar dari daftar.',
      ],
      en: [
        'Take payment for a takeaway, delivery or tableless order as usual. The "Queue number" shows after payment; tell the customer.',
        'Open Menu (last tab) > "Queue". Press "Ready" when the order has been made.',
        'Press "Picked up" when you hand it over. The number leaves the list.',
      ],
    },
    keywords: 'nomor antrean antrian antri panggil ambil pesanan queue pickup',
  },
  {
    slug: 'fnb-kitchen-ticket',
    kind: 'task',
    module: 'fnb',
    feature: 'orderTicket',
    title: { id: 'Cara mengirim tiket pesanan ke dapur', en: 'How to send an order ticket to the kitchen' },
    steps: {
      id: [
        'Pesanan meja: di tab Kasir ketuk mejanya (kecuali sudah terpilih), buka keranjang, lalu tekan "Kirim ke dapur".',
        'Pesanan tanpa meja: bayar dulu, lalu tekan "Kirim ke dapur" di layar "Transaksi berhasil".',
        'Periksa isinya di layar "Tiket dapur". Tiket hanya memuat yang belum dikirim, tanpa harga.',
        'Tekan "Cetak tiket". Tanpa printer, sampaikan pesanannya lalu tekan "Tandai sudah dikirim".',
      ],
      en: [
        'A table\'s order: on the Cashier tab tap the table (unless already selected), open the cart, then press "Send to kitchen".',
        'An order without a table: take payment first, then press "Send to kitchen" on the "Sale complete" screen.',
        'Check it on the "Kitchen ticket" screen. A ticket lists only what has not been sent yet, without prices.',
        'Press "Print ticket". Without a printer, pass the order on and press "Mark as sent".',
      ],
    },
    keywords: 'tiket dapur kirim cetak koki bar kitchen ticket kot checker',
  },
  {
    slug: 'fnb-reprint-ticket',
    kind: 'task',
    module: 'fnb',
    feature: 'orderTicket',
    title: { id: 'Cara mencetak ulang tiket dapur', en: 'How to reprint a kitchen ticket' },
    steps: {
      id: [
        'Di tab Kasir, ketuk mejanya (kecuali sudah terpilih), lalu buka keranjang.',
        'Tekan "Cetak ulang tiket dapur". Kalau masih ada menu yang belum dikirim, tombolnya bernama "Kirim ke dapur".',
        'Tekan "Cetak ulang". Seluruh pesanan tercetak dengan tanda "** CETAK ULANG **", supaya tidak dimasak dua kali.',
      ],
      en: [
        'On the Cashier tab, tap the table (unless already selected), then open the cart.',
        'Press "Reprint kitchen ticket". If some dishes have not been sent yet, the button reads "Send to kitchen".',
        'Press "Reprint". The whole order prints with the mark "** CETAK ULANG **", so it is not cooked twice.',
      ],
    },
    keywords: 'cetak ulang tiket dapur hilang sobek print lagi reprint kitchen',
  },
  {
    slug: 'fnb-move-table',
    kind: 'task',
    module: 'fnb',
    feature: 'tables',
    title: { id: 'Cara memindahkan pesanan ke meja lain', en: 'How to move an order to another table' },
    steps: {
      id: [
        'Di tab Kasir, ketuk mejanya (kecuali sudah terpilih), lalu buka keranjang.',
        'Ketuk baris "Meja", lalu tekan "Pindah meja".',
        'Ketuk salah satu "Meja kosong", atau isi "Atau ketik nama meja" lalu tekan "Pindahkan". Beri tahu dapur: tiket lama tidak berubah.',
      ],
      en: [
        'On the Cashier tab, tap the table (unless already selected), then open the cart.',
        'Tap the "Table" row, then press "Move table".',
        'Tap one of the "Free tables", or fill in "Or type a table name" and press "Move". Tell the kitchen: old tickets do not change.',
      ],
    },
    keywords: 'pindah meja ganti tukar tempat duduk tamu transfer move',
  },
  {
    slug: 'fnb-merge-bills',
    kind: 'task',
    module: 'fnb',
    feature: 'tables',
    title: { id: 'Cara menggabungkan bill beberapa meja', en: 'How to merge the bills of several tables' },
    steps: {
      id: [
        'Di tab Kasir, ketuk salah satu mejanya (kecuali sudah terpilih), lalu buka keranjang.',
        'Ketuk baris "Meja", lalu tekan "Gabung bill".',
        'Ketuk bill yang mau digabung. Menu, tiket dapur, dan mejanya langsung menjadi satu bill.',
        'Ulangi untuk meja lain. Satu bill paling banyak untuk 6 meja.',
      ],
      en: [
        'On the Cashier tab, tap one of the tables, then open the cart.',
        'Tap the "Table" row, then press "Merge bills".',
        'Tap the bill to merge. The dishes, kitchen tickets and tables become one bill at once.',
        'Repeat for other tables. One bill can sit on 6 tables at most.',
      ],
    },
    keywords: 'gabung satukan bill bon meja rombongan merge join',
  },
  {
    slug: 'fnb-split-bill',
    kind: 'task',
    module: 'fnb',
    feature: 'tables',
    title: {
      id: 'Cara membagi bill untuk bayar sendiri-sendiri',
      en: 'How to split a bill so guests pay separately',
    },
    steps: {
      id: [
        'Di tab Kasir, ketuk mejanya (kecuali sudah terpilih) dan buka keranjang. Ketuk baris "Meja", lalu tekan "Bagi bill".',
        'Pilih "Pilih menu" dan atur jumlah yang dibayar sekarang, atau "Bagi rata" untuk 2 sampai 9 orang.',
        'Tekan "Bayar bagian ini" dan selesaikan pembayaran. Sisanya tetap terbuka di meja.',
        'Ulangi untuk pembayar berikutnya; pada bagi rata, jumlah orangnya sudah berkurang satu. Orang terakhir membayar lewat "Bayar".',
      ],
      en: [
        'On the Cashier tab, tap the table (unless already selected) and open the cart. Tap the "Table" row, then press "Split bill".',
        'Choose "Pick items" and set how many are paid now, or "Split equally" for 2 to 9 people.',
        'Press "Pay this part" and finish the payment. The rest stays open on the table.',
        'Repeat for the next payer; in an equal split, the number of people is already one lower. The last person pays with "Charge".',
      ],
    },
    keywords: 'bagi pisah bill bon patungan sendiri rata split',
  },
  {
    slug: 'fnb-close-table',
    kind: 'task',
    module: 'fnb',
    feature: 'tables',
    title: { id: 'Cara membayar dan menutup meja', en: 'How to take payment and close a table' },
    steps: {
      id: [
        'Di tab Kasir, ketuk mejanya (kecuali sudah terpilih), lalu buka keranjang dan periksa pesanannya.',
        'Tekan "Bayar", pilih "Cara bayar", dan isi uang yang diterima kalau tunai.',
        'Tekan "Selesaikan transaksi". Meja otomatis kosong lagi.',
        'Tamu batal memesan? Di keranjang, ketuk baris "Meja" lalu "Tutup meja". Pesanannya dihapus tanpa dibayar.',
      ],
      en: [
        'On the Cashier tab, tap the table (unless already selected), then open the cart and check the order.',
        'Press "Charge", choose a method under "Pay with", and enter the cash received for a cash payment.',
        'Press "Finish sale". The table is free again by itself.',
        'The guests called it off? In the cart, tap the "Table" row, then "Close table". The order is deleted unpaid.',
      ],
    },
    keywords: 'tutup meja bayar bill bon selesai tamu pulang close checkout',
  },
  {
    slug: 'fnb-create-addon',
    kind: 'task',
    module: 'fnb',
    feature: 'tables',
    route: 'addons',
    title: {
      id: 'Cara membuat tambahan seperti topping atau level pedas',
      en: 'How to create add-ons such as toppings or spice levels',
    },
    steps: {
      id: [
        'Buka Menu (tab terakhir) > "Tambahan", tekan "Tambah grup", lalu isi "Nama grup".',
        'Nyalakan "Wajib dipilih" atau "Boleh lebih dari satu" kalau perlu.',
        'Isi "Nama opsi" dan "Harga tambahan". Tekan "Tambah opsi" untuk opsi berikutnya, lalu "Simpan".',
        'Di tab daftar makanan dan minuman, ketuk menunya, centang grup itu di "Tambahan (add-on)", lalu tekan "Simpan".',
      ],
      en: [
        'Open Menu (last tab) > "Add-ons", press "Add group", then fill in "Group name".',
        'Turn on "Must choose" or "Allow more than one" if you need them.',
        'Fill in "Option name" and "Extra price". Press "Add option" for the next one, then "Save".',
        'On the tab that lists your food and drinks, tap the dish, tick the group under "Add-ons", then press "Save".',
      ],
    },
    keywords: 'tambahan grup topping toping level pedas gula ekstra add-on addon modifier',
  },
  {
    slug: 'fnb-print-table-qr',
    kind: 'task',
    module: 'fnb',
    feature: 'tables',
    route: 'tables/index',
    title: { id: 'Cara mencetak kode QR meja', en: 'How to print table QR codes' },
    steps: {
      id: [
        'Buka Menu (tab terakhir) > "Daftar meja". Tambahkan dulu mejanya kalau daftar masih kosong.',
        'Satu meja: ketuk mejanya, lalu tekan "Cetak QR" di bagian "Kode QR meja".',
        'Semua meja aktif: tekan "Cetak semua QR (...)" di bawah daftar.',
        'Untuk printer biasa, tekan "Lembar A4 semua meja", lalu cetak file PDF-nya.',
      ],
      en: [
        'Open Menu (last tab) > "Table list". Add your tables first if the list is empty.',
        'One table: tap it, then press "Print QR" under "Table QR code".',
        'All active tables: press "Print all QR (...)" below the list.',
        'For an ordinary printer, press "A4 sheet of all tables" and print the PDF file.',
      ],
    },
    keywords: 'cetak kode qr meja stiker barcode tempel pdf print',
  },
]
