export type Bytes = Uint8Array<ArrayBuffer>

/** A stream that asks the source for a chunk only when its reader wants one. */
export function streamOf<Chunk>(source: AsyncIterator<Chunk>): ReadableStream<Chunk> {
  return new ReadableStream(
    {
      async pull(controller) {
        const next = await source.next()
        if (next.done) controller.close()
        else controller.enqueue(next.value)
      },
      cancel: async () => void (await source.return?.()),
    },
    { highWaterMark: 0 },
  )
}

/** For `for await`, which streams themselves allow only in the newest browsers. */
export async function* chunksOf<Chunk>(stream: ReadableStream<Chunk>): AsyncGenerator<Chunk> {
  const reader = stream.getReader()
  try {
    for (let next = await reader.read(); !next.done; next = await reader.read()) yield next.value
  } finally {
    await reader.cancel().catch(() => undefined)
  }
}

/** All bytes of the stream in one piece, without ever holding them twice. */
export async function joinChunks(stream: ReadableStream<Bytes>): Promise<Bytes> {
  const blocks: Bytes[] = []
  let length = 0
  for await (const chunk of chunksOf(stream)) {
    for (let at = 0; at < chunk.length; ) {
      if (length % BLOCK === 0) blocks.push(new Uint8Array(BLOCK))
      const part = chunk.subarray(at, at + BLOCK - (length % BLOCK))
      blocks.at(-1)?.set(part, length % BLOCK)
      at += part.length
      length += part.length
    }
  }
  const whole = new Uint8Array(length)
  for (const [index, block] of blocks.entries()) {
    whole.set(block.subarray(0, length - index * BLOCK), index * BLOCK)
    release(block.buffer)
  }
  return whole
}

/** In bytes: large enough for the system to get it back when it is released. */
const BLOCK = 1 << 22

/**
 * Gives the memory back now, not when the garbage is next collected, by sending it where nobody listens.
 * The buffer is empty from then on. `transfer(0)` would not do: the browser keeps a hold of its own.
 */
export function release(buffer: ArrayBuffer): void {
  const { port1, port2 } = new MessageChannel()
  port2.close()
  port1.postMessage(null, [buffer])
  port1.close()
}
