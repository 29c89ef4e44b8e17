import type { DesktopHost } from '../src/core/support/desktop-host'
import { saveThroughDialog } from '../src/platform/files/save-dialog'
import { printPage } from '../src/platform/pdf/paged-frame'

/** The part of the host that runs in the window, before the first script of every page. */

export interface BridgeSettings {
  origin: string
  /** Of this run of the host. */
  token: string
  platform: string
  folder: string
}

export type CallName =
  | 'grantTap'
  | 'listPrinters'
  | 'printBytes'
  | 'listBackups'
  | 'readBackup'
  | 'writeBackup'
  | 'removeBackup'
  | 'openBackups'

export function installBridge({ origin, token, platform, folder }: BridgeSettings): void {
  if (location.origin !== origin || window !== window.top) return
  const authorization = `Bearer ${token}`
  const addressOf = (name: CallName, subject: string) => `/.host/${name}?${new URLSearchParams({ subject })}`

  async function call(name: CallName, subject = '', bytes?: Uint8Array) {
    const response = await fetch(addressOf(name, subject), {
      method: 'POST',
      headers: { authorization },
      body: bytes && blobOf(bytes),
      // Under the app's own policy the browser would name no origin.
      referrerPolicy: 'same-origin',
    })
    if (!response.ok) throw new Error(`The host failed: ${await response.text()}`)
    return response.json()
  }

  function callAndWait(name: CallName, subject = ''): Uint8Array {
    const request = new XMLHttpRequest()
    request.open('POST', addressOf(name, subject), false)
    request.setRequestHeader('authorization', authorization)
    // A request that is waited for gives only text; in this character set each letter is one byte.
    request.overrideMimeType('text/plain; charset=x-user-defined')
    request.send()
    const text = request.responseText
    if (request.status !== 200) throw new Error(`The host failed: ${text}`)
    const bytes = new Uint8Array(text.length)
    for (let at = 0; at < text.length; at++) bytes[at] = text.charCodeAt(at)
    return bytes
  }

  globalThis.tokovaDesktop = {
    platform,
    // A browser does not tell a print from a dialog that was closed.
    printHtml: (html) => printPage(html).then(() => true),
    async saveFile(name, bytes, check) {
      // The dialog opens only just after a tap, and making the file may have taken long.
      await call('grantTap')
      await saveThroughDialog(new File([blobOf(bytes)], name), check)
      return true
    },
    listPrinters: () => call('listPrinters'),
    printBytes: (target, bytes) => call('printBytes', target, bytes),
    backups: {
      folder,
      openFolder: () => call('openBackups'),
      list: () => JSON.parse(new TextDecoder().decode(callAndWait('listBackups'))),
      read: (name) => callAndWait('readBackup', name),
      write: (name, bytes) => call('writeBackup', name, bytes),
      remove: (name) => call('removeBackup', name),
    },
  } satisfies DesktopHost
}

const blobOf = (bytes: Uint8Array) => new Blob([new Uint8Array(bytes)])
