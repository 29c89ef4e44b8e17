export interface SerialDevice {
  /** May be empty. */
  name: string
  /** Names the device for good, also after a restart. */
  address: string
}

/** How bytes reach the serial devices of this machine, Bluetooth printers above all. */
export interface SerialLink {
  /** Asks for the right to use Bluetooth where the system wants to be asked. */
  requestPermission(): Promise<boolean>
  isBluetoothOn(): Promise<boolean>
  /** Asks the user to switch Bluetooth on; false when they would not. */
  switchBluetoothOn(): Promise<boolean>
  /** Everything paired with this machine, printer or not. */
  listBonded(): Promise<SerialDevice[]>
  listConnected(): Promise<SerialDevice[]>
  /** Fails for an address that the link cannot serve. An empty delimiter reads without looking for line ends. */
  open(address: string, options: { delimiter: string; charset: 'ascii' }): Promise<void>
  /** Ends once the device's buffer has taken the bytes that the text stands for. */
  write(address: string, text: string, encoding: 'base64'): Promise<void>
  close(address: string): Promise<void>
}
