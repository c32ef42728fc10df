import type {RegionProfile} from '@/region'

/** A figure with all its decimals and the region's decimal mark. */
export const asWritten = (figure: number | string, {decimalSep}: RegionProfile): string =>
  String(figure).replace('.', decimalSep)
