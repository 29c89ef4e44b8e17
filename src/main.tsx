import { createRoot } from 'react-dom/client'
import { installErrorRecorder } from './core/last-error'
import { failToStart, startUp } from './core/start-up'
import { loadFirstTexts } from './i18n/translate'
import { keepOffline } from './platform/offline'
import { RootLayout } from './screens/_layout'
import { loadFonts } from './theme/font-faces'

installErrorRecorder()
// The file opens while the fonts and the texts arrive; nothing is drawn before all three are there.
void startUp()
await Promise.all([loadFonts(), loadFirstTexts('id').catch(failToStart)])

const root = document.getElementById('root')
if (root) createRoot(root).render(<RootLayout />)
void keepOffline()
