const feed = process.env.UPDATE_URL?.trim()

/** What the served pages may load and run: their own files and the update feed, nothing else. */
export const CONTENT_POLICY = [
  "default-src 'none'",
  "script-src 'self' 'wasm-unsafe-eval'",
  "style-src 'self'",
  "img-src 'self' data: blob:",
  "font-src 'self'",
  feed ? `connect-src 'self' ${new URL(feed).origin}` : "connect-src 'self'",
  "worker-src 'self'",
  "manifest-src 'self'",
  "media-src 'self' blob:",
  "base-uri 'none'",
  "form-action 'none'",
].join('; ')
