import { startUp } from './core/shop/start-up'
import { installErrorRecorder } from './core/support/last-error'

installErrorRecorder()
// The file opens beside the page, while everything that draws still arrives and is read.
void startUp()
try {
  const { drawApp } = await import('./screens/frame/draw-app')
  await drawApp()
} catch (error) {
  offerReload()
  throw error
}

/** Only on a first visit can the rest of the program stay away: from then on the device has it. */
function offerReload() {
  const button = document.createElement('button')
  button.textContent = 'Tokova Pocko belum selesai dimuat. Periksa internet, lalu ketuk di sini.'
  button.onclick = () => location.reload()
  document.getElementById('first-paint')?.append(button)
}
