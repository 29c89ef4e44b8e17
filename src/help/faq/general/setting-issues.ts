/*
 * Supplies the help answers for general shop problems as static data: payment setup, points, PIN
 * locking, receipts, offline use, backups and saved orders. Nothing is computed here; the array is
 * built once when the module loads and holds only literals. Each entry pairs a title and an
 * ordered list of steps in Indonesian (id) and English (en) with one route and one keyword string
 * that serve both languages. The import is type-only, so it checks the shape of the entries at
 * compile time and leaves no runtime dependency.
 */
import type { FaqEntry } from '../../faq-entry'

/**
 * Both language lists of an entry have the same length and order, so step 3 in id answers step 3
 * in en; add, drop or move a step in both. Quoted words name on-screen labels as plain strings, so
 * renaming a label elsewhere leaves the text here stale without a compile error. The same holds
 * for behaviour stated in prose: the 5 minute auto-lock default, the 7 day backup reminder and the
 * last 7 automatic backups. Slugs here start with general-issue- and are distinct. The readonly
 * modifier blocks push or reassignment of elements through this type, but does not freeze the
 * array at runtime.
 */
export const SETTING_ISSUES: readonly FaqEntry[] = [
  {
    slug: 'general-issue-qris-missing',
    kind: 'issue',
    module: 'general',
    title: {
      id: 'Saat membayar muncul "QRIS toko belum diatur"',
      en: 'The payment page says "The shop\'s QRIS isn\'t set up yet"',
    },
    steps: {
      id: [
        'Pemilik membuka Menu (tab terakhir), "QRIS & rekening", lalu menekan "Pilih foto" di "QRIS toko". Aplikasi tidak membuat QRIS; mintalah ke bank Anda.',
        '"Belum ada rekening toko": di halaman yang sama, isi "Tambah rekening", lalu tekan "Tambah".',
        'Pembeli sulit scan: ketuk "Perbesar" dan terangkan layar, atau ganti dengan gambar yang lebih tajam.',
        'Tanpa gambar pun Anda bisa memilih "QRIS": minta pembeli scan stiker di meja, lalu tekan "Selesaikan transaksi" setelah uangnya masuk.',
      ],
      en: [
        'The owner opens Menu (the last tab), "QRIS & bank accounts", then presses "Choose photo" under "Shop\'s QRIS". The app makes no QRIS; ask your bank for one.',
        '"No shop accounts yet": on the same page, fill in "Add account", then press "Add".',
        'The buyer cannot scan it: tap "Enlarge" and brighten the screen, or use a sharper picture.',
        'You can choose "QRIS" without a picture too: have the buyer scan your sticker, then press "Finish sale" once the money has arrived.',
      ],
    },
    route: 'settings/payments',
    keywords: 'qris qr gambar muncul rekening transfer kosong buram missing image account',
  },
  {
    slug: 'general-issue-points-missing',
    kind: 'issue',
    module: 'general',
    title: { id: 'Poin pelanggan tidak bertambah', en: "A customer's points do not go up" },
    steps: {
      id: [
        'Di Menu (tab terakhir), "Aturan poin & member", pastikan "Nyalakan membership" menyala dan "Setiap belanja Rp ... dapat 1 poin" tidak 0.',
        'Pelanggan harus dipilih sebelum transaksi diselesaikan, lewat "Tambah pelanggan" di keranjang.',
        'Kasbon tidak mendapat poin, begitu juga belanja di bawah nilai 1 poin. Retur dan pembatalan menarik poinnya kembali.',
        'Untuk membetulkan, buka pelanggannya di Menu, "Pelanggan & kasbon", tekan "Sesuaikan poin", isi "Jumlah poin", lalu "Perbarui poin".',
      ],
      en: [
        'In Menu (the last tab), "Points & member rules", make sure "Turn on membership" is on and "Every Rp ... spent earns 1 point" is not 0.',
        'The customer must be chosen before the sale is finished, with "Add customer" in the cart.',
        'Kasbon earns no points, nor does a sale below the amount for 1 point. Returns and cancelling take points back.',
        'To put it right, open the customer in Menu, "Customers & credit", press "Adjust points", fill in "Number of points", then "Update points".',
      ],
    },
    route: 'settings/membership',
    keywords: 'poin point member nambah hilang berkurang loyalitas points missing loyalty earn',
  },
  {
    slug: 'general-issue-autolock',
    kind: 'issue',
    module: 'general',
    title: { id: 'Aplikasi terus meminta PIN', en: 'The app keeps asking for the PIN' },
    steps: {
      id: [
        'Buka Pengaturan (ikon roda gigi), lalu "Keamanan & PIN".',
        'Terkunci setelah membuka aplikasi lain: di "Kunci otomatis", pilih 15 menit atau "Tidak pernah". Awalnya 5 menit.',
        'Terkunci saat masih terbuka: di "Kunci saat tidak disentuh", pilih "Mati". Memakai pemindai saja tidak dihitung sebagai sentuhan.',
        'PIN selalu diminta setelah aplikasi ditutup atau dimuat ulang, juga kalau HP menutupnya sendiri untuk menghemat baterai.',
      ],
      en: [
        'Open Settings (the gear icon), then "Security & PIN".',
        'It locks after you use another app: under "Auto-lock", choose 15 minutes or "Never". At first it is 5 minutes.',
        'It locks while still open: under "Lock when untouched", choose "Off". Using only a scanner does not count as touching.',
        'The PIN is always asked for after the app is closed or reloaded, also when the phone closes it to save battery.',
      ],
    },
    route: 'settings/security',
    keywords: 'terkunci sendiri pin terus sering keluar logout otomatis autolock timeout keeps locking',
  },
  {
    slug: 'general-issue-receipt-info-wrong',
    kind: 'issue',
    module: 'general',
    title: {
      id: 'Nama, alamat atau logo di struk salah atau tidak ada',
      en: 'The name, address or logo on the receipt is wrong or missing',
    },
    steps: {
      id: [
        'Buka Menu (tab terakhir), "Edit toko", betulkan isinya, lalu tekan "Simpan".',
        'Alamat atau nomor tidak tampil: di Menu, "Printer & struk", "Tampilan struk", nyalakan "Tampilkan alamat" dan "Tampilkan no. HP".',
        'Logo tidak tampil: nyalakan "Cetak logo di struk" di "Printer & struk", dan "Tampilkan logo" di "Tampilan struk".',
        'Nama kasir salah: struk memuat nama orang yang sedang masuk. Ganti orang lewat Menu, "Kunci aplikasi".',
      ],
      en: [
        'Open Menu (the last tab), "Edit shop", correct the details, then press "Save".',
        'No address or phone: in Menu, "Printer & receipt", "Receipt layout", turn on "Show the address" and "Show the phone number".',
        'No logo: turn on "Print the logo on receipts" in "Printer & receipt", and "Show the logo" in "Receipt layout".',
        'Wrong cashier name: the receipt names whoever is signed in. Change who that is with Menu, "Lock app".',
      ],
    },
    route: 'settings/shop',
    keywords: 'struk nota nama alamat logo telepon salah muncul receipt address wrong missing',
  },
  {
    slug: 'general-issue-offline',
    kind: 'issue',
    module: 'general',
    title: { id: 'Apakah aplikasi ini perlu internet?', en: 'Does the app need the internet?' },
    steps: {
      id: [
        'Tidak. Setelah sekali dibuka dengan internet, berjualan, stok, laporan dan cetak struk jalan tanpa internet.',
        'Pasang aplikasinya: buka menu browser (titik tiga di Chrome), lalu pilih instal atau tambahkan ke layar utama. Tidak ada file yang perlu diunduh.',
        'Internet hanya perlu untuk pembaruan, mengirim lewat WhatsApp, dan mengirim cadangan keluar dari HP.',
        'Data toko hanya ada di perangkat ini dan tidak tersambung ke HP lain. Menghapus data browser menghapus toko, jadi cadangkan secara rutin.',
      ],
      en: [
        'No. Once it has been opened online, selling, stock, reports and printing work without the internet.',
        "Install the app: open the browser's menu (the three dots in Chrome), then choose install or add to home screen. There is no file to download.",
        'The internet is only needed for updates, for sending on WhatsApp, and for sending a backup off the phone.',
        "The shop's data is only on this device and does not sync with other phones. Clearing the browser's data deletes the shop, so back up regularly.",
      ],
    },
    route: 'about',
    keywords: 'offline online sinyal kuota wifi pasang instal install sinkron tentang about tokova pocko',
  },
  {
    slug: 'general-issue-backup-reminder',
    kind: 'issue',
    module: 'general',
    title: {
      id: 'Muncul "Data Anda belum pernah dicadangkan" atau pengingat serupa',
      en: 'It says "Your data has never been backed up" or the like',
    },
    steps: {
      id: [
        'Pengingat muncul kalau sudah 7 hari Anda tidak membuat cadangan sendiri.',
        'Tekan "Cadangkan" di pengingat itu, lalu "Cadangkan sekarang", dan masukkan PIN. Kalau diminta, catat kodenya lalu ulangi.',
        'Simpan filenya, lalu kirim ke WhatsApp atau Google Drive Anda. Pengingat hilang selama 7 hari.',
        'Cadangan otomatis tidak menghentikan pengingat, karena ikut hilang kalau HP hilang atau data browser dihapus.',
      ],
      en: [
        'The reminder shows when you have not made a backup yourself for 7 days.',
        'Press "Back up" on the reminder, then "Back up now", and enter your PIN. If you are asked to, write down the code and repeat.',
        'Save the file, then send it to your WhatsApp or Google Drive. The reminder goes away for 7 days.',
        "Automatic backups do not stop the reminder, because they are lost with the phone or when the browser's data is cleared.",
      ],
    },
    route: 'backup',
    keywords:
      'backup cadangan peringatan pengingat notifikasi kuning titik merah reminder warning banner dot',
  },
  {
    slug: 'general-issue-demo-wiped',
    kind: 'issue',
    module: 'general',
    title: { id: 'Data toko terganti oleh data contoh', en: "Demo data has replaced the shop's data" },
    steps: {
      id: [
        'Berhenti berjualan dan jangan tutup kasir dulu. Buka Pengaturan, lalu "Cadangkan & pulihkan data".',
        'Tekan "Tampilkan kode", masukkan PIN, dan catat kodenya.',
        'Di daftar cadangan otomatis, tekan "Bagikan" (di komputer "Simpan salinan") pada yang terbaru sebelum data contoh diisi. Hanya 7 terakhir yang disimpan.',
        'Tekan "Pulihkan dari file", lalu "Pilih file cadangan". Pilih file tadi, atau cadangan Anda sendiri kalau lebih baru.',
        'Isi "Kode cadangan" dan tekan "Buka dan pulihkan". Yang dicatat setelah cadangan itu harus dimasukkan lagi.',
      ],
      en: [
        'Stop selling and do not close the shift yet. Open Settings, then "Back up & restore data".',
        'Press "Show code", enter your PIN and write the code down.',
        'In the automatic backups, press "Share" ("Save a copy" on a computer) on the newest from before the demo data. Only the last 7 are kept.',
        'Press "Restore from a file", then "Choose backup file". Pick that file, or your own backup if it is newer.',
        'Fill in "Backup code" and press "Unlock and restore". Whatever was recorded after that backup has to be entered again.',
      ],
    },
    route: 'restore',
    keywords: 'demo contoh kehapus terhapus tertimpa hilang kembalikan sample overwritten replaced undo',
  },
  {
    slug: 'general-issue-held-gone',
    kind: 'issue',
    module: 'general',
    title: { id: 'Pesanan tersimpan tidak ketemu', en: 'A saved order cannot be found' },
    steps: {
      id: [
        'Buka Menu (tab terakhir), lalu "Pesanan tersimpan". Ikon jam di tab Kasir hanya tampil kalau ada pesanan tersimpan.',
        'Lihat keranjang: mungkin pesanan itu sedang dilanjutkan di sana.',
        'Pesanan yang sudah dibayar pindah ke tab Transaksi.',
        'Pesanan yang dihapus tidak bisa kembali. Keranjang yang belum disimpan dengan "Simpan pesanan" hilang saat aplikasi ditutup.',
      ],
      en: [
        'Open Menu (the last tab), then "Saved orders". The clock icon in the Cashier tab only shows while there are saved orders.',
        'Look in the cart: the order may have been resumed there.',
        'An order that has been paid moves to the Transactions tab.',
        'A deleted order cannot be brought back. A cart that was not kept with "Save order" is lost when the app closes.',
      ],
    },
    route: 'held',
    keywords: 'pesanan pending tahan hilang keranjang kosong draft held parked missing cart',
  },
]
