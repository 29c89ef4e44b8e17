import { ErrorScreen } from './error-screen'

/** The shop's data cannot be opened. Nothing was changed, and only a new start helps. */
export const StartupError = ({ error }: { error: Error }) => (
  <ErrorScreen
    title="Tokova Pocko tidak bisa membuka data."
    body="Data Anda tidak dihapus. Tutup aplikasi lalu buka lagi. Kalau masih gagal, laporkan ke dukungan Tokova; pesan di bawah ini ikut terkirim."
    error={error}
  />
)
