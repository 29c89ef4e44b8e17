import { build } from 'vite'
import { afterEach, expect, test, vi } from 'vitest'
import { EDITION_FOLDERS } from '../src/core/edition/edition-folders'
import { EDITION_IDS } from '../src/core/edition/editions'

afterEach(() => void vi.unstubAllEnvs())

test.each([
  { edition: 'retail', pages: [], plugs: [] },
  { edition: 'booking', pages: ['booking', 'workorder'], plugs: ['booking', 'workorder'] },
  { edition: 'laundry', pages: ['workorder'], plugs: ['booking', 'workorder'] },
])('a build of $edition carries no other trade', { timeout: 120_000 }, async ({ edition, pages, plugs }) => {
  expect(await carriedBy(edition, '')).toEqual({ pages, plugs, logos: [edition] })
})

test('the build with the edition switcher carries all', { timeout: 120_000 }, async () => {
  const folders = EDITION_FOLDERS.toSorted()
  expect(await carriedBy('retail', '1')).toEqual({
    pages: folders,
    plugs: folders,
    logos: EDITION_IDS.toSorted(),
  })
})

async function carriedBy(edition: string, switcher: string) {
  vi.stubEnv('EDITION', edition)
  vi.stubEnv('EDITION_SWITCHER', switcher)
  const modules: string[] = []
  await build({
    logLevel: 'silent',
    build: { write: false, minify: false },
    plugins: [{ name: 'list-modules', moduleParsed: ({ id }) => void modules.push(id) }],
  })
  const namesIn = (path: RegExp) => [...new Set(modules.flatMap((id) => id.match(path)?.[1] ?? []))].sort()
  return {
    pages: namesIn(/\/screens\/routes\/(\w+)\.ts$/),
    plugs: namesIn(/\/editions\/(\w+)\/plug\.ts$/),
    logos: namesIn(/\/editions\/(\w+)\/logo/),
  }
}
