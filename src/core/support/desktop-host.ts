import type { PlaceCheck } from '../../platform/files/save-dialog'

/** What the host of the Windows build offers; it sets the bridge before the first script runs. */
export interface DesktopHost {
  platform: string
  /** Gives false when the document was not printed. */
  printHtml(html: string): Promise<boolean>
  /** Gives true only when the file was saved. */
  saveFile(name: string, bytes: Uint8Array, check: PlaceCheck): Promise<boolean>
  listPrinters(): Promise<DesktopPrinters>
  backups: DesktopBackups
  /** Sends one whole print to a "raw:", "com:" or "lan:" target; fails when it was not taken. */
  printBytes(target: string, bytes: Uint8Array): Promise<unknown>
}

export interface DesktopPrinters {
  system: { name: string }[]
  ports: { path: string; label: string }[]
}

/** The folder of automatic backups. */
export interface DesktopBackups {
  folder: string
  openFolder(): unknown
  list(): { name: string; size: number }[]
  read(name: string): Uint8Array
  write(name: string, bytes: Uint8Array): Promise<unknown>
  remove(name: string): Promise<unknown>
}

declare global {
  var tokovaDesktop: DesktopHost | undefined
}

/** Null on a phone and in a browser. */
export const desktop: DesktopHost | null = globalThis.tokovaDesktop || null

export const isDesktop = desktop !== null
