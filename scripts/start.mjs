/*
 * Installs the dependencies, builds the edition named by `EDITION` and serves it at `PORT`, by
 * default retail at 4173. The installation comes first because the build runs Vite from it.
 */
import { buildEdition, installDependencies } from './set-up.mjs'

const edition = process.env.EDITION || 'retail'
const port = Number(process.env.PORT || 4173)

installDependencies()
const { serveBuild } = await import('./serve.mjs')
const folder = buildEdition(edition)

try {
  const { url } = await serveBuild(folder, port)
  process.stdout.write(`\nTokova Pocko (${edition}) is ready: ${url}\nPress Ctrl+C to stop it.\n`)
} catch (error) {
  if (error.code !== 'EADDRINUSE') throw error
  process.stderr.write(`Port ${port} is in use. Choose another one: PORT=${port + 1} npm start\n`)
  process.exit(1)
}
