/**
 * Two real drives of a few minutes, from public traces of OpenStreetMap: a position every five seconds, as metres
 * north and east of the first one and km/h. The last one is where they parked.
 */
export const errands = [
  {
    km: 1.34,
    seconds: 126,
    positions: `
      0 0 22, -14 -44 43, -32 -108 50, -45 -177 51, -52 -248 53, -52 -322 54, -49 -396 53,
      -46 -469 52, -41 -540 51, -33 -608 46, -23 -668 43, -12 -722 32, -2 -752 22, 41 -754 38,
      104 -753 51, 172 -755 47, 231 -759 35, 261 -762 7, 264 -762 9, 296 -765 34, 347 -764 34,
      391 -761 33, 440 -762 37, 492 -766 39, 541 -778 28, 558 -781 0, 565 -776 0, 569 -773 0
    `,
  },
  {
    km: 1.35,
    seconds: 114,
    positions: `
      0 0 0, -16 16 31, -45 49 27, -60 77 24, -35 115 41, 12 159 50, 62 209 52, 104 265 49,
      128 333 53, 149 404 54, 171 477 56, 193 551 57, 210 628 56, 224 700 49, 210 763 46,
      161 814 55, 99 865 61, 30 920 63, -34 971 53, -80 1009 33, -96 1042 26, -77 1070 21,
      -61 1084 11, -49 1094 0, -45 1098 0
    `,
  },
].map(({positions, ...truth}) => ({
  ...truth,
  positions: positions.split(',').map(position => {
    const [metres = 0, east = 0, kmh = 0] = position.trim().split(' ').map(Number)
    return {metres, east, kmh}
  }),
}))
