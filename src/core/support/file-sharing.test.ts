/*
 * Runs the sharing functions against a stubbed phone and checks which files leave by the sheet,
 * which by the save dialog, and how each promise ends. `phone` replaces the browser's globals and
 * returns a list that its stubs fill, so a test reads the order and the bytes from it. The app
 * store and `unsavedFile` are not stubbed and outlive a test, so the lock tests set them first.
 * Those tests start a share without awaiting it, lock and unlock meanwhile, and only then look at
 * the outcome.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { waitingOffer } from '../../platform/files/second-tap'
import { useAppStore } from '../shop/app-store'
import {
  shareBinaryFile,
  shareDataUriImage,
  shareReceiptText,
  shareReportPdf,
  shareTextFile,
  unsavedFile,
} from './file-sharing'

// An empty blob is enough: the only report test here is about the lock, not about the PDF.
vi.mock('../../platform/pdf/html-to-pdf', () => ({ htmlToPdf: async () => new Blob() }))

afterEach(() => vi.unstubAllGlobals())

/** A phone whose sheet claims to take everything. It notes what leaves by the sheet and by the save dialog. */
function phone({ sheetEnds = '', isTapFresh = true, writeEnds = '' } = {}) {
  const left: string[] = []
  // An empty name is handed back as it is, and awaiting it does nothing. Any other name rejects
  // with a `DOMException` of that name.
  const failWith = (name: string) => name && Promise.reject(new DOMException('', name))
  vi.stubGlobal('navigator', {
    userActivation: { isActive: isTapFresh },
    canShare: () => true,
    async share({ files: [file] = [], text }: ShareData) {
      await failWith(sheetEnds)
      // A byte array in a template string prints its bytes with commas, as in `195,169`.
      left.push(
        file
          ? `sheet ${file.name} ${file.type} ${new Uint8Array(await file.arrayBuffer())}`
          : `sheet ${text}`,
      )
    },
  })
  vi.stubGlobal('showSaveFilePicker', async ({ suggestedName }: { suggestedName: string }) => ({
    createWritable: async () =>
      new WritableStream({
        async write(bytes) {
          await failWith(writeEnds)
          // `bytes` reads as numbers only if it comes as a byte array; a Blob would print as
          // `[object Blob]`.
          left.push(`saved ${suggestedName} ${bytes}`)
        },
      }),
  }))
  return left
}

const shareZip = () => shareBinaryFile('a.zip', Uint8Array.of(1), 'application/zip', 'Title')

test('files and texts go to the sheet, but a ZIP is saved', async () => {
  const left = phone()
  // In UTF-8 `é` takes two bytes, 195 and 169.
  await shareTextFile('a.csv', 'é', 'Title')
  // `+` and `/` are the characters that differ in the URL alphabet. With the values 62, 63 and 60,
  // `+/8=` decodes to 251 and 255.
  await shareDataUriImage('a.jpg', 'data:image/jpeg;base64,+/8=', 'Title')
  await shareReceiptText('Hello', 'a.txt', 'Title')
  // `canShare` says yes to the ZIP too, so the browser's answer alone does not send a file to the
  // sheet.
  expect(await shareZip()).toBe(true)
  expect(left).toEqual([
    'sheet a.csv text/csv 195,169',
    'sheet a.jpg image/jpeg 251,255',
    'sheet Hello',
    'saved a.zip 1',
  ])
})

test('what the sheet refuses is saved, what the user closes is not', async () => {
  const refused = phone({ sheetEnds: 'NotAllowedError' })
  expect(await shareTextFile('a.csv', 'a', 'Title')).toBe(true)
  expect(refused).toEqual(['saved a.csv 97'])

  const closed = phone({ sheetEnds: 'AbortError' })
  await expect(shareTextFile('a.csv', 'a', 'Title')).rejects.toMatchObject({ name: 'AbortError' })
  expect(closed).toEqual([])
})

test('a write that breaks off is a failure, not a closed dialog', async () => {
  phone({ writeEnds: 'AbortError' })
  // The name has to change on the way: callers take an `AbortError` for a dialog that the user
  // closed, and half a file would go unnoticed.
  await expect(shareZip()).rejects.toMatchObject({ name: 'Error' })
})

test('after the tap has lapsed a file waits for another, and gives way to a newer one', async () => {
  const left = phone({ isTapFresh: false })
  // Neither call is awaited here. Without a fresh tap both wait for an answer, and the newer one
  // must come while the older still waits.
  const older = shareZip()
  const newer = shareTextFile('a.csv', 'a', 'Title')
  await expect(older).rejects.toMatchObject({ name: 'AbortError' })
  expect(left).toEqual([])
  // Stands in for the second tap; it reaches only the newer file, as the older has been turned
  // away.
  waitingOffer.getState()?.answer(true)
  expect(await newer).toBe(true)
  expect(left).toEqual(['sheet a.csv text/csv 97'])
})

test('a report that is finished after a lock goes to nobody, whoever has unlocked since', async () => {
  const left = phone()
  useAppStore.setState({ locked: false })
  // The lock falls before the PDF is ready, since loading its module is asynchronous. Unlocking
  // again at once shows that a lock in between counts, not the state at the end.
  const asked = shareReportPdf('<html>', 'Laporan')
  useAppStore.getState().lock()
  useAppStore.setState({ locked: false })
  await expect(asked).rejects.toMatchObject({ name: 'AbortError' })
  expect(left).toEqual([])
})

test.each([
  { isChosen: true, told: 'a.zip' },
  { isChosen: false, told: null },
])(
  'a save dialog that outlives a lock writes nothing; a place chosen in it: $isChosen',
  async ({ isChosen, told }) => {
    const left = phone()
    const pick = globalThis.showSaveFilePicker
    let end = () => {}
    const dialog = vi.fn(
      (options: { suggestedName: string }) =>
        new Promise((resolve, reject) => {
          // A chosen place comes from the phone's own picker, so anything written to it would show
          // up in `left`.
          end = () => (isChosen ? resolve(pick?.(options)) : reject(new DOMException('', 'AbortError')))
        }),
    )
    vi.stubGlobal('showSaveFilePicker', dialog)
    unsavedFile.setState({ name: null })
    useAppStore.setState({ locked: false })
    const asked = shareZip()
    // Until the dialog has been called, `end` is still the empty function and would leave the
    // share hanging.
    await vi.waitFor(() => expect(dialog).toHaveBeenCalled())
    useAppStore.getState().lock()
    useAppStore.setState({ locked: false })
    end()
    await expect(asked).rejects.toMatchObject({ name: 'AbortError' })
    expect(left).toEqual([])
    expect(unsavedFile.getState().name).toBe(told)

    // The same file now finds its place, which clears a name that was told before.
    vi.stubGlobal('showSaveFilePicker', pick)
    await shareZip()
    expect(unsavedFile.getState().name).toBeNull()
  },
)

test.each(['', 'data:image/png,AAAA', 'data:image/png;base64,AA*A', 'data:image/png;base64,AA\nAA'])(
  '%j is no picture to share',
  async (uri) => {
    // Three of these do not match the pattern at all: the empty text, the one without `;base64,`,
    // and the one with a line break, which `.` does not match. `AA*A` matches and fails in
    // decoding.
    const left = phone()
    expect(await shareDataUriImage('a.png', uri, 'Title')).toBe(false)
    expect(left).toEqual([])
  },
)
