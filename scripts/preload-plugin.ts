import type { HtmlTagDescriptor, Plugin } from 'vite'

/** The parts that every start needs, by their module; the page would hear of each only from the one before it. */
const NEEDED = /\/screens\/(frame\/draw-app|lock)\.tsx$|^\0virtual:texts\/id-first$/
/** The faces without which nothing is drawn: those that `loadFonts` waits for before the shop is open. */
const FACES = /\/plus-jakarta-sans-latin-[4-8]00-/

/** Names the parts of the app in the page itself, so that they arrive together. */
export function preloadPlugin(): Plugin {
  return {
    name: 'tokova-preload',
    apply: 'build',
    transformIndexHtml: {
      order: 'post',
      handler(html, { bundle = {} }) {
        const names = Object.keys(bundle)
        const chunks = Object.values(bundle).filter((file) => file.type === 'chunk')
        const needed = chunks.filter(({ facadeModuleId }) => facadeModuleId && NEEDED.test(facadeModuleId))
        const files = new Set(needed.flatMap(({ fileName, imports }) => [fileName, ...imports]))
        const engine = names.find((name) => name.startsWith('assets/worker-'))
        return {
          html: html
            .replaceAll('rel="modulepreload"', 'rel="preload" as="script"')
            .replace('name="engine" content=""', `name="engine" content="/${engine}"`),
          tags: [
            ...[...files].filter((file) => !html.includes(file)).map((file) => preload(file, 'script')),
            ...names
              .filter((name) => needed.length > 0 && FACES.test(name))
              .map((file) => preload(file, 'font')),
          ],
        }
      },
    },
  }
}

// Not "modulepreload": what comes that way is compiled anew at every start, though the browser has kept its
// compiled form (seen in Chromium 156).
const preload = (file: string, as: 'script' | 'font'): HtmlTagDescriptor => ({
  tag: 'link',
  attrs: { rel: 'preload', as, crossorigin: true, href: `/${file}` },
  injectTo: 'head',
})
