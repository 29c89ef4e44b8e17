/*
 * Supplies bilingual troubleshooting entries for a food-service cashier, covering kitchen tickets,
 * table bills, stock warnings, queue numbers, add-ons and table QR codes. It is static data: the
 * title names a symptom or quotes an on-screen message, and the steps then take the likely causes
 * in turn, often as a short question followed by the action. `faq-fnb-booking.ts` spreads the list
 * after the food-service tasks, keeping the order used here. Several entries describe the same
 * behaviour from different sides, such as an open bill keeping a table occupied, so a change in
 * that behaviour can touch more than one of them.
 */
import type { FaqEntry } from '../faq-entry'

/**
 * `route` and `note` appear only on some entries, while both languages are present throughout and
 * their steps must stay paired. Facts repeated between entries have to agree: closing a table
 * drops the order with no sale and no stock change, an open order reserves no stock, and a queue
 * number comes only after payment and not for a dine-in order with a table. The stock warning adds
 * up tables, so with 5 portions available, 3 here and 3 on another table need 6 and trigger it.
 * Button names are literal text and do not follow a renamed label.
 */
export const FNB_ISSUES: readonly FaqEntry[] = [
  {
    slug: 'fnb-issue-ticket-not-printing',
    kind: 'issue',
    module: 'fnb',
    feature: 'orderTicket',
    route: 'settings/printer',
    title: { id: 'Tiket dapur tidak tercetak', en: 'The kitchen ticket does not print' },
    steps: {
      id: [
        'Tiket dapur memakai printer struk. Sebagai pemilik, buka Menu (tab terakhir) > "Printer & struk" dan pastikan printernya sudah dipilih.',
        'Nyalakan printer dan Bluetooth, periksa kertasnya, lalu tekan "Cetak percobaan".',
        'Ingin tercetak sendiri setelah bayar? Nyalakan "Cetak struk otomatis" dan "Cetak tiket dapur otomatis".',
        'Menyimpan pesanan meja tidak mencetak apa pun. Tekan "Kirim ke dapur" di keranjang, lalu "Cetak tiket".',
        'Printer tidak menjawab? Layani terus: pemberitahuan di atas layar menyebut tiket yang gagal. Perbaiki printernya, lalu tekan gambar printer di situ.',
      ],
      en: [
        'Kitchen tickets use the receipt printer. As the owner, open Menu (last tab) > "Printer & receipt" and make sure a printer is chosen.',
        'Turn on the printer and Bluetooth, check the paper, then press "Test print".',
        'Want it to print by itself after payment? Turn on "Print receipts automatically" and "Print kitchen tickets automatically".',
        'Saving a table\'s order prints nothing. Press "Send to kitchen" in the cart, then "Print ticket".',
        'The printer does not answer? Go on serving: a notice at the top of the screen names the ticket that failed. Fix the printer, then press the printer symbol there.',
      ],
    },
    note: {
      id: 'Aplikasi memakai satu printer untuk struk dan tiket dapur. Printer kedua khusus dapur tidak bisa dipilih.',
      en: 'The app uses one printer for receipts and kitchen tickets. A second printer for the kitchen cannot be chosen.',
    },
    keywords: 'tiket dapur tidak keluar macet printer bluetooth kitchen print',
  },
  {
    slug: 'fnb-issue-ticket-nothing',
    kind: 'issue',
    module: 'fnb',
    feature: 'orderTicket',
    title: {
      id: 'Muncul "Semua pesanan sudah dikirim ke dapur"',
      en: 'It says "Everything has already gone to the kitchen"',
    },
    steps: {
      id: [
        'Tiket hanya memuat menu yang belum dikirim. Pesan ini berarti tidak ada yang baru.',
        'Lihat "Tiket terkirim ke dapur" di layar yang sama untuk tahu apa yang dikirim dan kapan.',
        'Dapur tidak menerima kertasnya? Tekan "Cetak ulang".',
        'Tamu menambah pesanan? Masukkan dulu menunya ke meja itu, lalu tekan "Kirim ke dapur" lagi.',
      ],
      en: [
        'A ticket lists only dishes that have not been sent. This message means nothing is new.',
        'Look at "Tickets sent to the kitchen" on the same screen to see what went and when.',
        'The kitchen never got the paper? Press "Reprint".',
        'The guests ordered more? Add the dishes to that table first, then press "Send to kitchen" again.',
      ],
    },
    keywords: 'tiket dapur kosong sudah dikirim tidak ada kitchen empty',
  },
  {
    slug: 'fnb-issue-cancelled-item-kitchen',
    kind: 'issue',
    module: 'fnb',
    feature: 'orderTicket',
    title: {
      id: 'Menu sudah dibatalkan tetapi dapur tetap memasak',
      en: 'A dish was canceled but the kitchen still cooks it',
    },
    steps: {
      id: [
        'Menghapus atau mengurangi menu di keranjang tidak mencetak tiket pembatalan. Beri tahu dapur langsung.',
        'Pastikan menunya sudah tidak ada di keranjang meja itu, lalu simpan dengan ikon garpu dan pisau di kiri "Bayar" supaya tidak ikut ditagih. Tidak ada menu lain? Tekan "Tutup meja" di baris "Meja".',
        'Dapur perlu daftar yang benar? Buka mejanya lagi, tekan "Cetak ulang tiket dapur", lalu "Cetak ulang".',
      ],
      en: [
        'Removing or reducing a dish in the cart prints no cancellation ticket. Tell the kitchen yourself.',
        'Make sure the dish is gone from that table\'s cart, then save with the fork and knife icon left of "Charge" so it is not charged. No other dish left? Press "Close table" in the "Table" row.',
        'The kitchen needs the right list? Open the table again, press "Reprint kitchen ticket", then "Reprint".',
      ],
    },
    keywords: 'batal hapus menu dapur salah pesan cancel void kitchen',
  },
  {
    slug: 'fnb-issue-table-stuck-busy',
    kind: 'issue',
    module: 'fnb',
    feature: 'tables',
    title: {
      id: 'Meja masih "Terisi" padahal tamu sudah pergi',
      en: 'A table is still "Occupied" after the guests left',
    },
    steps: {
      id: [
        'Meja terisi selama bill-nya masih terbuka. Di tab Kasir, ketuk meja itu (kecuali sudah terpilih), lalu buka keranjang.',
        'Belum dibayar, atau baru sebagian? Tekan "Bayar" dan selesaikan sisanya.',
        'Sudah dibayar lewat transaksi lain, atau batal? Ketuk baris "Meja", tekan "Tutup meja", lalu konfirmasi.',
        'Meja itu ikut bill gabungan? Di baris "Meja", ketuk namanya supaya lepas, lalu simpan dengan ikon garpu dan pisau di kiri "Bayar".',
      ],
      en: [
        'A table is occupied while its bill is open. On the Cashier tab, tap that table (unless already selected), then open the cart.',
        'Not paid yet, or only in part? Press "Charge" and settle the rest.',
        'Paid through another sale, or called off? Tap the "Table" row, press "Close table", then confirm.',
        'The table is part of a merged bill? In the "Table" row, tap its name to let it go, then save with the fork and knife icon left of "Charge".',
      ],
    },
    note: {
      id: 'Bill meja tidak tertutup sendiri saat hari berganti. Meja yang masih punya bill juga tidak bisa dihapus.',
      en: "A table's bill does not close by itself when the day ends. A table that still has a bill cannot be deleted.",
    },
    keywords: 'meja terisi nyangkut penuh tidak kosong gantung stuck busy',
  },
  {
    slug: 'fnb-issue-table-already-open',
    kind: 'issue',
    module: 'fnb',
    feature: 'tables',
    route: 'tables/index',
    title: { id: 'Muncul "Meja ini sudah terbuka"', en: 'It says "This table is already open"' },
    steps: {
      id: [
        'Satu meja hanya bisa punya satu bill terbuka. Tekan "Batal", lalu ketuk meja itu di deretan meja di tab Kasir.',
        'Tidak terlihat? Geser deretan meja ke samping. Meja itu mungkin ada di bill gabungan.',
        'Itu bill tamu sebelumnya? Bayar atau tutup dulu bill itu, lalu buka mejanya lagi.',
        'Dua rombongan di satu meja? Buka meja baru dengan nama lain, misalnya 5B.',
      ],
      en: [
        'A table can have only one open bill. Press "Cancel", then tap that table in the row of tables on the Cashier tab.',
        'Cannot see it? Slide the row of tables sideways. The table may be part of a merged bill.',
        "It is the previous guests' bill? Pay or close that bill first, then open the table again.",
        'Two parties at one table? Open a new table under another name, such as 5B.',
      ],
    },
    keywords: 'meja sudah terbuka dipakai dobel ganda ditolak table taken',
  },
  {
    slug: 'fnb-issue-wrong-table',
    kind: 'issue',
    module: 'fnb',
    feature: 'tables',
    title: { id: 'Pesanan masuk ke meja yang salah', en: 'An order went to the wrong table' },
    steps: {
      id: [
        'Di tab Kasir, ketuk meja yang salah (kecuali sudah terpilih), lalu buka keranjang dan ketuk baris "Meja".',
        'Seluruh pesanan salah dan meja yang benar kosong? Tekan "Pindah meja", lalu pilih meja yang benar.',
        'Hanya sebagian, atau meja yang benar sudah punya bill? Hapus menunya di sini, simpan, lalu masukkan ke meja yang benar. Tidak ada menu lain? Tekan "Tutup meja" di baris "Meja".',
        'Tiket yang sudah terkirim tidak berubah. Beri tahu dapur, supaya menunya tidak dimasak dua kali.',
      ],
      en: [
        'On the Cashier tab, tap the wrong table (unless already selected), then open the cart and tap the "Table" row.',
        'The whole order is wrong and the right table is free? Press "Move table", then pick the right one.',
        'Only part of it, or the right table has a bill? Remove the dishes here, save, then add them to the right table. No other dish left? Press "Close table" in the "Table" row.',
        'Tickets already sent do not change. Tell the kitchen, so the dishes are not cooked twice.',
      ],
    },
    keywords: 'salah meja keliru tertukar pindah pesanan wrong table',
  },
  {
    slug: 'fnb-issue-close-with-unpaid',
    kind: 'issue',
    module: 'fnb',
    feature: 'tables',
    title: {
      id: 'Tamu pergi dan bill mejanya belum dibayar',
      en: "The guests left and the table's bill is unpaid",
    },
    steps: {
      id: [
        '"Tutup meja" menghapus pesanan tanpa mencatat penjualan. Pakai hanya kalau bill tidak akan ditagih.',
        'Tamu membayar nanti? Buka mejanya, tekan "Bayar", pilih "Kasbon" dan pelanggannya, lalu selesaikan.',
        'Hanya sebagian yang dibayar? Pakai "Bagi bill" di baris "Meja" untuk bagian itu dulu.',
        'Sisanya tidak ditagih? Ketuk baris "Meja", tekan "Tutup meja", lalu konfirmasi. Ini tidak bisa dibatalkan.',
      ],
      en: [
        '"Close table" deletes the order without recording a sale. Use it only if the bill will not be collected.',
        'The guests will pay later? Open the table, press "Charge", choose "Pay later" and the customer, then finish.',
        'Only part gets paid? Use "Split bill" in the "Table" row for that part first.',
        'The rest is written off? Tap the "Table" row, press "Close table", then confirm. This cannot be undone.',
      ],
    },
    note: {
      id: 'Menutup meja tanpa dibayar tidak mengurangi stok. Hitung ulang stok menu yang sudah telanjur disajikan.',
      en: 'Closing a table unpaid does not lower the stock. Recount the stock of dishes that were already served.',
    },
    keywords: 'tutup meja belum bayar kabur utang kasbon bill unpaid',
  },
  {
    slug: 'fnb-issue-split-blocked',
    kind: 'issue',
    module: 'fnb',
    feature: 'tables',
    title: { id: 'Bill meja tidak bisa dibagi', en: "A table's bill cannot be split" },
    steps: {
      id: [
        'Bill yang memakai kupon atau poin tidak bisa dibagi. Lepas dulu kupon atau poinnya, atau bayar semuanya sekaligus.',
        '"Bayar bagian ini" mati? Pilih sebagian saja: harus ada yang dibayar sekarang dan ada yang tersisa.',
        '"Bagi bill" tidak terlihat? Pilih "Makan di sini" di keranjang, lalu ketuk baris "Meja".',
        'Hanya ingin dua cara bayar untuk satu bill? Tekan "Bayar", lalu pakai "Bayar campur".',
      ],
      en: [
        'A bill with a coupon or redeemed points cannot be split. Remove them first, or pay it all at once.',
        '"Pay this part" is off? Pick only a part: something must be paid now and something must be left.',
        '"Split bill" is not there? Choose "Dine in" in the cart, then tap the "Table" row.',
        'Just want two payment methods on one bill? Press "Charge", then use "Split payment".',
      ],
    },
    keywords: 'bagi pisah bill gagal ditolak kupon poin split',
  },
  {
    slug: 'fnb-issue-stock-warning',
    kind: 'issue',
    module: 'fnb',
    feature: 'tables',
    title: { id: 'Muncul "Stok mungkin tidak cukup"', en: 'It says "Stock may not be enough"' },
    steps: {
      id: [
        'Pesanan terbuka tidak menyisihkan stok. Peringatan ini ikut menghitung menu yang sama di meja lain.',
        'Baca jumlah yang dibutuhkan dan yang tersedia, lalu tanyakan ke dapur.',
        'Masih ada? Tekan "Tetap simpan" atau "Tetap bayar". Sudah habis? Tekan "Batal" dan ubah pesanannya.',
        'Angka stoknya salah? Pemilik bisa membetulkannya di Menu (tab terakhir) > "Stok opname".',
      ],
      en: [
        'An open order does not reserve stock. This warning also counts the same dishes on other tables.',
        'Read how many are needed and how many are available, then ask the kitchen.',
        'There is enough? Press "Save anyway" or "Pay anyway". Sold out? Press "Cancel" and change the order.',
        'The stock figure is wrong? The owner can correct it in Menu (last tab) > "Stock count".',
      ],
    },
    keywords: 'stok kurang habis peringatan porsi meja stock warning',
  },
  {
    slug: 'fnb-issue-queue-number-reset',
    kind: 'issue',
    module: 'fnb',
    feature: 'queue',
    title: { id: 'Nomor antrean kembali ke 1', en: 'The queue number went back to 1' },
    steps: {
      id: [
        'Nomor antrean memang mulai dari 1 lagi setiap hari, saat tanggal di HP berganti.',
        'Buka sampai lewat tengah malam? Daftar "Antrean" hanya memuat hari ini; cari pesanan sebelumnya di tab Transaksi.',
        'Terjadi di siang hari? Periksa tanggal, jam, dan zona waktu di pengaturan HP.',
        'Nomornya tidak bisa diatur sendiri. Untuk membedakan dua pesanan, pakai nomor transaksi di struk.',
      ],
      en: [
        'Queue numbers do start at 1 again every day, when the date on the phone changes.',
        'Open past midnight? The "Queue" list holds today only; find earlier orders on the Transactions tab.',
        "It happened in the daytime? Check the date, time and time zone in the phone's settings.",
        'The number cannot be set by hand. To tell two orders apart, use the sale number on the receipt.',
      ],
    },
    keywords: 'nomor antrean antrian ulang reset satu tengah malam queue',
  },
  {
    slug: 'fnb-issue-no-queue-number',
    kind: 'issue',
    module: 'fnb',
    feature: 'queue',
    route: 'antrean',
    title: { id: 'Pesanan tidak mendapat nomor antrean', en: 'An order got no queue number' },
    steps: {
      id: [
        'Pesanan makan di sini yang punya meja tidak diberi nomor: dapur memakai nama mejanya.',
        'Perlu nomor? Sebelum membayar, pilih "Bungkus" atau "Antar" di keranjang, atau biarkan "Tanpa meja".',
        'Nomor baru keluar setelah dibayar. Pesanan yang hanya disimpan belum muncul di Menu (tab terakhir) > "Antrean".',
      ],
      en: [
        "A dine-in order with a table gets no number: the kitchen uses the table's name.",
        'Need a number? Before paying, choose "Takeaway" or "Delivery" in the cart, or leave it at "No table".',
        'The number is only given after payment. An order that is merely saved is not in Menu (last tab) > "Queue" yet.',
      ],
    },
    keywords: 'nomor antrean antrian tidak muncul keluar struk queue missing',
  },
  {
    slug: 'fnb-issue-table-field-missing',
    kind: 'issue',
    module: 'fnb',
    feature: 'orderType',
    route: 'cart',
    title: { id: 'Baris "Meja" tidak ada di keranjang', en: 'The "Table" row is missing from the cart' },
    steps: {
      id: [
        'Baris "Meja" hanya tampil untuk makan di sini. Di "Jenis pesanan", pilih "Makan di sini".',
        'Keranjang masih kosong? Masukkan satu menu dulu, atau tekan "Meja baru" di tab Kasir.',
        'Barisnya ada tetapi mejanya tidak? Buka Menu (tab terakhir) > "Daftar meja", lalu tambahkan meja itu atau nyalakan "Aktif".',
      ],
      en: [
        'The "Table" row only shows for dining in. Under "Order type", choose "Dine in".',
        'The cart is still empty? Add one dish first, or press "New table" on the Cashier tab.',
        'The row is there but the table is not? Open Menu (last tab) > "Table list", then add that table or turn on "Active".',
      ],
    },
    keywords: 'pilih meja hilang tidak muncul kolom keranjang bungkus table',
  },
  {
    slug: 'fnb-issue-addon-missing',
    kind: 'issue',
    module: 'fnb',
    feature: 'tables',
    route: 'addons',
    title: {
      id: 'Topping atau tambahan tidak muncul di kasir',
      en: 'Toppings or add-ons do not show at the cashier',
    },
    steps: {
      id: [
        'Grup tambahan hanya muncul pada menu yang memakainya. Buka menunya di tab daftar makanan dan minuman.',
        'Centang grupnya di "Tambahan (add-on)", lalu tekan "Simpan".',
        'Satu opsi saja yang tidak bisa dipilih? Buka Menu (tab terakhir) > "Tambahan", ketuk grupnya, nyalakan "Tersedia", lalu simpan.',
        'Menunya sudah di keranjang sebelum itu? Hapus, lalu ketuk lagi di tab Kasir.',
      ],
      en: [
        'An add-on group only shows on dishes that use it. Open the dish on the tab that lists your food and drinks.',
        'Tick the group under "Add-ons", then press "Save".',
        'Just one option cannot be picked? Open Menu (last tab) > "Add-ons", tap the group, turn on "Available", then save.',
        'The dish was in the cart before that? Remove it, then tap it again on the Cashier tab.',
      ],
    },
    keywords: 'tambahan topping toping level hilang tidak muncul add-on addon',
  },
  {
    slug: 'fnb-issue-qr-scan',
    kind: 'issue',
    module: 'fnb',
    feature: 'tables',
    title: {
      id: 'Tamu tidak bisa memesan lewat QR meja',
      en: "Guests cannot order through the table's QR code",
    },
    steps: {
      id: [
        'QR meja hanya berisi tanda pengenal meja. Kode itu tidak membuka daftar menu atau halaman pesan di HP tamu.',
        'Catat pesanannya di tab Kasir: tekan "Meja baru", atau ketuk meja yang sudah terbuka.',
        'Tamu ingin membayar? QR meja bukan QRIS. Pilih "QRIS" di layar "Pembayaran".',
      ],
      en: [
        "A table's QR code only identifies the table. It opens no menu or ordering page on a guest's phone.",
        'Take the order on the Cashier tab: press "New table", or tap a table that is already open.',
        'The guests want to pay? A table\'s code is not QRIS. Choose "QRIS" on the "Payment" screen.',
      ],
    },
    keywords: 'qr meja scan pindai pesan sendiri menu digital self-order',
  },
  {
    slug: 'fnb-issue-qr-print',
    kind: 'issue',
    module: 'fnb',
    feature: 'tables',
    route: 'tables/index',
    title: {
      id: 'QR meja tidak tercetak atau hasilnya buram',
      en: 'Table QR codes do not print or come out blurred',
    },
    steps: {
      id: [
        'Buka Menu (tab terakhir) > "Printer & struk", pastikan printernya dipilih, lalu tekan "Cetak percobaan".',
        'Terpotong? Samakan "Lebar kertas" dengan kertas di printer.',
        'Ada meja yang terlewat? Meja "Nonaktif" tidak ikut dicetak bersama; ketuk mejanya dan nyalakan "Aktif".',
        'Tetap buram atau kosong? Di Menu > "Daftar meja", tekan "Lembar A4 semua meja" dan cetak di printer biasa.',
      ],
      en: [
        'Open Menu (last tab) > "Printer & receipt", make sure a printer is chosen, then press "Test print".',
        'Cut off? Set "Paper width" to the paper in the printer.',
        'A table was skipped? An "Inactive" table is not printed with the rest; tap it and turn on "Active".',
        'Still blurred or blank? In Menu > "Table list", press "A4 sheet of all tables" and use an ordinary printer.',
      ],
    },
    keywords: 'qr meja cetak gagal buram pudar printer pdf print',
  },
  {
    slug: 'fnb-issue-queue-list-stuck',
    kind: 'issue',
    module: 'fnb',
    feature: 'queue',
    route: 'antrean',
    title: { id: 'Pesanan tidak hilang dari daftar antrean', en: 'An order does not leave the queue list' },
    steps: {
      id: [
        'Pesanan tetap di daftar sampai Anda menandainya. Membayar atau mencetak tiket tidak mengubah statusnya.',
        'Buka Menu (tab terakhir) > "Antrean", tekan "Siap", lalu "Sudah diambil". Langkah ini tidak bisa diurungkan.',
        'Pesanannya batal? Buka di tab Transaksi dan tekan "Batalkan transaksi". Sisa hari ini hilang sendiri besok.',
      ],
      en: [
        'An order stays on the list until you mark it. Paying or printing a ticket does not change its status.',
        'Open Menu (last tab) > "Queue", press "Ready", then "Picked up". These steps cannot be undone.',
        'The order is off? Open it on the Transactions tab and press "Cancel sale". Today\'s leftovers go by themselves tomorrow.',
      ],
    },
    keywords: 'antrean antrian nyangkut menumpuk selesai diambil queue stuck',
  },
]
