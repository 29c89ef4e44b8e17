import { defineConfig, mergeConfig, type Plugin } from 'vite'
import app from '../../vite.config'

/** The app as the tests drive it. Only this file names the bridge, so no shop's build can hold it. */
export default defineConfig((environment) =>
  mergeConfig(app(environment), {
    plugins: [bridgePlugin()],
    build: { rollupOptions: { input: { kit: 'kit.html' } } },
  }),
)

function bridgePlugin(): Plugin {
  return {
    name: 'tokova-bridge',
    buildStart() {
      this.emitFile({
        type: 'chunk',
        id: 'e2e/rig/bridge.ts',
        fileName: 'bridge.js',
        preserveSignature: 'allow-extension',
      })
    },
  }
}
