import react from '@vitejs/plugin-react'
import { defineConfig } from 'vitest/config'
import { textsPlugin } from './scripts/texts-plugin'

export default defineConfig({
  plugins: [react(), textsPlugin()],
  test: { include: ['src/**/*.test.{ts,tsx}', 'scripts/**/*.test.ts'], environment: 'node' },
})
