import type { SerialLink } from '../../platform/serial/serial-link'
import { type Printout, printOnPaper } from '../drawn-printer/paper-printer'

/** A serial link with one printer at its end. `calls` tells in order what the link was asked to do. */
export class PaperLink implements SerialLink {
  readonly calls: string[] = []
  private readonly received: number[] = []
  private isOpen = false

  constructor(
    readonly address = '00:11:22:33:44:55',
    private readonly paperWidthMm = 58,
  ) {}

  /** What came out since the last call. */
  takePrintout(): Printout {
    return printOnPaper(this.takeBytes(), this.paperWidthMm)
  }

  /** What arrived since the last call, for a language that is not the receipt printer's. */
  takeBytes(): Uint8Array {
    return Uint8Array.from(this.received.splice(0))
  }

  async requestPermission() {
    return true
  }

  async isBluetoothOn() {
    return true
  }

  async switchBluetoothOn() {
    return true
  }

  async listBonded() {
    return [{ name: 'Paper', address: this.address }]
  }

  async listConnected() {
    return this.isOpen ? this.listBonded() : []
  }

  async open(address: string) {
    this.calls.push(`open ${address}`)
    if (address !== this.address) throw new Error(`No printer at ${address}`)
    this.isOpen = true
  }

  async write(_address: string, text: string) {
    const bytes = Uint8Array.from(atob(text), (character) => character.charCodeAt(0))
    this.calls.push(`write ${bytes.length}`)
    if (!this.isOpen) throw new Error('The printer is not connected')
    this.received.push(...bytes)
  }

  async close() {
    this.calls.push('close')
    this.isOpen = false
  }
}
