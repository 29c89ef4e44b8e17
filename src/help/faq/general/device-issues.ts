/*
 * Holds help answers for trouble with the device rather than with the shop's records: a barcode
 * that will not scan, a camera that will not open, and an app that is slow or blank. It is plain
 * data with no logic; the type-only import is gone at run time and just lets the compiler check
 * the shape of the entries. Each answer is written twice, under id for Indonesian and en for
 * English. The two step lists run in parallel, so step 3 gives the same advice in both, and a step
 * added, dropped or moved in one language must change in the other.
 */
import type { FaqEntry } from '../../faq-entry'

/**
 * Quoted words inside the steps repeat buttons and messages from the screen as plain text, so
 * renaming a label there means editing both languages here. Dots inside a quoted message, as in
 * "Code ... was not added", stand for the part that varies. An entry may leave out route, feature
 * or note: the camera answer has none of them, feature appears just on the barcode answer, and
 * note just on the last. Keep the storage warning in that last answer, because clearing browser
 * data deletes the shop; that is why it frees space through videos and photos instead.
 */
export const DEVICE_ISSUES: readonly FaqEntry[] = [
  {
    slug: 'general-issue-scan-fail',
    kind: 'issue',
    module: 'general',
    feature: 'barcode',
    title: {
      id: 'Barcode tidak terbaca atau produknya tidak ketemu',
      en: 'A barcode is not read or finds no product',
    },
    steps: {
      id: [
        'Bersihkan lensa, ratakan kemasan, dan jauhkan sedikit sampai gambarnya tajam. Di tempat gelap, tekan "Lampu" kalau ada.',
        '"Kode ... tidak ada di daftar produk": buka produknya di tab produk, isi "Barcode" dengan kode itu, lalu "Simpan".',
        '"Kode ... belum masuk": Anda sedang di halaman lain. Kembali ke tab Kasir dan scan lagi.',
        'Alat pemindai: pakai mode keyboard (HID), dan nyalakan "Pakai pemindai barcode USB / Bluetooth" di Menu (tab terakhir), "Kode produk otomatis".',
        'Barcode rusak: ketik angkanya atau nama produknya di kotak cari.',
      ],
      en: [
        'Clean the lens, flatten the package, and move back until the picture is sharp. In the dark, press "Light" if it is offered.',
        '"Code ... is not in the product list": open the product in the products tab, put that code in "Barcode", then "Save".',
        '"Code ... was not added": you were on another page. Go back to the Cashier tab and scan again.',
        'A hand scanner: use keyboard (HID) mode, and turn on "Use a USB / Bluetooth barcode scanner" in Menu (the last tab), "Automatic product codes".',
        "A damaged barcode: type its digits or the product's name in the search box.",
      ],
    },
    route: 'settings/catalog',
    keywords: 'scan barcode barkode scanner gagal kebaca buram pindai unreadable unknown fail',
  },
  {
    slug: 'general-issue-camera-permission',
    kind: 'issue',
    module: 'general',
    title: { id: 'Kamera tidak mau terbuka', en: 'The camera does not open' },
    steps: {
      id: [
        'Saat browser meminta izin kamera, izinkan.',
        '"Kamera tidak diizinkan": di browser, ketuk ikon di kiri alamat, lalu izinkan kamera.',
        'Aplikasi yang sudah dipasang: tekan lama ikonnya, buka info aplikasi, lalu izinkan kamera. Chrome sendiri juga perlu izin kamera di pengaturan HP.',
        '"Kamera tidak ditemukan": tutup aplikasi lain yang sedang memakai kamera, lalu coba lagi.',
        'Untuk foto produk, logo atau QRIS, Anda juga bisa memotret dengan aplikasi kamera HP, lalu menekan "Pilih foto".',
      ],
      en: [
        'When the browser asks to use the camera, allow it.',
        '"Camera access was denied": in the browser, tap the icon left of the address, then allow the camera.',
        "The installed app: hold its icon, open the app info, then allow the camera. Chrome itself needs the camera permission in the phone's settings too.",
        '"No camera was found": close other apps that are using the camera, then try again.',
        'For a product photo, logo or QRIS you can also use the phone\'s camera app, then press "Choose photo".',
      ],
    },
    keywords: 'kamera izin akses foto hitam gelap diblokir camera permission blocked black photo',
  },
  {
    slug: 'general-issue-slow-blank',
    kind: 'issue',
    module: 'general',
    title: {
      id: 'Aplikasi lambat, macet atau layarnya kosong',
      en: 'The app is slow, stuck or shows a blank screen',
    },
    steps: {
      id: [
        'Tutup aplikasi, lalu buka lagi. Transaksi yang sudah selesai tetap tersimpan.',
        '"Toko sedang terbuka di jendela lain": tekan "Pakai di sini". Toko hanya bisa dibuka di satu jendela.',
        'Tutup tab dan aplikasi lain, lalu mulai ulang HP.',
        'Kalau penyimpanan penuh, hapus video atau foto. Jangan hapus data browser atau memakai aplikasi pembersih untuknya: toko ikut terhapus.',
        'Perbarui Chrome, lalu buka Pengaturan, "Versi & pembaruan", dan tekan "Cek pembaruan".',
      ],
      en: [
        'Close the app and open it again. Finished sales stay saved.',
        '"The shop is open in another window": press "Use it here". The shop can only be open in one window.',
        'Close other tabs and apps, then restart the phone.',
        "If storage is full, delete videos or photos. Never clear the browser's data or let a cleaner app do it: that deletes the shop.",
        'Update Chrome, then open Settings, "Version & updates", and press "Check for updates".',
      ],
    },
    note: {
      id: 'Kalau masih terjadi, buat cadangan dan kirim keluar dari HP, lalu lihat "Belum ketemu jawabannya?" di bagian bawah halaman bantuan ini.',
      en: `If it keeps happening, make a backup and send it off the phone, then see "Can't find the answer?" at the bottom of this help page.`,
    },
    route: 'settings/updates',
    keywords: 'lemot lelet lambat hang macet ngelag error putih blank slow freeze crash stuck',
  },
]
