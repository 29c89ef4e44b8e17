/*
 * Supplies the how-to half of a bilingual help section for a shop that sells refills in returnable
 * jugs and gas cylinders and delivers orders. It is pure data: one constant array of object
 * literals, with nothing computed and no state. Each entry carries its identity and placement in
 * slug, kind, module, feature and route, and its Indonesian and English text side by side under id
 * and en. The entries lean on one another in wording: notes and steps send the reader to a
 * neighbouring task by quoting a button label, so a changed label has to be followed through
 * several entries and both languages.
 */
import type { FaqEntry } from '../faq-entry'

/**
 * Steps are ordered, and the id and en arrays run in parallel: same length, same action at each
 * index, so edit both together. Keywords is one string shared by both languages, mixing Indonesian
 * terms, spelling variants and English words. Note is optional. Route need not be where step one
 * starts: agen-deliver-order begins on the Cashier tab but has route 'deliveries'. The container
 * texts must agree on one count: selling 3 by swap means full stock down 3, empties up 3, no
 * deposit; swapping 3 at the depot means empties down 3, full stock up 3. Readonly protects the
 * array, only at compile time.
 */
export const AGEN_TASKS: readonly FaqEntry[] = [
  {
    slug: 'agen-set-up-returnable',
    kind: 'task',
    module: 'agen',
    feature: 'containers',
    route: 'products',
    title: {
      id: 'Cara menyiapkan galon atau tabung isi ulang',
      en: 'How to set up a returnable jug or gas cylinder',
    },
    steps: {
      id: [
        'Buka tab Produk. Tekan tombol tambah "Produk", atau ketuk produk yang sudah ada.',
        'Isi "Nama produk" dan "Harga jual" untuk isinya saja, tanpa kemasan.',
        'Nyalakan "Kemasan isi ulang", lalu isi "Jaminan kemasan per unit".',
        'Isi "Kemasan kosong di toko". Untuk produk baru, isi juga "Stok awal" dengan jumlah yang berisi.',
        'Tekan "Simpan".',
      ],
      en: [
        'Open the Products tab. Press the add button "Product", or tap an existing product.',
        'Fill in "Product name" and the "Selling price" of the contents alone, without the container.',
        'Turn on "Returnable container", then fill in "Container deposit per unit".',
        'Fill in "Empties in the shop". For a new product, also fill in "Opening stock" with the number of full ones.',
        'Press "Save".',
      ],
    },
    note: {
      id: 'Produk dengan varian tidak bisa menjadi kemasan isi ulang. Buat satu produk untuk tiap ukuran.',
      en: 'A product with variants cannot be a returnable container. Make one product for each size.',
    },
    keywords: 'galon tabung gas elpiji lpg air kemasan isi ulang refill',
  },
  {
    slug: 'agen-sell-swap',
    kind: 'task',
    module: 'agen',
    feature: 'containers',
    route: 'index',
    title: {
      id: 'Cara menjual isi ulang dengan tukar kosong',
      en: 'How to sell a refill in exchange for an empty',
    },
    steps: {
      id: [
        'Di tab Kasir, ketuk galon atau tabungnya.',
        'Pilih "Tukar kosong", atur jumlahnya, lalu tekan "Tambah · ...".',
        'Buka keranjang, lalu tekan "Bayar".',
        'Terima uang dan kemasan kosongnya, lalu tekan "Selesaikan transaksi".',
      ],
      en: [
        'On the Cashier tab, tap the jug or cylinder.',
        'Choose "Swap an empty", set the quantity, then press "Add · ...".',
        'Open the cart, then press "Charge".',
        'Take the money and the empties, then press "Finish sale".',
      ],
    },
    note: {
      id: 'Stok isi berkurang dan kemasan kosong bertambah sebanyak itu. Tidak ada jaminan, dan pelanggan tidak perlu dipilih.',
      en: 'Full stock goes down and empties go up by that number. There is no deposit, and no customer has to be chosen.',
    },
    keywords: 'jual tukar kosong isi ulang galon gas tabung refill',
  },
  {
    slug: 'agen-sell-new-container',
    kind: 'task',
    module: 'agen',
    feature: 'containers',
    route: 'index',
    title: {
      id: 'Cara menjual dengan kemasan baru dan jaminan',
      en: 'How to sell with a new container and a deposit',
    },
    steps: {
      id: [
        'Di tab Kasir, ketuk galon atau tabungnya, lalu pilih "Beli kemasan baru".',
        'Atur jumlahnya, lalu tekan "Tambah · ... + jaminan ...".',
        'Buka keranjang dan tekan "Bayar". Tekan "Pilih pelanggan", lalu pilih atau tambahkan pelanggannya.',
        'Terima harga beserta jaminannya, lalu tekan "Selesaikan transaksi".',
      ],
      en: [
        'On the Cashier tab, tap the jug or cylinder, then choose "Buy a new container".',
        'Set the quantity, then press "Add · ... + deposit ...".',
        'Open the cart and press "Charge". Press "Pick customer", then pick or add the customer.',
        'Take the price together with the deposit, then press "Finish sale".',
      ],
    },
    note: {
      id: 'Kemasannya tercatat sebagai pinjaman di Menu > "Kemasan beredar". Pada penjualan kasbon, kemasan dipinjamkan tanpa jaminan.',
      en: 'The container is recorded as a loan in Menu > "Containers out". On a kasbon sale it is lent without a deposit.',
    },
    keywords: 'galon tabung baru pinjam jaminan deposit pelanggan tanpa tukar',
  },
  {
    slug: 'agen-return-empties',
    kind: 'task',
    module: 'agen',
    feature: 'containers',
    route: 'containers',
    title: {
      id: 'Cara menerima kemasan kosong dan mengembalikan jaminan',
      en: 'How to take empties back and return the deposit',
    },
    steps: {
      id: [
        'Buka Menu > "Kemasan beredar", lalu tekan "Kembalikan kosong" di kartu pelanggannya.',
        'Pilih kemasannya kalau ada beberapa jenis, lalu atur "Jumlah kosong".',
        'Periksa "Jaminan dikembalikan", lalu tekan "Simpan".',
        'Serahkan jaminan itu seperti tertulis di layar: tunai, atau lewat transfer/QRIS.',
      ],
      en: [
        'Open Menu > "Containers out", then press "Return empties" on the customer\'s card.',
        'Choose the container if there are several kinds, then set "Empties returned".',
        'Check "Deposit given back", then press "Save".',
        'Hand the deposit back as the screen says: in cash, or by transfer/QRIS.',
      ],
    },
    note: {
      id: 'Ini untuk pelanggan yang berhenti meminjam. Kalau ia menukar kosong dengan isi, jual dengan "Tukar kosong" di tab Kasir.',
      en: 'This is for a customer who ends the loan. If they trade an empty for a full one, sell with "Swap an empty" on the Cashier tab.',
    },
    keywords: 'kembali balikin galon tabung kosong jaminan deposit kemasan beredar refund',
  },
  {
    slug: 'agen-forfeit-deposit',
    kind: 'task',
    module: 'agen',
    feature: 'containers',
    route: 'containers',
    title: {
      id: 'Cara mencatat kemasan hilang dan jaminan hangus',
      en: 'How to write off lost containers and keep the deposit',
    },
    steps: {
      id: [
        'Buka Menu > "Kemasan beredar", lalu tekan "Hilang / jaminan hangus" di kartu pelanggannya.',
        'Pilih kemasannya kalau ada beberapa jenis, lalu periksa "Jaminan yang jadi pendapatan".',
        'Tekan "Catat hilang".',
        'Tekan "Catat hilang" sekali lagi di pertanyaannya. Ini tidak bisa dibatalkan.',
      ],
      en: [
        'Open Menu > "Containers out", then press "Lost / forfeit deposit" on the customer\'s card.',
        'Choose the container if there are several kinds, then check "Deposit kept as income".',
        'Press "Mark as lost".',
        'Press "Mark as lost" once more in the question. This cannot be undone.',
      ],
    },
    note: {
      id: 'Semua kemasan jenis itu yang masih dipegang pelanggan dicatat hilang. Kalau sebagian kembali, catat dulu dengan "Kembalikan kosong".',
      en: 'Every container of that kind which the customer holds is written off. If some came back, record those first with "Return empties".',
    },
    keywords: 'hilang pecah bocor hangus jaminan galon tabung pindah lost',
  },
  {
    slug: 'agen-depot-swap',
    kind: 'task',
    module: 'agen',
    feature: 'containers',
    route: 'depot',
    title: { id: 'Cara menukar kemasan kosong ke depot', en: 'How to swap empties at the depot' },
    steps: {
      id: [
        'Buka Menu > "Tukar ke depot".',
        'Pilih produknya. Jumlah isi dan kosong tertulis di bawah namanya.',
        'Atur "Jumlah kosong yang ditukar".',
        'Tekan "Tukar N kosong jadi isi". Kosong berkurang dan stok isi bertambah.',
      ],
      en: [
        'Open Menu > "Swap at the depot".',
        'Choose the product. Its full and empty counts stand below the name.',
        'Set "Empties swapped".',
        'Press "Swap N empties for full". Empties go down and full stock goes up.',
      ],
    },
    note: {
      id: 'Uang yang Anda bayar ke depot tidak tercatat di sini. Kalau diambil dari laci, catat sebagai "Uang keluar" di Menu > "Tutup kasir".',
      en: 'What you pay the depot is not recorded here. If it came from the drawer, record it as "Cash out" in Menu > "Close shift".',
    },
    keywords: 'depot pangkalan kulakan pemasok isi ulang truk tukar stok restock',
  },
  {
    slug: 'agen-recount-empties',
    kind: 'task',
    module: 'agen',
    feature: 'containers',
    route: 'products',
    title: {
      id: 'Cara menghitung ulang kemasan kosong di toko',
      en: 'How to recount the empties in the shop',
    },
    steps: {
      id: [
        'Hitung kemasan kosong yang ada di toko, tanpa yang dipegang pelanggan.',
        'Buka tab Produk, lalu ketuk produknya.',
        'Isi "Kemasan kosong di toko" dengan hasil hitungan Anda.',
        'Tekan "Simpan". Stok isi tidak berubah.',
      ],
      en: [
        'Count the empties that are in the shop, without those that customers hold.',
        'Open the Products tab, then tap the product.',
        'Fill in "Empties in the shop" with what you counted.',
        'Press "Save". The full stock does not change.',
      ],
    },
    keywords: 'hitung ulang opname koreksi kosong galon tabung stok',
  },
  {
    slug: 'agen-deliver-order',
    kind: 'task',
    module: 'agen',
    feature: 'delivery',
    route: 'deliveries',
    title: { id: 'Cara mencatat pesanan yang diantar', en: 'How to record an order for delivery' },
    steps: {
      id: [
        'Di tab Kasir, masukkan barangnya, buka keranjang, lalu tekan "Bayar".',
        'Nyalakan "Antar".',
        'Isi "Alamat antar", dan "Ongkos antar" kalau ada.',
        'Pilih "Cara bayar", isi uang yang diterima kalau tunai, lalu tekan "Selesaikan transaksi".',
        'Buka Menu > "Antaran". Pesanannya menunggu di "Belum diantar".',
      ],
      en: [
        'On the Cashier tab, add the goods, open the cart, then press "Charge".',
        'Turn on "Deliver".',
        'Fill in "Delivery address", and "Delivery fee" if there is one.',
        'Choose a method under "Pay with", enter the cash received for a cash payment, then press "Finish sale".',
        'Open Menu > "Deliveries". The order waits under "To deliver".',
      ],
    },
    note: {
      id: 'Kalau pelanggan membayar di tempat, jual sebagai kasbon, lalu catat pembayarannya setelah kurir kembali.',
      en: 'If the customer pays at the door, sell it on kasbon and record the payment when the courier is back.',
    },
    keywords: 'antar kirim antaran pengiriman ongkir alamat cod pesan delivery',
  },
  {
    slug: 'agen-courier-list',
    kind: 'task',
    module: 'agen',
    feature: 'delivery',
    route: 'settings/booking',
    title: { id: 'Cara mengisi daftar kurir', en: 'How to enter your couriers' },
    steps: {
      id: [
        'Buka Menu > "Kurir antar".',
        'Isi "Daftar kurir", satu nama per baris.',
        'Tekan "Simpan". Namanya bisa dipilih di Menu > "Antaran".',
      ],
      en: [
        'Open Menu > "Delivery couriers".',
        'Fill in "Couriers", one name per line.',
        'Press "Save". The names can be chosen in Menu > "Deliveries".',
      ],
    },
    note: {
      id: 'Kurir tidak perlu akun atau PIN. Menghapus nama tidak mengubah antaran yang sudah diberikan kepadanya.',
      en: 'A courier needs no account or PIN. Removing a name does not change deliveries already given to them.',
    },
    keywords: 'kurir sopir supir pengantar karyawan daftar nama driver',
  },
  {
    slug: 'agen-assign-courier',
    kind: 'task',
    module: 'agen',
    feature: 'delivery',
    route: 'deliveries',
    title: { id: 'Cara menentukan kurir dan jam antar', en: 'How to assign a courier and a delivery time' },
    steps: {
      id: [
        'Buka Menu > "Antaran", lalu tekan "Ubah" di kartu pesanannya.',
        'Pilih namanya di "Kurir".',
        'Isi "Jam antar" dan "Catatan untuk kurir" kalau perlu.',
        'Tekan "Simpan". Tugas tiap kurir dirangkum di "Per kurir".',
      ],
      en: [
        'Open Menu > "Deliveries", then press "Edit" on the order\'s card.',
        'Choose the name under "Courier".',
        'Fill in "Delivery time" and "Note for the courier" if you need them.',
        'Press "Save". Each courier\'s work is summed up under "By courier".',
      ],
    },
    note: {
      id: 'Pilihan "Kurir" baru tampil setelah Anda mengisi namanya di Menu > "Kurir antar".',
      en: 'The "Courier" choice only shows once you have entered names in Menu > "Delivery couriers".',
    },
    keywords: 'kurir sopir tugas bagi jadwal jam antar kirim surat jalan driver',
  },
  {
    slug: 'agen-mark-delivered',
    kind: 'task',
    module: 'agen',
    feature: 'delivery',
    route: 'deliveries',
    title: { id: 'Cara menandai pesanan sudah diantar', en: 'How to mark an order as delivered' },
    steps: {
      id: [
        'Buka Menu > "Antaran", lalu cari pesanannya di "Belum diantar".',
        'Setelah barang sampai, tekan "Sudah diantar". Ini langsung tercatat dan tidak bisa diurungkan.',
        'Kartunya pindah ke "Sudah diantar hari ini". Tekan "WhatsApp" untuk mengabari pelanggan.',
        'Kalau kurir membawa uang kasbon, catat pembayarannya di Menu > "Pelanggan & kasbon".',
      ],
      en: [
        'Open Menu > "Deliveries", then find the order under "To deliver".',
        'Once the goods have arrived, press "Delivered". It is recorded at once and cannot be undone.',
        'The card moves to "Delivered today". Press "WhatsApp" to tell the customer.',
        'If the courier brings kasbon money, record the payment in Menu > "Customers & credit".',
      ],
    },
    keywords: 'sudah diantar sampai terkirim selesai antaran kurir delivered',
  },
  {
    slug: 'agen-failed-delivery',
    kind: 'task',
    module: 'agen',
    feature: 'delivery',
    route: 'deliveries',
    title: { id: 'Cara mencatat antaran yang gagal', en: 'How to record a failed delivery' },
    steps: {
      id: [
        'Buka Menu > "Antaran", lalu tekan "Gagal diantar" di kartunya.',
        'Isi "Alasan gagal", lalu tekan "Simpan". Kartunya ditandai "Gagal antar".',
        'Kalau alamat atau jamnya berubah, tekan "Ubah" dan betulkan.',
        'Tekan "Antar lagi" saat pesanan dikirim ulang.',
      ],
      en: [
        'Open Menu > "Deliveries", then press "Delivery failed" on its card.',
        'Fill in "Why it failed", then press "Save". The card is marked "Failed".',
        'If the address or time has changed, press "Edit" and correct it.',
        'Press "Deliver again" when the order goes out once more.',
      ],
    },
    note: {
      id: 'Gagal antar tidak mengubah uang atau stok. Kalau pesanannya batal, ketuk kartunya lalu tekan "Batalkan transaksi".',
      en: 'A failed delivery changes neither money nor stock. If the order is off, tap its card and press "Cancel sale".',
    },
    keywords: 'gagal antar rumah kosong alamat salah kirim ulang failed',
  },
  {
    slug: 'agen-remind-containers',
    kind: 'task',
    module: 'agen',
    feature: 'containers',
    route: 'containers',
    title: {
      id: 'Cara mengingatkan pelanggan yang memegang kemasan',
      en: 'How to remind a customer who holds containers',
    },
    steps: {
      id: [
        'Buka Menu > "Kemasan beredar".',
        'Tekan "Ingatkan lewat WhatsApp" di kartu pelanggannya.',
        'Kirim pesannya di WhatsApp. Jenis dan jumlah kemasan sudah tertulis.',
      ],
      en: [
        'Open Menu > "Containers out".',
        'Press "Remind on WhatsApp" on the customer\'s card.',
        'Send the message in WhatsApp. The kinds and numbers of containers are already in it.',
      ],
    },
    note: {
      id: 'Kalau pelanggan tidak punya nomor HP, WhatsApp meminta Anda memilih kontaknya.',
      en: 'If the customer has no phone number, WhatsApp asks you to pick the contact.',
    },
    keywords: 'ingatkan tagih wa whatsapp galon tabung pinjam lama pengingat',
  },
  {
    slug: 'agen-cancel-sale-containers',
    kind: 'task',
    module: 'agen',
    feature: 'containers',
    route: 'transactions',
    title: {
      id: 'Cara membatalkan penjualan galon atau tabung',
      en: 'How to cancel a sale of jugs or cylinders',
    },
    steps: {
      id: [
        'Buka tab Transaksi, lalu ketuk penjualannya.',
        'Tekan "Batalkan transaksi".',
        'Baca jaminan yang harus dikembalikan, lalu masukkan PIN pemilik.',
        'Serahkan uang dan jaminannya, ambil kemasan isinya, dan kembalikan kemasan kosong yang tadi ditukar.',
      ],
      en: [
        'Open the Transactions tab, then tap the sale.',
        'Press "Cancel sale".',
        "Read which deposit has to go back, then enter the owner's PIN.",
        'Hand back the money and the deposit, take the full containers, and give back any empties that were swapped.',
      ],
    },
    note: {
      id: 'Stok isi, jumlah kosong, dan pinjaman kemasan kembali seperti sebelum penjualan itu.',
      en: 'Full stock, the count of empties and the container loan go back to how they were before that sale.',
    },
    keywords: 'batal salah jual hapus transaksi galon tabung jaminan void',
  },
  {
    slug: 'agen-reports',
    kind: 'task',
    module: 'agen',
    feature: 'containers',
    route: 'reports',
    title: {
      id: 'Cara membaca laporan kemasan dan antaran',
      en: 'How to read the container and delivery reports',
    },
    steps: {
      id: [
        'Buka Menu > "Semua laporan", lalu cari bagian "Agen".',
        'Ketuk "Galon dan tabung beredar" atau "Jaminan kemasan" untuk melihat siapa memegang apa.',
        'Ketuk "Perputaran kemasan", "Isi ulang dan beli baru", atau "Penjualan per pelanggan" untuk penjualannya.',
        'Ketuk "Pengantaran per kurir" atau "Pengantaran per hari dan jam" untuk antaran.',
        'Pilih periodenya di bagian atas laporan, kalau ada.',
      ],
      en: [
        'Open Menu > "All reports", then find the "Agent" section.',
        'Tap "Containers out with customers" or "Container deposits" to see who holds what.',
        'Tap "Container turnover", "Refill vs new container" or "Sales per customer" for your sales.',
        'Tap "Deliveries per courier" or "Deliveries per day and time slot" for deliveries.',
        'Choose the period at the top of the report, where it has one.',
      ],
    },
    keywords: 'laporan rekap galon tabung jaminan kurir omzet agen report',
  },
]
