/** A picture of black and white dots, as a thermal printer takes it. */
export interface Raster {
  /** In dots; a multiple of 8. */
  width: number
  height: number
  /** Row by row from the top, eight dots to a byte: the highest bit is the leftmost dot, 1 is black. */
  data: Uint8Array
}
