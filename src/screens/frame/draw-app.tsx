import { createRoot } from 'react-dom/client'
import { failToStart } from '../../core/shop/start-up'
import { loadFirstTexts } from '../../i18n/translate'
import { keepOffline } from '../../platform/offline'
import { loadFonts } from '../../theme/font-faces'
import { RootLayout } from '../_layout'
import { preloadScreen } from './route-page'

/** Draws the app as soon as its fonts and its first texts are there. */
export async function drawApp(): Promise<void> {
  // Nearly every start leads there.
  preloadScreen('lock')
  await Promise.all([loadFonts(), loadFirstTexts('id').catch(failToStart)])
  const root = document.getElementById('root')
  if (root) createRoot(root).render(<RootLayout />)
  void keepOffline()
}
