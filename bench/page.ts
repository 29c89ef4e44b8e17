import { keepOffline } from '../src/platform/offline'

declare global {
  interface Window {
    measures(): Promise<typeof import('./measures')>
  }
}

// This page shows next to nothing and loads its measures when asked, so that its own start can be the
// yardstick for the app's.
window.measures = () => import('./measures')

const root = document.getElementById('root')
if (root) root.textContent = 'Bench'
void keepOffline()
