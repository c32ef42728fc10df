/** The map follows the cockpit, which is dark or light for itself. */
export type LiveMapMode = 'dark' | 'light'

type Palette = {
  /** By a layer's id: the paint that replaces its own. */
  layers: Record<string, Record<string, string | number>>
  streetName: string
  otherName: string
  halo: string
  building3d: {color: string; opacity: number}
}

export const LIVE_MAP_PALETTES: Record<LiveMapMode, Palette> = {
  dark: {
    layers: {
      background: {'background-color': '#08111F'},
      water: {'fill-color': '#0C2340'},
      waterway: {'line-color': '#0C2340'},
      landuse_park: {'fill-color': '#0B2119'},
      landcover_wood: {'fill-color': '#0A1D18'},
      landuse_residential: {'fill-color': '#0A1626'},
      building: {'fill-color': '#0F1F35', 'fill-outline-color': '#1C3454'},
      highway_path: {'line-color': '#1B3350'},
      highway_minor: {'line-color': '#24405F', 'line-opacity': 1},
      highway_major_casing: {'line-color': '#0E1E33', 'line-opacity': 1},
      highway_major_inner: {'line-color': '#3A5F8A'},
      highway_major_subtle: {'line-color': '#2A4468'},
      highway_motorway_casing: {'line-color': '#0E1E33', 'line-opacity': 1},
      highway_motorway_inner: {'line-color': '#4A78AB'},
      highway_motorway_subtle: {'line-color': '#24405F'},
    },
    streetName: '#9CC0EE',
    otherName: '#A9C1E0',
    halo: '#08111F',
    building3d: {color: '#17324F', opacity: 0.92},
  },
  light: {
    layers: {
      background: {'background-color': '#EEEBE4'},
      water: {'fill-color': '#BBD3E8'},
      waterway: {'line-color': '#BBD3E8'},
      landuse_park: {'fill-color': '#D5E3CD'},
      landcover_wood: {'fill-color': '#CBDDC4'},
      landuse_residential: {'fill-color': '#E9E5DA'},
      building: {'fill-color': '#E2DDD1', 'fill-outline-color': '#CFC9BB'},
      highway_path: {'line-color': '#D2CCBE'},
      highway_minor: {'line-color': '#FFFFFF', 'line-opacity': 1},
      highway_major_casing: {'line-color': '#C9C3B4', 'line-opacity': 1},
      highway_major_inner: {'line-color': '#FFFFFF'},
      highway_major_subtle: {'line-color': '#E3DED2'},
      highway_motorway_casing: {'line-color': '#D6B173', 'line-opacity': 1},
      highway_motorway_inner: {'line-color': '#FFE2A3'},
      highway_motorway_subtle: {'line-color': '#E3DED2'},
    },
    streetName: '#3F3A31',
    otherName: '#5A5548',
    halo: '#F3F1EC',
    building3d: {color: '#D9D3C6', opacity: 0.95},
  },
}
