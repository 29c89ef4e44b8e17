/*
 * Covers what a shop does with receipts, from printing or sharing one, through connecting a
 * printer and arranging the layout, to the shop details that appear on it. The answers can be read
 * alone, but they follow on from each other: a printer has to be connected before "Print receipt"
 * is of use, and the name, phone and address saved in the shop details are what receipts then
 * show. Sharing also works without a printer, as an image or as text. Three answers carry a
 * settings route; the print-or-share one has none, as its steps begin from a finished sale or the
 * Transactions tab.
 */
import type { FaqEntry } from '../../faq-entry'

/**
 * The order of the printer steps matters: the printer is paired with the phone first, then picked
 * in the browser's window, and finally tapped in the app's own list. Stopping after the browser
 * window leaves out that last choice. The Windows program skips this and chooses a USB, COM or
 * network printer directly. The test print comes before automatic printing, so a wrong setup shows
 * before a real sale. The Chrome number and the two paper widths are typed into the text of both
 * languages, so a change in support must be made twice. Layout changes save at once, while shop
 * details need "Save".
 */
export const RECEIPT_TASKS: readonly FaqEntry[] = [
  {
    slug: 'general-print-share-receipt',
    kind: 'task',
    module: 'general',
    title: { id: 'Cara mencetak atau mengirim struk', en: 'How to print or send a receipt' },
    steps: {
      id: [
        'Setelah transaksi selesai, tekan "Cetak struk", atau "Lihat struk" untuk membagikannya.',
        'Struk lama: di tab Transaksi, ketuk transaksinya, lalu "Lihat struk". Di sana juga ada "Cetak struk".',
        'Tekan "Bagikan sebagai gambar (JPG)", atau "Bagikan struk" untuk teks, lalu pilih WhatsApp dan pembelinya.',
        'Kalau perangkat tidak punya menu berbagi, struk disimpan sebagai file. Lampirkan file itu di WhatsApp.',
      ],
      en: [
        'When a sale is finished, press "Print receipt", or "View receipt" to share it.',
        'An earlier receipt: in the Transactions tab, tap the sale, then "View receipt". "Print receipt" is there too.',
        'Press "Share as image (JPG)", or "Share receipt" for text, then pick WhatsApp and the buyer.',
        'If the device has no share menu, the receipt is saved as a file. Attach that file in WhatsApp.',
      ],
    },
    keywords: 'struk nota bon print ngeprint ulang kirim wa whatsapp reprint receipt share send',
  },
  {
    slug: 'general-setup-printer',
    kind: 'task',
    module: 'general',
    title: { id: 'Cara menyambungkan printer struk', en: 'How to connect a receipt printer' },
    steps: {
      id: [
        'Nyalakan printer dan pasangkan di pengaturan Bluetooth HP. Mencetak lewat Bluetooth perlu Chrome 138 ke atas.',
        'Sebagai pemilik, buka Menu (tab terakhir), "Printer & struk", lalu pilih "Lebar kertas": 58 mm atau 80 mm.',
        'Tekan "Pilih printer". Pilih printer Anda di jendela yang dibuka browser dan sambungkan, lalu ketuk namanya di daftar aplikasi.',
        'Di program Windows: langsung pilih printer USB, port COM atau printer jaringan di halaman yang sama.',
        'Tekan "Cetak percobaan". Nyalakan "Cetak struk otomatis" supaya struk keluar setelah tiap transaksi.',
      ],
      en: [
        "Turn the printer on and pair it in the phone's Bluetooth settings. Bluetooth printing needs Chrome 138 or later.",
        'As the owner, open Menu (the last tab), "Printer & receipt", then choose the "Paper width": 58 mm or 80 mm.',
        'Press "Choose printer". Pick your printer in the window the browser opens and connect, then tap its name in the app\'s list.',
        'In the Windows program: choose a USB printer, a COM port or a network printer right on the same page.',
        'Press "Test print". Turn on "Print receipts automatically" to get a receipt after every sale.',
      ],
    },
    route: 'settings/printer',
    keywords: 'printer bluetooth thermal sambung hubungkan konek pairing setting print connect pair usb',
  },
  {
    slug: 'general-receipt-layout',
    kind: 'task',
    module: 'general',
    title: { id: 'Cara mengatur tampilan struk', en: 'How to change the receipt layout' },
    steps: {
      id: [
        'Buka Menu (tab terakhir), "Printer & struk", lalu "Tampilan struk".',
        'Pilih template: "Standar", "Ringkas", "Lengkap", "Modern" atau "Minimal".',
        'Atur logo dan nama toko di "Header", isi struk di "Urutan bagian", dan pesan terima kasih di "Footer".',
        'Tiap perubahan langsung tersimpan dan terlihat di pratinjau. "Kembalikan ke template ..." mengembalikan susunan semula.',
      ],
      en: [
        'Open Menu (the last tab), "Printer & receipt", then "Receipt layout".',
        'Choose a template: "Standard", "Compact", "Full", "Modern" or "Minimal".',
        'Set the logo and shop name under "Header", the contents under "Section order", and the thank-you message under "Footer".',
        'Every change is saved at once and shows in the preview. "Reset to the ... template" brings back the original layout.',
      ],
    },
    route: 'settings/receipt',
    keywords: 'struk nota desain format footer header ucapan wifi npwp template receipt layout design',
  },
  {
    slug: 'general-shop-info',
    kind: 'task',
    module: 'general',
    title: {
      id: 'Cara mengubah nama, alamat dan logo toko',
      en: "How to change the shop's name, address and logo",
    },
    steps: {
      id: [
        'Buka Menu (tab terakhir), lalu ketuk "Edit toko" di kartu paling atas.',
        'Di "Logo toko", tekan "Pilih foto" atau "Ambil foto". Logo berlatar putih paling jelas saat dicetak.',
        'Isi "Nama toko" dan "Nama pemilik". "No. HP / WhatsApp" dan "Alamat" boleh kosong.',
        'Tekan "Simpan". Nama toko, nomor HP dan alamat yang baru langsung dipakai di struk.',
      ],
      en: [
        'Open Menu (the last tab), then tap "Edit shop" on the card at the top.',
        'Under "Shop logo", press "Choose photo" or "Take photo". A logo on white prints clearest.',
        'Fill in "Shop name" and "Owner name". "Phone / WhatsApp" and "Address" may stay empty.',
        'Press "Save". Receipts use the new shop name, phone and address from now on.',
      ],
    },
    route: 'settings/shop',
    keywords: 'profil usaha warung ganti nama logo alamat telepon pengaturan shop store profile settings',
  },
]
