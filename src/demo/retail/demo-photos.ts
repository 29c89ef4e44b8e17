// Drawn by scripts/draw-demo-photos.mjs.
const FILES = import.meta.glob<string>('../../../assets/demo/*.jpg', {
  query: '?inline',
  import: 'default',
  eager: true,
})

/** Data URLs by the key of a product. They are large: import this only when they are about to be written. */
export const DEMO_PHOTOS: Readonly<Record<string, string>> = Object.fromEntries(
  Object.entries(FILES).map(([path, photo]) => [path.replace(/^.*\/|\.jpg$/g, ''), photo]),
)
