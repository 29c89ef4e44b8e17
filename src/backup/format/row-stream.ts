import { type Bytes, chunksOf, joinChunks, streamOf } from '../../platform/files/streams'
import { BackupError } from './backup-error'
import { membersOf } from './manifest'

export interface RowPair {
  table: string
  row: Record<string, unknown>
}

/** Gzips lines of the form `{"t":table,"r":row}` as they come: only the packed form is ever held whole. */
export async function packRows(lines: AsyncIterable<Bytes>): Promise<Bytes> {
  const { readable, writable } = new CompressionStream('gzip')
  const writer = writable.getWriter()
  async function feed() {
    for await (const slice of lines) await writer.write(slice)
    await writer.close()
  }
  const [packed] = await Promise.all([joinChunks(readable), feed()])
  return packed
}

// A shop's rows pack some ten to twenty times. A stream made to fill the device packs a thousand times.
const MOST_GROWTH = 200
const ALWAYS_ALLOWED = 1 << 28
/** A row with a photo has some 100 kB. */
const LONGEST_LINE = 1 << 25
const LINE_FEED = 10

/** Runs through the stream once, keeping nothing, so that a bad one is known before any row is used. */
export async function checkRowStream(packed: Bytes): Promise<void> {
  const most = Math.max(ALWAYS_ALLOWED, packed.length * MOST_GROWTH)
  let length = 0
  let lineStart = 0
  for await (const chunk of unpack(packed)) {
    const lastEnd = chunk.lastIndexOf(LINE_FEED)
    if (lastEnd >= 0) lineStart = length + lastEnd + 1
    length += chunk.length
    if (length > most || length - lineStart > LONGEST_LINE) throw new BackupError('format')
  }
}

/** Unpacks and parses only as far as rows are asked for. What follows the last line feed is no row. */
export async function* unpackRows(packed: Bytes): AsyncGenerator<RowPair> {
  const decoder = new TextDecoder()
  let begun = ''
  for await (const chunk of unpack(packed)) {
    const lines = decoder.decode(chunk, { stream: true }).split('\n')
    lines[0] = begun + lines[0]
    begun = lines.pop() ?? ''
    for (const line of lines) if (line) yield parseLine(line)
  }
}

function parseLine(line: string): RowPair {
  try {
    const { t, r } = membersOf(JSON.parse(line))
    return { table: typeof t === 'string' ? t : '', row: membersOf(r) }
  } catch {
    // The parser's own message quotes the line, and may end up in a message to support.
    throw new Error('A row of the backup is not JSON')
  }
}

/** The browser unpacks all of a piece at once, whatever comes of it. In bytes. */
const PIECE = 1 << 15

async function* unpack(packed: Bytes): AsyncGenerator<Bytes> {
  async function* pieces() {
    for (let at = 0; at < packed.length; at += PIECE) yield packed.subarray(at, at + PIECE)
  }
  try {
    yield* chunksOf(streamOf(pieces()).pipeThrough(new DecompressionStream('gzip')))
  } catch {
    throw new BackupError('wrong-password')
  }
}
