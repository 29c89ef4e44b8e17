/*
 * Builds one edition, retail unless EDITION names another, and prints the folder to upload.
 */
import { buildEdition, installDependencies } from './set-up.mjs'

const edition = process.env.EDITION || 'retail'

installDependencies()
const folder = buildEdition(edition)
process.stdout.write(
  `\nTokova Pocko (${edition}) is built: ${folder}\nCopy it to the root of an https host.\n`,
)
