import type { Plugin } from 'vite'

/**
 * Has browsers compile all of the named files at once. They keep the compiled form for the next start, and would
 * leave out what first runs after a file has been read: all that draws, which every start then compiled again.
 */
export function compileWholePlugin(names: readonly string[]): Plugin {
  return {
    name: 'tokova-compile-whole',
    apply: 'build',
    generateBundle: {
      order: 'post',
      handler(_options, bundle) {
        for (const file of Object.values(bundle)) {
          if (file.type !== 'chunk' || !names.includes(file.name)) continue
          // Browsers look for it in the first line only; to others it is a comment.
          file.code = `//# allFunctionsCalledOnLoad\n${file.code}`
        }
      },
    },
  }
}
