import { isDeviceFull } from '../../platform/device-full'
import { ErrorScreen } from './error-screen'

/** The shop's data cannot be opened. Nothing was changed, and only a new start helps. */
export const StartupError = ({ error }: { error: Error }) => (
  <ErrorScreen
    title="Tokova Pocko tidak bisa membuka data."
    body={`${adviceFor(error)}Data Anda tidak dihapus. Tutup aplikasi lalu buka lagi. Kalau masih gagal, laporkan ke dukungan Tokova; pesan di bawah ini ikut terkirim.`}
    error={error}
  />
)

/** What the owner can do about the failures that a new start alone does not end. */
function adviceFor(error: Error): string {
  if (isDeviceFull(error)) return 'Memori HP mungkin penuh: hapus foto atau aplikasi yang tidak dipakai. '
  return ADVICE.find(({ sign }) => sign.test(error.message))?.text ?? ''
}

const ADVICE = [
  {
    sign: /cannot be reached|NetworkError|dynamically imported|CompileError|wasm failed/,
    text: 'Aplikasi belum selesai dimuat: periksa internet. ',
  },
  {
    sign: /^Another window/,
    text: 'Jendela lain masih memakai data toko: tutup semua jendela Tokova Pocko. ',
  },
  {
    sign: /is newer than this app/,
    text: 'Data ini sudah dipakai di versi aplikasi yang lebih baru: sambungkan HP ke internet supaya aplikasi diperbarui. ',
  },
  {
    sign: /getDirectory|reading 'request'|not allowed|OPFS/,
    text: 'Browser ini tidak bisa menyimpan data toko: buka dengan Chrome versi terbaru, lewat alamat https. ',
  },
]
