import type { HtmlTagDescriptor, Plugin } from 'vite'

/** The parts that every start needs, by their module; the page would hear of each only from the one before it. */
const NEEDED = /\/screens\/(frame\/draw-app|lock)\.tsx$|^\0virtual:texts\/id-first$/

/** Names the parts of the app in the page itself, so that they arrive together. */
export function preloadPlugin(): Plugin {
  return {
    name: 'tokova-preload',
    apply: 'build',
    transformIndexHtml: {
      order: 'post',
      handler(html, { bundle = {} }) {
        const chunks = Object.values(bundle).filter((file) => file.type === 'chunk')
        const needed = chunks.filter(({ facadeModuleId }) => facadeModuleId && NEEDED.test(facadeModuleId))
        const files = new Set(needed.flatMap(({ fileName, imports }) => [fileName, ...imports]))
        return [...files].filter((file) => !html.includes(file)).map(preload)
      },
    },
  }
}

const preload = (file: string): HtmlTagDescriptor => ({
  tag: 'link',
  attrs: { rel: 'modulepreload', crossorigin: true, href: `/${file}` },
  injectTo: 'head',
})
