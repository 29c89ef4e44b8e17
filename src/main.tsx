import { installErrorRecorder } from './core/last-error'
import { startUp } from './core/start-up'

installErrorRecorder()
// The file opens beside the page, while everything that draws still arrives and is read.
void startUp()
const { drawApp } = await import('./screens/draw-app')
await drawApp()
