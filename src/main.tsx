import { startUp } from './core/shop/start-up'
import { installErrorRecorder } from './core/support/last-error'

installErrorRecorder()
// The file opens beside the page, while everything that draws still arrives and is read.
void startUp()
// If it does not arrive, the page itself offers to load it again.
const { drawApp } = await import('./screens/frame/draw-app')
await drawApp()
