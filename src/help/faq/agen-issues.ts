/*
 * Holds the troubleshooting answers of the agen module, on lent containers with their deposits and
 * on deliveries, as plain data in Indonesian and English. The feature of an entry decides in
 * visibleFaq whether a shop gets to see it, and topicOf picks one language. The route names the
 * page that belongs to the answer, and has to be open in every shop where the entry shows. Most
 * steps pair a possible cause with its remedy, so the reader can stop at the one that fits.
 */
import type { FaqEntry } from '../faq-entry'

/**
 * Both languages need the same number of steps, three to six: agen-issue-count-mismatch has five
 * in each. Double quotes are kept for words on the screen or titles of other entries, and the FAQ
 * test looks them up per language, so renaming a button means changing its quotes here too. For
 * this module it is enough that one shop showing the entry has the wording. Keywords mix both
 * languages in lower case without punctuation, and a slug begins with agen-issue- and is used
 * once.
 */
export const AGEN_ISSUES: readonly FaqEntry[] = [
  {
    slug: 'agen-issue-needs-customer',
    kind: 'issue',
    module: 'agen',
    feature: 'containers',
    route: 'customers',
    title: {
      id: 'Muncul "Pilih pelanggan untuk kemasan baru"',
      en: 'It says "Pick a customer for new containers"',
    },
    steps: {
      id: [
        'Kemasan baru dicatat sebagai pinjaman, jadi perlu nama. Tekan "Pilih pelanggan" di layar "Pembayaran".',
        'Pelanggannya belum terdaftar: isi "Nama" di jendela itu, lalu tekan "Tambah & pilih".',
        'Pelanggan sebenarnya membawa kemasan kosong: hapus barangnya dari keranjang dan masukkan lagi dengan "Tukar kosong".',
      ],
      en: [
        'A new container is recorded as a loan, so it needs a name. Press "Pick customer" on the "Payment" screen.',
        'The customer is not saved yet: fill in "Name" in that window, then press "Add & choose".',
        'The customer did bring an empty: remove the item from the cart and add it again with "Swap an empty".',
      ],
    },
    keywords: 'pelanggan wajib nama kemasan baru galon tidak bisa bayar',
  },
  {
    slug: 'agen-issue-no-deposit-taken',
    kind: 'issue',
    module: 'agen',
    feature: 'containers',
    route: 'products',
    title: { id: 'Jaminan kemasan tidak ikut ditagih', en: 'No container deposit was charged' },
    steps: {
      id: [
        'Dijual dengan "Tukar kosong": jaminan hanya ditagih pada "Beli kemasan baru".',
        'Dibayar dengan kasbon: kemasan baru dipinjamkan tanpa jaminan.',
        'Jaminannya belum diisi: ketuk produknya di tab Produk, isi "Jaminan kemasan per unit", lalu simpan.',
        'Pilihan itu tidak muncul di kasir: nyalakan "Kemasan isi ulang" pada produknya.',
      ],
      en: [
        'It was sold with "Swap an empty": a deposit is only charged on "Buy a new container".',
        'It was sold on kasbon: new containers are lent without a deposit.',
        'No deposit is set: tap the product on the Products tab, fill in "Container deposit per unit", then save.',
        'The choice does not show at the cashier: turn on "Returnable container" for the product.',
      ],
    },
    keywords: 'jaminan deposit nol tidak muncul lupa tagih galon tabung',
  },
  {
    slug: 'agen-issue-count-mismatch',
    kind: 'issue',
    module: 'agen',
    feature: 'containers',
    route: 'products',
    title: {
      id: 'Jumlah isi atau kosong tidak cocok dengan di toko',
      en: 'The full or empty count does not match the shop',
    },
    steps: {
      id: [
        'Kiriman depot belum dicatat: catat di Menu > "Tukar ke depot". "Barang masuk" tidak mengurangi jumlah kosong.',
        'Kasir salah memilih "Tukar kosong" atau "Beli kemasan baru": batalkan transaksinya, lalu jual lagi.',
        'Kemasan pinjaman sudah kembali: catat dengan "Kembalikan kosong" di Menu > "Kemasan beredar".',
        'Kosong masih salah: ketuk produknya di tab Produk, betulkan "Kemasan kosong di toko", lalu simpan.',
        'Isi masih salah: hitung dan betulkan di Menu > "Stok opname".',
      ],
      en: [
        'A depot load was not recorded: record it in Menu > "Swap at the depot". "Stock in" does not lower the empties.',
        'The cashier mixed up "Swap an empty" and "Buy a new container": cancel the sale, then sell it again.',
        'A lent container is back: record it with "Return empties" in Menu > "Containers out".',
        'Empties are still wrong: tap the product on the Products tab, correct "Empties in the shop", then save.',
        'Full ones are still wrong: count and correct them in Menu > "Stock count".',
      ],
    },
    note: {
      id: 'Angka berubah saat penjualan disimpan, bukan saat diantar. Perhitungkan kemasan yang masih dibawa kurir.',
      en: 'The figures change when the sale is saved, not when it is delivered. Allow for containers that a courier still carries.',
    },
    keywords: 'selisih beda stok kosong isi galon tabung minus hitung',
  },
  {
    slug: 'agen-issue-return-too-many',
    kind: 'issue',
    module: 'agen',
    feature: 'containers',
    route: 'containers',
    title: {
      id: 'Kemasan yang kembali lebih banyak dari yang tercatat',
      en: 'More empties came back than are recorded',
    },
    steps: {
      id: [
        '"Jumlah kosong" berhenti di jumlah yang dipinjam pelanggan itu. Catat dulu sebanyak itu.',
        'Jenisnya lain: pilih kemasan yang benar di atas "Jumlah kosong".',
        'Pinjamannya atas nama lain: cari kartunya di Menu > "Kemasan beredar".',
        'Sisanya memang tidak tercatat: tambahkan ke "Kemasan kosong di toko" pada produknya di tab Produk.',
      ],
      en: [
        '"Empties returned" stops at the number that customer borrowed. Record that many first.',
        'It is another kind: choose the right container above "Empties returned".',
        'The loan is under another name: look for that card in Menu > "Containers out".',
        'The rest was never recorded: add it to "Empties in the shop" of the product on the Products tab.',
      ],
    },
    note: {
      id: 'Hanya "Beli kemasan baru" yang menambah pinjaman. "Tukar kosong" tidak mengubah jumlah yang dipegang pelanggan.',
      en: 'Only "Buy a new container" adds to a loan. "Swap an empty" does not change what the customer holds.',
    },
    keywords: 'lebih dari yang dipegang kelebihan kosong galon tabung kembali',
  },
  {
    slug: 'agen-issue-wrong-refund-amount',
    kind: 'issue',
    module: 'agen',
    feature: 'containers',
    route: 'containers',
    title: {
      id: 'Jaminan yang dikembalikan tidak sesuai',
      en: 'The deposit given back is not what you expected',
    },
    steps: {
      id: [
        'Yang kembali adalah jaminan yang dulu dibayar, bukan "Jaminan kemasan per unit" yang sekarang.',
        'Jumlahnya Rp 0: kemasan itu dijual dengan kasbon, atau saat produknya belum punya jaminan.',
        'Hanya sebagian yang kembali: jaminan dibagi per kemasan, dan sisanya tetap dipegang toko.',
        'Pelanggan meminjam beberapa kali: pinjaman yang paling lama dikembalikan lebih dulu.',
        'Periksa "Riwayat peminjaman selesai" di Menu > "Kemasan beredar" untuk yang sudah kembali atau hangus.',
      ],
      en: [
        'What goes back is the deposit paid at the time, not today\'s "Container deposit per unit".',
        'It is Rp 0: that container was sold on kasbon, or before the product had a deposit.',
        'Only some came back: the deposit is shared out per container, and the shop still holds the rest.',
        'The customer borrowed several times: the oldest loan is returned first.',
        'Check "Closed loans" in Menu > "Containers out" for what was already returned or forfeited.',
      ],
    },
    keywords: 'jaminan deposit kurang beda salah uang kembali galon refund',
  },
  {
    slug: 'agen-issue-cant-cancel-sale',
    kind: 'issue',
    module: 'agen',
    feature: 'containers',
    route: 'transactions',
    title: { id: 'Penjualan kemasan tidak bisa dibatalkan', en: 'A sale of containers cannot be canceled' },
    steps: {
      id: [
        '"Tidak bisa dibatalkan: kemasan dari penjualan ini sudah dikembalikan", atau sudah dicatat hilang: pinjamannya sudah diproses, jadi penjualannya tetap.',
        'Uang barangnya harus kembali: tekan "Retur barang" di transaksi itu. Kalau kemasannya tidak kembali penuh, matikan "Kembalikan barang ke stok".',
        'Masih ada kemasan dan jaminan yang tercatat: selesaikan dengan "Kembalikan kosong" di Menu > "Kemasan beredar".',
      ],
      en: [
        '"Cannot be canceled: containers of this sale were already returned", or were written off as lost: the loan was already handled, so the sale stays.',
        'The price has to go back: press "Return items" on that sale. If the containers do not come back full, turn off "Put the items back in stock".',
        'Containers and a deposit are still recorded: settle them with "Return empties" in Menu > "Containers out".',
      ],
    },
    keywords: 'batal ditolak gagal transaksi galon tabung retur void',
  },
  {
    slug: 'agen-issue-cant-delete-customer',
    kind: 'issue',
    module: 'agen',
    feature: 'containers',
    route: 'containers',
    title: {
      id: 'Pelanggan yang memegang kemasan tidak bisa dihapus',
      en: 'A customer who holds containers cannot be deleted',
    },
    steps: {
      id: [
        '"Pelanggan masih memegang N kemasan": buka Menu > "Kemasan beredar" dan cari kartunya.',
        'Kemasannya kembali: tekan "Kembalikan kosong". Tidak akan kembali: tekan "Hilang / jaminan hangus".',
        '"Pelanggan masih punya utang": catat dulu pembayaran kasbonnya.',
        'Buka Menu > "Pelanggan & kasbon", ketuk namanya, lalu tekan "Hapus pelanggan".',
      ],
      en: [
        '"This customer still holds N containers": open Menu > "Containers out" and find their card.',
        'The containers are back: press "Return empties". They will not come back: press "Lost / forfeit deposit".',
        '"This customer still owes money": record their kasbon payment first.',
        'Open Menu > "Customers & credit", tap their name, then press "Delete customer".',
      ],
    },
    keywords: 'hapus pelanggan gagal ditolak pinjam galon tabung langganan',
  },
  {
    slug: 'agen-issue-delivery-gone',
    kind: 'issue',
    module: 'agen',
    feature: 'delivery',
    route: 'deliveries',
    title: { id: 'Pesanan tidak ada di daftar antaran', en: 'An order is missing from the delivery list' },
    steps: {
      id: [
        'Sudah ditandai: lihat "Sudah diantar hari ini" di bagian bawah Menu > "Antaran".',
        'Diantar sebelum hari ini, atau dibatalkan: cari penjualannya di tab Transaksi.',
        'Belum dibayar: lanjutkan dari Menu > "Pesanan tersimpan", lalu nyalakan "Antar" saat membayar.',
        '"Antar" tidak dinyalakan saat membayar: ini tidak bisa disusulkan. Batalkan transaksinya, lalu jual lagi dengan "Antar".',
      ],
      en: [
        'It was already marked: look under "Delivered today" at the bottom of Menu > "Deliveries".',
        'It was delivered before today, or canceled: find the sale on the Transactions tab.',
        'It is not paid yet: resume it from Menu > "Saved orders", then turn on "Deliver" when paying.',
        '"Deliver" was off at payment: it cannot be added later. Cancel the sale, then sell it again with "Deliver".',
      ],
    },
    keywords: 'antaran hilang tidak muncul pesanan kirim daftar delivery',
  },
  {
    slug: 'agen-issue-marked-delivered-wrong',
    kind: 'issue',
    module: 'agen',
    feature: 'delivery',
    route: 'deliveries',
    title: { id: 'Telanjur menekan "Sudah diantar"', en: '"Delivered" was pressed by mistake' },
    steps: {
      id: [
        'Tanda ini tidak bisa diurungkan. Uang dan stok tidak berubah karenanya.',
        'Barangnya belum berangkat: antar seperti biasa. Alamatnya masih ada di "Sudah diantar hari ini".',
        'Pelanggan perlu tahu: kabari sendiri, karena tombol "WhatsApp" kini menulis bahwa pesanan sudah diantar.',
        'Harus masuk daftar lagi: ketuk kartunya, tekan "Batalkan transaksi", lalu jual lagi dengan "Antar".',
      ],
      en: [
        'The mark cannot be undone. It changes neither money nor stock.',
        'The goods have not left yet: deliver them as usual. The address is still under "Delivered today".',
        'The customer should know: tell them yourself, as the "WhatsApp" button now writes that the order was delivered.',
        'It has to be on the list again: tap its card, press "Cancel sale", then sell it again with "Deliver".',
      ],
    },
    keywords: 'salah pencet keliru sudah diantar urungkan antaran undo',
  },
  {
    slug: 'agen-issue-delivery-address-missing',
    kind: 'issue',
    module: 'agen',
    feature: 'delivery',
    route: 'customers',
    title: { id: '"Alamat antar" kosong atau salah', en: '"Delivery address" is empty or wrong' },
    steps: {
      id: [
        'Alamat terisi sendiri dari data pelanggan. Pilih pelanggannya di keranjang, atau ketik alamatnya saat membayar.',
        'Pelanggan belum punya alamat: buka Menu > "Pelanggan & kasbon", ketuk namanya, isi "Alamat", lalu tekan "Simpan pelanggan".',
        'Pesanannya sudah tercatat: di Menu > "Antaran", tekan "Ubah", betulkan "Alamat antar", lalu tekan "Simpan".',
      ],
      en: [
        "The address comes from the customer's details. Choose the customer in the cart, or type the address when paying.",
        'The customer has no address: open Menu > "Customers & credit", tap their name, fill in "Address", then press "Save customer".',
        'The order is already recorded: in Menu > "Deliveries", press "Edit", correct "Delivery address", then press "Save".',
      ],
    },
    keywords: 'alamat kosong salah wajib rumah antar kirim pelanggan address',
  },
  {
    slug: 'agen-issue-deposit-vs-sales',
    kind: 'issue',
    module: 'agen',
    feature: 'containers',
    route: 'containers',
    title: { id: 'Jaminan kemasan tidak masuk omzet', en: 'Container deposits do not show in sales' },
    steps: {
      id: [
        'Jaminan adalah uang titipan pelanggan, jadi bukan omzet. Jumlahnya ada di "Jaminan dipegang" di Menu > "Kemasan beredar".',
        'Uang laci lebih besar dari omzet: jaminan tunai dihitung sebagai "Uang masuk" di Menu > "Tutup kasir".',
        'Jaminan baru menjadi pendapatan setelah Anda mencatat "Hilang / jaminan hangus".',
      ],
      en: [
        'A deposit is the customer\'s money, so it is not sales. The sum is under "Deposits held" in Menu > "Containers out".',
        'The drawer holds more than your sales: cash deposits count as "Cash in" in Menu > "Close shift".',
        'A deposit only becomes income once you record "Lost / forfeit deposit".',
      ],
    },
    keywords: 'jaminan deposit omzet laporan selisih laci pendapatan galon',
  },
]
