import { fileURLToPath } from 'node:url'
import { normalizePath, type Plugin } from 'vite'

/** In the order of a start: the entry opens the shop while the frame and the first page are still being read. */
const STAGES = [
  { name: 'opening', root: '../src/main.tsx' },
  { name: 'frame', root: '../src/screens/frame/draw-app.tsx' },
  { name: 'door', root: '../src/screens/lock.tsx' },
]

/**
 * Keeps what every start needs in one file for each stage. Left alone, the bundler cuts it into dozens of
 * scraps, by the pages that share them, and those compress badly.
 */
export function startChunksPlugin(): Plugin {
  const stageOf = new Map<string, string>()
  return {
    name: 'tokova-start-chunks',
    apply: 'build',
    buildEnd() {
      const claim = (id: string, stage: string) => {
        for (const imported of this.getModuleInfo(id)?.importedIds ?? []) {
          if (stageOf.has(imported)) continue
          stageOf.set(imported, stage)
          claim(imported, stage)
        }
      }
      for (const { name, root } of STAGES)
        claim(normalizePath(fileURLToPath(new URL(root, import.meta.url))), name)
    },
    outputOptions: (options) => ({
      ...options,
      codeSplitting: {
        groups: STAGES.map(({ name }) => ({ name, test: (id: string) => stageOf.get(id) === name })),
      },
    }),
  }
}
