import { fileURLToPath } from 'node:url'
import { defineConfig } from 'vite'
import appConfig from '../vite.config'

const path = (name: string) => fileURLToPath(new URL(name, import.meta.url))

/** Builds the bench page with the app's own settings, apart from the app. */
export default defineConfig((env) => {
  const { build = {}, ...shared } = appConfig(env)
  return {
    ...shared,
    root: path('.'),
    build: {
      ...build,
      rollupOptions: {
        ...build.rollupOptions,
        input: { index: path('index.html'), sw: path('../src/platform/service-worker.ts') },
      },
    },
  }
})
