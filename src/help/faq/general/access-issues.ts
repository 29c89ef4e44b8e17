import type { FaqEntry } from '../../faq-entry'

/**
 * The lockout text describes a doubling wait with a ceiling: 5 wrong PINs give 30 seconds, the
 * next ones 60, 120, 240 and 480, and the tenth stops at 900 seconds (15 minutes) instead of 960.
 * Keep the recovery code (8 characters, ABCD-EFGH) apart from the longer backup code, since they
 * serve different entries and mixing them up would send owners the wrong way. The optional note
 * holds warnings about permanent loss, such as clearing browser data, which also deletes the
 * automatic backups. Error messages are quoted word for word, so they must change together with
 * the messages the app displays.
 */
export const ACCESS_ISSUES: readonly FaqEntry[] = [
  {
    slug: 'general-issue-forgot-pin',
    kind: 'issue',
    module: 'general',
    title: { id: 'Saya lupa PIN', en: 'I forgot my PIN' },
    steps: {
      id: [
        'PIN kasir: pemilik membuka Pengaturan, "Kasir & komisi", mengetuk nama kasir, mengisi "PIN baru", lalu "Simpan kasir".',
        'PIN pemilik: di layar kunci, ketuk "Lupa PIN?". Kalau aplikasi masih terbuka, kunci dulu lewat Menu (tab terakhir), "Kunci aplikasi".',
        'Isi "Kode pemulihan" yang Anda catat saat membuat toko, tekan "Lanjut", lalu masukkan PIN baru dua kali.',
        '"Kode pemulihan salah": kodenya 8 huruf dan angka, berbentuk ABCD-EFGH. Ini bukan kode cadangan yang lebih panjang.',
      ],
      en: [
        'A cashier\'s PIN: the owner opens Settings, "Cashiers & commission", taps the cashier, fills in "New PIN", then "Save cashier".',
        'The owner\'s PIN: on the lock screen, tap "Forgot PIN?". If the app is still open, lock it first with Menu (the last tab), "Lock app".',
        'Fill in the "Recovery code" you noted when you set up the shop, press "Next", then enter a new PIN twice.',
        '"Wrong recovery code": the code has 8 letters and digits, shaped like ABCD-EFGH. It is not the longer backup code.',
      ],
    },
    note: {
      id: 'Tanpa PIN dan kode pemulihan, akun pemilik tidak bisa dibuka. Jangan hapus aplikasi atau data browser: itu menghapus tokonya.',
      en: "Without the PIN and the recovery code, the owner's account cannot be opened. Do not remove the app or clear the browser's data: that deletes the shop.",
    },
    route: 'recover-pin',
    keywords: 'lupa pin sandi password reset pulihkan masuk login forgot forgotten recover',
  },
  {
    slug: 'general-issue-pin-locked',
    kind: 'issue',
    module: 'general',
    title: {
      id: 'Muncul "Terlalu banyak percobaan" saat memasukkan PIN',
      en: 'It says "Too many tries" when I enter the PIN',
    },
    steps: {
      id: [
        'Setelah 5 kali PIN salah, aplikasi menunggu 30 detik. Tunggu sampai hitungannya habis; data Anda tidak terhapus.',
        'Jangan menebak terus. Tiap salah lagi, waktu tunggunya dua kali lipat, paling lama 15 menit.',
        'Baru memulihkan cadangan: pakai PIN yang berlaku saat cadangan itu dibuat.',
        'Kalau tetap tidak ingat, ketuk "Lupa PIN?" dan ikuti "Saya lupa PIN".',
      ],
      en: [
        'After 5 wrong PINs the app waits 30 seconds. Wait for the countdown to end; none of your data is deleted.',
        'Do not keep guessing. Each further wrong PIN doubles the wait, up to 15 minutes.',
        'Just restored a backup: use the PIN you had when that backup was made.',
        'If you still cannot remember it, tap "Forgot PIN?" and follow "I forgot my PIN".',
      ],
    },
    route: 'recover-pin',
    keywords: 'pin salah terkunci terblokir blokir tunggu masuk locked blocked wrong wait',
  },
  {
    slug: 'general-issue-data-lost',
    kind: 'issue',
    module: 'general',
    title: {
      id: 'Data toko hilang, atau HP hilang atau rusak',
      en: "The shop's data is gone, or the phone is lost or broken",
    },
    steps: {
      id: [
        'Aplikasi tampil seperti baru: buka dengan browser, profil dan alamat yang sama seperti biasa, bukan di tab samaran. Tokonya tersimpan di sana.',
        'Menghapus data browser atau data situs ikut menghapus toko dan cadangan otomatisnya. Mencopot aplikasi juga bisa begitu.',
        'Cari file tokova-pocko-backup yang terbaru di WhatsApp, Google Drive atau folder Download.',
        'Siapkan kode cadangannya, lalu ikuti "Cara pindah ke HP baru atau memulihkan cadangan".',
      ],
      en: [
        'The app looks brand new: open it with the same browser, profile and address as always, not in a private tab. That is where the shop is kept.',
        "Clearing the browser's data or site data deletes the shop and its automatic backups. Uninstalling the app can do so too.",
        'Look for the newest tokova-pocko-backup file in WhatsApp, Google Drive or the Downloads folder.',
        'Have its backup code ready, then follow "How to move to a new phone or restore a backup".',
      ],
    },
    note: {
      id: 'Data toko tidak disimpan di server mana pun. Yang dicatat setelah cadangan terakhir tidak bisa dikembalikan, juga oleh kami.',
      en: "The shop's data is not kept on any server. What was recorded after the last backup cannot be brought back, not even by us.",
    },
    route: 'restore',
    keywords: 'hilang kehapus kosong dicuri rusak reset uninstall cache lost gone stolen empty wiped',
  },
  {
    slug: 'general-issue-restore-failed',
    kind: 'issue',
    module: 'general',
    title: { id: 'Cadangan tidak bisa dipulihkan', en: 'A backup cannot be restored' },
    steps: {
      id: [
        '"Kode cadangan atau PIN salah": pakai kode yang berlaku saat file itu dibuat. Di HP lama, "Tampilkan kode" menunjukkan kode yang sekarang dan yang sebelumnya.',
        '"File ini bukan cadangan Tokova Pocko": pilih file .zip aslinya, jangan diekstrak. Unduh lagi kalau unduhannya terputus.',
        '"Cadangan ini dari edisi Tokova Pocko yang lain": pulihkan di edisi yang sama dengan yang membuatnya.',
        '"Cadangan ini dibuat oleh versi aplikasi yang lebih baru": ikuti "Cara memperbarui aplikasi", lalu coba lagi.',
        '"Pemulihan gagal": pastikan penyimpanan HP tidak penuh, atau coba cadangan lain. Data di HP ini tidak berubah.',
      ],
      en: [
        '"Wrong backup code or PIN": use the code you had when the file was made. On the old phone, "Show code" shows the current one and the earlier ones.',
        '"This is not a Tokova Pocko backup": choose the original .zip file, not unzipped. Download it again if the download broke off.',
        '"This backup is from a different Tokova Pocko edition": restore it in the edition that made it.',
        '"This backup was made by a newer version of the app": follow "How to update the app", then try again.',
        '"Restore failed": make sure the phone\'s storage is not full, or try another backup. Nothing on this phone was changed.',
      ],
    },
    route: 'restore',
    keywords: 'restore pulihkan backup gagal error zip kode rusak failed corrupt code',
  },
  {
    slug: 'general-issue-wa-receipt',
    kind: 'issue',
    module: 'general',
    title: { id: 'Struk tidak bisa dikirim lewat WhatsApp', en: 'A receipt cannot be sent on WhatsApp' },
    steps: {
      id: [
        'Pastikan WhatsApp terpasang dan HP tersambung ke internet.',
        'Muncul "Siap dibagikan": tekan "Bagikan" untuk membuka menu berbagi.',
        '"Struk tidak bisa dibagikan sebagai gambar": tekan "Bagikan struk" untuk mengirimnya sebagai teks.',
        'Menu berbagi tidak muncul: struk disimpan sebagai file, biasanya di folder Download. Lampirkan sendiri di WhatsApp.',
      ],
      en: [
        'Make sure WhatsApp is installed and the phone is online.',
        '"Ready to share" appears: press "Share" to open the share menu.',
        '"The receipt could not be shared as an image": press "Share receipt" to send it as text.',
        'No share menu appears: the receipt is saved as a file, usually in the Downloads folder. Attach it in WhatsApp yourself.',
      ],
    },
    keywords: 'wa whatsapp struk nota kirim gambar gagal share send receipt image',
  },
]
