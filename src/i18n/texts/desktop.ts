/**
 * Holds the wording for a computer in two dictionaries that play different parts. This first one
 * adds keys of its own and is merged with the common texts, whereas desktopOverrides rewords keys
 * that exist elsewhere and is handed out separately by mergeDesktopTexts. A new key therefore
 * belongs here, even without the "desktop." prefix, as "printer.error.not-escpos" shows. An
 * override needs a common text with the same key and placeholders, or the tests fail. Figures such
 * as port 9100 and the last 7 backups are plain words, not placeholders, so they must be changed
 * by hand in both languages when the behaviour changes.
 */
export const desktop = {
  'printer.error.not-escpos': ['Label TSPL hanya bisa dicetak di printer label. Pilih printer label, atau ganti bahasa printer label ke ESC/POS.', 'TSPL labels can only print on a label printer. Choose a label printer, or set the label printer language to ESC/POS.'],
  'desktop.printer.installed': ['Printer terpasang di Windows (USB)', 'Printers installed in Windows (USB)'],
  'desktop.printer.installedHelp': ['Printer thermal USB: pasang dulu driver-nya di Windows, lalu pilih di sini. Struk dikirim langsung ke printer (ESC/POS).', 'USB thermal printer: install its driver in Windows first, then choose it here. Receipts go straight to the printer (ESC/POS).'],
  'desktop.printer.noInstalled': ['Belum ada printer terpasang di Windows.', 'No printers installed in Windows yet.'],
  'desktop.printer.ports': ['Bluetooth (port COM)', 'Bluetooth (COM port)'],
  'desktop.printer.portsHelp': ['Pasangkan printer di Pengaturan Windows → Bluetooth, lalu pilih port COM "Keluar" (Outgoing) milik printer itu. Nomornya ada di Pengaturan Bluetooth → Opsi Bluetooth lainnya → Port COM.', 'Pair the printer in Windows Settings → Bluetooth, then choose its "Outgoing" COM port. The number is in Bluetooth settings → More Bluetooth options → COM Ports.'],
  'desktop.printer.noPorts': ['Tidak ada port COM. Pasangkan printer Bluetooth dulu di Windows.', 'No COM ports. Pair the Bluetooth printer in Windows first.'],
  'desktop.printer.lan': ['Printer jaringan (LAN / Wi-Fi)', 'Network printer (LAN / Wi-Fi)'],
  'desktop.printer.lanHelp': ['Isi alamat IP printer (tertulis di lembar tes printer). Jika port tidak diisi, dipakai 9100.', "Enter the printer's IP address (printed on its self-test page). Port 9100 is used if you leave it out."],
  'desktop.printer.lanUse': ['Pakai printer ini', 'Use this printer'],
  'desktop.printer.lanInvalid': ['Alamat tidak valid. Contoh: 192.168.1.100 atau 192.168.1.100:9100', 'Not a valid address. Example: 192.168.1.100 or 192.168.1.100:9100'],
  'desktop.printer.lanName': ['Printer jaringan {address}', 'Network printer {address}'],
  'desktop.printer.dialog': ['Dialog cetak Windows', 'Windows print dialog'],
  'desktop.printer.dialogBody': ['Untuk printer biasa (inkjet/laser) atau simpan sebagai PDF. Struk digambar sebagai halaman, dan printer dipilih setiap kali mencetak.', 'For ordinary (inkjet/laser) printers or to save a PDF. The receipt is drawn as a page, and you pick the printer each time.'],
  'desktop.printer.refresh': ['Muat ulang daftar printer', 'Reload printer list'],
  'desktop.backup.openFolder': ['Buka folder cadangan', 'Open backup folder'],
  'desktop.backup.saveCopy': ['Simpan salinan', 'Save a copy'],
} satisfies Readonly<Record<string, readonly [id: string, en: string]>>

/** Laid over the other texts when the app runs on a computer. */
export const desktopOverrides = {
  'common.full': ['Penyimpanan komputer mungkin penuh: hapus file atau program yang tidak dipakai.', "The computer's storage may be full: delete files or programs that you do not use."],
  'backup.auto': ['Cadangan otomatis di komputer', 'Automatic backups on this computer'],
  'backup.autoBody': ['Setiap hari, setelah Anda membuka aplikasi, satu cadangan disimpan di folder Dokumen komputer ini (7 terakhir), dikunci dengan kode cadangan yang sama. File tetap ada walau aplikasi dihapus, tetapi TIDAK jika komputer rusak atau hilang: salin juga ke flashdisk atau Google Drive.', "Once a day, after you open the app, a backup is saved in this computer's Documents folder (the last 7), locked with the same backup code. The files stay even if the app is uninstalled, but NOT if the computer breaks or is lost: copy them to a USB drive or Google Drive too."],
  'printer.error.connect-failed': ['Tidak bisa terhubung ke printer. Pastikan printer menyala, kabel atau jaringannya tersambung, lalu coba lagi.', "Couldn't connect to the printer. Make sure it is on and its cable or network is connected, then try again."],
} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
