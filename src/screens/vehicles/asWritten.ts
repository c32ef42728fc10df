import type {RegionProfile} from '@/region'

/** A figure with all its decimals, behind the mark that the region puts before them. */
export const asWritten = (figure: number | string, {decimalSep}: RegionProfile): string =>
  String(figure).replace('.', decimalSep)
